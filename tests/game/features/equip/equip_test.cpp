/*
 * Short tables are loaded and their rows looked up, which pins down the order of the columns, the
 * conversion of numbers and which of two rows with the same key counts. The gem tests dress the
 * player in made-up pieces and ask which suit is active and how far the next one is. The workshop
 * tests feed in messages from the server and check the formulas, the levels and the notices.
 * Loading a table again adds to what is there, and several tests build on that.
 */
#include "game/features/equip/GemTables.h"
#include "game/features/equip/GemWorkshop.h"
#include "game/features/equip/GodcastTables.h"
#include "game/features/equip/HonourTables.h"
#include "game/features/equip/RecipeTables.h"
#include "game/features/partner/PartnerInfo.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "support/LoggedInGame.h"
#include "support/itemRecords.h"

using testing::ElementsAre;
using testing::FieldsAre;
using testing::IsEmpty;

namespace {

struct Equip : LoggedInGame {
    // Returns one piece for each gem level, all for the same place. The id of a gem's template is 300 + its level.
    static ItemList wearing(int place, const std::vector<int>& gemLevels)
    {
        // The list starts with an empty place, so each count has to cope with a null piece.
        ItemList pieces{nullptr};
        for (size_t gem = 0; gem < gemLevels.size(); ++gem) {
            // A piece holds seven gems, and every seventh gem begins a new one. Eight levels
            // therefore give two pieces, with seven gems and one.
            if (gem % 7 == 0) pieces.push_back(ItemInfo::createVirtualItem(1));
            pieces.back()->place = place;
            pieces.back()->enchase[gem % 7] = 300 + gemLevels[gem];
        }
        return pieces;
    }
    static void gems()
    {
        // Templates exist for levels 1 to 9, so a gem of level 50 gets the id 350 and finds none.
        for (int level = 1; level <= 9; ++level) table("ItemGemList.txt", {gemRow(300 + level, level)});
    }
    static std::vector<int> aura(const SuitAura& suit)
    {
        // Both kinds of suit share this base, so one helper serves to compare them.
        return {suit.effectSitId, suit.effectStandId, suit.effectMountId, suit.mode};
    }
};

TEST_F(Equip, TablesOfStrengtheningAreRead)
{
    using namespace EquipStrenthenCalculateTemplateList;
    // Hundredths of a percent become whole percents with the rest cut off: 1550 gives 15 and 99
    // gives 0. The cut goes toward zero, so -150 gives -1 and not -2.
    table("EquipStrengthenList.txt", {{9, 1550, 99, 700, 4}, {5, -150, 10000, 300, 4}, {1, 0, 0, 0, 0}});
    EXPECT_THAT(*getTemplate(9), FieldsAre(9, 15, 0, 700, 4));
    EXPECT_EQ(getTemplate(5)->baseImprovePercent, -1);
    EXPECT_EQ(getMinStrLvBySoulLevel(0), 1);
    // Levels 9 and 5 both have soul level 4, and the lower one is the answer. A soul level without
    // a row gives the largest 32-bit number, which no level can reach.
    EXPECT_EQ(getMinStrLvBySoulLevel(4), 5);
    EXPECT_EQ(getMinStrLvBySoulLevel(5), 2147483647);

    table("SuitStrengthTemplateList.txt", {counting(1, 12)});
    EXPECT_THAT(*EquipStrengthTemplateList::getTemplate(1), FieldsAre(1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12));
}

TEST_F(Equip, SuitsOfStrengtheningAndGodcastingAreSortedByLevel)
{
    // The levels arrive unsorted and 6 comes twice, yet the list below is in order and names it
    // once.
    for (const int level : {9, 3, 6, 6}) {
        table("StrengthenAdditionTemplateList.txt", {{level, 20, 350, 499, 5, 6, 7, i8(8)}});
        table("GodcastAdditionList.txt", {{level, 2, 3, 4, 5, 6, i8(7)}});
    }
    const auto& strengthened = *StrengthenAdditionTemplateList::getTemplate(6);
    EXPECT_THAT(std::tie(strengthened.speed, strengthened.hurtAddPer, strengthened.hurtReducePer), FieldsAre(20, 3, 4));
    EXPECT_THAT(aura(strengthened), ElementsAre(5, 6, 7, 8));
    const auto& godcast = *GodcastAdditionTemplateList::getTemplate(6);
    EXPECT_THAT(std::tie(godcast.speedUp, godcast.ignoreDef), FieldsAre(2, 3));
    EXPECT_THAT(aura(godcast), ElementsAre(4, 5, 6, 7));

    EXPECT_THAT(StrengthenAdditionTemplateList::lvList(), ElementsAre(3, 6, 9));
    // The answer is the highest level not above the given one, so 8 gives 6. Below the first level
    // it is -1, and also from the last level upward, where 9 doesn't give itself.
    for (const auto& [level, below] : {std::pair(2, -1), {3, 3}, {8, 6}, {9, -1}, {20, -1}}) {
        EXPECT_EQ(StrengthenAdditionTemplateList::getDownLv(level), below) << level;
        EXPECT_EQ(GodcastAdditionTemplateList::getDownLv(level), below) << level;
    }
}

TEST_F(Equip, TablesOfSoulsAreRead)
{
    // The five texts after the id are counted from 0, so the value 40 belongs to index 4. Of the
    // materials the empty one is dropped, and the one without a count gets 0.
    table("EquipSoulList.txt", {{2, "", "", "", "", "[{3,40,'+'}]", "[{3,50,'+'}]", "[{2001,3},{},{2002}]", 900}});
    const auto& soul = *EquipSoulTemplateList::getTemplate(2);
    EXPECT_EQ(soul.attrs[4].at(0).attriValue, 40);
    EXPECT_THAT(soul.meterials, ElementsAre(FieldsAre(2001, 3), FieldsAre(2002, 0)));
    EXPECT_EQ(soul.copper, 900);

    // Level 10 appears twice and the first row is kept, with the value 1 and not 3. The lists run
    // by level, so 2 comes first although it was read second.
    const std::vector<Fields> suits{{10, "{1,1,'+'}"}, {2, "{1,2,'+'}"}, {10, "{1,3,'+'}"}};
    table("EquipSoulAdditionList.txt", suits);
    table("GemMeltAdditionList.txt", suits);
    EXPECT_THAT(EquipSoulAddtionTemplateList::list().begin()->soulLevel, 2);
    EXPECT_THAT(GemMixSuiteAddtionTemplateList::list().begin()->level, 2);
    EXPECT_EQ(EquipSoulAddtionTemplateList::getTemplate(10)->attrs.at(0).attriValue, 1);
    EXPECT_EQ(GemMixSuiteAddtionTemplateList::getTemplate(10)->attrs.at(0).attriValue, 1);
}

TEST_F(Equip, TablesOfGodcastingAndPolishingAreRead)
{
    using namespace EquipGodcastTemplateList;
    // Before any row is loaded the highest level is 0.
    EXPECT_EQ(MAX_GODCAST_LV(), 0);
    // The reel is the second column, and 250 is cut to 2 percent. The second row has 0 there,
    // which means no reel, so a search for 0 must not find it.
    table("EquipGodcastList.txt", {{10, counting(2, 6), 250, 8}, {1, 0, counting(3, 8)}});
    EXPECT_EQ(MAX_GODCAST_LV(), 10);
    EXPECT_THAT(*getTemplateByReel(2), FieldsAre(10, 2, 3, 4, 5, 6, 2, 8));
    EXPECT_FALSE(getTemplateByReel(0));

    table("EquipPolishList.txt", {{40, 2, 3}});
    table("EquipPolishAttrMaxList.txt", {{40, 3, 500}});
    table("GodcastPolishPlusList.txt", {{2, 3, 60}});
    EXPECT_THAT(*EquipPolishTemplateList::getTemplate(40), FieldsAre(40, 2, 3));
    // The maximum is the base for the equipment's level plus the bonus for its godcasting: 500 +
    // 60. Either part counts as 0 when its row is absent, which gives 500 and 60 in the next two
    // cases.
    EXPECT_EQ(EquipPolishTemplateList::getMaxAttr(40, 2, 3), 560);
    EXPECT_EQ(EquipPolishTemplateList::getMaxAttr(40, 3, 3), 500);
    EXPECT_EQ(EquipPolishTemplateList::getMaxAttr(50, 2, 3), 60);
}

TEST_F(Equip, AReelFindsTheWornPieceThatCanUseIt)
{
    constexpr int reel = 9;
    table("ItemTemplateList.txt", itemRows({{.id = 50, .needLevel = 50}}));
    // The first column is the worn piece and the second the one it becomes. Row 4 leads to an item
    // without a template and row 5 needs another reel, so neither may be found.
    table("EquipCombineList.txt", {{1, 50, reel, counting(4, 7)},
                                   {2, 50, reel, counting(4, 7)},
                                   {3, 50, reel, counting(4, 7)},
                                   {4, 404, reel, counting(4, 7)},
                                   {5, 50, reel + 1, counting(4, 7)}});
    const auto found = [&] {
        const auto* row = EquipCombineTemplateList::getTemplateByReel(reel);
        return row ? row->oldEquipId : 0;
    };
    const auto partner = create<PartnerInfo>();
    partner->partnerId = 8;
    partner->level = 50;
    game().partnerList->addPartner(partner);
    selfPlayer().setLevel(50);
    // Bag 61 is the player's and 62 belongs to the partner. The player wears pieces 4 and 5, which
    // can't use the reel, and piece 1 at place 7, which isn't searched. Piece 3 fits, but its
    // partner isn't in the team yet.
    receive(14006, counted({ItemRecord{1, 4}.at(61, 2), ItemRecord{2, 5}.at(61, 1), ItemRecord{3, 1}.at(61, 7),
                            ItemRecord{4, 3}.at(62, 2, 8)}));
    EXPECT_EQ(found(), 0);
    partner->isInTeam = true;
    EXPECT_EQ(found(), 3);
    // Now pieces 1 and 2 both fit, at places 0 and 3, and the search takes place 3 first.
    receive(14006, counted({ItemRecord{5, 1}.at(61, 0), ItemRecord{6, 2}.at(61, 3)}));
    EXPECT_EQ(found(), 2) << "the player first, and the necklace before the hat";
    // The new piece needs level 50. At 49 the player's own pieces drop out, and the partner, who
    // is at 50, is next.
    selfPlayer().setLevel(49);
    EXPECT_EQ(found(), 3);
    EXPECT_THAT(*EquipCombineTemplateList::getTemplate(1), FieldsAre(1, 50, reel, 4, 5, 6, 7));
}

TEST_F(Equip, TablesOfMeltingRebuildingAndTheShopAreRead)
{
    using namespace EquipMeltTemplateList;
    const auto melt = [](int id, int tab, int needLevel) {
        return Fields(id, counting(2, 8), i8(9), i8(tab), "Tab " + std::to_string(tab), i8(12), i8(needLevel));
    };
    table("ItemSmeltTemplateList.txt", {melt(1, 2, 40), melt(2, 10, 1), melt(3, 1, 1), melt(4, 2, 1)});
    EXPECT_THAT(*getTemplate(1), FieldsAre(1, 2, 3, 4, 5, 6, 7, 8, 9, 2, "Tab 2", 12, 40));
    // The tabs are sorted as texts, so 10 stands before 2.
    EXPECT_THAT(getTagPos(), ElementsAre(1, 10, 2));
    EXPECT_EQ(getNameByPos(10), "Tab 10");
    EXPECT_EQ(getNameByPos(3), "");
    // A row is listed from its own needed level on: row 1 needs 40, so it is absent at 39 and
    // present at 40.
    EXPECT_THAT(getTemplateListByTagAndLevel(2, 39), ElementsAre(getTemplate(4)));
    EXPECT_THAT(getTemplateListByTagAndLevel(2, 40), ElementsAre(getTemplate(1), getTemplate(4)));

    table("EquipRebuildList.txt", {counting(1, 6)});
    EXPECT_THAT(*EquipRemoldTemplateList::getTemplate(1), FieldsAre(1, ElementsAre(2, 3), 4, 5, 6));
    table("MallEquipTemplateList.txt", {{1, 2, i8(3), 4, 5}});
    EXPECT_THAT(*EquipMallTemplateList::getTemplateByItemId(2), FieldsAre(1, 2, 3, 4, 5));
    // The search goes by the second column. The row's own id, 1, finds nothing.
    EXPECT_FALSE(EquipMallTemplateList::getTemplateByItemId(1));
}

TEST_F(Equip, TablesOfStarsAndDipsAreRead)
{
    // Chances are stored in ten-thousandths, so 1500 becomes 0.15. A tip is looked up at ten times
    // the given number, so 2 asks for star 20, and the row for 21 doesn't answer.
    table("EquipStarUpList.txt",
          {{0, 2, 3, 0, i8(1), "none"}, {10, 2, 3, 1500, i8(4), "ten"}, {21, 2, 3, 0, i8(1), "odd"}});
    EXPECT_THAT(*EquipStarUpTemplateList::getTemplate(10), FieldsAre(10, 2, 3, 0.15, 4, "ten"));
    for (const auto& [tenth, tip] : {std::pair(0, "none"), {1, "ten"}, {2, ""}})
        EXPECT_EQ(EquipStarUpTemplateList::getSpStarTip(tenth), tip);

    using namespace EquipDipTemplateList;
    // The arguments are the other way round from the columns, where the level comes first.
    const auto dip = [](int star, int level) { return Fields(i8(level), star, counting(3, 6), 10000, 8, 2500, 500); };
    table("EquipCuiLianList.txt", {dip(20, 2), dip(10, 1), dip(20, 4), dip(10, 2), dip(20, 3)});
    // The result is the highest level whose stars have been reached: none at 9, level 2 at 15 from
    // the rows for ten stars, and level 4 at 20.
    for (const auto& [star, highest] : {std::pair(9, 0), {15, 2}, {20, 4}}) EXPECT_EQ(getMaxDipLv(star), highest);
    // Level 2 has a row for 20 stars and a later one for 10, and the later one is returned.
    EXPECT_THAT(*getTemplateByDipLv(2), FieldsAre(2, 10, 3, 4, 5, 6, 1.0, 8, 0.25, 0.05));
    EXPECT_FALSE(getTemplateByDipLv(5));

    table("EquipLvAdditionList.txt", {{40, 500, 900, "7,8", "Honour"}, {50, 0, 0, "", ""}});
    EXPECT_THAT(*EquipLvAddtionTemplateList::getTemplate(40), FieldsAre(40, 0.05, 900, ElementsAre(7, 8), "Honour"));
    // An empty text still gives one part, the number 0, so the list isn't empty.
    EXPECT_THAT(EquipLvAddtionTemplateList::getTemplate(50)->parts, ElementsAre(0));
}

TEST_F(Equip, OfTwoRowsTheFirstRingAndTheLastTalismanCount)
{
    // The two loaders treat a repeated id in opposite ways. The ring keeps 2 to 5 from its first
    // row, while the talisman takes 12 and the chance of 7500, or 0.75, from its second.
    table("RingLevelUpList.txt", {{counting(1, 5), i8(1)}, {1, counting(12, 15), i8(0)}});
    table("TaliLevelUpList.txt", {{counting(1, 5), i8(1), 0}, {1, counting(12, 15), i8(2), 7500}});
    EXPECT_THAT(*RingLevelUpTemplateList::getInfoById(1), FieldsAre(1, 2, 3, 4, 5, 1));
    const auto& talisman = *RuyiLevelUpTemplateList::getInfoById(1);
    EXPECT_THAT(std::tie(talisman.desId, talisman.canUp, talisman.success), FieldsAre(12, 2, 0.75));
}

// --- Gems ---

TEST_F(Equip, TheOrdinarySuitCountsGemsThatAreNotInTrinkets)
{
    using namespace GemAdditionList;
    gems();
    // Without any suit in the table all four numbers are 0, even for a gem of level 9.
    EXPECT_THAT(getListByEquip(wearing(0, {9})), FieldsAre(0, 0, 0, 0));
    table("GemAdditionList.txt", {{1, 6, 3, "[{3,120,0},{5,80}]"}});
    // The four numbers are the active suit, the gems it needs, the next suit and the gems that
    // already count toward that one. Eight gems of level 4 satisfy the six of level 3.
    EXPECT_THAT(getListByEquip(wearing(0, std::vector(8, 4))), FieldsAre(1, 6, 0, 0)) << "the only suit has no next";
    // A property needs three parts to keep its value, so {5,80} is read as 0.
    EXPECT_THAT(getTemplate(1)->randomPros.vals, ElementsAre(FieldsAre(3, 120), FieldsAre(5, 0)));

    table("GemAdditionList.txt", {{3, 18, 7, ""}, {2, 12, 5, ""}});
    EXPECT_THAT(idList(), ElementsAre(1, 2, 3));
    // Suit 2 asks for level 5, so gems of level 4 count nothing toward it.
    EXPECT_THAT(getListByEquip(wearing(5, std::vector(8, 4))), FieldsAre(1, 6, 2, 0));
    // Thirteen gems of level 7 fill the twelve of suit 2 and also count toward the eighteen of
    // suit 3.
    EXPECT_THAT(getListByEquip(wearing(0, std::vector(13, 7))), FieldsAre(2, 12, 3, 13));
    // At the last suit the next one is that suit itself, and its count stops at 18 although 20
    // gems are worn.
    EXPECT_THAT(getListByEquip(wearing(0, std::vector(20, 7))), FieldsAre(3, 18, 3, 18));
    EXPECT_THAT(getListByEquip(wearing(0, {9, 9, 9, 9, 9, 50})), FieldsAre(0, 0, 1, 5)) << "one has no template";
    // Place 6 is a trinket, so its gems are left to the other kind of suit.
    EXPECT_THAT(getListByEquip(wearing(6, std::vector(8, 4))), FieldsAre(0, 0, 1, 0));
}

TEST_F(Equip, TheTrinketSuitCountsTheGemsInTrinkets)
{
    using namespace TrinketGemSuitTemplateList;
    const auto state = [](int place, const std::vector<int>& levels) {
        // The list needs a name here because the function takes its address.
        const ItemList pieces = wearing(place, levels);
        return getActiveInfo(&pieces);
    };
    gems();
    EXPECT_THAT(state(6, {4}), FieldsAre(0, 0, 0, 0));
    EXPECT_FALSE(firstSuitInfo() || lastSuitInfo());
    // Suits are ordered by the level of their gems, so the first is the row with id 2 and level 4.
    table("SpecGemAdditionList.txt", {{1, 3, 6, ""}, {2, 2, 4, "[{3,9,'+'}]"}, {3, 2, 5, ""}});
    EXPECT_THAT(*firstSuitInfo(), FieldsAre(2, 2, 4, testing::SizeIs(1)));
    EXPECT_EQ(lastSuitInfo()->gemLv, 6);

    EXPECT_THAT(getActiveInfo(nullptr), FieldsAre(0, 0, 0, 0));
    // The result is a level, the gems that reach it, the next level and the gems that reach that.
    // A single gem of level 6 is one of two for level 4, so that suit isn't active and no next one
    // is given.
    EXPECT_THAT(state(6, {6}), FieldsAre(4, 1, 0, 0));
    // Both gems reach level 4, which completes the suit, and the 6 also counts toward level 5.
    EXPECT_THAT(state(6, {6, 4}), FieldsAre(4, 2, 5, 1));
    EXPECT_THAT(state(10, {6, 5, 5}), FieldsAre(5, 3, 6, 1));
    // The highest suit has nothing after it, so the last two numbers are 0.
    EXPECT_THAT(state(6, {6, 6, 6}), FieldsAre(6, 3, 0, 0));
    // A gem counts only if its own level has a suit. Level 7 has none, so these two don't even
    // count toward level 4.
    EXPECT_THAT(state(6, {7, 7}), FieldsAre(4, 0, 0, 0)) << "no suit has that level";
    EXPECT_THAT(state(5, {6, 6, 6}), FieldsAre(4, 0, 0, 0));
}

TEST_F(Equip, OnlyReversingSortsItsMaterials)
{
    table("GemMeltList.txt", {{1, 2, "{3002,1},{3001,4}", 500, 9}});
    table("GemReverseList.txt", {{2, 1, "{3002,1},{3001,4}", 600}});
    const auto& melting = *GemForgeTemplateList::getTemplate(1);
    EXPECT_THAT(std::tie(melting.desGmeId, melting.meterials, melting.copper, melting.maxForgeLevel),
                FieldsAre(2, ElementsAre(FieldsAre(3002, 1), FieldsAre(3001, 4)), 500, 9));
    EXPECT_THAT(*GemReForgeTemplateList::getTemplate(2),
                FieldsAre(2, 1, ElementsAre(FieldsAre(3001, 4), FieldsAre(3002, 1)), 600));
}

// --- The workshop ---

TEST_F(Equip, FormulasAreReadAndLearned)
{
    // The middle material has 0 for both ids and is dropped despite its amount of 9. Of the two
    // flags, 1 is read as true and 2 as false. The search below goes by the second and the last
    // column.
    table("PrescriptionTemplateList.txt",
          {{1, 2, Fields(10, 11, 3), Fields(0, 0, 9), Fields(12, 13, 4), 5, 6, 7, i8(1), i8(2), 8}});
    EXPECT_THAT(*GemFormulaTemplateList::getFormula(2, 8),
                FieldsAre(1, 2, ElementsAre(FieldsAre(10, 11, 3), FieldsAre(12, 13, 4)), 5, 6, 7, true, false, 8));
    EXPECT_FALSE(GemFormulaTemplateList::getFormula(2, 9));

    watch(bus::equip(), {"add_gem_formula", "gem_level_update"});
    // The ids are sent as 64 bits and kept as 32, so 0x100000007 becomes 7. The repeated 9 is
    // learned once.
    receive(34106, i16(3), i64(9), i64(0x100000007), i64(9));
    // A list without formulas is announced too, which makes two events together with the first.
    receive(34106, i16(0));
    EXPECT_THROW(receive(34106, i16(2), i64(8)), EndOfData) << "and teaches nothing unannounced";
    // The level is announced when it changes, so the same level a second time stays quiet.
    receive(34107, i8(5));
    receive(34107, i8(5));
    EXPECT_THAT(GemFormulaList::gemFormulaList(), ElementsAre(9, 7));
    EXPECT_THAT(announced(), ElementsAre("add_gem_formula", "add_gem_formula", "gem_level_update"));

    // There is a price for the level right after the present one. Skipping a level, staying or
    // going back costs 0.
    const struct {
        int level, opened, cost;
    } cases[]{{5, 6, 48}, {9, 10, 88}, {4, 6, 0}, {10, 6, 0}, {9, 11, 0}, {5, 5, 0}};
    for (const auto& [level, opened, cost] : cases) {
        GemFormulaList::setLevel(level);
        EXPECT_EQ(GemFormulaList::getOpenCost(opened), cost) << level << ' ' << opened;
    }
}

TEST_F(Equip, RefiningReportsEachStateExceptTheFirst)
{
    table("GemRefineList.txt", {{3, 250, 40}});
    EXPECT_THAT(*GemRefineTemplateList::getTemplate(3), FieldsAre(3, 2, 40));

    watch(bus::equip(), {"gemRefineUpdate"});
    // The first state is just the starting point. It is announced, but there is nothing to compare
    // it with, so no success is claimed.
    receive(34301, 2, 10);
    EXPECT_THAT(noticed(), IsEmpty());
    // More material at the same level gives the first notice. In the next message the level rises
    // while the amount falls from 30 to 5, and that is told as a new level.
    receive(34301, 2, 30);
    receive(34301, 3, 5);
    EXPECT_THAT(noticed(), ElementsAre("tarne.gemRefine.upSucess", "tarne.gemRefine.lvUp"));
    EXPECT_EQ(announced().size(), 3U);
    EXPECT_THAT(std::tie(game().gemRefineInfo->lv, game().gemRefineInfo->curCount), FieldsAre(3, 5));
}

TEST_F(Equip, RequestsHaveTheRightCodesAndFields)
{
    GemOpenLevelSocketHandler::send();
    GemRefineSocketHandler::send(20);
    // Both requests use the codes under which their answers come back. The first has no fields,
    // and the second carries the amount.
    EXPECT_THAT(sent(), ElementsAre(written(34107), written(34301, 20)));
}

} // namespace
