/*
 * Loads small template tables and follows their rows through to the values and texts that the game
 * shows. Several tables write into one template under the same id, so the order of loading
 * matters, and a loaded template stays for the rest of the test. Items made from a template add
 * their own levels and random attributes to it, and the level, sex and career of the player or of
 * the current owner decide who may use them. The last tests lead from an item to the place where
 * it drops, by way of a question that the test answers.
 */
#include "game/core/module/SystemOpenTemplateList.h"
#include "game/core/net/PackageIn.h"
#include "game/features/dungeon/DungeonProgress.h"
#include "game/features/item/ItemInfo.h"
#include "game/features/item/ItemTables.h"
#include "game/features/partner/PartnerInfo.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "runtime/base/Json.h"
#include "support/LoggedInGame.h"
#include "support/itemRecords.h"
#include "support/systemRows.h"

using ItemTemplateList::getTemplate;
using testing::ElementsAre;
using testing::FieldsAre;
using testing::IsEmpty;

namespace {

struct ItemTemplates : LoggedInGame {
    static void items(const std::vector<ItemRow>& rows) { table("ItemTemplateList.txt", itemRows(rows)); }
    static Fields equipRow(int id, const std::string& skills = "")
    {
        return {id, 40, counting(1, 10), skills, 15, 4, 3, 20};
    }
    static std::vector<int> ids(const std::vector<ItemTemplateInfo*>& found)
    {
        std::vector<int> all(found.size());
        std::ranges::transform(found, all.begin(), &ItemTemplateInfo::templateId);
        return all;
    }
};

TEST_F(ItemTemplates, FiveTablesMergeIntoOneTemplate)
{
    // The numbers differ from column to column, so two swapped columns would show. The equipment
    // row gives item level 40 and the props row, loaded after it, 41.
    items({{100, "Sword", 1, 16, 2, 30, 1, 13}});
    table("ItemEquipList.txt", {equipRow(100)});
    table("ItemPropsList.txt", {{100, 41, i8(1), i8(2), "heal", "3|4", "Shop"}});
    table("ItemOpenList.txt", {{100, 12, 2, "tab"}});

    const auto& sword = *getTemplate(100);
    EXPECT_EQ(sword.colorName(), "<font color='#00e900'>Sword</font>");
    EXPECT_THAT(std::tuple(sword.picPath(), sword.iconPath(), sword.description()),
                FieldsAre("101", "102", "About it"));
    EXPECT_THAT((std::array{sword.categoryId, sword.sub_category_id, sword.quality, sword.needLevel, sword.needSex,
                            sword.needCareer}),
                ElementsAre(1, 16, 2, 30, 1, 13));
    EXPECT_THAT((std::array{sword.maxCount, sword.sellCopper, sword.sellType, sword.buyCopper, sword.buyType,
                            sword.canLock, sword.canUpgrade, sword.canDestory, sword.canSell, sword.canTrade}),
                ElementsAre(11, 12, 13, 14, 15, 16, 17, 18, 19, 20));
    EXPECT_THAT(std::tie(sword.attachSkill, sword.validTime, sword.script), FieldsAre("{7,1}", 25, "script"));
    EXPECT_THAT((std::array{sword.physical_attack, sword.life, sword.rate, sword.max_strengthen_level,
                            sword.max_enchase_num, sword.max_godcast_level, sword.max_star_lv}),
                ElementsAre(1, 5, 10, 15, 4, 3, 20));
    EXPECT_EQ(sword.item_leve, 41) << "the later table";
    EXPECT_THAT(std::tie(sword.canUse, sword.canUseMulti, sword.effect, sword.use_quality, sword.getWays),
                FieldsAre(1, 2, "heal", ElementsAre("3", "4"), "Shop"));
    EXPECT_THAT(std::tie(sword.openSystemType, sword.openSystemSubType, sword.openSystemScript),
                FieldsAre(12, 2, "tab"));
    EXPECT_THAT(sword.AddiSkillDic, IsEmpty());
}

TEST_F(ItemTemplates, AGemNeedsNoBaseRow)
{
    // The gem table creates the template itself, which is why the name is empty. The values rise
    // by one from the first property, 2, so the tenth is 11 and the twentieth 21.
    table("ItemGemList.txt", {gemRow(300, 6, 2)});
    const auto& gem = *getTemplate(300);
    EXPECT_THAT(std::tuple(gem.name(), gem.item_leve, gem.getWays, gem.mixLevel), FieldsAre("", 6, "Mines", 2));
    const auto shown = gem.getGemProperty();
    ASSERT_EQ(shown.size(), 20U);
    EXPECT_THAT(shown[0], FieldsAre("magical_attack", 2));
    EXPECT_THAT(shown[9], FieldsAre("improve_attack", 11));
    EXPECT_THAT(shown[19], FieldsAre("crivalue", 21));
    EXPECT_EQ(gem.reflect_damage, 17);
}

TEST_F(ItemTemplates, ABadRowEndsItsTableAndKeepsTheRowsBefore)
{
    // The row count is far higher than the rows that follow, so it must not decide how much is set
    // aside. Reading stops inside the third row, and rows 1 and 2 stay.
    loadFields(ItemTemplateList::setup, {true, "", 2'000'000'000, ItemRow{1}.fields(), ItemRow{2}.fields(), 3, "cut"});
    EXPECT_EQ(ItemTemplateList::templateList().size(), 2U);
    EXPECT_FALSE(getTemplate(3));

    // Template 9 doesn't exist, and unlike the gem table this one doesn't create it. Its row ends
    // the table, so the row for 2 has no effect although it is whole.
    loadFields(ItemTemplateList::openSetup,
               {true, "", 3, Fields(1, 12, 0, ""), Fields(9, 13, 0, ""), Fields(2, 14, 0, "")});
    EXPECT_EQ(getTemplate(1)->openSystemType, 12);
    EXPECT_EQ(getTemplate(2)->openSystemType, 0);
    EXPECT_FALSE(getTemplate(9));
}

TEST_F(ItemTemplates, VipCardsAreDescribedByTheLanguageFile)
{
    items({{353002}});
    EXPECT_EQ(getTemplate(353002)->description(), "tarne.VipTip.desc2");
}

TEST_F(ItemTemplates, AddedSkillsShowInHundredths)
{
    // The numbers are hundredths, so 1250 shows as 12.5. The later life of 300 replaces the 9, and
    // a zero or a missing number leaves the attribute out. The result has the attack first
    // although the text names it last.
    table("ItemEquipList.txt", {equipRow(1, "[{life,9},{rate,0},{life,300},{parry},{physical_attack,1250}]"),
                                equipRow(2, "[]"), equipRow(3, "[")});
    EXPECT_THAT(getTemplate(1)->getAddSkill(),
                ElementsAre(FieldsAre("physical_attack", "12.5"), FieldsAre("life", "3")));
    EXPECT_THAT(getTemplate(2)->getAddSkill(), IsEmpty());
    EXPECT_THAT(getTemplate(3)->getAddSkill(), IsEmpty());
}

TEST_F(ItemTemplates, StrengtheningRaisesWhatGodcastingAdded)
{
    // Life starts at 199. Godcasting counts 1099 as a whole 10 percent, 19.9, cut to 19.
    // Strengthening takes 5000 ten-thousandths, half of 199 + 19 = 218, which is 109. The sum is
    // 199 + 19 + 109 = 327. Attributes of zero aren't listed.
    table("ItemEquipList.txt", {{1, 40, 0, 0, 0, 0, 199, 0, 0, 0, 0, 0, "", 15, 4, 3, 20}});
    table("EquipGodcastList.txt", {{2, 0, 0, 0, 0, 0, 1099, 5}});
    table("EquipStrengthenList.txt", {{3, 5000, 0, 0, 0}});
    EXPECT_THAT(getTemplate(1)->getFullShowProps(3, 2), ElementsAre(FieldsAre("life", 327, 199, 19, 109)));
    EXPECT_THAT(getTemplate(1)->getFullShowProps(), ElementsAre(FieldsAre("life", 199, 199, 0, 0)));

    const auto item = ItemInfo::createVirtualItem(1);
    EXPECT_EQ(item->max_strengthen_level(), 15);
    // The last column of godcast row 2 raises the limit by 5, from 15 to 20.
    item->godcastLevel = 2;
    EXPECT_EQ(item->max_strengthen_level(), 20);
}

TEST_F(ItemTemplates, GemsChangeIntoOtherKindsOfTheirClassAndLevel)
{
    // Seen from gem 1, gem 3 is of another class, 4 of the same kind, 5 of another level, 6 of
    // another mixLevel and 7 of another category, which leaves 2.
    items({{1, "", 2, 250},
           {2, "", 2, 251},
           {3, "", 2, 150},
           {4, "", 2, 250},
           {5, "", 2, 252},
           {6, "", 2, 253},
           {7, "", 3, 251}});
    table("ItemGemList.txt",
          {gemRow(1, 4), gemRow(2, 4), gemRow(3, 4), gemRow(4, 4), gemRow(5, 5), gemRow(6, 4, 1), gemRow(7, 4)});
    EXPECT_THAT(ids(ItemTemplateList::getDesGemTemplateListById(1)), ElementsAre(2));
    EXPECT_THAT(ItemTemplateList::getDesGemTemplateListById(99), IsEmpty());
    EXPECT_THAT(ids(ItemTemplateList::getTemplateListByCategory(2, 250)), ElementsAre(1, 4));
    EXPECT_THAT(ids(ItemTemplateList::getTemplateListByCategory(3, 251)), ElementsAre(7));
}

// --- Items ---

TEST_F(ItemTemplates, LevelSexAndCareerDecideWhoMayWearAndUseAnItem)
{
    selfPlayer().career = 3;
    selfPlayer().setSex(true);
    selfPlayer().setLevel(30);
    // A need of 0 sets no condition. For career 3 a needCareer of 13 fits and 12 doesn't. The last
    // row is of category 3, which can be used but not worn.
    const struct {
        ItemRow row;
        bool wears, uses;
    } cases[]{{{1, "", 1, 0, 0, 30, 1, 13}, true, true},
              {{2, "", 1, 0, 0, 31, 0, 0}, false, false},
              {{3, "", 1, 0, 0, 1, 2, 0}, false, false},
              {{4, "", 1, 0, 0, 1, 0, 12}, false, false},
              {{5, "", 3, 0, 0, 1, 0, 0}, false, true}};
    for (const auto& [row, wears, uses] : cases) {
        // A load adds to the templates already there: item 2 from this loop is used again below.
        items({row});
        EXPECT_EQ(ItemInfo::createVirtualItem(row.id)->isFitToEquip(), wears) << row.id;
        EXPECT_EQ(ItemInfo::createVirtualItem(row.id)->getCanUse(), uses) << row.id;
    }
    EXPECT_FALSE(ItemInfo::createVirtualItem(99)->getCanUse());

    const auto partner = create<PartnerInfo>();
    partner->partnerId = 5;
    partner->level = 31;
    game().partnerList->addPartner(partner);
    const auto high = ItemInfo::createVirtualItem(2);
    // The owner decides whose level counts for wearing, and partner 5 with level 31 passes. Using
    // still goes by the player, who has 30. With an owner who isn't in the partner list nothing
    // fits.
    game().ownerId = 5;
    EXPECT_TRUE(high->isFitToEquip());
    EXPECT_FALSE(high->getCanUse());
    game().ownerId = 6;
    EXPECT_FALSE(high->isFitToEquip());
}

TEST_F(ItemTemplates, APreviewSharesTheRandomAttributes)
{
    items({{.id = 1, .quality = 3}, {.id = 2, .quality = 4}});
    const auto item = ItemInfo::createVirtualItem(1);
    EXPECT_THAT(item->enchase, ElementsAre(0, -1, -1, -1, -1, -1, -1));
    item->enchase = {5, 0, -1, 7, 9, 0, 11};
    item->place = 4;

    const auto copy = item->cloneForPreview(2);
    EXPECT_THAT((std::array{copy->templateId, copy->quality, copy->enchaseNum(), copy->place}),
                ElementsAre(2, 4, 4, 0));
    // The copy holds the same random attributes and not its own, so a change made through a
    // preview reaches the original item.
    copy->randomProps->vals[3] = 8;
    EXPECT_EQ(item->randomProps->at(3), 8);

    // An unknown template leaves the copy with the item's own template and quality. With template
    // 2 the quality starts at 4, and godcast level 2 and dipLv 1 raise it by one each, to 5 and 6.
    EXPECT_EQ(item->cloneForPreview(99)->templateId, 1);
    EXPECT_EQ(item->cloneForPreview(99)->quality, 3);
    item->godcastLevel = 2;
    EXPECT_EQ(item->cloneForPreview(2)->quality, 5);
    item->dipLv = 1;
    EXPECT_EQ(item->cloneForPreview(2)->quality, 6);
}

// --- Attributes ---

TEST_F(ItemTemplates, AttributeListsAreReadDespiteSmallMistakes)
{
    const std::string name = "tarne.baseAttribute.lan3：";
    // The sign is written as it stands, so -8 with a minus shows two of them. 12.7 is cut to 12
    // and x counts as 0. An entry without its closing brace is dropped, while an empty pair of
    // braces still gives an empty line.
    const std::pair<std::string, Texts> cases[]{{"[{3,120,'+'},{3,-8,'-'}]", {name + "+120", name + "--8"}},
                                                {"{3, 12.7,\n \" + \"}{3,x,'*',9}", {name + "+12", name + "*0"}},
                                                {"[{3,1,'+'},{3,2,'+']", {name + "+1"}},
                                                {"[{},{3}]", {"", name + "0"}},
                                                {"3,1,'+'", {}},
                                                {"", {}}};
    for (const auto& [text, expected] : cases) {
        Texts lines;
        for (const auto& entry : NormalAttributeInfo::parse(text)) lines.push_back(entry.discription);
        EXPECT_EQ(lines, expected) << text;
    }
}

TEST_F(ItemTemplates, RolledValuesHaveAGradeForPolishAndOneForColour)
{
    // The two scales step at different points: 65 raises the colour but not yet the polish, which
    // follows by 70. A maximum of 0 has to give a grade too, the top one for 0 and the lowest for
    // -1.
    const struct {
        double value, max;
        int polish, colour;
    } cases[]{{30, 100, 1, 1}, {65, 100, 1, 2}, {70, 100, 2, 2}, {80, 100, 2, 3}, {85, 100, 3, 3},
              {90, 100, 3, 4}, {98, 100, 4, 4}, {99, 100, 5, 5}, {0, 0, 5, 5},    {-1, 0, 1, 1}};
    for (const auto& [value, max, polish, colour] : cases) {
        EXPECT_EQ(RandomProps::getQulity(value, max), polish) << value;
        EXPECT_EQ(RandomProps::getColorInt(value, max), colour) << value;
    }
}

TEST_F(ItemTemplates, RandomAttributesAddUpAndShow)
{
    // The second entry for 16 replaces the first, so 7 stays and not 8. Attribute 1 becomes 100 +
    // 50 = 150 and then gains 500 ten-thousandths: 150 * 1.05 = 157.5. The factor for attribute 4
    // finds no value to raise. Attribute 10 has no name and gets no line, but valsShow() keeps it.
    auto props = RandomProps::read("[{16,1,'+'},{1,100,'+'},{10,5,'+'},{2,0,'+'},{16,7,'+'}]");
    RandomProps::addPros(props, {{{1, 50}, {11, 3}}});
    RandomProps::multiPros(props, {{{1, 500}, {4, 10000}}});
    const std::string label = "qorv.core.data.item.RandomProps.lan";
    EXPECT_THAT(props.getAllPropStr(), ElementsAre(label + "0+157.5", label + "9+3", label + "12+7"));
    EXPECT_THAT(props.valsShow()[3], FieldsAre("", 5));
    EXPECT_THAT(props.valsShow()[4], FieldsAre("qorv.core.data.item.BaseProps.lan9", 3));

    EXPECT_THAT(props.getShowPropIndexes(std::array{11}), ElementsAre(1, 16));
    // Old indexes keep their order, and a repeated one comes once. An old index that no longer
    // shows, like 2, gives its place to a new one, and the other new ones go to the end.
    EXPECT_THAT(props.getShowByOld(std::array{16, 1, 11, 1}), ElementsAre(16, 1, 11));
    EXPECT_THAT(props.getShowByOld(std::array{16}), ElementsAre(16, 11, 1));
    EXPECT_THAT(props.getShowByOld(std::array{2, 16}), ElementsAre(1, 16, 11));
}

TEST_F(ItemTemplates, AttributesHaveNames)
{
    EXPECT_EQ(ItemPropConst::getName2("life"), "qorv.core.data.item.ItemTemplateInfo.lan4");
    EXPECT_EQ(ItemPropConst::getName4("rate"), "qorv.core.data.item.ItemTemplateInfo.lan19");
    EXPECT_EQ(ItemPropConst::getName4("improve_attack"), "qorv.common.property.improve_attack");
    EXPECT_EQ(ItemPropConst::getName2("crivalue"), "");
    EXPECT_EQ(ItemPropConst::getName2("luck"), "");
}

// --- The small tables ---

TEST_F(ItemTemplates, SmallTablesAreRead)
{
    // The later row for 16 wins in both directions: place 1 of the first row leads to no category
    // afterwards.
    table("ItemCategoryTemplateList.txt", {{16, "Sword", 1}, {16, "Weapon", 2}});
    table("ItemEffectList.txt", {{5, "glow"}});
    table("OrangeItemTemplateList.txt", {counting(1, 6)});
    versionedTable("ItemMapList.txt", {{5, i8(1), "101|102"}});

    EXPECT_EQ(PlaceCategoryTemaplteList::getPlaceCategoryTemaplteInfo(16)->name, "Weapon");
    EXPECT_EQ(PlaceCategoryTemaplteList::categoryToPlace(16), 2);
    EXPECT_EQ(PlaceCategoryTemaplteList::categoryToPlace(2), -1);
    EXPECT_EQ(PlaceCategoryTemaplteList::placeToCategory(2), 16);
    EXPECT_EQ(PlaceCategoryTemaplteList::placeToCategory(1), -1);
    EXPECT_EQ(ItemEffectTemplateList::getTemplate(5)->effect, "glow");
    EXPECT_THAT(*OrangeItemTemplateList::getOrangeItemTemplateInfo(1), FieldsAre(1, 2, 3, 4, 5, 6));
    EXPECT_THAT(*ItemMapTemplateList::getTemplate(5), FieldsAre(5, 1, ElementsAre(101, 102)));
}

// --- The way to an item ---

void enterTown()
{
    LoggedInGame::table("MapTemplateList.txt", {{8, 8, 1, "Town", false, true, "", 0, "", 0, 0, false}});
    selfPlayer().currentMapID = 8;
}

void walk(int item, int dropType, std::vector<int> dungeons = {})
{
    // The template is a temporary and is gone by the time a test answers the question, so the
    // answer can't rely on it.
    ItemMapTemplateInfo{item, dropType, std::move(dungeons)}.walkTo();
}

TEST_F(ItemTemplates, GuidanceLeadsToTheFirstOpenDungeon)
{
    const auto dungeon = [](int id, const char* name, int type, int subType) {
        return Fields(id, name, "", 0, 0, 0, 0, "", type, counting(1, 7), i8(subType), 0, 0, 0);
    };
    table("DuplicateTemplateList.txt",
          {dungeon(1, "Shut", 1, 0), dungeon(2, "Elite", 1, 1), dungeon(3, "Cave", 1, 0), dungeon(4, "Hall", 2, 1)});
    table("DuplicateDoorTemplateList.txt", {{6, "Gate", "", 8, 0, 0, "3"}});
    const auto progress = [](int id, int state) { return Fields(id, i8(0), i8(state), 0); };
    game().singleDupList->parseData(
        *create<PackageIn>(packetBytes(0, Fields(i16(3), progress(1, 3), progress(2, 1), progress(3, 2)))));
    items({{1, "Jade", 3, 2, 2}});
    enterTown();
    watch(bus::scene(), {"walkToDupDoor"});

    for (const int answer : {MAlertFlag::NO, MAlertFlag::YES}) {
        // 404 has no template, and the cave is the first dungeon in the list that passes. The
        // first answer is no, and the single announcement below shows that it led nowhere.
        walk(1, 1, {404, 1, 2, 3, 4});
        EXPECT_THAT(asked(), ElementsAre("tarne.equip.goToDupTip(Cave,e900,Jade)"));
        alerts->answer(answer, false);
    }
    ASSERT_THAT(announced(), ElementsAre("walkToDupDoor"));
    EXPECT_EQ(json::write(data), R"({"doorId":6,"showDup":true,"showDupId":3})");

    walk(1, 1, {1, 4, 3});
    EXPECT_THAT(asked(), ElementsAre("tarne.equip.goToDupTip(Hall,e900,Jade)"));
    // The hall has no door in the table, and a yes sends request 12201 instead of starting a walk.
    alerts->answer(MAlertFlag::YES, false);
    EXPECT_THAT(sent(), ElementsAre(written(12201, i8(0))));

    modules->there.insert(174);
    walk(1, 1, {4, 3});
    EXPECT_THAT(asked(), ElementsAre("tarne.equip.goToDupTip(Cave,e900,Jade)")) << "the hall is open already";
}

TEST_F(ItemTemplates, GuidanceAsksWhereThePlaceIsOpen)
{
    const std::string word = "qorv.core.data.item.ItemMapTemplateInfo.lan";
    items({{1, "Jade", 3, 2, 2}, {2, "Rune", 3, 4, 2}});
    walk(1, 2);
    EXPECT_THAT(noticed(), ElementsAre("qorv.common.specialScene"));

    enterTown();
    walk(1, 2);
    // An item of sub category 4 is not named in the question; a general word takes the place of
    // "Rune".
    walk(2, 2);
    walk(1, 4);
    walk(1, 5);
    EXPECT_THAT(asked(), ElementsAre("tarne.equip.goToTower(e900,Jade)", "tarne.equip.goToTower(e900," + word + "5)",
                                     "tarne.equip.goToDupTip(" + word + "3,e900,Jade)",
                                     "tarne.equip.goToClubTip(" + word + "6,e900,Jade)"));
    EXPECT_EQ(alerts->shown.back().flags, MAlertFlag::YES | MAlertFlag::NO);
    alerts->answer(MAlertFlag::YES, false);
    EXPECT_THAT(modules->opened, ElementsAre(testing::Key(141)));

    versionedTable("SystemOpenTemplateList.txt", closedSystems({172, 181, 141}));
    const std::string notYet = word + "8";
    // A target that isn't open yet gives a notice instead of a question, made of the word for the
    // drop type, numbered from 0, and the word that says so.
    for (const int dropType : {1, 2, 3, 4, 5}) {
        walk(1, dropType, {404});
        EXPECT_THAT(noticed(), ElementsAre((word + std::to_string(dropType - 1)).append(notYet)));
    }
    // An empty dungeon list and an unknown item both end quietly, with neither a notice nor a
    // question.
    walk(1, 1);
    walk(99, 2);
    EXPECT_THAT(noticed(), IsEmpty());
    EXPECT_THAT(asked(), IsEmpty());
}

} // namespace
