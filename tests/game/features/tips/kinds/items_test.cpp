/*
 * Shows tips for templates, items and weapons and compares their lines, and for some of them the
 * colours, places and pictures. A test loads the tables it needs, changes a template or an item
 * and calls show(), which returns the texts of the main tip. Rates in the tables count in
 * ten-thousandths, and the expected numbers follow from them. HonourTips builds on ItemTips and
 * adds the two pieces that form a suit. References to the tip or its lines hold for the tip shown
 * last, so they are read before the next show().
 */
#include "TipsGame.h"
#include "game/features/equip/GemWorkshop.h"
#include "game/features/item/BagInfo.h"
#include "game/features/rank/RankPlayerInfoList.h"
#include "game/features/weapon/StweaponItem.h"

namespace {

constexpr uint32_t white = 0xFFFFFF;
constexpr uint32_t green = 0x00E900;
constexpr uint32_t orange = 0xFFAE00;
constexpr uint32_t red = 0xFF3D3D;

struct ItemTips : TipsGame {
    ItemTips()
    {
        // These keys get real words. The others appear as their name in brackets, which keeps the
        // expected lines short.
        LanguageManager::setup("qorv.core.data.item.ItemTemplateInfo.lan0:attack\n"
                               "qorv.core.data.item.ItemTemplateInfo.lan4:life\n"
                               "qorv.core.data.item.ItemTemplateInfo.lan10:Attack\n"
                               "qorv.core.data.item.RandomProps.lan0:strength\n"
                               "qorv.core.data.item.RandomProps.lan1:intellect\n"
                               "qorv.common.chinaNumbers:0,I,II\n"
                               "tarne.honorEquip.tip.starMax:up to n\n"
                               "tarne.honorEquip.tip.star:*n\n"
                               "tarne.honorEquip.tip.hpAdd:hp value\n"
                               "tarne.honorEquip.tip.damageReduce:less value");
        table("ItemCategoryTemplateList.txt", {{16, "hand", 2}, {9, "", 9}, {10, "", 8}});
        // Pieces made by worn() carry the same id and so belong to the player.
        selfPlayer().userId = 77;
    }

    // Returns the registered template itself, so a test can change it later and the next tip
    // follows.
    static ItemTemplateInfo& addEquip(int id, int subCategory = 16)
    {
        auto& kind = *addItem(id, 1);
        kind.sub_category_id = subCategory;
        kind.physical_attack = 100;
        kind.max_strengthen_level = 12;
        return kind;
    }
    static Ref<ItemInfo> itemOf(const ItemTemplateInfo& kind)
    {
        auto item = create<ItemInfo>();
        item->itemId = item->templateId = kind.templateId();
        // A place with -1 gives no line in the tip.
        item->enchase.fill(-1);
        return item;
    }
};

TEST_F(ItemTips, ATemplateShowsWhatItsKindHas)
{
    auto& sword = addEquip(101);
    sword.needCareer = 13;
    sword.needLevel = 35;
    sword.max_godcast_level = 5;
    selfPlayer().setLevel(45);
    EXPECT_THAT(show(&sword),
                ElementsAre("item 101", "([getStrengthenLevel 12])", "[tipsMaxGodcast 5]", "[needCareer ]武圣 天师",
                            "[needLevel ]35", "[equipPos hand]", "attack：100", "[notEnchase]", "[noSellShop]"));
    EXPECT_EQ(tip().width(), 220);
    // The line about the godcast limit needs a player of level 45, so one level below it is gone.
    selfPlayer().setLevel(44);
    EXPECT_THAT(show(&sword), Not(Contains("[tipsMaxGodcast 5]")));

    // No table has a place for the sub-categories 7 and 11, so the tip names none.
    sword.AddiSkillDic["physical_attack"] = "1250";
    // The skill value 1250 is shown as 12.5%.
    sword.sub_category_id = 7;
    EXPECT_THAT(show(&sword), ElementsAre("item 101", "[needCareer ][noLimit]", "[needLevel ]35", "Attack +100",
                                          "Attack[lan0]12.5%", "[notEnchase]", "[noSellShop]"));
    sword.sub_category_id = 11;
    EXPECT_EQ(show(&sword).at(1), "[needCareer ]武圣 天师");

    table("GemMeltList.txt", {{102, 0, "", 0, 4}});
    auto& gem = *addItem(102, 2);
    gem.canSell = 1;
    gem.sellCopper = 30;
    EXPECT_THAT(show(&gem), ElementsAre("item 102", "[canForgeTo 4]", "[needLevel ]0", "[sellCopper ]30"));
    // A price in the request replaces the 30 of the template.
    EXPECT_EQ(show(&gem, {.price = 9}).back(), "[sellCopper ]9");
}

TEST_F(ItemTips, TableTextsHaveColoursAndBreaks)
{
    auto& card = *addItem(323039);
    // The bars separate the pieces and "br" breaks the line. A piece with one "$$" is a colour and
    // its text. The last one has three parts, fits neither form and is left out.
    card.getWays = "plain|br|ff0000$$red|a$$b$$c";
    EXPECT_THAT(show(&card), ElementsAre("item 323039", "[needLevel ]0", "[getWays]", "plain\nred", "[noSellShop]"));
    EXPECT_EQ(colourOf("plain"), BLUE_9B);
    EXPECT_EQ(colourOf("red"), 0xFF0000U);

    // Now no piece can be used. The heading stays, but no line of text follows it.
    card.getWays = "a$$b$$c";
    game().platform = "brenn";
    EXPECT_THAT(show(&card),
                ElementsAre("item 323039", "[needLevel ]0", "[itemDescriptionSpecial]", "[getWays]", "[noSellShop]"));
}

TEST_F(ItemTips, AnItemShowsAllThatWasDoneToIt)
{
    // Godcast level 2 adds 5000, or 50%, and makes 150 of the 100. The 1000 of strengthening is
    // 10% of that sum, hence +15 and not +10. The godcast row also lifts the limit from 12 to 15.
    // A polish at its limit of 20 is orange, one of 13 stays white.
    table("EquipStrengthenList.txt", {{5, 1000, 0, 0, 1}, {20, 0, 0, 0, 2}});
    table("EquipGodcastList.txt", {{2, zeros(5), 5000, 3}});
    table("EquipSoulList.txt", {{2, "", "", "[{5,40,'+'}]", "", "", "", "", 0}});
    table("EquipPolishAttrMaxList.txt", {{0, 1, 20}, {0, 2, 20}});
    const auto sword = itemOf(addEquip(101));
    EXPECT_THAT(show(sword), IsSupersetOf({"item 101", "attack：100", "[canPolish]", "[sendToChat]"}));

    sword->quality = 5;
    sword->strengthenLevel = 5;
    sword->godcastLevel = sword->soulLevel = 2;
    sword->randomProps->vals = {{1, 20}, {2, 13}};
    EXPECT_THAT(show(sword),
                ElementsAre("[godCast$Level II]item 101(+5)", "([getStrengthenLevel 15])", "[needCareer ][noLimit]",
                            "[needLevel ]0", "[equipPos hand]", "attack：150 +15", "[title][equipPlace2]", "[level]2",
                            "[condition]+20", "[lan5]：+40", "([canPolishTo]20)", "strength +20", "([canPolishTo]20)",
                            "intellect +13", "[noSellShop]", "[sendToChat]"));
    EXPECT_EQ(colourOf("item 101"), orange);
    EXPECT_EQ(colourOf("strength +"), orange);
    EXPECT_EQ(colourOf("intellect +"), white);

    // Levels that the tables don't have only cost the lines about them.
    sword->godcastLevel = sword->soulLevel = 9;
    // The numerals end at II, so level 9 is written as a plain digit.
    EXPECT_THAT(show(sword), IsSupersetOf({"[godCast$Level 9]item 101(+5)", "[level]9"}));
}

TEST_F(ItemTips, GemsAreRefinedByTheRequestOrByThePlayer)
{
    // Level 1 adds 10% and level 2, which the player has, adds 50%.
    table("GemRefineList.txt", {{1, 1000, 0}, {2, 5000, 0}});
    game().gemRefineInfo->lv = 2;
    addItem(201, 2)->life = 30;
    auto& opal = *addItem(202, 2);
    opal.physical_attack = 31;
    opal.life = 10;
    const auto sword = itemOf(addEquip(101));
    // No template was added for 999, and the gem after it must still be shown.
    sword->enchase = {0, 201, -1, 999, 202, -1, -1};

    EXPECT_THAT(show(sword), IsSupersetOf({"[notEnchase]", "item 201 +30", "item 202  attack+31", " life+10"}));
    // The second value of a gem starts below the character at index 9 of the first line, so that
    // "life" stands under "attack".
    EXPECT_NEAR(lineWith(" life").x(), 32 + lineWith("item 202").charBox(9).x - 2, 0.01);
    // -1 stands for the player's own level, and 30 gains 15. Level 7 has no row and adds nothing.
    EXPECT_THAT(show(sword, {.gemRefineLv = -1}), Contains("item 201 +30 +15"));
    EXPECT_THAT(show(sword, {.gemRefineLv = 7}), Contains("item 201 +30"));

    // At level 1 the 30 gains 3, and the 31 gains 3.1, which is rounded up to 4. The tip beside
    // it, for comparison, uses the player's level and shows +15.
    EXPECT_THAT(show(sword, {.info = sword, .gemRefineLv = 1}),
                IsSupersetOf({"item 201 +30 +3", "item 202  attack+31 +4"}));
    ASSERT_TRUE(tips.shown().compare);
    EXPECT_THAT(textsIn(*tips.shown().compare), Contains("item 201 +30 +15"));
    // An item without a template has no tip, so there is nothing to compare with.
    show(sword, {.info = create<ItemInfo>()});
    EXPECT_FALSE(tips.shown().compare);
}

// The id of a mark is 300 + its level, that of a command 400 + its level.
struct HonourTips : ItemTips {
    HonourTips()
    {
        for (const int level : {1, 2})
            for (const int id : {300, 400}) {
                auto& kind = addEquip(id + level, id == 300 ? 10 : 9);
                kind.item_leve = level;
                kind.quality = 2;
            }
        table("EquipLvAdditionList.txt", {{1, 2900, 50, "301,401", "low"}, {2, 5800, 90, "302,402", "high"}});
        // The last column grows with the level, 2900 for each. For level 1 this gives the 29% in
        // the tip.
        std::vector<Fields> dips;
        for (int level = 1; level <= 4; ++level) dips.emplace_back(i8(level), 10 * level, zeros(6), 5700, 2900 * level);
        table("EquipCuiLianList.txt", dips);
    }
    static Ref<ItemInfo> worn(int id, int dipLv = 0)
    {
        auto piece = itemOf(*ItemTemplateList::getTemplate(id));
        piece->bagType = 61;
        piece->userId = 77;
        // Marks go in place 8 and commands in place 9.
        piece->place = id < 400 ? 8 : 9;
        piece->dipLv = dipLv;
        return piece;
    }
};

TEST_F(HonourTips, StarsAndDipsRaiseTheValuesExactly)
{
    const auto mark = worn(301, 1);
    // A template isn't worn by anybody, so both suits count 0 of 2, whatever the piece it was
    // taken from has.
    EXPECT_THAT(show(mark->getTemplate()),
                ElementsAre("item 301", "[needCareer ][noLimit]", "[needLevel ]0", "[equipPos [place]]", "attack：100",
                            "[notEnchase]", "low（0/2）", "item 301", "item 401", "hp 50", "less 29",
                            "[dipSuitTip1 1 0 2]", "[dipSuitTip2 29%]", "[noSellShop]"));

    table("EquipStarUpList.txt", {{13, 0, 0, 2900, i8(0), ""}});
    mark->getTemplate()->max_star_lv = 40;
    mark->starLv = 13;
    // The stars add 2900 and the dip 5700 ten-thousandths of 100. In floating point 0.29 * 100 and
    // 0.57 * 100 come out just below 29 and 57, so cutting off the fraction would show 28 and 56.
    EXPECT_THAT(show(mark), IsSupersetOf({"[dipRed]item 301*13 (+1)", "up to 40[dipMax 1]", "attack  100 +29 +57"}));
    EXPECT_EQ(tip().width(), 250);
}

TEST_F(HonourTips, StarPicturesTakeTheirPlacesAndAreWithdrawn)
{
    const auto mark = worn(301);
    mark->getTemplate()->max_star_lv = 50;
    // The last digit of the level is the number of lit stars out of ten, and the grey ones fill up
    // the rest. Level 10 thus has none lit.
    for (const auto& [level, look, lit] : {std::tuple{13, "star2", 3}, {10, "star2", 0}, {45, "star4", 5}}) {
        mark->starLv = level;
        show(mark);
        const auto arrived = [&](std::string_view name) {
            // Each picture is a new object, so the views that hold it are just those that waited
            // for this name.
            const auto picture = Bitmap::make(4, 4);
            loaders->arrive(api().pathManager->getOtherIconPath(name), picture);
            auto views = all<BitmapView>(tip());
            std::erase_if(views, [&](auto* view) { return view->bitmap() != picture; });
            return views;
        };
        EXPECT_EQ(std::ssize(arrived(look)), lit);
        const auto grey = arrived("star0");
        ASSERT_EQ(std::ssize(grey), 10 - lit);
        // The first grey star comes after the lit ones, 12 apart: with three lit, at 12 + 36 = 48.
        EXPECT_EQ(grey.front()->position(), (Point{12.0 + 12 * lit, 45}));
        EXPECT_EQ(tip().indexOf(arrived("starBg").at(0)), 1);
    }
    // Holding the tip keeps it from being destroyed. The waiting pictures must therefore be
    // withdrawn by hiding it.
    const Ref held = &tip();
    tips.hide();
    EXPECT_THAT(loaders->pictures, IsEmpty());
}

TEST_F(HonourTips, SuitsGoByWhatTheWearerHas)
{
    // A higher piece counts for a lower suit, so levels 2 and 1 complete the low one. If both
    // pieces are dipped, the lower level counts, as with 2 and 4. If just one is, its level is
    // named with 1 of 2, and the line stays grey. With none it is level 1 and 0 of 2.
    const struct {
        ItemList worn; // the tip is about the first piece
        std::string suit;
        bool suitActive;
        std::string dips;
        bool dipsActive;
    } cases[]{
        {{worn(302, 3)}, "high（1/2）", false, "[dipSuitTip1 3 1 2]", false},
        {{worn(302, 2), worn(402, 4)}, "high（2/2）", true, "[dipSuitTip1 2 2 2]", true},
        {{worn(302), worn(401)}, "low（2/2）", true, "[dipSuitTip1 1 0 2]", false},
        {{worn(301), worn(402, 2)}, "low（2/2）", true, "[dipSuitTip1 2 1 2]", false},
    };
    for (const auto& each : cases) {
        game().bagInfo->playerEquipList = each.worn;
        EXPECT_THAT(show(each.worn[0]), IsSupersetOf({each.suit, each.dips}));
        EXPECT_EQ(colourOf("hp "), each.suitActive ? GREEN_3D : GREY_8E) << each.suit;
        EXPECT_EQ(colourOf("[dipSuitTip1"), each.dipsActive ? red : GREY_8E) << each.dips;
    }

    // The player's own pieces don't count for a piece in the bag or for another player's piece.
    const auto mark = worn(301, 1);
    mark->bagType = 1;
    EXPECT_THAT(show(mark), IsSupersetOf({"low（0/2）", "[dipSuitTip1 1 0 2]"}));
    mark->bagType = 62;
    mark->userId = 5;
    mark->owner_id = 3;
    EXPECT_THAT(show(mark), IsSupersetOf({"low（0/2）", "[dipSuitTip1 1 0 2]"}));
    // The mark names user 5 and owner 3, so its suit is sought in list 3 of that player. Until the
    // data is there, nothing counts.
    const auto other = create<RoleInfo>();
    other->playerInfo->userId = 5;
    other->partnerEquipList[3] = {worn(401, 1)};
    game().rankRoleInfo->addPlayerData(other);
    // Only the command is in that list. The mark itself isn't, so the count is 1 although the tip
    // is about the other half.
    EXPECT_THAT(show(mark), IsSupersetOf({"low（1/2）", "[dipSuitTip1 1 1 2]"}));
    EXPECT_EQ(colourOf("item 401"), green);
}

TEST_F(ItemTips, AWeaponsPolishHasTheColourOfItsLuck)
{
    const Fields flags(false, false, false, false, false);
    table("StweaponTemplateList.txt", {{7, "fan", 0, 0, "airy", 0, 1, 4, 3, 45, zeros(4), flags, "{1,85}", "", 0}});
    table("SbEquipPolishAttrMaxList.txt", {{1, 1, 1, 9, 0, 100}});
    EXPECT_THAT(show(StweaponTemplateList::getTemplate(7)),
                ElementsAre("[tipTitle fan 3]", "[needCareer ][noLimit]", "[needLevel ]45", "strength： +85",
                            "[itemDescription]", "airy", "[canSplit]", "[sendToChat]"));

    const auto weapon = create<StweaponItem>();
    // Without a template id there is no tip at all, not even an empty one.
    EXPECT_THAT(show(weapon), IsEmpty());
    weapon->templateId = 7;
    // The item's own values replace the 85 of the template, and each line is coloured by its own
    // value.
    weapon->randomProps.vals = {{1, 99}, {2, 5}};
    show(weapon);
    EXPECT_EQ(colourOf("strength： +99"), orange);
    EXPECT_EQ(colourOf("intellect： +5"), 0xFEC500U);
}

} // namespace
