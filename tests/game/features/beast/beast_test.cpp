/*
 * Feeds server packets and table rows to the beast code and checks the beasts, panels and notices
 * that result. Beast builds a record, update() packs records into packet 60000, and the tests read
 * them back from the player's saintBeastInfo. Tables that a packet depends on are loaded before
 * it, and packet 60106 changes the slots of a beast that has already arrived. The last two tests
 * look table rows up directly and send no packets.
 */
#include "game/core/service/LanguageManager.h"
#include "game/core/service/LayerManager.h"
#include "game/features/beast/SaintBeastInfo.h"
#include "game/features/beast/SaintBeastMessages.h"
#include "game/features/beast/SaintBeastTables.h"
#include "game/features/beast/SaintTempleTables.h"
#include "game/features/item/ItemTemplateInfo.h"
#include "game/features/loot/DropTemplateList.h"
#include "game/features/result/resultPanels.h"
#include "support/FramePackages.h"

namespace {

using testing::_;
using testing::ElementsAre;
using testing::FieldsAre;
using testing::IsEmpty;
using Ints = std::vector<int>;
using Values = std::map<int, double>;

// The defaults describe beast 1 at level 0, so a test names just the fields it is about; C++ wants
// those in the order declared here.
struct Beast {
    int id = 1;
    int level = 0;
    int value = 0;
    int step = 1;
    int quality = 0;
    int wakeLevel = 0;
    int wakeValue = 0;
    int bloodStep = 0;
    int bloodLevel = 0;
    int64_t bloodExp = 0;
    Fields slots = i16(0);

    Fields fields() const
    {
        // The constant 6 is read back as luck and 799 as a wakeLuck of 7, the hundredths being cut
        // off, not rounded.
        return {i8(id),    level, value,         step,           6,        quality, wakeLevel,
                wakeValue, 799,   i8(bloodStep), i8(bloodLevel), bloodExp, slots};
    }
};

// State 2 holds a skill that counts, 1 is open for a new one and 0 is closed.
Fields slot(int pos, int state, int skill = 0, int level = 0)
{
    return {i8(pos), i8(state), skill, level};
}

// Skill 7 at level 2 gets the row id 702, the number that packet 60101 refers to.
Fields skillRow(int templateId, int level, const char* attributes)
{
    return {
        templateId * 100 + level, templateId, 0, "", "Roar", level, 0, 1, "", "", "", "", "", "", attributes, 0, 0, 0};
}

Fields itemRow(int id, const char* teaches = "")
{
    return {id, "", 0, 0, "", counting(1, 11), i8(0), i8(0), i8(0), i8(0), i8(0), "", "", "", teaches, 0, ""};
}

// The row has the step before the beast, the reverse of the parameters: stepRow(3, 2) is step 2 of
// beast 3.
Fields stepRow(int id, int step, const char* attributes = "")
{
    return {step, id, "Young", 755, attributes, 20, 8, 61, 3, 900};
}

struct Beasts : StagedGame {
    Beasts() { api().layerManager = create<LayerManager>(*stage); }

    void update(const std::vector<Beast>& carried)
    {
        Fields list(i16(carried.size()));
        for (const auto& each : carried) list = Fields(list, each.fields());
        receive(60000, list);
    }
    // Beast 1 must have arrived before this is called, since the result of the lookup is
    // dereferenced at once.
    SaintBeastItemInfo& dragon() { return *beasts.getSaintBeastItemById(1); }
    static int celebrations() { return api().layerManager->getTipLayer().count(); }

    SaintBeastInfo& beasts = *game().saintBeastInfo;
};

} // namespace

TEST_F(Beasts, AreReplacedOneByOneAndRememberTheirChanges)
{
    watch(bus::saintBeast(), {"saintBeastInfoUpdate"});
    update({{.level = 3,
             .value = 4,
             .step = 5,
             .quality = 7,
             .wakeLevel = 2,
             .wakeValue = 19,
             .bloodExp = 5'000'000'000}});
    const auto& d = dragon();
    EXPECT_EQ((Ints{d.lastLevel, d.level, d.value, d.step, d.luck, d.quality, d.wakeLuck}),
              (Ints{0, 3, 4, 5, 6, 7, 7}));
    EXPECT_EQ(d.bloodExp, 5'000'000'000);
    EXPECT_EQ(d.flag, 0U);
    EXPECT_THAT(announced(), ElementsAre("saintBeastInfoUpdate"));

    // In the flag, 2 marks a wake value that has changed and 1 a beast in the awake gap at value
    // 20. Coming from 19, 18 gives 2 and its repetition 0; then 20 gives 3 and its repetition 1.
    for (const auto& [wakeValue, flag] : {std::pair{18, 2U}, {18, 0U}, {20, 3U}, {20, 1U}}) {
        update({{.level = 4, .wakeLevel = 2, .wakeValue = wakeValue}});
        EXPECT_EQ(dragon().flag, flag) << wakeValue;
    }
    EXPECT_TRUE(dragon().inAwakeGap());
    // At wake level 4 a value of 20 means complete, no longer a gap. The packet for beast 2 alone
    // leaves the dragon as it was, with lastLevel 4.
    update({{.level = 5, .wakeLevel = 4, .wakeValue = 20}});
    update({{.id = 2}});
    EXPECT_EQ(dragon().lastLevel, 4);
    EXPECT_TRUE(dragon().isAwakeComplete());
    EXPECT_FALSE(dragon().inAwakeGap());

    // The count promises two beasts but the data ends after one; the level 9 already read must not
    // stick.
    EXPECT_THROW(receive(60000, i16(2), Beast{.level = 9}.fields()), EndOfData);
    EXPECT_EQ(dragon().level, 5);
    EXPECT_EQ(celebrations(), 0);
}

TEST_F(Beasts, TheDragonsFirstLevelIsCelebrated)
{
    update({});
    update({{.level = 0}});
    EXPECT_EQ(celebrations(), 0);
    update({{.level = 1}});
    EXPECT_EQ(celebrations(), 1);
    update({{.id = 2, .level = 1}});
    update({{.level = 2}});
    EXPECT_EQ(celebrations(), 1);
}

TEST_F(Beasts, ComposeTheirAttributes)
{
    // The second column is the beast, the fourth the level required. At level 25 the row for 20
    // applies: 30 is not reached, 10 is surpassed and 25 is for beast 2. Attribute 9 marks rows
    // that must not count, here and in the tables below.
    table("SabeastGrowthAdditionList.txt",
          {{1, 1, "", 30, "{1,9}"}, {2, 1, "", 20, "{1,20}"}, {3, 1, "", 10, "{9,9}"}, {4, 2, "", 25, "{9,9}"}});
    table("SabeastGrowthList.txt", {{25, 1, 0, 0, "[{1,80,'+'},{2,1,'+'}]"}});
    table("SabeastUpgradeList.txt", {stepRow(1, 1, "[{1,100,'+'}]")});
    // When one text names an attribute twice, the later value replaces the earlier, so attribute 3
    // becomes 3 and not 12.
    table("SabeastWakeList.txt", {{2, 5, 1, "", "[{3,9,'+'},{3,3,'+'}]", 0, 0, 0, 0, 0}});
    table("SkillTemplateList.txt", {skillRow(7, 2, "[{4,9,'+'},{4,4,'+'}]"), skillRow(8, 1, "[{9,9,'+'}]")});
    table("SabeastBloodStageUpList.txt",
          {{1, 2, 0, 0, 0, "{6,6}"}, {1, 1, 0, 0, 0, "{5,5}"}, {2, 1, 0, 0, 0, "{9,9}"}});
    // Beast, stage, level and experience come first, then the bonuses in ten-thousandths: 500 adds
    // 5 percent.
    table("SabeastBloodLvUpList.txt",
          {{1, 2, 3, 70, "{1,10000}", ""}, {1, 2, 1, 50, "{9,9}", ""}, {1, 1, 3, 30, "{1,500},{2,5000},{7,500}", ""}});
    // With 49 of the 50 experience for stage 2, level 1, the last level reached is stage 1, level
    // 3. Skill 7 replaces skill 8 at position 1, and the slots at 2 and 3 lack the state 2 that
    // would make their skills count.
    Beast beast{.level = 25,
                .wakeLevel = 2,
                .wakeValue = 5,
                .bloodStep = 2,
                .bloodLevel = 1,
                .bloodExp = 49,
                .slots = {i16(4), slot(1, 2, 8, 1), slot(1, 2, 7, 2), slot(2, 1, 8, 1), slot(3, 0, 8, 1)}};
    update({beast});
    // Attribute 1 is 20 + 80 + 100 = 200, and 5 percent more make 210; attribute 2 is 1 plus 50
    // percent. Attribute 7 has a bonus but no base, which leaves an entry of 0.
    EXPECT_EQ(dragon().randomPros.vals, (Values{{1, 210}, {2, 1.5}, {3, 3}, {4, 4}, {5, 5}, {7, 0}}));

    beast.bloodLevel = 3;
    beast.bloodExp = 70;
    update({beast});
    // Emptying the slots recomputes the attributes without skill 7. Beast 2 is not carried, and
    // its packet must not add it to the list.
    receive(60106, i8(1), i16(0));
    receive(60106, i8(2), i16(0));
    // Stage 2, level 3 is now reached, and its 100 percent replaces the bonuses of stage 1, level
    // 3: 200 becomes 400 and attribute 2 falls back to 1. The stages themselves add up, giving
    // both 5 and 6.
    EXPECT_EQ(dragon().randomPros.vals, (Values{{1, 400}, {2, 1}, {3, 3}, {5, 5}, {6, 6}}));
    EXPECT_EQ(beasts.list().size(), 1U);

    // The last level of another beast must not count as the one before a beast's first.
    table("SabeastBloodLvUpList.txt", {{2, 1, 1, 10, "", ""}});
    EXPECT_FALSE(SaintBeastBloodLevelTemplateList::getReachedTemplate(2, 1, 1, 9));
}

TEST_F(Beasts, PassAShareToThePlayer)
{
    // Rates are in hundredths of a percent: transRate() keeps 5050 as 50.5, while 755 is cut to 7.
    table("SabeastQualList.txt", {{0, 1, 3, 5050, 755}, {0, 2, 0, 1450, 0}});
    const auto& row = *SaintBeastQualTemplateList::getInfoByIdAndLevel(1, 0);
    EXPECT_THAT(std::tuple(row.needNum, row.transRate(), row.sucessRate), FieldsAre(3, 50.5, 7));
    update({{.id = 1}, {.id = 2}, {.id = 3}});
    for (const auto& [id, value] : {std::pair{1, 101.7}, {2, 100.7}, {3, 10.7}})
        beasts.getSaintBeastItemById(id)->randomPros.vals[4] = value;
    // Fractions are dropped before adding: 101 + 100 + 10, not 213.1.
    EXPECT_EQ(beasts.getSaintBeastAtt(4), 211);
    // 50.5 percent of beast 1's value is about 51, and 14.5 percent of beast 2's rounds up to 15.
    // Beast 3 has no row and passes nothing on.
    EXPECT_EQ(beasts.getPlayerSaintBeastAtt(4), 51 + 15);
}

TEST_F(Beasts, AwakeTogether)
{
    update({{.id = 3, .wakeLevel = 1}, {.id = 4, .wakeLevel = 2, .wakeValue = 20}});
    EXPECT_EQ(beasts.getTotalAwakeLevel(), 0);
    update({{.wakeLevel = 2, .wakeValue = 20}});
    EXPECT_EQ(beasts.getTotalAwakeLevel(), 2);
    // Four entries tell which of beasts 1 to 4 have completed the level, and the fifth counts
    // them. Beast 3, at wake level 1, fails level 2 but passes level 0; beast 2 is missing.
    EXPECT_THAT(beasts.getAwakeDetail(2), ElementsAre(1, 0, 0, 1, 2));
    EXPECT_THAT(beasts.getAwakeDetail(0), ElementsAre(1, 0, 1, 1, 3));
    update({{.id = 2, .wakeLevel = 2, .wakeValue = 19}, {.id = 3, .wakeLevel = 4}});
    EXPECT_EQ(beasts.getTotalAwakeLevel(), 1);
    update({{.id = 2}});
    EXPECT_EQ(beasts.getTotalAwakeLevel(), 0);
}

TEST_F(Beasts, AreChosenForThePanels)
{
    table("SabeastUpgradeList.txt", {stepRow(2, 1), stepRow(3, 1), stepRow(3, 2)});
    table("SabeastGrowthList.txt", {{21, 2, 0, 500, ""}, {21, 3, 0, 500, ""}});
    watch(bus::saintBeast(), {"saintBeastFightForceUpdate"});
    receive(60001, i16(2), i8(1), 900, i8(2), 10);
    update({{.level = 9}});
    EXPECT_EQ(beasts.getAttitudeSaintId(), -1);

    update({{.id = 2, .level = 20, .value = 490}, {.id = 3, .level = 20, .value = 480}});
    EXPECT_EQ((Ints{beasts.getUpgradeSaintId(), beasts.getAttitudeSaintId()}), (Ints{1, 2}));
    update({{.id = 3, .level = 20, .value = 490}});
    receive(60001, i16(1), i8(3), 11);
    // A force packet changes just the beasts it names, and the first one counts although it came
    // before the beasts: 900 + 10 + 11 = 921.
    EXPECT_EQ((Ints{beasts.getUpgradeSaintId(), beasts.getAttitudeSaintId(), beasts.totalFight()}), (Ints{3, 3, 921}));
    EXPECT_EQ(beasts.getSaintBeastItemById(3)->getMaxAptitude(), 8);
    EXPECT_EQ(announced().size(), 2U);
}

TEST_F(Beasts, LearnFromBooks)
{
    table("ItemTemplateList.txt",
          {itemRow(1, "{7,1}"), itemRow(2, "{8,1}"), itemRow(3, "{7,3}"), itemRow(4, "{7,4}"), itemRow(5)});
    const auto learnable = [&] {
        Ints books;
        for (int book = 1; book <= 6; ++book)
            if (dragon().skillBookCanLearn(book)) books.push_back(book);
        return books;
    };
    // Book 3 brings the next level of skill 7, book 4 skips one, and book 2 with a new skill finds
    // no open slot.
    update({{.slots = {i16(2), slot(1, 2, 7, 2), slot(2, 0)}}});
    EXPECT_THAT(learnable(), ElementsAre(3));
    // The open slot 2 admits skill 8. For skill 7, now at level 3, the books for levels 3 and 4
    // pass and the one for level 1 does not.
    receive(60106, i8(1), i16(2), slot(1, 2, 7, 3), slot(2, 1));
    EXPECT_THAT(learnable(), ElementsAre(2, 3, 4));
}

TEST_F(Beasts, AreShownWithTheirNewSkills)
{
    update({{.id = 2}});
    receive(60106, i8(3), i16(0));
    EXPECT_THAT(modules->opened, IsEmpty());

    receive(60106, i8(2), i16(0));
    ASSERT_THAT(modules->opened, ElementsAre(FieldsAre(170, _)));
    const Value& given = modules->opened[0].second;
    EXPECT_EQ((Ints{given["panelId"].toInt(), given["data"].toInt()}), (Ints{1, 2}));
}

TEST_F(Beasts, ResultsAreReportedInNotices)
{
    table("SkillTemplateList.txt", {skillRow(7, 2, "")});
    // Codes 50 and 52 share one text that names the skill; 0, 49 and 68 bring no notice. Code 51
    // is silent too, because 703 has no skill row.
    for (const int result : {0, 49, 50, 52, 53, 67, 68}) receive(60101, i8(result), 702);
    receive(60101, i8(51), 703);
    EXPECT_THAT(noticed(), ElementsAre("tarne.saintBeast.skill.error50(Roar)", "tarne.saintBeast.skill.error50(Roar)",
                                       "tarne.saintBeast.skill.error53", "tarne.saintBeast.skill.error67"));
    LanguageManager::setup("tarne.saintBeast.awake.result:done,failed\ntarne.SaintBeast.awake.availableLevel:a,b,c,d");
    for (const int result : {-1, 0, 1, 2}) receive(60400, i8(result));
    EXPECT_THAT(noticed(), ElementsAre("done", "failed"));
    for (const auto& [beast, text] : {std::pair{-1, ""}, {3, "d"}, {4, ""}})
        EXPECT_EQ(SaintBeastAwakeTemplateList::getInvalidName(beast), text);

    watch(bus::battle(), {"nextCache"});
    receive(60203, i8(1), i8(0), 5, i16(2), 1, 300, 201, 2);
    EXPECT_EQ(data.as<PveBattleResultPanel>()->rewards(), (RewardList{{1, 300}, {201, 2}}));
    receive(60510, i8(1), i16(1), 27, 40);
    EXPECT_EQ(data.as<PveBattleResultPanel>()->rewards(), (RewardList{{27, 40}}));
}

TEST_F(Beasts, AreRequestedFromTheServer)
{
    SaintBeastAwakeHandler::send(3);
    SaintBeastPlayerInfoSocketHandler::send(78);
    SaintBeastPlayerInfoSocketHandler::send(78, "op");
    SaintBeastFightingInfoSocketHandler::send();
    EXPECT_THAT(sent(), ElementsAre(written(60400, i8(3)), written(60600, i64(78)), written(60600, i64(78), "op"),
                                    written(60211)));

    watch(bus::saintBeast(), {"saintBeastPlayerInfo", "saintBeastFightingInfo"});
    receive(60600, i64(78), "op", i16(1), Beast{.id = 2, .level = 9}.fields());
    // This packet goes unheard, since addSocket() has not been called yet; the data is still that
    // of packet 60600.
    receive(60211, i8(2), 30, i8(1));
    const auto other = data.as<PlayerSaintBeastInfo>();
    ASSERT_TRUE(other);
    EXPECT_THAT(std::tuple(other->userId, other->platform, other->list().at(2)->level), FieldsAre(78, "op", 9));
    EXPECT_THAT(beasts.list(), IsEmpty());

    SaintBeastFightingInfoSocketHandler::addSocket();
    receive(60211, i8(2), 30, i8(1));
    const auto fighting = data.as<SaintBeastFightingVo>();
    EXPECT_EQ((Ints{fighting->beastId, fighting->level, fighting->doubled}), (Ints{2, 30, 1}));
}

TEST_F(Beasts, AwakeningHasItsTables)
{
    using namespace SaintBeastAwakeTemplateList;
    table("ItemTemplateList.txt", {itemRow(321202), itemRow(40)});
    table("DropCatalogTemplateList.txt", {{40, "", "", ""}});
    // Columns six and seven name the row that follows: value 19 leads to 20, and 20 to level 3,
    // which has no row.
    table("SabeastWakeList.txt", {{2, 19, 1, "Stirring", "", 2, 20, 6, 40, 755},
                                  {2, 20, 1, "Awake", "", 3, 0, 0, 40, 0},
                                  {9, 19, 1, "", "", 0, 0, 0, 40, 0},
                                  {1, 18, 1, "", "", 0, 0, 0, 40, 0}});
    EXPECT_THAT(*getAwakeInfo(1, 2, 19),
                FieldsAre(2, 19, 1, "Stirring", "", _, 2, 20, 6, 40, ItemTemplateList::getTemplate(40), 7));
    EXPECT_EQ(getNextAwakeInfo(1, 2, 19), getAwakeInfo(1, 2));
    EXPECT_FALSE(getNextAwakeInfo(1, 2));
    EXPECT_THAT(*getBonusList(1), ElementsAre(nullptr, nullptr, DropTemplateList::getTemplate(40), nullptr, nullptr));
    EXPECT_FALSE(getBonusList(2));
    EXPECT_EQ(getMaterialInfo(2)->templateId(), 321202);
    EXPECT_FALSE(getMaterialInfo(0) || getMaterialInfo(5));

    EXPECT_EQ(SaintBeastSuitTemplateList::levelMax(), 0);
    table("SabeastWakeAdditionList.txt", {{1, 3, "Four", "[{4,50,'+'}]"}, {2, 1, "", ""}});
    EXPECT_EQ(SaintBeastSuitTemplateList::levelMax(), 3);
    EXPECT_EQ(SaintBeastSuitTemplateList::getSuit(3)->attributesList.at(0).attriValue, 50);
    table("SabeastUpgradeList.txt", {stepRow(2, 1)});
    EXPECT_THAT(*SaintBeastUpgradeTemplateList::getInfoByIdAndStep(2, 1),
                FieldsAre(1, 2, "Young", 7, "", _, 20, 8, "61", 3, 900));
}

TEST_F(Beasts, TempleShopAndIllusionHaveTheirTables)
{
    table("SabeastTowerList.txt", {{1, 9, 70, 40, "boss"}, {1, 2, 0, 0, ""}, {2, 12, 0, 0, ""}});
    const auto& boss = *SaintBeastTowerTemplateList::getStageInfo(1, 9);
    EXPECT_THAT(boss, FieldsAre(1, 9, 70, 40, "boss"));
    EXPECT_EQ(boss.getMonsterName(), "");
    EXPECT_EQ(SaintBeastTowerTemplateList::getMaxTowerLayer(1), 9);
    EXPECT_EQ(SaintBeastTowerTemplateList::getMaxTowerLayer(3), 0);
    table("SabeastPetList.txt", {{1, 10}, {1, 11}});
    EXPECT_EQ(SaintBeastPetTemplateList::getInfo(1)->effId, 10);

    table("SabeastMallTemplateList.txt",
          {{1, 5, "", 10, 0, 0, 0}, {2, 30, "{", 2, 0, 0, 0}, {3, 4, "{{3,150}}", 2, 6, 7, 8}});
    // The order follows the fourth column as a number, 2 before 10; of the two rows with 2, the
    // one with 4 precedes the one with 30. The empty and the broken text both give 0 and 0.
    EXPECT_THAT(std::vector(SaintBeastShopTemplateList::datas().begin(), SaintBeastShopTemplateList::datas().end()),
                ElementsAre(FieldsAre(3, 4, 3, 150, 2, 6, 7, 8), FieldsAre(2, 30, 0, 0, 2, 0, 0, 0),
                            FieldsAre(1, 5, 0, 0, 10, 0, 0, 0)));
    table("SabeastBoxTemplateList.txt", {{1, "Jade", 3, "icon", 5, 1, 7}});
    EXPECT_THAT(*SaintBeastBoxTemplateList::getTemplate(1), FieldsAre(1, "Jade", 3, "icon", 5, true, 7));

    table("SabeastMatrixTemplateList.txt",
          {{8, "Ring", "d", counting(1, 4), "{101,102,103}"}, {3, "", "", counting(1, 4), ""}});
    table("MatrixEffectTemplateList.txt", {{103, 2, "", "", "", ""}, {102, 2, "a", "s", "Fire", "hot"}});
    const auto& ring = *SaintBeastMatrixTemplateList::getTemplate(8);
    EXPECT_THAT(ring, FieldsAre(8, "Ring", "d", 1, 2, 3, 4, Ints{101, 102, 103}));
    // Both effects are for position 2; 102 comes first as in the ring's list, not 103 as in the
    // table.
    EXPECT_THAT(*MatrixEffectTemplateList::getTemplateByPos(2, ring.posIds),
                FieldsAre(102, 2, "a", "s", "Fire", "hot"));
    EXPECT_FALSE(MatrixEffectTemplateList::getTemplateByPos(1, ring.posIds));
    // Next means the following row, not the next id; the last row has none.
    EXPECT_EQ(SaintBeastMatrixTemplateList::getNextTemplate(8)->matrixId, 3);
    EXPECT_FALSE(SaintBeastMatrixTemplateList::getNextTemplate(3) || SaintBeastMatrixTemplateList::getNextTemplate(4));

    table("IllusionTemplateList.txt", {{6, 2, 3, 4, "Ring", "101,x"}, {1, 0, 0, 0, "", ""}});
    // A part that is no number becomes 0 instead of being dropped.
    EXPECT_THAT(*SaintBeastFairyFloorTemplateList::getTemplate(6), FieldsAre(6, 2, 3, 4, "Ring", Ints{101, 0}));
    EXPECT_EQ(SaintBeastFairyFloorTemplateList::maxFloor(), 6);
}
