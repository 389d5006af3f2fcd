/*
 * Plays double-clicks on item cells and link events through their handlers and compares what the
 * player sees with what goes to the server. Helpers create a kind, put an item of it in a place,
 * click it and return the story: opened modules, notices and questions (marked "?") as one text.
 * Messages to the server are collected apart, and reading either record empties it. Item ids
 * follow from the place, bag type times 1000 plus place, so an item put in the same place replaces
 * the one before.
 */
#include "game/core/app/CommonConfig.h"
#include "game/core/service/LayerManager.h"
#include "game/core/text/WordFilterUtils.h"
#include "game/features/beast/SaintBeastInfo.h"
#include "game/features/beast/SaintBeastTables.h"
#include "game/features/deploy/DeployEventManager.h"
#include "game/features/deploy/DeployItemInfo.h"
#include "game/features/deploy/items/CellDoubleClickHandler.h"
#include "game/widgets/cell/drag.h"
#include "game/widgets/ui/button/buttons.h"
#include "game/widgets/ui/label/MAssetLabel.h"
#include "game/widgets/ui/panel/MInputPanel.h"
#include "support/ActingGame.h"
#include "support/ShownGame.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// The sheets are those of the player, 77, and of partner 5. For the player's own sheet partnerId
// repeats the player's id.
const std::string lan = "qorv.core.utils.CellDoubleClickHandler.lan";
const std::string ownSheet = "22 <playerId=77 partnerId=77 remainOpen=true>";
const std::string partnerSheet = "22 <playerId=77 partnerId=5 remainOpen=true>";

// Offers the handler what it asks of a cell: the item, and a source type that tells where it lies.
// In these cases 1 is the bag, 2 the sheet and 38 the storage.
struct Cell : Container, IDragable {
    int getSourceType() const override { return type; }
    Ref<DisplayObject> getDragImage() override { return nullptr; }
    void dragStop(DragData&) override {}
    Value getSourceData() const override { return item; }
    void dispose() override {}

    int type = 0;
    Ref<ItemInfo> item;
};

struct Items : ActingGame {
    Items()
    {
        // Double-clicks depend on the first call, link() on the second.
        CellDoubleClickHandler::setup();
        DeployEventManager::initDeploy();
    }

    std::string doubleClick(ItemInfo* item, int cellType = 1)
    {
        const auto cell = create<Cell>();
        cell->type = cellType;
        cell->item = item;
        bus::cell().emit("cellDoubleClick", cell);
        return story();
    }

    // Makes an item of that kind with the id 1000 and double-clicks it.
    std::string use(const ItemRow& row)
    {
        // Without canUse, useItem answers with the notice lan4.
        addKind(row).canUse = 1;
        return doubleClick(&put(row.id));
    }

    // Makes a kind that points to a system by type, subtype and script. The id can be chosen
    // because an item may have a rule of its own besides its system.
    std::string openSystem(int system, int sub = 0, const char* script = "", int needLevel = 0, int id = 9)
    {
        auto& kind = addKind({.id = id, .needLevel = needLevel});
        kind.canUse = 1;
        kind.openSystemType = system;
        kind.openSystemSubType = sub;
        kind.openSystemScript = script;
        return doubleClick(&put(id));
    }

    // The record's type selects the handler: in "117##106#4", type 117 opens system 106 with the
    // parameter 4.
    std::string link(const char* text)
    {
        DeployEventManager::handle(DeployItemInfo::parseLinkEvent(text));
        return story();
    }

    // Matches exactly one message, 14007, with the item, the bag type and place it shall go to,
    // and the owner.
    static auto moved(int64_t item, int bagType, int place, int64_t owner)
    {
        return ElementsAre(written(14007, item, bagType, place, owner));
    }
};

TEST_F(Items, ADoubleClickIsHandledAlsoWhenItDoesNothing)
{
    watch(bus::cell(), {"cellDoubleClick"});
    addKind({.id = 1}).canUse = 1;
    // The payload 5 is no cell. The watcher was added after the handler and hears none of these
    // clicks: a handled click goes no further, even when nothing comes of it.
    bus::cell().emit("cellDoubleClick", 5);
    for (const int cellType : {1, 2, 38}) EXPECT_EQ(doubleClick(nullptr, cellType), "");
    EXPECT_EQ(doubleClick(&put(1), 9), "");
    EXPECT_EQ(doubleClick(&put(404)), ""); // an item without a template
    EXPECT_THAT(sent(), IsEmpty());
    EXPECT_THAT(announced(), IsEmpty());
}

TEST_F(Items, MoveBetweenBagStorageAndSheet)
{
    addKind({.id = 1, .subCategory = 33});
    selfPlayer().bagMaxCount = selfPlayer().wareHouseMaxCount = 2;
    auto &carried = put(1), &stored = put(1, 0, 1, 21), &worn = wear(1, 3, 5);
    // A click on sub category 33 otherwise opens system 85; with the storage open it moves the
    // item instead.
    game().bagInfo->isStorageOpen = true;

    // Place 0 is taken on both sides, so the free place 1 is named.
    EXPECT_EQ(doubleClick(&carried), "");
    EXPECT_THAT(sent(), moved(1000, 21, 1, 77));
    EXPECT_EQ(doubleClick(&stored, 38), "");
    EXPECT_THAT(sent(), moved(21000, 1, 1, 77));
    // Taking off names bag place 0 although the carried item lies there, and the owner is the
    // player even for a piece worn by partner 5. Module 53 is opened along with it, unless it is
    // there already.
    EXPECT_EQ(doubleClick(&worn, 2), "53 <>");
    EXPECT_THAT(sent(), moved(62003, 1, 0, 77));
    modules->there.insert(53);
    EXPECT_EQ(doubleClick(&worn, 2), "");
    sent();

    // With one place each, bag and storage are full. Each way has its own notice, and no message
    // may go out.
    selfPlayer().bagMaxCount = selfPlayer().wareHouseMaxCount = 1;
    EXPECT_EQ(doubleClick(&carried), "tarne.bag.storage.full");
    EXPECT_EQ(doubleClick(&stored, 38), "qorv.common.bagFull");
    EXPECT_EQ(doubleClick(&worn, 2), lan + "5");
    EXPECT_THAT(sent(), IsEmpty());
}

TEST_F(Items, MoveToPlacesOfTheirOwnBeforeTheFirstAnswer)
{
    addKind({.id = 1});
    selfPlayer().bagMaxCount = selfPlayer().wareHouseMaxCount = 4;
    game().bagInfo->isStorageOpen = true;
    // Runs once from storage to bag and once the other way, since both must hand out places by the
    // same rule.
    for (const auto& [from, to, cellType] : {std::tuple{21, 1, 38}, {1, 21, 1}}) {
        game().bagInfo->arrangeItems({});
        game().bagInfo->arrangeStorage({});
        ItemInfo* items[]{&put(1, 0, 1, from), &put(1, 1, 1, from), &put(1, 2, 1, from)};
        put(1, 0, 1, to);
        put(1, 3, 1, to);
        const auto expectPlace = [&, to = to, cellType = cellType](size_t item, int place) {
            doubleClick(items[item], cellType);
            EXPECT_THAT(sent(), moved(items[item]->itemId, to, place, 77));
        };
        // Places 0 and 3 are filled, leaving 1 and 2. No answer has come yet, so a place named in
        // an earlier request counts as taken, and the second item gets 2. Once both are named, the
        // third item starts again at the first free place.
        expectPlace(0, 1);
        expectPlace(1, 2);
        expectPlace(0, 1); // a second click on the same item
        expectPlace(2, 1); // no other place is free
        // Fills place 1, which leaves 2 as the one free place, although it was named before.
        put(1, 1, 1, to);
        expectPlace(0, 2);
    }
}

TEST_F(Items, MovesKeepTheirPlacesUntilTheirOwnAnswers)
{
    addKind({.id = 1});
    for (int place = 0; place < 7; ++place) put(1, place, 1, 21);
    const auto expectPlace = [&](int item, int place) {
        doubleClick(game().bagInfo->getStorageItem(item), 38);
        EXPECT_THAT(sent(), moved(21000 + item, 1, place, 77));
    };
    // Plays the server's report that a storage place is now empty. Filling in the head of the
    // record is enough, as isExist = false removes what lay there.
    const auto leaveStorage = [](int place) {
        const auto record = create<ItemInfo>();
        static_cast<PlaceHead&>(*record) = {.owner_id = 77, .bagType = 21, .place = place, .isExist = false};
        game().bagInfo->updateItems({record});
    };
    for (const int item : {0, 1, 2}) expectPlace(item, item);
    // Item 1 leaves the storage and a piece appears in bag place 1. Item 3 therefore gets 3, the
    // first place neither filled nor claimed by an open request.
    leaveStorage(1);
    put(1, 1);
    expectPlace(3, 3);
    leaveStorage(2); // to join a stack elsewhere
    // Item 2 has left the storage without filling place 2, so its claim is over and the place can
    // be named again.
    expectPlace(4, 2);
    // Emptying the bag frees place 1 but keeps the claims of unanswered requests: item 0 holds 0,
    // item 4 holds 2 and item 3 holds 3, so item 5 gets 1.
    game().bagInfo->arrangeItems({});
    expectPlace(5, 1);
    expectPlace(0, 0); // the server has refused it before

    selfPlayer().bagMaxCount = 4; // all of them named
    // Items 0, 5, 4 and 3 hold the four places, so the claims start over: item 6 gets 0, and item
    // 3, which held 3 before, gets 1 as the next one.
    expectPlace(6, 0);
    expectPlace(3, 1);
}

TEST_F(Items, EquipmentGoesOnWhoeverTheSheetShows)
{
    selfPlayer().career = 2; // the player is female
    addPartner(5, 20);       // the partner is male and of career 1
    // Rows with several misfits show the order of the checks: career, then sex, then level.
    // needCareer lists the allowed careers as digits, so 23 admits career 2 and 13 does not. Owner
    // -1 counts as the player, and 6, who is neither player nor partner, gets no answer. Pieces go
    // to bag type 61 for the player and 62 for the partner.
    const std::tuple<int64_t, ItemRow, std::string, int> cases[]{
        {-1, {.needLevel = 50, .needSex = 2, .needCareer = 23}, "22 <playerId=77 remainOpen=true>", 61},
        {77, {.needLevel = 51, .needSex = 1, .needCareer = 13}, "qorv.common.careerNotFit", 0},
        {77, {.needLevel = 51, .needSex = 1}, "qorv.common.sexNotFit", 0},
        {77, {.subCategory = 11}, "qorv.common.selfCannotEquipRuyi", 0},
        {5, {.needLevel = 21}, "qorv.common.levelNotEnough", 0},
        {5, {.subCategory = 7}, lan + "1", 0},
        {5, {.subCategory = 11, .needSex = 1, .needCareer = 1}, partnerSheet, 62},
        {6, {}, "", 0}};
    for (auto [owner, row, expected, bagType] : cases) {
        game().ownerId = owner;
        row.id = row.category = 1;
        addKind(row);
        EXPECT_EQ(doubleClick(&put(1)), expected);
        // Bag type 0 marks the refused cases. The first sent() empties the list, so the second
        // proves that no further message followed.
        if (bagType != 0) {
            EXPECT_THAT(sent(), moved(1000, bagType, 0, owner == 5 ? 5 : 77));
        }
        EXPECT_THAT(sent(), IsEmpty());
    }
}

TEST_F(Items, ThatBelongToASystemOpenItAndAreNotUsedUp)
{
    systems({{.id = 1033, .type = 10, .iconPos = 2}});
    // Drops what setting up the systems may have sent, so that the last check speaks for the
    // clicks alone.
    sent();
    EXPECT_EQ(openSystem(103, 2, "s"), "7 {id=0 data={index=2 script=s}} furnace.swf");
    // The player is at level 50, so a needed level of 51 keeps the system closed.
    EXPECT_EQ(openSystem(103, 2, "s", 51), "qorv.core.levelNotEnough");
    EXPECT_EQ(openSystem(104, 0, "6"), "22 <panelId=2 partnerId=6>");
    EXPECT_EQ(openSystem(132, 3), "132 {index=3}");
    EXPECT_EQ(openSystem(85, 2), "85 <type=1 showType=2 itemTemplateId=9> gift.swf");
    EXPECT_EQ(openSystem(23, 2), "23 -");
    // Sub category 33 leads to system 85 without an openSystemType, here with showType 1.
    addKind({.id = 9, .subCategory = 33});
    EXPECT_EQ(doubleClick(&put(9)), "85 <type=1 showType=1 itemTemplateId=9> flower.swf");
    EXPECT_THAT(sent(), IsEmpty());
}

TEST_F(Items, TheTalentItemHasItsOwnRuleBesidesUnlessItsSystemRefuses)
{
    // Without a system both the level check and the item's own rule speak, hence two notices. With
    // system 23 the module opens first and the partner's panel follows. When the system refuses,
    // the item's own rule is not reached.
    EXPECT_EQ(use({.id = 322002, .needLevel = 51}), "qorv.core.levelNotEnough; " + lan + "0");
    addPartner(5);
    EXPECT_EQ(openSystem(23, 0, "", 0, 322002), "23 -; 22 <panelId=2 playerId=77 partnerId=5>");
    EXPECT_EQ(openSystem(103, 0, "", 51, 322002), "qorv.core.levelNotEnough");
}

TEST_F(Items, OfSaintBeastsOpenTwoPanelsOrTellTheLevel)
{
    const std::string notYet = "qorv.saintBeast.notOpenByLv(qorv.saintBeast.saintBeastBtn";
    EXPECT_EQ(openSystem(170, 5, "2"), notYet + "2,42)");
    // A beast that does not exist is told with level 0.
    EXPECT_EQ(openSystem(170, 5, "9"), notYet + "9,0)");
    // The opening levels depend on this time: for beast 2 the notice changes from 42 to 40.
    config().OPEN_SERVER_TIME = 1.3e12;
    EXPECT_EQ(openSystem(170, 5, "2"), notYet + "2,40)");
    EXPECT_EQ(EnumSaintBeast::SAINT_BEAST_OPEN_LEVELS()[0], 35);

    // Panel 1 is opened first and the wanted one on top. Subtype 6 with an empty script passes on
    // 1, while subtype 2 passes nothing on, even when the script holds a number.
    EXPECT_EQ(openSystem(170, 6), "170 <panelId=1 data=1>; 170 <panelId=6 data=1>");
    EXPECT_EQ(openSystem(170, 7), "qorv.saintBeast.noAttitudeToUpgrade");
    EXPECT_EQ(openSystem(170, 10, "3"), "170 <panelId=1 data=3>; 170 <panelId=10 data=3>");
    EXPECT_EQ(openSystem(170, 10, "4"), SaintBeastAwakeTemplateList::getInvalidName(4));
    EXPECT_EQ(openSystem(170, 10, "-1"), SaintBeastAwakeTemplateList::getInvalidName(-1));
    EXPECT_EQ(openSystem(170, 2, "3"), "170 <panelId=1>; 170 <panelId=2>");

    // The notice tells 38, and not the 99 given here for the system.
    systems({{170, 99}});
    game().platParams->set("isTw", "1");
    EXPECT_EQ(openSystem(170, 6), "qorv.saintBeast.systemOpenLv(38)");
}

TEST_F(Items, UpgradesNeedAPieceThatCanTakeThem)
{
    // With 71 worn, subtype 0 finds nothing to upgrade while subtype 1 opens its panel; with 70 in
    // the same place, subtype 0 opens too.
    table("WingLevelUpList.txt", {{70, 71, 1, 1, i8(0), 0, 0}, {71, 72, 1, 1, i8(2), 0, 0}});
    table("RingLevelUpList.txt", {{60, 61, 0, 0, 0, i8(0)}});
    table("TaliLevelUpList.txt", {{80, 81, 0, 0, 0, i8(0), 0}});
    wear(71, 7);
    EXPECT_EQ(openSystem(106, 0), "tarne.up.noWingCanUpgrade");
    EXPECT_EQ(openSystem(106, 1), "7 {id=4 data={index=1}} up.swf");
    EXPECT_EQ(openSystem(106, 2), "tarne.wingTrans.notEquipTransWing");
    EXPECT_EQ(openSystem(106, 3), "tarne.ringup.noRingToUp");
    EXPECT_EQ(openSystem(106, 4), "tarne.ruyiup.noRuyiCanUpgrade");
    // The link tells the same lack with a notice of its own.
    EXPECT_EQ(link("117##106#4"), "tarne.ruyiup.noRuyiCanUpgrade2");

    addPartner(5);
    wear(70, 7);
    wear(60, 6);
    // The sheet that opens is the wearer's: the player's for the ring, partner 5's for this piece.
    wear(80, 10, 5);
    EXPECT_EQ(openSystem(106, 0), "7 {id=4 data={index=0}} up.swf");
    EXPECT_EQ(openSystem(106, 3), ownSheet + "; 7 {id=6 data={index=3 id=77}} up.swf");
    EXPECT_EQ(use({.id = 462101}), ownSheet + "; 7 {id=4 data={index=1 id=77}} up.swf");
    EXPECT_EQ(openSystem(106, 4), partnerSheet + "; 7 {id=10 data={index=4 id=5}} up.swf");
    EXPECT_EQ(link("117##106#4"), partnerSheet + "; 7 {id=10 data={index=4 id=5}} up.swf");
    // System 31 is now out of reach for level 50, which refuses the link to the partner's piece
    // although the piece is still worn.
    systems({{31, 99}});
    EXPECT_EQ(link("117##106#4"), "tarne.partner.notOpen");
}

TEST_F(Items, DippingAndSoulsFindTheFirstPieceWithRoomLeft)
{
    table("ItemCategoryTemplateList.txt", {{9, "", 9}, {10, "", 8}});
    table("EquipCuiLianList.txt", {{i8(1), 0, 30, 2, 30, 4, 0, 0, 0, 0}});
    table("EquipStrengthenList.txt", {{0, 0, 0, 0, 1}});
    // At level 1 the player's own piece has no room left for dipping or souls, so a search has to
    // go on to the partners.
    auto& own = wear(1, 9);
    own.dipLv = own.soulLevel = 1;
    EXPECT_EQ(openSystem(1040), "tarne.equip.noDipEquipExist");

    auto& partner = addPartner(5, 50, false);
    wear(1, 8, 5);
    wear(1, 9, 5);
    // Dipping also accepts a partner outside the team; the soul upgrade finds a piece just when
    // the partner is in it.
    EXPECT_EQ(openSystem(1040), "7 {id=9 data={meterials={30=4} reelTemplateId=0 oldEquipId=62009}} mix.swf");
    EXPECT_EQ(link("117##1011"), "tarne.equip.equipSoul.noEquipToUp");
    partner.isInTeam = true;
    EXPECT_EQ(link("117##1011"), "7 {id=12 data={itemId=62008}} equipSoul.swf");
    // A parameter in the link goes to the panel as it is, in place of a piece that was searched
    // for.
    EXPECT_EQ(link("117##1011#3"), "7 {id=12 data=3} equipSoul.swf");
    systems({{1011, 99}});
    EXPECT_EQ(link("117##1011"), "qorv.core.utils.ModuleOpenUtil.lan0");
}

TEST_F(Items, SomeOpenAPanelOrAskAQuestion)
{
    // Makes these three events show up in the story next to modules and notices.
    follow(bus::scene(), {"ShowLevelGift", "ShowLuckyGiftRoll", "showTreasureMapPanel"});
    // The id goes before the sub category: 321002 opens module 111 although sub category 1
    // otherwise leads to mixing. Sub categories 92 and 93 get past a needed level of 99, while
    // 321002 is held to its 51.
    const std::pair<ItemRow, std::string> cases[]{
        {{.id = 1, .subCategory = 92, .needLevel = 99}, "ShowLevelGift item1000"},
        {{.id = 1, .subCategory = 93, .needLevel = 99}, lan + "2"},
        {{.id = 321002, .needLevel = 51}, "qorv.core.levelNotEnough"},
        {{.id = 321002, .subCategory = 1}, "111 {index=1}"},
        {{.id = 1, .subCategory = 1}, "tarne.equip.noMixEquip"},
        {{.id = 1, .subCategory = 4}, ""},
        {{.id = 462411}, "tarne.equip.noGodcastEquip"},
        {{.id = 354010}, "141 <panelType=8 opt=1>"},
        {{.id = 354012}, "qorv.core.lunhuiDanNotSingle"},
        {{.id = 462101}, "tarne.ringup.noRingToUp"},
        {{.id = 322005}, "22 <panelId=3 playerId=77>"},
        {{.id = 441212}, "showTreasureMapPanel item1000"},
        {{.id = 1, .subCategory = 24}, ""}};
    for (const auto& [row, expected] : cases) EXPECT_EQ(use(row), expected) << row.id;
    EXPECT_THAT(sent(), IsEmpty());

    selfPlayer().vipPlayerInfo.isVip = true;
    EXPECT_EQ(use({.id = 1, .subCategory = 93}), "ShowLuckyGiftRoll item1000");
    // The item itself fills the one place of the bag, so a question now comes before the roll.
    selfPlayer().bagMaxCount = 1;
    EXPECT_EQ(use({.id = 1, .subCategory = 93}), "?" + lan + "3");

    EXPECT_EQ(use({.id = 1, .category = 2, .subCategory = 1}), ""); // a gem of this kind is no reel
    EXPECT_THAT(sent(), ElementsAre(written(14009, i64(1000), 1)));
    addKind({.id = 2});
    CellDoubleClickHandler::useItem(put(2));
    EXPECT_EQ(story(), lan + "4");

    selfPlayer().marryPlayerInfo.marryState = 1;
    EXPECT_EQ(use({.id = 354012}), "?qorv.core.lunhuiDanUseTips");
    put(2); // another item lies there now, but the question keeps the old id
    answer();
    EXPECT_THAT(sent(), ElementsAre(written(14009, i64(1000), 1)));
}

TEST_F(Items, AGemFormulaIsLearnedOnce)
{
    auto& kind = addKind({.id = 8});
    kind.canUse = 1;
    kind.effect = "prescription_pkg";
    EXPECT_EQ(doubleClick(&put(8)), "");
    EXPECT_THAT(sent(), ElementsAre(written(14009, i64(1000), 1)));
    // Using the item does not mark the formula as learned; the server's message naming kind 8
    // does. From then on a click ends in a notice.
    receive(34106, i16(1), i64(8));
    EXPECT_EQ(doubleClick(&put(8)), "tarne.equip.hasGemFormula");
    EXPECT_THAT(sent(), IsEmpty());
}

TEST_F(Items, AReelAndTheLinkLeadToMixingAlsoAfterItsPrompt)
{
    addKind({.id = 11, .category = 1});
    // Piece 10 becomes 11 with reel 20, two of 30 and three of 31.
    table("EquipCombineList.txt", {{10, 11, 20, 30, 2, 31, 3}});
    EXPECT_EQ(link("121"), "tarne.equip.noMixEquip");
    addPartner(5);
    wear(10, 2, 5);
    const std::string panel = "7 {id=1 data={meterials={30=2 31=3} reelTemplateId=20 oldEquipId=62002}} mix.swf";
    EXPECT_EQ(use({.id = 20, .subCategory = 1}), partnerSheet + "; " + panel);
    ASSERT_EQ(game().bagInfo->checkMix(), 0);
    // The reel opens the sheet before the panel, the link the panel before the sheet. The link has
    // to work after checkMix has run, and the same way a second time.
    const std::string both = panel + "; " + partnerSheet;
    for (int times = 0; times < 2; ++times) EXPECT_EQ(link("121"), both);
}

TEST_F(Items, RuneMaterialAndLinkLeadToGodCasting)
{
    // The first step takes rune 20, the second rune 21. The piece has not taken the first yet, so
    // rune 21 finds nothing to work on.
    table("EquipGodcastList.txt", {{1, 20, 30, 1, 31, 3, 0, 0}, {2, 21, 30, 1, 31, 3, 0, 0}});
    addKind({.id = 10, .category = 1, .needLevel = 35}).max_godcast_level = 2;
    wear(10, 2);
    const std::string panel = "7 {id=2 data={meterials={30=1 31=3} reelTemplateId=20 oldEquipId=61002}} mix.swf";
    EXPECT_EQ(use({.id = 21, .subCategory = 4}), "tarne.equip.noGodcastEquip");
    EXPECT_EQ(use({.id = 462411}), ownSheet + "; " + panel);
    EXPECT_EQ(use({.id = 20, .subCategory = 4}), ownSheet + "; " + panel);
    EXPECT_EQ(link("122"), "tarne.equip.noGodcastEquip");
    // The link asks for more than the rune in place 0: it refuses until material 30 lies in the
    // bag too. Place 1 is used so that the rune is not replaced.
    put(30, 1);
    EXPECT_EQ(link("122"), panel + "; " + ownSheet);
    // Level 44 is above the 35 the piece needs, yet too low for casting it.
    selfPlayer().setLevel(44);
    EXPECT_EQ(link("122"), "tarne.equip.noGodcastEquip");
}

TEST_F(Items, RenamingChecksTheNameAndAtLastThePrice)
{
    // The rename panel is shown on a layer, and the root lets the case find it there.
    const auto root = create<Container>();
    api().layerManager = create<LayerManager>(*root);
    WordFilterUtils::setup({"", "bad"});
    use({.id = 354011});
    // The reference keeps the panel alive after it is disposed, so that its state can still be
    // asked at the end.
    const Ref<ui::RenamePanel> panel = ShownGame::all<ui::RenamePanel>(*root).at(0);
    const auto enter = [&](const char* name) {
        panel->input().setText(name);
        ShownGame::all<ui::MCacheAsset1Btn>(*panel).at(0)->emit(PointerEvent(ev::click));
        return story();
    };

    // One character is too short; seven are too long, and the input is then cut to six, a length
    // that passes below. Filtered words and a [GM] tag share another notice.
    EXPECT_EQ(enter("a"), lan + "6");
    EXPECT_EQ(enter("so bad"), lan + "7");
    EXPECT_EQ(enter("[GM]me"), lan + "7");
    EXPECT_EQ(enter("a一二三四五六"), lan + "6");
    EXPECT_EQ(panel->input().text(), "a一二三四五");

    EXPECT_EQ(enter("一二三四五六"), "?qorv.common.changeNameWithCard");
    put(1); // the card is used up before the answer
    // The means of payment is chosen anew when the answer comes: the card is gone, 499 does not
    // cover the price of 500, and the player is asked about charging. Nothing is sent, and the
    // panel stays open for another try.
    selfPlayer().userMoney->yuanBao = 499;
    answer();
    EXPECT_EQ(story(), "?qorv.common.isGoingCharge");
    EXPECT_THAT(sent(), IsEmpty());
    EXPECT_FALSE(panel->isDisposed());

    // Exactly the price is enough. Sending the name closes the panel.
    selfPlayer().userMoney->yuanBao = 500;
    EXPECT_EQ(enter("Ana"), "?qorv.common.changeNameWithYuanbao(500)");
    answer();
    EXPECT_THAT(sent(), ElementsAre(written(20009, "Ana")));
    EXPECT_TRUE(panel->isDisposed());
}

} // namespace
