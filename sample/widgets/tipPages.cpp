// Every kind of tip and menu, and the guide arrow, with made-up tables.

#include "widgets/pages.h"
#include "widgets/rows.h"

#include "game/core/app/GlobalData.h"
#include "game/features/beast/SaintBeastInfo.h"
#include "game/features/beast/SaintTempleTables.h"
#include "game/features/equip/GemTables.h"
#include "game/features/equip/suits.h"
#include "game/features/friend/ImPlayerList.h"
#include "game/features/guild/ClubMainInfo.h"
#include "game/features/guild/ClubTables.h"
#include "game/features/guild/talent/ClubTalents.h"
#include "game/features/item/BagInfo.h"
#include "game/features/mount/RideInfo.h"
#include "game/features/mount/RideTables.h"
#include "game/features/partner/PartnerInfo.h"
#include "game/features/partner/PartnerTables.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/skill/SkillItemInfo.h"
#include "game/features/skill/battleBuffs.h"
#include "game/features/skill/buffs.h"
#include "game/features/tips/GuideTip.h"
#include "game/features/tips/kinds/battleTips.h"
#include "game/features/tips/kinds/buffTips.h"
#include "game/features/tips/kinds/guildTips.h"
#include "game/features/tips/kinds/honourTips.h"
#include "game/features/tips/kinds/itemTips.h"
#include "game/features/tips/kinds/mountTips.h"
#include "game/features/tips/kinds/partnerTips.h"
#include "game/features/tips/kinds/simpleTips.h"
#include "game/features/tips/kinds/skillTips.h"
#include "game/features/tips/kinds/suitTips.h"
#include "game/features/tips/kinds/weaponTips.h"
#include "game/features/tips/menus/ClubTip.h"
#include "game/features/tips/menus/itemMenus.h"
#include "game/features/tower/MysteryPlaceTemplate.h"
#include "game/features/weapon/StweaponItem.h"
#include "game/widgets/cell/itemCells.h"

namespace {

// Puts tips one below the other, and begins a new column at the end of the page.
class Columns {
public:
    explicit Columns(Container& page) : page_(page) {}

    // The tip is shown before it is placed, because its height decides where it goes. A width of
    // -1 is handed on to show as it is.
    void put(const Ref<NewBaseDynamicTips>& tip, int width = -1)
    {
        constexpr double bottom = 675;
        tip->show(width);
        // With y at 400, a tip 300 high would end at 700, past 675, so it opens a new column. A
        // tip that is higher than a whole column still gets placed, at the top of one, and runs
        // over the end.
        if (at_.y + tip->height() > bottom) at_ = {right_ + gap, gap};
        place(page_, at_.x, at_.y, tip);
        at_.y += tip->height() + gap;
        // The maximum is taken over all the tips so far, so a narrow tip at the end of a column
        // can't let the next column overlap a wider one above it.
        right_ = std::max(right_, at_.x + tip->width());
    }
    // Tip and the signature are both deduced from the member pointer, so a caller names just the
    // method that fills the tip. All further arguments go to that method: a trailing number is
    // never the width here, as it is in the other overload.
    template <class Tip, class Fill, class... Args> void put(Fill Tip::*fill, const Args&... arguments)
    {
        put(filledTip(fill, arguments...).main);
    }

private:
    static constexpr double gap = 4;

    Container& page_;
    // The top left corner for the next tip; right_ is the right edge of the widest tip so far,
    // over all columns.
    Point at_{gap, gap};
    double right_ = 0;
};

// --- Items ---

enum : int { sword = 101, wings, mark, command, ruby, opal, tea, fan };

// Both the item page and the menu page call this before they make an item, since itemOf and
// templateTip look their templates up. Many first fields below are keys that match the levels set
// in showItemTips, so change the two together.
void loadItems()
{
    const auto item = [](int id, const std::string& name, int category, int subCategory, int quality,
                         const std::string& description = {}) {
        // Category 1 is sold only if it is the sword. The wings, the seal and the order get price
        // 0, which loadItemTable also turns into a 0 in the flag for selling.
        const int price = category != 1 || id == sword ? 350 : 0;
        return ItemRow{id, name, (id + 3) % 6 + 1, quality, category, subCategory, 40, 0, description, price};
    };
    loadItemTable({item(sword, "Espada da lua", 1, 16, 4), item(wings, "Asas de garça", 1, 7, 3),
                   item(mark, "Selo do general", 1, 10, 5), item(command, "Ordem do general", 1, 9, 5),
                   item(ruby, "Rubi", 2, 1, 3), item(opal, "Opala", 2, 3, 4),
                   item(tea, "Chá de jasmim", 3, 0, 2, "Devolve |3de173$$50| de vigor.|br|Melhor quente.")});
    // The three parts make 7 + 5 + 5 = 17 fields, as many as the equipment rows of the role sheet
    // have. Whoever adds a value in front has to shorten the run of zeros.
    const auto equipment = [](int id, int attack, int life, const std::string& percents, int stars) {
        return joined({{id, 1, attack, 0, 0, 0, life}, times(5, 0), {percents, 12, 7, 5, stars}});
    };
    loadTable("ItemEquipList.txt", {equipment(sword, 120, 300, "", 0), equipment(wings, 40, 500, "[{life,1250}]", 0),
                                    equipment(mark, 200, 0, "", 40), equipment(command, 0, 900, "", 40)});
    // Both rows come to 25 fields. The opal names two more values itself, so it is padded with 17
    // zeros where the ruby has 19.
    loadTable("ItemGemList.txt", {joined({{ruby, 25}, times(19, 0), {1, "Mina do dragão", 0, no}}),
                                  joined({{opal, 30, 0, 18}, times(17, 0), {1, "", 0, no}})});
    loadTable("ItemPropsList.txt", {{tea, 1, int8_t{1}, int8_t{1}, "", "", "Casa de chá"}});
    // The first fields repeat the sub categories given to the four pieces of equipment above: 16
    // for the sword, 7 for the wings, 10 for the seal and 9 for the order.
    loadTable("ItemCategoryTemplateList.txt", {{16, "arma", 2}, {7, "asas", 7}, {10, "selo", 8}, {9, "ordem", 9}});
    loadTable("GemMeltList.txt", {{ruby, opal, "", 0, 5}});
    loadTable("GemRefineList.txt", {{1, 1000, 0}});
    // Level 9 is the blade's strengthenLevel in showItemTips; the god-cast and soul rows below
    // start with 2 for its godcastLevel and soulLevel.
    loadTable("EquipStrengthenList.txt", {{9, 4500, 0, 0, 2}});
    loadTable("EquipGodcastList.txt", {{2, 0, 0, 0, 0, 0, 2000, 2}});
    loadTable("EquipSoulList.txt", {joined({{2}, times(6, "[{5,40,'+'}]"), {"", 0}})});
    // The rows are for level 40, which all these items have, and for the ids 1 and 9, which the
    // blade carries in its randomProps: 50 against a limit of 50, and 15 against 20.
    loadTable("EquipPolishAttrMaxList.txt", {{40, 1, 50}, {40, 9, 20}});
    // 13 is the starLv that showItemTips gives to the seal and the order.
    loadTable("EquipStarUpList.txt", {{13, 0, 0, 2900, no, ""}});
    loadTable("EquipCuiLianList.txt",
              {{int8_t{1}, 0, 0, 0, 0, 0, 0, 0, 500, 200}, {int8_t{2}, 10, 0, 0, 0, 0, 0, 0, 1000, 400}});
    // The list of pieces is built from the enum and reads "103,104" now, so it follows if the
    // numbers change.
    loadTable("EquipLvAdditionList.txt",
              {{1, 500, 800, std::to_string(mark) + "," + std::to_string(command), "Honra do general"}});
    loadTable(
        "StweaponTemplateList.txt",
        {joined({{fan, "Leque do vento", 0, 1, "Um sopro, e as lanternas se acendem.", 0, 1, 4, 3, 45, 0, 0, 1, 0},
                 {no, no, int8_t{1}, no, no, "{4,600},{6,85}", "", 0}})});
    loadTable("SbEquipPolishAttrMaxList.txt", {{1, 2, 1, 9, 0, 40}});
    // Above the items' level 40, so the player's level is high enough for each of them.
    selfPlayer().setLevel(50);
}

// The quality is copied from the template, so loadItems must have run and the id must be one of
// its items; the result of getTemplate is used without a check.
Ref<ItemInfo> itemOf(int templateId)
{
    auto item = create<ItemInfo>();
    item->itemId = item->templateId = templateId;
    item->quality = item->getTemplate()->quality;
    item->count = 5;
    // Every item gets the ruby, even the tea. The blade in showItemTips replaces the whole list
    // with its own.
    item->enchase = {ruby, 0, -1, -1, -1, -1, -1};
    return item;
}

Ref<StweaponItem> polishedFan()
{
    auto weapon = create<StweaponItem>();
    weapon->templateId = fan;
    weapon->randomProps.vals = {{2, 36}, {9, 7}};
    return weapon;
}

// The tip is only filled here; Columns::put shows and places it. The id must be in the item table,
// because the template is dereferenced at once.
template <class Tip> Ref<Tip> templateTip(int id)
{
    auto tip = create<Tip>();
    tip->setItemTemplate(*ItemTemplateList::getTemplate(id));
    return tip;
}

template <class Tip> Ref<Tip> itemTip(const ItemInfo& item, bool worn)
{
    auto tip = create<Tip>();
    tip->setItemInfo(item, 0, worn, 1);
    return tip;
}

// --- The others ---

void putSkills(Columns& columns)
{
    // The id holds both the skill and its level: 102 gives 102 / 100 = 1 and 102 % 100 = 2. So 101
    // and 102 are two levels of one skill, and a level must stay below 100.
    const auto skill = [](int id, const std::string& name, const std::string& type, int needLevel,
                          const std::string& before, const std::string& text) {
        return Row{id,   id / 100,        0,  "", name, id % 100, 0,  needLevel, before,
                   text, type + "_skill", "", "", "",   "",       50, 1500,      0};
    };
    loadTable("SkillTemplateList.txt", {skill(101, "Corte lunar", "active", 1, "", "Fere um inimigo."),
                                        skill(102, "Corte lunar", "active", 20, "2,1", "Fere dois inimigos."),
                                        skill(201, "Passo leve", "passive", 60, "", "Mais rapidez."),
                                        skill(303, "Rugido", "sabeast", 2, "", "Assusta os inimigos.$")});
    // Skill 1 at level 1, the row with id 101. The battle item below takes the whole id instead,
    // 102.
    const auto learned = create<SkillItemInfo>(1, 1);
    columns.put(&SkillItemTip::setSkillIteminfo, *learned);
    columns.put(&SkillItemTip::setSkillBarinfo1, *learned);
    columns.put(&SkillItemTip::setSkillBarinfo, *create<BattleSkillItemInfo>(102));
    // The 1 is an argument of setSkillTemplate. This skill needs level 60, more than the 50 that
    // showOtherTips gives the player, while the skill with id 101 needs only 1.
    columns.put(&SkillTemplateTip::setSkillTemplate, *SkillTemplateList::getSkillById(201), 1);
    columns.put(&SaintBeastSkillTemplateTip::setSkillTemplate, *SkillTemplateList::getSkillById(303));
}

void putPartners(Columns& columns)
{
    // The parts add up to 14 + 18 + 8 = 40 fields.
    loadTable(
        "PartnerTemplateList.txt",
        {joined({{1, "Mei", 3, no, 0, 0, 0, 5000, 0, 101, 8, 12, 8, 300}, times(18, 0), {"", 1, 0, 0, 2, 0, 0, 0}})});
    loadTable("PartnerGiftTemplateList.txt", {{1, 1, "Calma", "magia +5", ""}, {2, 1, "Fôlego", "vida +50", ""}});
    // The values below aren't in the row; they are set on the template that the list returns. That
    // is why the table is loaded first and the tip made last.
    auto& mei = *PartnerTemplateList::getTemplate(1);
    mei.str_up = mei.armor_up = 1.5;
    mei.int_up = 3;
    mei.cri = 60;
    columns.put(&PartnerTip::setItemTemplate, mei);

    const auto partner = create<PartnerInfo>();
    // Partner 1 is the template changed above, so this has to come after the table is loaded.
    partner->setTemplateId(1);
    partner->level = 32;
    partner->fight = 4200;
    partner->totalHP = 1800;
    partner->str = partner->armor = 54;
    partner->magic = 105;
    partner->setBattleTotalHp(1800);
    partner->setBattleCurrentHp(1250);
    partner->setBattleTotalFury(100);
    partner->setBattleCurrentFury(70);
    columns.put(&PartnerTip1::setPatnerInfo, *partner);
    // This method takes the reference itself, where the one before takes the object behind it.
    columns.put(&BattlePartnerTips::setItemInfo, partner);

    // The last three fields are int16_t, so they are written with i16; a plain 0 there would be
    // written as an i32 and make the row longer.
    loadTable("MonsterBattleTemplateList.txt",
              {joined({{1, "Javali da névoa", ""}, times(7, 0), {""}, times(12, 0), times(3, int16_t{0})})});
    loadTable("MatrixEffectTemplateList.txt", {{1, 1, "[{5,120,'+'},{7,40,'-'}]", "", "Vanguarda", "Ataca primeiro."}});
    const auto monster = create<BattleIllusionItemInfo>(1, 1);
    monster->level = 40;
    monster->totalHp = 9000;
    monster->currentHp = 3100;
    // Points to the matrix row with id 1, loaded just above.
    monster->matrixTempId = 1;
    columns.put(&BattleIllusionMonsterTips::setItemInfo, monster);
}

void putBuffs(Columns& columns)
{
    loadTable("BuffOutBattleTemplateList.txt", {{1, 1, "{1,15,'+'}", "", 0, "Bênção", "", "Experiência +%s%", no}});
    const auto buff = create<BuffItemInfo>();
    // The two ones match the first two fields of the buff row above.
    buff->templateId = buff->lv = 1;
    buff->stackNum = buff->restNum = 2;
    buff->restTime = buff->endTime = 3900;
    columns.put(&BuffTip::setBuff, *buff);

    // Battle buffs have a table of their own, so the id 1 here doesn't clash with the buff above.
    loadTable("BuffTemplateList.txt", {{1, "", "", "", "", 0, no, "Escudo", "Absorve %f% do dano.", ""}});
    const auto shield = create<BattleBuffItemInfo>();
    shield->templateId = 1;
    shield->setRemain(3);
    shield->setEffectNum(1250);
    columns.put(&BattleBuffTip::setBuff, *shield);
}

void putMounts(Columns& columns)
{
    loadTable("MountTransformTemplateList.txt",
              {{1, "Cervo de jade", 30, 30, 20, 20, 150, 150, int8_t{3}, "Veloz e manso.{1}Gosta de chá.", 0, "", 0, 0,
                0, "Bazar",         0,  0,  0,  "", 0,   0,   0}});
    columns.put(&RideStyleCardTip::setCardTemplate, *RideStyleCardTemplateList::getTemplateInfo(1));
    loadTable("MountPracticeTemplateList.txt", {{1, "", 5}});
    // Level 1 is the one shown, and level 2 has a row as well, so that a next level can be found.
    loadTable("MountPracticeLevelTemplateList.txt", {{1, 100, 0, 0, 0, 0, 50, ""}, {2, 200, 0, 0, 0, 0, 110, ""}});
    columns.put(&RidePractiseInfoTip::setRidePractiseInfo, *create<RidePractiseInfo>(1, 1, 35));
    columns.put(&RideInfoTip::setInfo, *game().rideInfo);
}

void putGuild(Columns& columns)
{
    // Both rows belong to skill 1, at levels 1 and 2; the tip is filled with the first.
    loadTable("GuildSkillTemplateList.txt", {{1, 1, 10, 0, 0}, {1, 2, 22, 0, 0}});
    columns.put(&ClubSkillTip::setInfo, *ClubSkillTemplateList::getSkillProp(1, 1), true);

    loadTable("GuildTalentSkillTemplateList.txt", {{1, "", int8_t{2}, "Crítico", no, ""}});
    loadTable("GuildTalentSkillupgradeTemplateList.txt", {{1, int8_t{1}, 25, 0, 0, 0, no}});
    const auto talent = create<TalentSkillInfo>(1);
    talent->skillLev = 1;
    talent->validTime = 100'000;
    // initTipStr gets no arguments, so the talent has to be in the shared list before the tip is
    // made. The assignment drops whatever the list held.
    game().playerClubTalentSkill->skillList = {talent};
    columns.put(&ClubTalentSkillTip::initTipStr);

    // The repair tip gets no arguments either, so the guild must be set up first. This replaces
    // the shared clubInfo, which stays in place after the page is built.
    game().clubInfo = create<ClubMainInfo>();
    game().clubInfo->clubMoney = 1;
    game().clubInfo->clubNextRepairTime = 8000;
    columns.put(&ClubRepairTip::setInfo);
    columns.put(&ClubAwardTip::setTips, "500 moedas por dia.");
}

void putSimple(Columns& columns)
{
    const auto floor = create<MysteryPlaceTemplateInfo>();
    floor->floor = 3;
    floor->description = "Um salão de espelhos.";
    floor->numCopper = 2000;
    floor->numCoin = floor->needTowerFloor = 30;
    // The method takes a plain pointer; floor itself owns the object until the end of this
    // function.
    columns.put(&MysteryPlaceTip::setInfo, floor.get());
    columns.put(create<MysteryPlaceEntranceTip>());
    const SaintBeastTowerTemplateInfo stage{.stageNum = 4, .des = "o Tigre Branco"};
    columns.put(&SaintTowerTip::setSaintTowerInfo, &stage);
    columns.put(&GodsBfRewardTip::initTipStr);
    columns.put(&CommonTip::setInfo, "Vigor", Texts{"Cada masmorra custa 20.", "Volta às 3h."});
    columns.put(&SimpleHtmlTip::showInfo, "Texto com <font color='#ffae00'>cores</font>.");
}

// --- Menus ---

struct Cell : BaseItemInfoCell {
    // Stands in for a cell of a window: the menus get it as their source, and it answers with the
    // type and the content given here.
    Cell(int type, Value content) : type(type), content(std::move(content)) {}
    int getSourceType() const override { return type; }
    Value getSourceData() const override { return content; }

    int type;
    Value content;
};

void showGuides(Container& page)
{
    auto& here = section(page, 40, 340, "Guide arrow");
    // Four directions, each without and with a text, make eight arrows. Those without are in the
    // row at y 50, the others at y 180.
    for (int dir = 1; dir <= 4; ++dir)
        for (const bool withText : {false, true}) {
            constexpr double places[]{170, 330, 680, 900};
            const Rect target{places[dir - 1], withText ? 180.0 : 50.0, 54, 56};
            here.graphics().fill(0x6B4426);
            // The box is drawn 6 inside the target on each side: 54 - 12 = 42 wide and 56 - 12 =
            // 44 high.
            here.graphics().roundRect(target.x + 6, target.y + 6, 42, 44, 8, 8);
            here.graphics().endFill();
            create<GuideTip>()->show(
                withText ? "Toque aqui para entrar na <b>arena</b>" : "", dir, target,
                [&](GuideTip& guide) { here.add(&guide); }, true);
        }
}

} // namespace

void showItemTips(Container& page)
{
    loadItems();
    Columns columns(page);
    // The blade has levels, two gems and random properties, to fill as much of the tip as it can;
    // the next tip shows the same sword as itemOf makes it, but worn.
    const auto blade = itemOf(sword);
    blade->strengthenLevel = 9;
    blade->godcastLevel = blade->soulLevel = 2;
    blade->enchase = {ruby, opal, 0, -1, -1, -1, -1};
    blade->randomProps->vals = {{1, 50}, {9, 15}};
    columns.put(itemTip<ItemInfoTips>(*blade, false), 220);
    columns.put(itemTip<ItemInfoTips>(*itemOf(sword), true), 220);
    columns.put(templateTip<ItemTemplateTips>(wings), 220);

    // Both pieces are put on, since the row in EquipLvAdditionList names the two together. They
    // are appended to the shared list, so each call of this page adds another pair.
    for (const int id : {mark, command}) {
        const auto piece = itemOf(id);
        piece->bagType = CommonBagType::BAG_TYPE_EQUIP;
        piece->starLv = 13;
        piece->dipLv = 2;
        piece->place = id == mark ? 8 : 9;
        game().bagInfo->playerEquipList.push_back(piece);
    }
    // The piece with place 8 is the seal; it must have been added above, as the result is
    // dereferenced.
    columns.put(itemTip<HonorEquipTip>(*game().bagInfo->getPlayerEquip(8), false), 250);
    columns.put(templateTip<HonorEquipTemplateTip>(command), 220);
    for (const int id : {ruby, tea}) columns.put(templateTip<ItemTemplateTips>(id), 220);
    columns.put(&ImmortalsItemTip::setItemInfo, *polishedFan());
}

void showSuitTips(Container& page)
{
    // Most of the tables below have two steps, the lower one with this bonus and the higher one
    // with the next.
    const std::string bonus = "[{4,500,'+'},{5,60,'+'}]";
    const std::string more = "[{4,1200,'+'},{5,150,'+'}]";
    loadTable("StrengthenAdditionTemplateList.txt", {{5, 10, 300, 200, 0, 0, 0, no}, {9, 20, 600, 400, 0, 0, 0, no}});
    loadTable("GodcastAdditionList.txt", {{1, 15, 0, 0, 0, 0, no}, {2, 30, 80, 0, 0, 0, no}});
    loadTable("EquipSoulAdditionList.txt", {{1, bonus}, {3, more}});
    loadTable("GemAdditionList.txt", {{1, 12, 3, bonus}, {2, 18, 5, more}});
    loadTable("SpecGemAdditionList.txt", {{1, 6, 4, bonus}, {2, 6, 6, more}});
    loadTable("GemMeltAdditionList.txt", {{8, bonus}, {16, more}});
    loadTable("SabeastWakeAdditionList.txt", {{1, 1, "Aurora", bonus}});
    std::vector<Row> points;
    // The explicit std::string lets the ending be added to each name. The number of a point is the
    // size before it is added, plus one, so the four get 1 to 4.
    for (const std::string name : {"Dragão", "Tigre", "Fênix", "Tartaruga"})
        points.push_back({1, 20, static_cast<int>(points.size()) + 1, name + " da aurora", "", 0, 0, 0, 0, 0});
    loadTable("SabeastWakeList.txt", points);

    Columns columns(page);
    columns.put(&EquipStrengthTip::setInfo, SuitLevel{5, 6, 9, 2});
    columns.put(&EquipStrengthTip::setInfo, SuitLevel{5, 4, 5, 4});
    columns.put(&EquipGodcastTip::setInfo, SuitLevel{1, 6, 2, 1});
    columns.put(&EquipGodcastTip::setInfo, SuitLevel{2, 6, 1, 6});
    columns.put(&EquipSoulAdditionTip::setInfo, SuitLevel{1, 6, 3, 2});
    columns.put(&GemSuitTip::setTip, GemSuitState{1, 12, 2, 7});
    columns.put(&TrinketGemSuitTip::setTip, GemSuitState{4, 6, 6, 1});
    columns.put(&GemMixSuiteAdditionTip::setTip, GemMixSum{11, 8, 16});
    // This one takes no state, so the tables are all it is given here.
    columns.put(&SaBeastAwakeSuitTip::setInfo);
}

void showOtherTips(Container& page)
{
    loadArt("battleBar.swf");
    selfPlayer().setLevel(50);
    Columns columns(page);
    // The functions have one signature, so the list has one type. They share the Columns object,
    // and each group goes on where the one before it ended.
    for (const auto put : {putSkills, putPartners, putBuffs, putMounts, putGuild, putSimple}) put(columns);
}

void showMenus(Container& page)
{
    loadItems();
    selfPlayer().clubPosition = ClubConst::POSITION_MAIN_MASTER;
    // The key 2 is the id that the friend menu below is opened with.
    game().imPlayList->friends[2] = create<ImPlayerInfo>();
    const auto master = create<ClubMainMemberInfo>();
    master->position = ClubConst::POSITION_MAIN_MASTER;
    const auto officer = create<ClubMainMemberInfo>();
    officer->position = ClubConst::POSITION_OFFICER;

    // Each menu is an instance of its own, so that all can show side by side.
    double x = -70;
    // x moves on by 96 with each call, so the first section is at 26 and the twelfth at 1082. The
    // order of the calls is the order on the page.
    const auto next = [&](std::string_view title) { return section(page, x += 96, 50, title).position(); };
    create<PlayerTip>()->showCommonTip(1, "Lian", 1, true, 30, next("Player"));
    create<PlayerTip>()->showFriendTip(0, 2, "Bao", 30, 0, next("Friend"));
    create<PlayerTip>()->showCrossSeverTip("far", 0, 3, next("Far away"));
    create<ChatPlayerTip>()->show(0, 1, "Lian", next("Chat"), 30);
    create<TeamPlayerTip>()->show(0, 1, "Lian", 1, 30, true, false, false, true, true, false, next("Room"));
    create<TargetMenuTip>()->show(0, 1, "Lian", 1, 30, true, {0, 1}, next("Target"));
    create<ClubTip>()->showClulMainMemberMenu(*master, *officer, next("Guild"));
    create<ItemUseTip>()->show(*create<Cell>(CellType::BAGCELL, itemOf(tea)), next("Bag"));
    create<ItemUseTip>()->show(*create<Cell>(CellType::ROLECELL, itemOf(sword)), next("Worn"));
    create<WareHouseTip>()->show(*create<Cell>(CellType::NONE, itemOf(tea)), next("Storage"));
    create<ImmortalsUseTip>()->show(*create<Cell>(CellType::IMMORTALS_BAG, polishedFan()), next("Weapon"));

    // The point is kept because every call of next makes a section and moves on; asking once for x
    // and again for y would make two.
    const Point at = next("States");
    const auto states = place(page, at.x, at.y, create<BaseMenuTip>());
    // The labels must be set first, since the two lines below change the second and the third
    // entry that they create.
    states->setLabels({"Normal", "Marcado", "Inativo"}, {1, 2, 3});
    states->menus()[1]->setSelected(true);
    states->menus()[2]->setEnabled(false);
    showGuides(page);
}
