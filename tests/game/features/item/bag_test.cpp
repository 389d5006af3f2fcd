/*
 * Feeds the bag raw server messages and checks what it then holds, announces and sends. An update
 * (14006) changes single places and a sort (14003) replaces a whole container; the searches and
 * the offers for improvement work on the lists that such messages, or place(), leave behind. The
 * fixture listens to the bag's events, and heard() hands over what has gathered since its last
 * call, so a test empties it before the step that it wants to judge. Later tests cover requests
 * and replies outside these lists.
 */
#include "game/core/common/types/CategoryType.h"
#include "game/core/module/SystemOpenTemplateList.h"
#include "game/features/item/BagInfo.h"
#include "game/features/item/ItemMessages.h"
#include "game/features/mount/RideSkillInfo.h"
#include "game/features/partner/PartnerInfo.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "support/ListeningGame.h"
#include "support/itemRecords.h"
#include "support/questRows.h"
#include "support/systemRows.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

constexpr int inBag = 1, stored = 21, worn = 61, onPartner = 62;
constexpr int sword = 100, betterSword = 101, reel = 200, ore = 201, gem = 300;

struct Bag : ListeningGame {
    Bag()
    {
        table("ItemTemplateList.txt", itemRows({{.id = sword, .name = "Sword", .category = 1, .needLevel = 35},
                                                {.id = betterSword, .category = 1, .needLevel = 40},
                                                {.id = reel, .subCategory = 1},
                                                {.id = ore, .name = "Ore", .subCategory = 2, .quality = 2},
                                                {.id = gem, .category = 2}}));
        selfPlayer().bagMaxCount = 40;
        selfPlayer().wareHouseMaxCount = 10;
        // Exactly what betterSword needs, so one level less is enough to rule it out.
        selfPlayer().setLevel(40);
        listen(bag, {"itemUpdate", "selfPlayer_equip_update", "partner_equip_update", "eventStorageUpdate",
                     "bagArrange", "eventStorageArrange", "bagExtendByYB"});
    }

    void update(const std::vector<Fields>& records) { receive(14006, counted(records)); }
    // Puts an item into a container without a message, so that no prompts follow.
    void place(int bagType, int at, int64_t id, int templateId, int count = 1)
    {
        auto& items = bagType == worn ? bag.playerEquipList : bag.itemList;
        items.resize(std::max<size_t>(items.size(), 11));
        const auto& item = items[static_cast<size_t>(at)] = ItemInfo::createVirtualItem(templateId);
        item->itemId = id;
        item->place = at;
        item->count = count;
    }
    static void addPartner(int id, int level, bool inTeam = true)
    {
        const auto partner = create<PartnerInfo>();
        partner->partnerId = id;
        partner->level = level;
        partner->isInTeam = inTeam;
        game().partnerList->addPartner(partner);
    }
    static int64_t id(const ItemInfo* item) { return item ? item->itemId : 0; }
    static std::vector<int64_t> ids(const ItemList& items)
    {
        std::vector<int64_t> all;
        for (const auto& item : items) all.push_back(id(item.get()));
        return all;
    }

    // Set before the constructor's body runs, which passes it to listen().
    BagInfo& bag = *game().bagInfo;
};

TEST_F(Bag, OneUpdateAnnouncesEachContainerOnceInAFixedOrder)
{
    update({ItemRecord{1, sword}.at(inBag, 5)});
    heard();
    // The records come in mixed order, yet the events follow the order bag, player, partner,
    // storage and list the places as the records named them. Item 1 moves from the bag to the
    // player by two records, one that fills and one that empties. Container 31 is unknown and
    // leaves no event.
    update({ItemRecord{4, ore}.at(stored, 3), ItemRecord{2, sword}.at(onPartner, 2, 8), emptyPlace(onPartner, 0, 8),
            ItemRecord{1, sword}.at(worn, 2), emptyPlace(inBag, 5), ItemRecord{9, ore}.at(31, 0),
            ItemRecord{3, ore, 7}.at(inBag, 143)});

    EXPECT_THAT(heard(), ElementsAre("itemUpdate [5,143]", "selfPlayer_equip_update [2]",
                                     R"(partner_equip_update {"8":[2,0]})", "eventStorageUpdate [3]"));
    EXPECT_FALSE(bag.getItem(5));
    EXPECT_EQ(bag.getItem(143)->count, 7);
    EXPECT_EQ(bag.getItem(143)->mapY, 43);
    EXPECT_EQ(id(bag.getPlayerEquip(2)), 1);
    EXPECT_EQ(id(bag.getPartnerEquip(8, 2)), 2);
    EXPECT_EQ(id(bag.getStorageItem(3)), 4);
    for (const int item : {1, 2, 3}) EXPECT_EQ(id(bag.searchItemByItemId(item)), item);
    EXPECT_FALSE(bag.searchItemByItemId(4)) << "not in the storage";

    EXPECT_EQ(id(bag.getTipContrastEquip(2)), 1);
    game().ownerId = 8;
    EXPECT_EQ(id(bag.getTipContrastEquip(2)), 2);
}

TEST_F(Bag, PlacesOutsideTheirContainerAreDropped)
{
    const ItemRecord item{1, ore};
    // The bag's list has 144 places, so 143 is the last valid one and 144 is already outside. A
    // refused partner record mustn't even create an empty list for partner 8.
    update({item.at(inBag, -1), item.at(inBag, 144), item.at(stored, 2'000'000'000), item.at(worn, 11),
            item.at(onPartner, -5, 8)});
    EXPECT_THAT(heard(), IsEmpty());
    EXPECT_EQ(bag.itemList.size(), 144U);
    EXPECT_THAT(bag.partnerEquipList, IsEmpty());

    selfPlayer().bagMaxCount = 2'000'000'001;
    // Place 150 fits after the raise, but 2000000000 is dropped although it is below bagMaxCount,
    // so another limit holds as well and one record can't make the list huge.
    update({item.at(inBag, 150), item.at(inBag, 2'000'000'000)});
    EXPECT_THAT(heard(), ElementsAre("itemUpdate [150]"));
}

TEST_F(Bag, ACutUpdateChangesNothing)
{
    // The first record is whole and the second breaks off. Nothing of the first may arrive either,
    // so the message has to be read to its end before a place is touched.
    EXPECT_THROW(receive(14006, i16(2), ItemRecord{1, ore}.at(inBag, 0), i64(77), inBag), EndOfData);
    EXPECT_EQ(bag.currentSize(), 0);
    EXPECT_THAT(heard(), IsEmpty());
}

TEST_F(Bag, SortingReplacesTheContainersThatItNames)
{
    update({ItemRecord{1, ore}.at(inBag, 30), ItemRecord{2, ore}.at(stored, 4)});
    heard();
    // This record calls place 2 empty and still carries item 5. In the first sort other records
    // are marked as filled, so the mark counts and the ghost is left out. In the last sort no
    // record is marked, and then the item data decide: the ghost fills place 2, and the record
    // without an item stays empty.
    const Fields ghost{emptyPlace(inBag, 2), ItemRecord{5, ore}.fields()};
    // The bag is named, so its old item at place 30 goes. Place -3 is dropped and the worn record
    // has no effect. The storage isn't named and keeps item 2.
    receive(14003, counted({ItemRecord{1, ore}.at(inBag, 0), ghost, ItemRecord{3, gem}.at(inBag, 1),
                            ItemRecord{4, gem}.at(inBag, -3), ItemRecord{6, sword}.at(worn, 2)}));
    EXPECT_THAT(heard(), ElementsAre("bagArrange"));
    EXPECT_THAT(ids(bag.itemList), ElementsAre(1, 3));
    EXPECT_EQ(bag.getEmptyPlace(), 2) << "beyond the end of the list";
    EXPECT_FALSE(bag.getItem(30));
    EXPECT_FALSE(bag.getPlayerEquip(2));
    EXPECT_EQ(id(bag.getStorageItem(4)), 2);

    receive(14003, counted({ItemRecord{2, ore}.at(stored, 0)}));
    EXPECT_THAT(heard(), ElementsAre("eventStorageArrange"));
    EXPECT_THAT(ids(bag.storageList()), ElementsAre(2));
    EXPECT_EQ(bag.currentSize(), 2);

    // Some servers never tell here that a place holds an item.
    const Fields empty{emptyPlace(inBag, 3), ItemRecord{}.fields()};
    receive(14003, counted({ghost, empty}));
    EXPECT_THAT(ids(bag.itemList), ElementsAre(0, 0, 5));
}

TEST_F(Bag, CountsAndSearches)
{
    // Item 4 has no template, and the last field of item 2 locks it. The ore in the bag is 5 + 6 =
    // 11, and the 10 in the storage make it 21. The category count leaves out the locked 6, so 5
    // ore and 1 reel remain.
    update({ItemRecord{1, ore, 5}.at(inBag, 7), ItemRecord{2, ore, 6, 0, 0, 5}.at(inBag, 0),
            ItemRecord{3, reel}.at(inBag, 9), ItemRecord{4, 999}.at(inBag, 1), ItemRecord{5, ore, 10}.at(stored, 0),
            ItemRecord{6, gem}.at(inBag, 37)});
    EXPECT_THAT(ids(bag.getTotalItemById(ore)), ElementsAre(5, 2, 1));
    EXPECT_EQ(bag.getItemCountById(ore), 11);
    EXPECT_EQ(bag.getTotalItemCountById(ore), 21);
    EXPECT_EQ(bag.getCategoryCount(3), 6) << "without the locked stack";
    EXPECT_THAT(ids(bag.getItemsByCategorys(3, std::array{1, 2})), ElementsAre(3, 2, 1));

    // A page keeps its gaps: place 37 is at index 1 of page 1, as 37 - 36 = 1. With false as the
    // last argument the gaps close up, and the item without a template is missing.
    const auto page = bag.getListByType(CategoryType::ALL_TYPES, 1);
    ASSERT_EQ(page.size(), 36U);
    EXPECT_EQ(id(page[1].get()), 6);
    EXPECT_THAT(ids(bag.getListByType(std::array{1U, 2U, 3U}, 0, false)), ElementsAre(2, 1, 3, 6));
    bag.pageSize = 2;
    EXPECT_THAT(ids(bag.getListByType(CategoryType::PROP_TYPES, 1)), ElementsAre(3));
    for (const int outside : {-1, 2, INT32_MAX})
        EXPECT_THAT(bag.getListByType(CategoryType::PROP_TYPES, outside), IsEmpty());

    // Forty places less the five items in the bag, the one without a template included.
    EXPECT_EQ(bag.getRestNum(), 35);
    EXPECT_TRUE(bag.getHasPos(35));
    EXPECT_FALSE(bag.getHasPos(36));
    EXPECT_EQ(bag.getEmptyStoragePlace(), 1);
    selfPlayer().bagMaxCount = 2;
    EXPECT_EQ(bag.getEmptyPlace(), -1);
}

TEST_F(Bag, OnlyBooksWithAnAwakenedSkillCanBeStudied)
{
    table("ItemTemplateList.txt", itemRows({{.id = 7, .subCategory = 24}}));
    for (int book = 0; book < 4; ++book) place(inBag, book, book + 1, 7);
    // Book 0 has no ride skill and book 1 no awakened one. Books 2 and 3 differ in the second
    // number of the skill, 0 against 1, and the 1 is what counts. Ids are one higher than places.
    for (int book = 1; book < 4; ++book) bag.getItem(book)->rideSkillInfo = create<RideSkillInfo>();
    bag.getItem(2)->rideSkillInfo->awakeSkillInfo = create<SkillItemInfo>(5, 0);
    bag.getItem(3)->rideSkillInfo->awakeSkillInfo = create<SkillItemInfo>(5, 1);
    EXPECT_THAT(ids(bag.getCanStudySkill()), ElementsAre(4));
}

// --- What can be improved ---

TEST_F(Bag, CombiningIsOfferedOnceForEachReel)
{
    // The offer asks for the reel and 5 ore. The 99 gems in the last columns don't hold it back,
    // although the bag has none.
    table("EquipCombineList.txt", {{sword, betterSword, reel, ore, 5, gem, 99}});
    versionedTable("SystemOpenTemplateList.txt", closedSystems({172}));
    place(worn, 2, 1, sword);
    place(inBag, 0, 10, reel);
    place(inBag, 1, 11, ore, 5);
    EXPECT_EQ(bag.checkMix(), 0) << "before the tower opens";
    SystemOpenTemplateList::addOpenSystem(172);

    bag.getItem(1)->count = 4;
    EXPECT_EQ(bag.checkMix(), 0);
    bag.getItem(1)->count = 5;
    selfPlayer().setLevel(39);
    EXPECT_EQ(bag.checkMix(), 0);
    selfPlayer().setLevel(40);
    EXPECT_EQ(bag.checkMix(), 1);
    EXPECT_EQ(bag.checkMix(), 0);

    // place() sets off no check, so the empty update does. It offers one of the new reels and
    // checkMix() the other. Five ore are enough for both, since an offer uses nothing up.
    place(inBag, 2, 12, reel);
    place(inBag, 3, 13, reel);
    update({});
    EXPECT_EQ(bag.checkMix(), 1);
    EXPECT_EQ(bag.checkMix(), 0) << "the update has prompted for one of the two";
}

TEST_F(Bag, HonourEquipmentIsOfferedOnceWithoutAReel)
{
    table("EquipCombineList.txt", {{sword, betterSword, 0, ore, 0, 0, 0}});
    place(worn, 8, 1, sword);
    place(worn, 9, 2, sword);
    EXPECT_EQ(bag.checkMix(), 0);
    for (const int offered : {2, 1, 0}) EXPECT_EQ(bag.checkMixExtra(), offered);
}

TEST_F(Bag, GodcastingLooksAtThePlayerThenAtTheTeam)
{
    table("ItemEquipList.txt", {{sword, 40, counting(1, 10), "", 15, 4, 2, 20}});
    table("EquipGodcastList.txt",
          {{1, reel, ore, 9, 0, 0, 0, 0}, {2, reel, ore, 5, gem, 99, 0, 0}, {3, counting(1, 7)}});
    addPartner(7, 10);
    addPartner(8, 20);
    addPartner(9, 30, false);
    // The fifth number of a record is the godcast level. Item 1 is at 2, the maximum in the
    // equipment row. Item 2 needs 5 ore for level 2 and item 3 needs 9 for level 1, so with 4 ore
    // the search that counts material finds neither, and with 5 it finds item 2. The search that
    // doesn't count returns item 3 even with 4 ore.
    update({ItemRecord{1, sword, 1, 0, 2}.at(worn, 2), ItemRecord{2, sword, 1, 0, 1}.at(onPartner, 2, 7),
            ItemRecord{3, sword, 1, 0, 0}.at(onPartner, 2, 8), ItemRecord{4, sword, 1, 0, 1}.at(onPartner, 2, 9),
            ItemRecord{10, reel}.at(inBag, 0), ItemRecord{11, ore, 4}.at(inBag, 1)});

    EXPECT_EQ(id(bag.getMixEquip(sword)), 1);
    EXPECT_EQ(id(bag.getGodcastEquip(2)), 0) << "at its own ceiling";
    EXPECT_EQ(id(bag.getGodcastEquip(1)), 2);
    EXPECT_EQ(id(bag.getGodcastByMaterial(false)), 3);
    EXPECT_EQ(id(bag.getGodcastByMaterial(true)), 0);
    bag.getItem(1)->count = 5;
    EXPECT_EQ(id(bag.getGodcastByMaterial(true)), 2) << "exactly enough is enough";
}

TEST_F(Bag, TellsWhoWearsARingOrTalismanThatCanGrow)
{
    table("RingLevelUpList.txt", {{1, counting(2, 5), i8(0)}, {2, counting(2, 5), i8(2)}});
    table("TaliLevelUpList.txt", {{3, counting(2, 5), i8(0), 10000}});
    addPartner(7, 10);
    update({ItemRecord{1, 2}.at(worn, 6), ItemRecord{2, 3}.at(worn, 10)});
    EXPECT_EQ(bag.getRingUpRole(), -1);
    EXPECT_EQ(bag.getRuYiRole(), -1) << "the player's own isn't offered";
    update({ItemRecord{3, 1}.at(onPartner, 6, 7), ItemRecord{4, 3}.at(onPartner, 10, 7)});
    EXPECT_EQ(bag.getRingUpRole(), 7);
    EXPECT_EQ(bag.getRuYiRole(), 7);
    // Now the player and partner 7 both wear ring 1, which can grow, and the player goes first.
    update({ItemRecord{1, 1}.at(worn, 6)});
    EXPECT_EQ(bag.getRingUpRole(), selfId);
}

// --- The other messages ---

TEST_F(Bag, RequestsHaveTheRightCodesAndFields)
{
    // Too large for 32 bits: a handler that narrowed the id would write 2.
    constexpr int64_t item = 0x100000002;
    const ItemArrangeSocketHandler::Entry entries[]{{item, 3, 4}};
    ItemSaveSocketHandler::send();
    ItemSplitSocketHandler::sendSplit(item, 3);
    ItemArrangeSocketHandler::sendArrange(9, 21, entries);
    // Container 61 can't be sorted and sends nothing, so the list below has one message less than
    // there are calls.
    ItemArrangeSocketHandler::sendArrange(9, 61, entries);
    AddBagItem::sendAddItem();
    BagExtendByYBSocketHandler::sendExtendByYB(1, 50, 2);
    ItemMoveSocketHandler::sendItemMove(item, 62, 0, 8);
    ItemSellSocketHandler::sendSell(item, 5);
    ItemUseSocketHandler::sendItemUse(item);
    ItemScoreSocketHandler::send(6);
    ItemRepairSocketHandler::sendRepair(7);
    ItemReferSocketHandler::send(8, item, 100);
    EXPECT_THAT(sent(),
                ElementsAre(written(14000, 1002), written(14002, item, 3), written(14003, 9, 21, item, 3, 4),
                            written(14004, 101017, 1), written(14005, 1, 50, 2), written(14007, item, 62, 0, i64(8)),
                            written(14008, item, 5), written(14009, item, 1), written(14031, 6), written(14041, 7),
                            written(14045, i64(8), item, 100)));
}

TEST_F(Bag, BoughtPlacesOnlyGrow)
{
    receive(14005, i8(1), 1, 46);
    receive(14005, i8(1), 1, 42);
    receive(14005, i8(2), 2, 16);
    receive(14005, i8(1), 2, 16);
    EXPECT_THAT(heard(), ElementsAre("bagExtendByYB 1", "bagExtendByYB 1", "bagExtendByYB 21", "bagExtendByYB 2"));
    EXPECT_EQ(selfPlayer().bagMaxCount, 46);
    EXPECT_EQ(selfPlayer().wareHouseMaxCount, 16);
}

TEST_F(Bag, AFailedPurchaseIsToldByItsCurrency)
{
    const std::string word = "qorv.core.socketHandlers.bag.BagExtendByYBSocketHandler.lan";
    // The failure message carries no currency, so the handler has to take it from the last
    // request. Each failure therefore needs a send before it.
    const auto fail = [&](int payType) {
        BagExtendByYBSocketHandler::sendExtendByYB(1, 50, payType);
        receive(14005, i8(0));
    };
    fail(3);
    fail(2);
    game().canCharge = false;
    fail(2);
    EXPECT_THAT(noticed(), ElementsAre(word + "2", word + "0"));
    EXPECT_THAT(asked(), ElementsAre("qorv.common.isGoingCharge"));
    EXPECT_THAT(heard(), IsEmpty());
}

TEST_F(Bag, GainedAndLuckyItemsAreAnnounced)
{
    listen(bus::scene(), {"addEventList", "showLuckyItem"});
    listen(bus::common(), {"bagItemAdd"});
    const std::string line =
        "addEventList \"qorv.common.eventStr(00e900,Ore,qorv.core.socketHandlers.bag.AddItemNoticeHandler.lan0";
    // Four pairs of template and count. Ore comes twice and gets two lines, but in the summary the
    // later 3 replaces the 2 instead of making 5. Template 999 is unknown and gets no line, yet
    // the summary has it.
    receive(14011, i16(4), ore, 2, 999, 1, ore, 3, 28, 4040);
    receive(14011, i16(0));
    receive(14010, 2, ore, 2, gem, 1);
    EXPECT_THAT(heard(), ElementsAre(line + "2)\"", line + "3)\"", R"(bagItemAdd {"201":3,"999":1,"28":4040})",
                                     "bagItemAdd {}", R"(showLuckyItem [{"id":201,"count":2},{"id":300,"count":1}])"));
}

TEST_F(Bag, AGainedImmortalWeaponIsNamedByTheSecondField)
{
    const Fields flags(false, false, false, false, false);
    table("StweaponTemplateList.txt", {{6, "Frost", 0, 0, "", counting(0, 8), flags, "", "", 0}});
    watch(bus::scene(), {"addEventList"});
    // After 28 the second field is the weapon's id and not an amount, so the line ends in 1 and
    // not in 6.
    receive(14011, i16(1), 28, 6);
    EXPECT_EQ(data.text(),
              "qorv.common.eventStr(00e900,Frost,qorv.core.socketHandlers.bag.AddItemNoticeHandler.lan01)");
}

TEST_F(Bag, ALookUpBringsTheItemOrACode)
{
    watch(bus::common(), {"loadItemInfoComplete"});
    receive(14045, true, ItemRecord{9, sword}.fields());
    EXPECT_EQ(id(data.as<ItemInfo>().get()), 9);
    receive(14045, false, 3);
    EXPECT_EQ(data.toInt(), 3);
}

TEST_F(Bag, TheServerHasItemsPutOn)
{
    update({ItemRecord{1, sword}.at(inBag, 7), ItemRecord{2, sword}.at(inBag, 3)});
    // The bag has no betterSword, so that one brings no request. Of the two swords the one at the
    // lower place goes on, item 2 at place 3.
    receive(14012, i16(2), betterSword, sword);
    EXPECT_THAT(sent(), ElementsAre(written(14007, i64(2), 61, 0, selfId)));
    EXPECT_THAT(noticed(), ElementsAre("qorv.core.socketHandlers.bag.ItemNeedWearHandler.lan0"));
}

TEST_F(Bag, AStrengthenedPieceFinishesTheBeginnersQuest)
{
    questTable({{.id = 520006}});
    const auto move = [&] {
        // One of these three records is both worn and strengthened, so one request is due, and the
        // quest has to be in state 3 for it.
        update({ItemRecord{1, sword, 1, 3}.at(worn, 2), ItemRecord{2, sword}.at(worn, 3),
                ItemRecord{3, ore, 1, 3}.at(inBag, 0)});
        return sent();
    };
    EXPECT_THAT(move(), IsEmpty());
    receive(24006, questRecord(520006, 3));
    EXPECT_THAT(move(), ElementsAre(written(24015, 520006, i8(0))));
    receive(24006, questRecord(520006, 5));
    EXPECT_THAT(move(), IsEmpty());
}

} // namespace
