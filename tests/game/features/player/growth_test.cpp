// The tables and messages of levels, honour, titles and cultivation.
#include "game/core/net/SetSocketHandler.h"
#include "game/core/service/settings.h"
#include "game/features/hud/timers/SceneCDView.h"
#include "game/features/player/PlayerTables.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/player/cultivation/CultivationInfo.h"
#include "game/features/player/cultivation/CultivationMessages.h"
#include "game/features/player/cultivation/CultivationTables.h"
#include "game/features/player/title/TitleInfo.h"
#include "game/features/player/title/TitleMessages.h"
#include "support/ShownGame.h"

namespace {

using testing::ElementsAre;
using testing::FieldsAre;
using testing::IsEmpty;
using testing::SizeIs;

// The defaults let a test write down just the columns it is about. The group is text in the table
// but a number in the lookups, so a row of group "2" is found as type 2.
struct TitleRow {
    int id;
    std::string group = "1";
    int event = 0;
    std::string effects;
    int tab = 1;
    int onlyOwn = 0;
};

// The ids keep the order of the list, so a matcher checks the order along with the contents.
std::vector<int> idsOf(const Titles& titles)
{
    std::vector<int> ids;
    for (const auto* title : titles) ids.push_back(title->id);
    return ids;
}

// Titles reach the game in two steps: rows() loads the templates, then hold() delivers the list
// the player owns. The order matters, because an id without a template is left out of the list.
struct OwnTitles : LoggedInGame {
    static void rows(const std::vector<TitleRow>& titles)
    {
        std::vector<Fields> all;
        all.reserve(titles.size());
        for (const auto& t : titles)
            all.emplace_back(t.id, "name", t.group, 4, t.event, t.effects, "icon", "text", t.tab, t.onlyOwn);
        table("TitleTemplateList.txt", all);
    }
    // The first title is in use.
    void hold(const std::vector<int>& ids)
    {
        Fields entries;
        // The comparison is by value, so hold({3, 3}) marks both entries as in use. Without ids
        // the loop body does not run, and ids[0] is not read from an empty list.
        for (const int id : ids) entries = Fields(entries, id, id == ids[0]);
        receive(20021, true, i16(ids.size()), entries, 900);
    }

    TitleInfo& titles = *game().titleInfo;
};

using PlayerTables = LoggedInGame;
using Cultivation = LoggedInGame;

// To reach the next level of the study, the player needs level 20 and 500 life experience.
struct CultivationRow : ShownGame {
    static constexpr uint32_t green = 0x00FF00;
    static constexpr uint32_t white = 0xFFFFFF;

    CultivationRow()
    {
        api().alerts = alerts;
        SetSocketHandler::add();
        SceneCDGlobal::setup();
        // With this single row, method level 4 has a next step and method level 5 has none.
        LoggedInGame::table("XinfaTemplateList.txt", {{205, 1, 60, 20, 500}});
        // This is exactly the level the row asks for, so one level less is enough to fail the
        // condition.
        selfPlayer().setLevel(20);
    }
    void study(int seconds, int methodLevel = 4) { connection->receive(51001, seconds, i8(1), i8(2), i8(methodLevel)); }
    // Looks the row up anew at each call, so it reflects the latest packet. A study must have
    // brought a row first, or there is no element 0.
    OneSceneCD& row() const { return *all<OneSceneCD>(*root).at(0); }
    // Text without a colour gives 0, which is neither green nor white, so it fails a check for
    // either.
    uint32_t colour() const { return all<TextField>(row()).at(0)->formatAt(0).color.value_or(0); }

    // Members are built before the constructor's body runs, so the alerts exist when the body
    // hands them to the api.
    Ref<FakeAlerts> alerts = create<FakeAlerts>();
};

} // namespace

TEST_F(PlayerTables, PlaceLevelsByTheirRow)
{
    // Both rows begin with 7, yet they are found as levels 1 and 2, by position. 4294967301 is
    // 2^32 + 5, so a value cut to 32 bits would come back as 5.
    table("ExpTemplateList.txt", {{7, 100, i64(100)}, {7, -5, i64(4294967301)}});
    EXPECT_THAT(*ExpList::get(1), FieldsAre(7, 100, 100));
    EXPECT_THAT(*ExpList::get(2), FieldsAre(7, -5, 4294967301));
    for (const int level : {-1, 0, 3, 7}) EXPECT_FALSE(ExpList::get(level)) << level;
}

TEST_F(PlayerTables, RankHonour)
{
    using namespace HonorLevelTemplateList;
    table("HonorLevelTemplateList.txt", {{9, 0, 999}});
    // The second load replaces the first; otherwise the row 0 to 999 would still answer for level
    // 9. The third load reports failure: its text is shown and the rows stay.
    table("HonorLevelTemplateList.txt", {{1, 0, 10}, {2, 5, 20}, {1, 30, 40}});
    loadFields(setup, {false, "broken"});
    EXPECT_THAT(asked(), ElementsAre("broken"));

    // Both bounds belong to a rank. Honour 10 fits rank 1 (0 to 10) and rank 2 (5 to 20), and the
    // earlier row wins. 25 falls into the gap between 20 and 30, and a missing row counts as rank
    // 0 here.
    for (const auto& [honor, rank] : {std::pair{-1, 0}, {0, 1}, {10, 1}, {11, 2}, {25, 0}, {40, 1}})
        EXPECT_EQ(getInfoByHonor(honor) ? getInfoByHonor(honor)->level : 0, rank) << honor;
    // Two rows have level 1. The lookup by level gives the later one, while the lookup by honour
    // still uses both.
    EXPECT_EQ(getInfoByLevel(1)->minHonor, 30);
    EXPECT_FALSE(getInfoByLevel(9));

    // The count promises two billion rows but one follows. That row is kept, and the load ends
    // without an exception.
    loadFields(setup, {true, "", 2'000'000'000, 3, 0, 10});
    EXPECT_EQ(getInfoByHonor(0)->level, 3);
}

TEST_F(PlayerTables, NamePicturesAndGuides)
{
    loadFields(CharacterTemplateList::setData, {9, 1});
    loadFields(CharacterTemplateList::setData, {1, 5, 1, 1203, 2, i16(0)});
    EXPECT_EQ(CharacterTemplateList::getInfoById(1)->picPath(), "1203");
    EXPECT_FALSE(CharacterTemplateList::getInfoById(2) || CharacterTemplateList::getInfoById(9));

    // Three pairs of id and avatar follow the count. The repeated id 1 keeps its first avatar, and
    // the pair after the repetition is not taken in, so id 2 gives 0.
    loadFields(TransformStyleTemplate::setData, {true, "", 3, 1, 10, 1, 11, 2, 20});
    EXPECT_EQ(TransformStyleTemplate::getAvatarId(1), 10);
    EXPECT_EQ(TransformStyleTemplate::getAvatarId(2), 0);

    // Here the later of two rows with the same type wins.
    table("BestrongTemplateList.txt", {{4, "old", 1, "", 1}, {4, "Gems", 3, "Set them", 20}});
    EXPECT_THAT(*BeStrongerTemplateList::getInfoByType(4), FieldsAre(4, "Gems", 3, "Set them", 20));
}

// --- Titles ---

TEST_F(OwnTitles, HaveEffectsWhateverTheirTextLacks)
{
    TitleTemplateInfo title;
    // An id that is no number becomes 0, a sign without quotes becomes empty, and an entry with
    // two parts is dropped.
    title.parseEffects(R"([{1,100,"+"},{x,50,'－'},{3,7,+},{4,5}])");
    EXPECT_THAT(title.titleTemplateEffectArr,
                ElementsAre(FieldsAre(1, 100, "+"), FieldsAre(0, 50, "－"), FieldsAre(3, 7, "")));
    // The same title still holds three effects from above, so this also shows that parsing
    // discards the old ones.
    for (const auto* text : {"", "[", "[]", "[{}]"}) {
        title.parseEffects(text);
        EXPECT_THAT(title.titleTemplateEffectArr, IsEmpty()) << text;
    }
}

TEST_F(OwnTitles, AreThoseOfTheLastList)
{
    rows({{.id = 1, .effects = R"([{1,100,"+"},{2,50,"-"}])"},
          {.id = 2, .group = "2", .effects = R"([{1,5,"+"}])"},
          {.id = 3, .group = "2"}});
    watch(bus::title(), {"titleEvent_listUpdate"});
    // 404 has no template and is skipped, which leaves three titles in the order of the packet.
    hold({3, 404, 1, 2});
    EXPECT_THAT(idsOf(titles.getTitleArr(1, 9)), ElementsAre(3, 1, 2));
    EXPECT_THAT(idsOf(titles.getTypeTitleArr(2)), ElementsAre(3, 2));
    EXPECT_EQ(titles.getTypeTitleNum(0), 3);
    EXPECT_EQ(titles.getTypeTitleNum(1), 1);
    EXPECT_EQ(titles.fightForce, 900);
    EXPECT_TRUE(titles.getTitle(3)->isUsed && !titles.getTitle(1)->isUsed);
    // The sum covers the titles held, not just the one in use, which has no effects: 100 + 5 for
    // effect 1, and 50 with a minus for effect 2.
    EXPECT_THAT(titles.getUsedTitleAttr(), ElementsAre(testing::Pair(1, 105), testing::Pair(2, -50)));

    // Two entries are promised and one is there. The old list must survive, so the packet has to
    // be read through before anything is replaced.
    EXPECT_THROW(receive(20021, true, i16(2), 1, true), EndOfData);
    EXPECT_EQ(titles.getTypeTitleNum(0), 3);

    // A title that stood in the list twice is removed too.
    hold({3, 3});
    hold({});
    EXPECT_THAT(announced(), SizeIs(3));
    EXPECT_THAT(titles.groupListDictionary(), IsEmpty());
    EXPECT_THAT(titles.getUsedTitleAttr(), IsEmpty());
    // The flag sits on the template, which outlives the player's list, so dropping a title has to
    // reset it.
    EXPECT_FALSE(TitleTemplateList::getTitle(3)->isUsed);
}

TEST_F(OwnTitles, AreListedByTabAndPage)
{
    rows({{.id = 1, .event = 5},
          {.id = 2, .event = 100},
          {.id = 3, .event = 101},
          {.id = 4, .event = 300},
          {.id = 5, .onlyOwn = 1},
          {.id = 6, .group = "9", .tab = 2}});
    // Titles 3 and 4 are held back by their events, 5 because the player does not own it, and 6
    // because it is on another tab.
    EXPECT_THAT(idsOf(titles.getTitleArr(1, 9, 1)), ElementsAre(1, 2));
    receive(20019, 300);
    hold({5});
    EXPECT_THAT(idsOf(titles.getTitleArr(1, 3, 1)), ElementsAre(1, 2, 4));
    EXPECT_THAT(idsOf(titles.getTitleArr(2, 3, 1)), ElementsAre(5));
    // The start of the last page is far beyond the range of an int, so it must not wrap round to a
    // valid place.
    for (const int page : {0, 3, 2'000'000'000}) EXPECT_THAT(titles.getTitleArr(page, 3, 1), IsEmpty());
    EXPECT_EQ(titles.totalNum, 4);

    EXPECT_EQ(TitleTemplateList::getGroupTitleName(1), "qorv.common.cmpTitle");
    EXPECT_EQ(TitleTemplateList::getGroupTitleName(2) + TitleTemplateList::getGroupTitleName(9), "");
    EXPECT_THAT(TitleTemplateList::groupTitleNames(),
                ElementsAre(testing::Pair(1, "qorv.common.cmpTitle"), testing::Pair(9, "")));
    EXPECT_THAT(idsOf(TitleTemplateList::indexTitleDic().at(1)), ElementsAre(1, 2, 3, 4, 5));
    EXPECT_THAT(idsOf(TitleTemplateList::titleTypes().at(9)), ElementsAre(6));
    EXPECT_EQ(TitleTemplateList::titles().size(), 6U);
    EXPECT_EQ(NameType::getNameColor(titles.getTitle(5)->quality), 0x00D2FFU);
    EXPECT_EQ(NameType::getNameColor(6), 0U);
}

TEST_F(OwnTitles, AreFetchedAgainOnceTheChoiceIsSaved)
{
    TitleSelectSocketHandler::sendSave(3, true);
    receive(20018, true);
    receive(20018, false);
    EXPECT_THAT(sent(), ElementsAre(written(20018, 3, true), written(20021)));
    EXPECT_THAT(noticed(),
                ElementsAre("qorv.core.socketHandlers.title.TitleSelectSocketHandler.lan0", "qorv.common.saveSuccess"));
}

// --- Cultivation ---

TEST_F(Cultivation, HasRealmsRootsAndBonuses)
{
    table("JingjieTemplateList.txt", {counting(1, 5)});
    EXPECT_THAT(*JingjieTemplateList::getJingjie(1), FieldsAre(1, 2, 3, 4, 5));
    table("LinggengTemplateList.txt", {{2, 150, counting(1, 9)}});
    EXPECT_THAT(*LingGenTemplateList::getLingGen(2), FieldsAre(2, 1.5, ElementsAre(1, 2, 3, 4, 5, 6, 7, 8, 9)));

    using namespace LingGengExtraTemplateList;
    // The rows are out of order on purpose. Level 7 finds the row that starts at 5, whereas
    // getJingjie wants an exact match. Levels 10 and 30 have no next row, although one starts at
    // 31.
    table("LinggengExtraTemplateList.txt", {counting(10, 15), counting(0, 5), counting(5, 10), counting(31, 36)});
    EXPECT_THAT(*getJingJieByLv(7), FieldsAre(5, 6, 7, 8, 9, 10));
    EXPECT_EQ(getJingJieByLv(10), getNextByLv(5));
    EXPECT_FALSE(getJingjie(7) || getJingJieByLv(-1) || getNextByLv(10) || getNextByLv(30));
}

TEST_F(Cultivation, TellsOfANewRealmButNotOfTheFirst)
{
    watch(bus::cultivation(), {"cul_info_update"});
    // Each packet announces an update, but the four bring a single notice between them.
    for (const int realm : {1, 1, 10, 11}) receive(51001, 600, i8(realm), i8(2), i8(4));
    EXPECT_THAT(announced(), SizeIs(4));
    EXPECT_THAT(noticed(), ElementsAre("tarne.Cultivation.newJingJie("
                                       "qorv.core.socketHandlers.cultivation.CultivationInfoHandler.lan9)"));
    EXPECT_EQ(game().JingJieLv, 11);
    EXPECT_EQ(game().cultivationInfo->leftTime, 600);
}

TEST_F(CultivationRow, ComesWithLevel13)
{
    selfPlayer().setLevel(12);
    study(0);
    EXPECT_THAT(all<OneSceneCD>(*root), IsEmpty());
    selfPlayer().setLevel(13);
    study(90);
    EXPECT_THAT(row().info(), FieldsAre(3, 111, ElementsAre("[lan10]", "[lan10]"), 90, 1, testing::_, testing::_));
}

TEST_F(CultivationRow, IsGreenWhenTheNextStudyCanBegin)
{
    selfPlayer().updateLifeExp(499);
    study(0);
    EXPECT_EQ(colour(), white);
    // The colour changes without a new packet, so the row itself must follow the life experience.
    selfPlayer().updateLifeExp(500);
    EXPECT_EQ(colour(), green);
    selfPlayer().setLevel(19);
    selfPlayer().emit("selfPlayer_property_update");
    EXPECT_EQ(colour(), white);

    selfPlayer().setLevel(20);
    // Level and experience are sufficient again here, which leaves the method as the reason for
    // white.
    study(0, 5);
    EXPECT_EQ(colour(), white) << "the method has no further level";
    study(60);
    selfPlayer().updateLifeExp(600);
    EXPECT_EQ(colour(), white) << "the study still runs";
}

TEST_F(CultivationRow, AsksThePriceOfTheTimeThatIsLeft)
{
    game().setting->getById(2020)->setParam(1);
    const auto question = [&] {
        row().info().clearCDHandler();
        return alerts->shown.empty() ? "" : alerts->shown.back().text;
    };
    // The price grows by one with each full 180 seconds: 179 gives 0 + 1, 180 gives 1 + 1 and 540
    // gives 3 + 1. Neighbouring cases differ in price, because question() would return the
    // previous text if no new alert came up.
    for (const auto& [seconds, text] : {std::pair{179, "[ClearCd 1]"}, {540, "[ClearCd 4]"}, {180, "[ClearCd 2]"}}) {
        study(seconds);
        EXPECT_EQ(question(), text);
    }
    stage.pass(3000);
    // Takes away what was sent so far, so the last check sees just the result of the two answers.
    // Cancelling must add nothing.
    connection->news();
    ASSERT_EQ(question(), "[ClearCd 1]");
    alerts->answer(MAlertFlag::CANCEL, false);
    question();
    alerts->answer(MAlertFlag::OK, false);
    EXPECT_THAT(connection->news(), ElementsAre(written(51003, i8(1), i8(2), i8(4))));
}

TEST_F(Cultivation, CanBeSpedUp)
{
    // Before the first 51001 the type and level are unknown and go out as -1.
    SpeedUpCulHandler::speedUp();
    receive(51001, 600, i8(1), i8(2), i8(4));
    SpeedUpCulHandler::speedUp();
    EXPECT_THAT(sent(), ElementsAre(written(51003, i8(1), i8(-1), i8(-1)), written(51003, i8(1), i8(2), i8(4))));

    for (const int result : {0, 1, 2}) receive(51003, i8(result));
    selfPlayer().vipPlayerInfo.isVip = true;
    receive(51003, i8(0));
    EXPECT_THAT(noticed(),
                ElementsAre("tarne.Cultivation.SpeedUp", "qorv.core.socketHandlers.cultivation.SpeedUpCulHandler.lan0",
                            "tarne.Cultivation.VipClearCd"));
}

TEST_F(Cultivation, KeepsRootsAndBonus)
{
    watch(bus::cultivation(), {"cul_info_update", "fight_info_update"});
    receive(51005, "1,2,3", "7,8");
    // Ten consecutive numbers reveal the order on the wire, where magicAttack comes before
    // physicAttack.
    receive(51007, counting(1, 10));
    EXPECT_THAT(announced(), ElementsAre("cul_info_update", "fight_info_update"));
    EXPECT_THAT(game().spiritrootInfo->spiritrootList, ElementsAre("1", "2", "3"));
    EXPECT_THAT(game().spiritrootInfo->luckList, ElementsAre("7", "8"));
    const auto& f = *game().cultivationFight;
    EXPECT_THAT((std::vector{f.fight, f.life, f.physicDefense, f.magicDefense, f.magicAttack, f.physicAttack, f.cri,
                             f.reCri, f.blook, f.reBlook}),
                ElementsAre(1, 2, 3, 4, 5, 6, 7, 8, 9, 10));
}
