/*
 * Tests loot from the table rows and packets that describe it to the lists, texts, icons and
 * requests that come out. The catalogue tests load rows, fetch templates by id and compare the
 * merged drops, while the box and reward tests feed numbered packets through receive() and check
 * what was stored, announced, noticed or asked. Reading announced() or noticed() also empties it,
 * so each check covers just the steps since the last one and the order inside a test matters.
 */
#include "game/core/common/Registrar.h"
#include "game/core/module/openData.h"
#include "game/features/activity/ActivityIconData.h"
#include "game/features/chat/ChatInfoII.h"
#include "game/features/hud/SetBuffIcon.h"
#include "game/features/loot/DropTemplateList.h"
#include "game/features/loot/boxes.h"
#include "game/features/loot/pendingRewards.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/skill/buffs.h"
#include "support/ShownGame.h"
#include "support/itemRecords.h"

using testing::ElementsAre;
using testing::FieldsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// Matches all four fields of a drop. The fixed 0 means that a drop with anything else in its
// fourth field fails the comparison.
auto entry(int id, int count, int career = 0)
{
    return FieldsAre(id, count, career, 0);
}

struct Loot : LoggedInGame {
    Loot()
    {
        // Several tests rely on ids outside these three, such as 999, having no template, so
        // adding rows here can change what they prove.
        table("ItemTemplateList.txt", itemRows({{1, "Copper"}, {4, "Exp"}, {.id = 302, .name = "Bow", .quality = 2}}));
        // The career decides which item drops count as the player's own: with 2, {302,1,2} is kept
        // and {301,1,1} is left out.
        selfPlayer().career = 2;
    }

    BoxMessageInfo& boxes = *game().boxMsgInfo;
};

// --- Catalogues ---

TEST_F(Loot, ThePlayersListMergesTheThreeOfACatalogue)
{
    // Row 7 has copper in two columns, 500 and 300, which must become one entry of 800 at the
    // place of the first. Row 8 holds an empty text, an empty list and a plain x, and all of them
    // must read as no drops.
    table("DropCatalogTemplateList.txt",
          {{7, "{{1,500},{8,3}}", "{{301,1,1},{302,1,2},{303,1}}", "{{1,300},{4,1000},{3,20},{10,6}}"},
           {8, "", "{}", "x"}});
    const auto& drops = *DropTemplateList::getTemplate(7);
    EXPECT_THAT(drops.getSelfDropList(),
                ElementsAre(entry(1, 800), entry(8, 3), entry(302, 1, 2), entry(4, 1000), entry(3, 20), entry(10, 6)));
    // Passing false leaves just the middle column, still filtered by career.
    EXPECT_THAT(drops.getSelfDropList(false), ElementsAre(entry(302, 1, 2)));
    // Each named count belongs to one id: 1 is copper, 3 liquan, 4 exp, 8 reputation and 10
    // liftExp. Item 301 counts 0 although the row lists it, because it is there for career 1.
    EXPECT_THAT((std::array{drops.copper(), drops.liquan(), drops.exp(), drops.reputation(), drops.liftExp(),
                            drops.getItemNum(301), drops.totalItemNum()}),
                ElementsAre(800, 20, 1000, 3, 6, 0, 9));

    const auto& empty = *DropTemplateList::getTemplate(8);
    EXPECT_THAT(empty.getSelfDropList(), IsEmpty());
    EXPECT_EQ(empty.totalItemNum(), 0);
    EXPECT_EQ(empty.getDropHtmlDesc(), "");
}

TEST_F(Loot, MergedCataloguesKeepCareersApart)
{
    table("DropCatalogTemplateList.txt",
          {{1, "{{1,5}}", "{{301,1,1}}", ""}, {2, "{{1,6,3}}", "{{301,2,2},{301,4,1}}", "{{4,9}}"}});
    // The unknown id 404 is skipped and does not spoil the merge. Items add up per id and career,
    // so 301 gives 1 + 4 = 5 for career 1 and a separate 2 for career 2, whereas copper becomes a
    // single 5 + 6 = 11.
    const auto merged = DropTemplateList::getMultiTemplate({1, 404, 2});
    EXPECT_THAT(merged, FieldsAre(0, ElementsAre(entry(1, 11)), ElementsAre(entry(301, 5, 1), entry(301, 2, 2)),
                                  ElementsAre(entry(4, 9))));
    // Merging must work on copies: if it added into the stored template, this would read 11 and
    // grow with each merge.
    EXPECT_EQ(DropTemplateList::getTemplate(1)->copper(), 5);
}

TEST_F(Loot, ColouredTextsShortenCopperAndSkipTheUnknown)
{
    // 999 and 998 have no template. They stand first and last so that a separator left behind by a
    // skipped drop would show at either end of the text.
    table("DropCatalogTemplateList.txt", {{1, "{{999,1},{1,99999},{302,150001},{998,1}}", "", ""}});
    const auto& drops = *DropTemplateList::getTemplate(1);
    const std::string white = "<font color='#FFFFFF'>", green = "<font color='#00e900'>";
    EXPECT_EQ(drops.getDropHtmlDesc(), white + "Copperx99999</font><br/>" + green + "Bowx150001</font>");
    // The arguments are the text between drops, the text between name and count, whether the buff
    // applies, and a multiplier. 2 * 99999 = 199998 is cut down to 19万, not rounded up to 20万, and
    // only copper is shortened: 300002 stays in full.
    EXPECT_EQ(drops.getDropHtmlDesc("", " ", true, 2), white + "Copper 19万</font>" + green + "Bow 300002</font>");
    EXPECT_EQ(drops.getDropHtmlDescWithOutPrefix(), white + "99999</font>" + green + "150001</font>");
}

using ShownLoot = ShownGame;

TEST_F(ShownLoot, ExperienceCountsDoubleWhileTheWorldsBuffIsShown)
{
    addItem(4);
    // Experience stands in two columns, so the plain total is 600 + 400 = 1000.
    LoggedInGame::table("DropCatalogTemplateList.txt", {{1, "{{4,600},{1,5}}", "", "{{4,400}}"}});
    const auto& drops = *DropTemplateList::getTemplate(1);
    const auto report = [](int type) {
        const auto buff = create<BuffItemInfo>();
        buff->type = type;
        buff->templateId = 318106;
        SetBuffIcon::addIcon(buff);
    };
    SetBuffIcon::setup(*root);
    report(BuffItemInfo::ACTIVE);
    EXPECT_EQ(drops.exp(), 2000);
    EXPECT_EQ(drops.copper(), 5);
    // Doubling gives 2'200'000'000, more than an int32 holds, so the result must stop at the
    // maximum and not wrap to a negative number.
    EXPECT_EQ((DropItemInfo{.itemID = 4, .originalNum = 1'100'000'000}.num()), INT32_MAX);
    // The merge holds 1000 + 1000 = 2000 and is doubled once when read. Adding counts that were
    // already doubled would end at 8000.
    EXPECT_EQ(DropTemplateList::getMultiTemplate({1, 1}).exp(), 4000) << "a merge adds the stored counts";
    EXPECT_THAT(drops.getDropHtmlDesc(), HasSubstr("x2000<"));
    EXPECT_THAT(drops.getDropHtmlDesc("", "x", false), HasSubstr("x1000<"));
    // The doubling is worked out at each read, so the same template falls back to 1000 once the
    // buff has ended.
    report(BuffItemInfo::ENDED);
    EXPECT_EQ(drops.exp(), 1000);
}

TEST_F(Loot, TheFirstRangeThatHoldsTheLevelCounts)
{
    // The rows vary on purpose: a list with a space, a surplus 7, a quoted single id, no third
    // field and an empty one. The last two must give a range without drops, not be rejected.
    table("DropCatalogLevelTemplateList.txt",
          {{1, "[{1,39,[101]},{40,59,[102, 103],7},{50,70,'104'},{71,80},{81,90,}]"}});
    const auto& bands = *DropLevelTemplateList::getTemplate(1);
    // Both ends of a range are inclusive. Level 59 lies in 40 to 59 and in 50 to 70, and the
    // earlier row wins; 60 is the first level to reach 104.
    const std::pair<int, std::vector<int>> cases[]{{39, {101}}, {40, {102, 103}}, {59, {102, 103}},
                                                   {60, {104}}, {71, {}},         {90, {}}};
    for (const auto& [level, ids] : cases) EXPECT_EQ(bands.getDropsByLevel(level)->dropIDs, ids) << level;
    EXPECT_FALSE(bands.getDropsByLevel(91));
    selfPlayer().setLevel(60);
    // Without an argument the player's own level is used, here 60.
    EXPECT_EQ(bands.getDropsByLevel()->minLevel, 50);
}

// --- Boxes ---

TEST_F(Loot, ANewTableOfBoxesReplacesTheOldOne)
{
    table("BoxTemplateList.txt", {{1, "Old", "", 0, "", 0, 0, 0}});
    // Loading is a replacement, not an addition, so box 1 must be gone afterwards.
    table("BoxTemplateList.txt", {{2, "Chest", "Jade", 3, "chest", 1001, 640, 480}});
    EXPECT_FALSE(BoxTemplateList::getTemplate(1));
    const auto& box = *BoxTemplateList::getTemplate(2);
    EXPECT_THAT(
        std::tuple(box.boxName, box.content, box.needKeyType, box.picPath, box.sceneId, box.sceneX(), box.sceneY()),
        FieldsAre("Chest", "Jade", 3, "chest", 1001, 640, 480));
}

TEST_F(Loot, AnOpenedBoxTellsItsItems)
{
    watch(boxes, {"gainItemListUpdate"});
    watch(bus::common(), {"gainItemUpdate"});
    // Two places follow the count. The flag tells whether an item record comes next, so place 4 is
    // read as empty and place 5 carries item 9 of template 302.
    receive(14083, 999, 0, 2, Fields(4, false), Fields(5, true, ItemRecord{9, 302}.fields()));
    EXPECT_THAT(noticed(), IsEmpty());
    EXPECT_THAT(announced(), ElementsAre("gainItemListUpdate", "gainItemUpdate"));
    ASSERT_EQ(boxes.gainItemList().size(), 2U);
    EXPECT_EQ(boxes.gainItemList()[0]->place, 4);
    EXPECT_EQ(boxes.gainItemList()[1]->itemId, 9);
    const auto& opening = *readOpenData<ToBoxData>(data);
    EXPECT_THAT(std::tie(opening.type, opening.place), FieldsAre(5, -1));
    // Compares the objects themselves: the opened window and the box info must share one item, not
    // hold two equal ones.
    EXPECT_EQ(opening.list->items.at(1).as<ItemInfo>(), boxes.gainItemList()[1]);

    // An open type without a name, such as 9, still gives the notice, with an empty last argument.
    const std::pair<int, std::string> tiers[]{
        {2, "qorv.box.qiShi"}, {3, "qorv.box.zhenShi"}, {8, "qorv.box.xianShi"}, {9, ""}};
    for (const auto& [openType, name] : tiers) {
        receive(14083, 302, openType, 0);
        EXPECT_THAT(noticed(), ElementsAre("qorv.box.boxOpenByItem(Bow," + name + ")"));
    }
}

TEST_F(Loot, ANameForgesNoTokensInABroadcast)
{
    receive(14084, i16(12), "Lin", 2, 302);
    // Braces in a name would let a player write an item token of their own into the line. They are
    // removed and the hyphen in 1-2 becomes a full-width one, while the hyphen before b stays.
    receive(14084, i16(12), "a}{I1-2}-b", 2, 302);
    EXPECT_THAT(boxes.msgList, ElementsAre("qorv.common.taoBaoChatNotice({N[12]Lin},{T2},{I0-0-302-0})",
                                           "qorv.common.taoBaoChatNotice({N[12]aI1－2-b},{T2},{I0-0-302-0})"));
    const auto& lines = game().chatInfo->itemList();
    ASSERT_EQ(lines.size(), 2U);
    EXPECT_THAT(std::tie(lines.back()->type, lines.back()->message), FieldsAre(9, boxes.msgList.back()));
}

TEST_F(Loot, TheOldestBroadcastMakesRoom)
{
    // The loaded texts come newest first but are kept oldest first, so the last one loaded ends up
    // at the front. 19 of them leave room for exactly one more before the limit of 20.
    Texts loaded(19, "between");
    loaded.back() = "oldest";
    watch(boxes, {"boxMsgLoaded", "boxMsgAdd", "BoxMsgRemove"});
    boxes.initBoxMsgInfo(loaded);
    boxes.addMessage(1, "A", 1, 1);
    EXPECT_EQ(boxes.msgList.front(), "oldest");
    boxes.addMessage(1, "B", 1, 1);
    // The second addition finds the list full, so the removal is announced before the new text is.
    EXPECT_THAT(announced(), ElementsAre("boxMsgLoaded", "boxMsgAdd", "BoxMsgRemove", "boxMsgAdd"));
    EXPECT_EQ(boxes.msgList.size(), 20U);
    EXPECT_EQ(boxes.msgList.front(), "between");
    EXPECT_EQ(boxes.msgList.back(), data.text());
}

// --- Pending rewards ---

TEST_F(Loot, PendingRewardsAreIconsUntilTheNextList)
{
    const auto system = [](int id, int type) { return Fields(id, "System", type, 0, 0, 0, i64(0), 0, "", ""); };
    versionedTable("SystemOpenTemplateList.txt", {system(63, 3), system(6301, 41), system(6302, 41)});
    const auto counts = [](const ActivityIconDataList::Records& icons) {
        std::map<int, int> byId;
        for (const auto& icon : icons) byId[icon->id] = icon->num;
        return byId;
    };

    // 404 has no system row and is dropped. 0x100000000 does not fit in 32 bits, so a reward id
    // narrowed on the way would come back as 0 in the request.
    receive(36001, i16(4), i64(30), 6301, i64(5), 6302, i64(0x100000000), 6301, i64(6), 404);
    EXPECT_THAT(counts(ActivityIconDataList::list()), ElementsAre(FieldsAre(63, 1)));
    EXPECT_THAT(counts(ActivityIconDataList::rewardList()), ElementsAre(FieldsAre(6301, 2), FieldsAre(6302, 1)));
    GetRewardHandler::getAllRewards();
    // The ids go out grouped by system, not in order of arrival: 30 and 0x100000000 for 6301, then
    // 5 for 6302.
    EXPECT_THAT(sent(), ElementsAre(written(36002, i8(2), i16(3), i64(30), i64(0x100000000), i64(5))));

    receive(36001, i16(1), i64(5), 6302);
    EXPECT_THAT(counts(ActivityIconDataList::rewardList()), ElementsAre(FieldsAre(6302, 1)));
    // An empty list must also take away the parent icon 63, not just the rewards below it.
    receive(36001, i16(0));
    EXPECT_THAT(ActivityIconDataList::list(), IsEmpty());
    EXPECT_THAT(ActivityIconDataList::rewardList(), IsEmpty());
}

TEST_F(Loot, TitlesAndEmptyRewardsAreNotShown)
{
    // The fixture's item 302 is still found by name below, so this load adds to the item
    // templates, unlike a load of the box table.
    table("ItemTemplateList.txt", itemRows({{26, "Title"}}));
    const Fields title(i64(1), 6301, "Arena", "1", i16(1), 26, 1);
    // Of the three goods only the Bow may be shown: 26 is left out although it has a template, and
    // copper has a count of 0.
    const Fields boss(i64(2), 6302, "Boss", "3", i16(3), Fields(26, 1), Fields(302, 50), Fields(1, 0));
    const Fields unknown(i64(3), 6303, "Field", "", i16(1), 999, 1);
    receive(36003, i8(2), i16(3), title, boss, unknown);
    EXPECT_THAT(noticed(), ElementsAre("qorv.core.view.activityIcon.reward.ShowRewardAlert.lan3Bow*50"));

    // The leading 1 asks for an alert where 2 gave notices. The reward holding nothing but a title
    // opens none.
    receive(36003, i8(1), i16(2), title, boss);
    EXPECT_THAT(noticed(), IsEmpty());
    EXPECT_THAT(asked(), ElementsAre(HasSubstr("lan1(3)")));
    EXPECT_EQ(alerts->shown.back().title, "Boss");
}

TEST_F(Loot, OnlyAFullBagIsReported)
{
    for (const int result : {0, 2, 1}) receive(36002, i8(1), i8(result));
    EXPECT_THAT(asked(), ElementsAre("tarne.getReward.bagFull"));
    EXPECT_THAT(std::tie(alerts->shown[0].textAlign, alerts->shown[0].mode), FieldsAre("left", 0));
}

TEST_F(Loot, RequestsHaveTheRightCodesAndFields)
{
    // Without a second argument the request carries -1 in its place.
    OpenBoxSocketHandler::sendOpenBox(4);
    OpenBoxSocketHandler::sendOpenBox(4, 7);
    GetRewardHandler::send(std::array{i64(30)}, GetRewardHandler::ONE);
    features().sendFirstRequests(63);
    EXPECT_THAT(sent(), ElementsAre(written(14080, 4, -1), written(14080, 4, 7), written(36002, i8(1), i16(1), i64(30)),
                                    written(36001)));
}

} // namespace
