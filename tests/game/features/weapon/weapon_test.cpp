/*
 * Feeds weapon messages to the game and checks the tables, the player's own bag and the lookups of
 * other players. Records built by filled() and emptied() serve both 56000, which changes the bag,
 * and 56202, which yields a separate object for the player looked up. heard() gives the events of
 * the bag with their data, while announced() covers the buses that a test watches. The records
 * refer to weapon template 5, which the fixture loads beforehand.
 */
#include "game/features/weapon/ImmortalsBagInfo.h"
#include "game/features/weapon/StweaponMessages.h"
#include "support/ListeningGame.h"

namespace {

using testing::ElementsAre;
using testing::FieldsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using Ints = std::vector<int>;
using Values = std::map<int, double>;

// The 5 is the template. The i16 announces three pairs of property and value, and property 4 comes
// twice: the later 40 replaces 10.
Fields body(int64_t itemId)
{
    return {itemId, 5, 1, 1234, 30, i16(3), i8(4), 10, i8(8), 20, i8(4), 40};
}

// The bag type decides where a record goes: 71 is the bag, 81 what the player wears and 91 what
// the partner named by the owner wears. The flag true says that a body follows.
Fields filled(int64_t owner, int bagType, int place, int64_t itemId)
{
    return {owner, bagType, place, true, body(itemId)};
}

// Without a body, since the flag false ends the record. Anything more would be read as the start
// of the next one.
Fields emptied(int64_t owner, int bagType, int place)
{
    return {owner, bagType, place, false};
}

struct Weapons : ListeningGame {
    Weapons()
    {
        table("StweaponTemplateList.txt", {{5, "Frost", 61, 62, "cold", counting(1, 9), i8(10), i8(11), i8(12), i8(13),
                                            i8(14), "[{4,100,'+'},{8,900,'+'}]", "run", 15}});
        listen(bag,
               {"immortalsUpdateBagSt", "immortalsUpdatePlayerSt", "immortalsUpdatePartnerSt", "immortalsUpdateFight"});
    }

    // Members are initialised before the constructor's body runs, so listen() above can already
    // use it.
    ImmortalsBagInfo& bag = *game().immortalsBagInfo;
};

} // namespace

TEST_F(Weapons, TablesAreRead)
{
    const auto& t = *StweaponTemplateList::getTemplate(5);
    EXPECT_EQ(t.name + t.picPath() + t.iconPath() + t.description + t.script, "Frost6162coldrun");
    EXPECT_EQ(
        (Ints{t.categoryId, t.sub_category_id, t.quality, t.item_leve, t.needLevel, t.needSex, t.needCareer, t.maxCount,
              t.sellCopper, t.canLock, t.canUpgrade, t.canDestory, t.canSell, t.canTrade, t.god_stone}),
        (Ints{1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15}));
    EXPECT_EQ(t.basePros.vals, (Values{{4, 100}, {8, 900}}));

    // A pair such as "{2,9}" fills two fields; an empty text leaves both at 0.
    table("StWeaponMallTemplateList.txt", {{1, 5, 70, "{2,9}", "rare"}, {2, 5, 70, "", ""}});
    EXPECT_THAT(*StWeaponMallTemplateList::getTemplate(1), FieldsAre(1, 5, 70, 2, 9, "rare"));
    EXPECT_THAT(*StWeaponMallTemplateList::getTemplate(2), FieldsAre(2, 5, 70, 0, 0, ""));

    // Rows are told apart by weapon and level together. A lookup by weapon alone finds level 1, so
    // weapon 6, which has only level 2, gives nothing.
    table("StweaponUpgradeList.txt",
          {{5, 1, 6, 7, i8(1), 9, "4,120|8,900"}, {5, 2, 0, 0, i8(0), 0, ""}, {6, 2, 0, 0, i8(0), 0, ""}});
    const auto& upgrade = *StWeaponUpgradeList::getTemplate(5);
    EXPECT_THAT(upgrade, FieldsAre(5, 1, 6, 7, 1, 9, testing::_));
    EXPECT_EQ(upgrade.maxProps.vals, (Values{{4, 120}, {8, 900}}));
    EXPECT_THAT(StWeaponUpgradeList::list().find({5, 2})->maxProps.vals, IsEmpty());
    EXPECT_FALSE(StWeaponUpgradeList::getTemplate(6));

    table("SbEquipPolishAttrMaxList.txt", {{2, 4, 10, 19, 1, 50}, {2, 5, 20, 29, 1, 60}, {3, 4, 20, 29, 1, 70}});
    // Both ends of the range from 10 to 19 belong to it. At 20 the other two rows apply by level,
    // but one differs in property and the other in category, so neither may be found.
    for (const auto& [level, limit] : {std::pair{9, 0}, {10, 50}, {19, 50}, {20, 0}}) {
        const auto* row = StweaponPolishMaxList::getByCaAttLv(2, 4, level);
        EXPECT_EQ(row ? row->maxValue : 0, limit) << level;
    }
    table("SbEquipPolishList.txt", {{1, 10}, {1, 20}});
    // Of two rows with the same key the later one counts.
    EXPECT_EQ(StweaponPolishList::getTemplate(1)->cost, 20);
    table("SbDefaultAttrList.txt", {{i8(6), i8(4), 30}});
    EXPECT_THAT(*StweaponDefaultAttrList::getTemplate(6), FieldsAre(6, 4, 30));
    table("StweaponAdditionList.txt", {{1, "{4,7}", "all"}});
    EXPECT_EQ(StWeaponAdditionList::getTemplate(1)->randomPros.at(4), 7);
}

TEST_F(Weapons, PlacesAreFilledAndEmptied)
{
    // Type 61 is stored nowhere and not announced. The record that empties place 1 of partner 4
    // still creates that partner's list of seven places.
    receive(56000, i16(6), filled(3, 91, 6, 13), filled(77, 81, 2, 12), filled(77, 71, 1, 11), filled(77, 71, 0, 10),
            filled(77, 61, 2, 14), emptied(4, 91, 1));
    const auto& worn = *bag.getPlayerEquip(2);
    EXPECT_THAT(std::tuple(worn.ownerId, worn.ItemId, worn.count, worn.createTime, worn.upgrade_value),
                FieldsAre(77, 12, 1, 1234, 30));
    EXPECT_EQ(worn.randomProps.vals, (Values{{4, 40}, {8, 20}}));
    EXPECT_EQ(worn.getTemplate()->name, "Frost");
    EXPECT_EQ(bag.getPartnerEquip(3, 6)->ItemId, 13);
    EXPECT_FALSE(bag.getPartnerEquip(4, 1));
    EXPECT_FALSE(bag.getPartnerEquip(5, 6));
    EXPECT_EQ(bag.partnerSTDic.at(4).items().size(), 7U);
    EXPECT_EQ(bag.getEmptyPlace(), 2);

    // A message without records announces nothing.
    receive(56000, i16(0));
    // Records take effect in their order, so place 0 ends up empty, and the event names it twice.
    receive(56000, i16(2), filled(77, 71, 0, 15), emptied(77, 71, 0));
    EXPECT_EQ(bag.getEmptyPlace(), 0);
    receive(56201, i64(3), 800);
    EXPECT_EQ(bag.fightDic.at(3), 800);
    EXPECT_THAT(heard(), ElementsAre("immortalsUpdateBagSt [1,0]", "immortalsUpdatePlayerSt [2]",
                                     R"(immortalsUpdatePartnerSt {"3":[6],"4":[1]})", "immortalsUpdateBagSt [0,0]",
                                     "immortalsUpdateFight 3"));

    watch(bus::equip(), {"immortalsUpdatePlace"});
    receive(56004, i16(2), 0, 3);
    // Place 3 is open already, so the list doesn't change, but the message is still announced.
    receive(56004, i16(1), 3);
    EXPECT_EQ(bag.openList, (std::map<int, int>{{0, 1}, {3, 1}}));
    EXPECT_EQ(announced().size(), 2U);
}

TEST_F(Weapons, RecordsWithImpossiblePlacesAreDropped)
{
    // Places -1 and 2,000,000,000 must be refused before a list grows to hold them. Place 40 is
    // accepted and stretches the bag to 41 entries.
    receive(56000, i16(3), filled(77, 71, -1, 1), filled(77, 81, 2'000'000'000, 2), filled(77, 71, 40, 3));
    EXPECT_THAT(heard(), ElementsAre("immortalsUpdateBagSt [40]"));
    EXPECT_EQ(bag.itemList.items().size(), 41U);
    EXPECT_EQ(bag.playerSTList.items().size(), 7U);
    EXPECT_FALSE(bag.getPlayerEquip(-1));

    // The bag has 36 places. The empty ones between them and place 40 don't belong to it.
    for (int place = 0; place < 36; ++place) receive(56000, i16(1), filled(77, 71, place, place));
    EXPECT_EQ(bag.getEmptyPlace(), -1);
}

TEST_F(Weapons, OfOthersAreLookedUp)
{
    StReferSocketHandler::send(78, 9, 5);
    ImmortalsPlayerInfoHandler::send(78);
    ImmortalsPlayerInfoHandler::send(78, "op");
    EXPECT_THAT(sent(), ElementsAre(written(56200, i64(78), i64(9), 5), written(56202, i64(78)),
                                    written(56202, i64(78), "op")));

    watch(bus::common(), {"loadStInfoComplete"});
    receive(56200, i8(1), body(9));
    EXPECT_EQ(data.as<StweaponItem>()->ItemId, 9);
    // A weapon that was only looked up lies in no place of the player, so it doesn't count as
    // existing there.
    EXPECT_FALSE(data.as<StweaponItem>()->isExist);
    // A 0 says that nothing was found. The event comes all the same, with no data, so that whoever
    // waits for it gets an answer.
    receive(56200, i8(0));
    EXPECT_TRUE(data.isNothing());
    EXPECT_EQ(announced().size(), 2U);

    watch(bus::role(), {"checkImmortalsPanel"});
    // One fighting strength but no weapon records: the player gets a notice and the panel isn't
    // announced.
    receive(56202, i16(1), i64(78), 500, i16(0));
    EXPECT_THAT(noticed(), ElementsAre("tarne.immortals.otherNotOpen"));
    EXPECT_THAT(announced(), IsEmpty());
    // Place -5 is dropped. The record of owner 3 is of the bag type, which isn't worn, so that
    // owner is left with seven empty places.
    receive(56202, i16(1), i64(78), 500, i16(4), filled(78, 81, 1, 9), emptied(78, 81, 2), filled(78, 81, -5, 10),
            filled(3, 71, 0, 11));
    const auto other = data.as<ImmortalsInfo>();
    EXPECT_EQ(other->fightDic.at(78), 500);
    EXPECT_EQ(other->equipDic.at(78).at(1)->ItemId, 9);
    EXPECT_FALSE(other->equipDic.at(78).at(2)->isExist);
    EXPECT_EQ(other->equipDic.at(3).items(), StweaponList(7));
    EXPECT_FALSE(bag.getPlayerEquip(1));
}

TEST_F(Weapons, GainedOnesAreAnnouncedByName)
{
    watch(bus::scene(), {"addEventList"});
    // The message carries only the template's number; the name Frost in the text comes from the
    // table loaded by the fixture.
    receive(14011, i16(1), 28, 5);
    EXPECT_THAT(data.text(), HasSubstr("(02a9ff,Frost,"));
    EXPECT_TRUE(data.text().ends_with("1)")) << data.text();
}
