// A role sheet as a module would build it, with a made-up wardrobe.

#include "widgets/pages.h"
#include "widgets/rows.h"

#include "atlas.h"
#include "game/core/common/notice.h"
#include "game/core/common/types/DragActionType.h"
#include "game/core/common/types/EffectType.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/SystemOpenTemplateList.h"
#include "game/features/item/BagInfo.h"
#include "game/features/player/sheet/CharacterView.h"
#include "game/features/player/sheet/RolePropertyPanel.h"
#include "modules/FigureSheet.h"

namespace {

// --- Tables ---

// The templates of equipment are numbered by their place on the sheet; the hat has the first number.
constexpr int hat = 899;
// Each number is the hat's plus an index into subCategories: cloth is 900, weapon 901 and ring
// 905. loadTables numbers its rows the same way, so these offsets have to follow the order of that
// list.
constexpr int cloth = hat + 1;
constexpr int weapon = hat + 2;
constexpr int ring = hat + 6;
constexpr int stone = 950;
// Read by place and not sorted: place 6 has sub category 8 and place 7 has 7. loadTables reads one
// entry for each of the BagInfo::EQUIP_PLACES places, so the list must not be shorter than that.
constexpr int subCategories[]{1, 2, 3, 4, 5, 6, 8, 7, 10, 9, 11};

// The type of each literal matters in these rows: a bare 0 is written as an i32, no as an i8. A
// field of the wrong type would shift all the bytes that follow it in the stream.
void loadTables()
{
    const auto item = [](int id, int category, int subCategory, int level) {
        // The stone takes the cloth's model too, as only the weapon's number is told apart.
        const int model = id == weapon ? atlas::weapon : atlas::cloth;
        return ItemRow{id, "Peça da festa", id % 6 + 1, 4, category, subCategory, level, model};
    };
    std::vector<ItemRow> items{item(stone, 3, 0, 99)};
    std::vector<Row> equipment;
    std::vector<Row> places;
    // One pass writes a row for the same place into three tables, tied together by hat + place and
    // subCategories[place].
    for (int place = 0; place < BagInfo::EQUIP_PLACES; ++place) {
        items.push_back(item(hat + place, 1, subCategories[place], 40));
        equipment.push_back({hat + place, 3, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, "", 12, 0, place == 1 ? 5 : 0, 2});
        places.push_back({subCategories[place], "", place});
    }
    loadItemTable(items);
    loadTable("ItemEquipList.txt", equipment);
    loadTable("ItemCategoryTemplateList.txt", places);

    std::vector<Row> movies;
    // The int{...} gives the list a single element type. 901 and 902 come back below in the
    // strengthen row that begins with 9 and the god-cast row that begins with 1, the levels that
    // the third figure of showRoleSheet has.
    for (const int id : {int{EffectType::EQUIP_MIX_1}, int{EffectType::SElECT_EFFECT}, 901, 902})
        movies.push_back({id, 0, 0, id, 1, 0, 600'000, 0, no, 0, no, int8_t{4}, 0});
    loadTable("MovieTemplateList.txt", movies);
    loadTable("StrengthenAdditionTemplateList.txt", {{9, 0, 0, 0, 0, 901, 0, no}});
    loadTable("GodcastAdditionList.txt", {{1, 0, 0, 0, 902, 0, no}});
    loadTable("GemMeltAdditionList.txt", {{8, ""}});
    loadTable("SpecGemAdditionList.txt", {{1, 6, 4, ""}});

    loadTable("EquipCombineList.txt", {{weapon, weapon, stone, stone, 1, stone, 1}});
    loadTable("EquipGodcastList.txt", {{1, stone, stone, 9, stone, 9, 0, 0}});
    loadTable("EquipStrengthenList.txt", {{12, 0, 0, 0, 5}});
    loadTable("EquipCuiLianList.txt", {{int8_t{1}, 0, stone, 1, stone, 1, 0, 0, 0, 0}});
    loadTable("RingLevelUpList.txt", {{ring, 0, 0, 0, 0, no}});
    SystemOpenTemplateList::addOpenSystem(ModuleType::TOWER);
}

Ref<ItemInfo> itemOf(int templateId, int strengthened = 0)
{
    auto item = create<ItemInfo>();
    item->itemId = item->templateId = templateId;
    // The quality runs from 2 to 5 with the number: the hat gives 901 % 4 = 1 and so 3, and the
    // next three places get 4, 5 and 2.
    item->quality = 2 + (templateId + 2) % 4;
    item->strengthenLevel = strengthened;
    item->count = 1;
    return item;
}

void dress(FigurePlayerInfo& player, int career)
{
    player.setSex(career != 2);
    player.career = career;
    player.setLevel(60);
    player.updateStyle(cloth, weapon, 0, 0, 0, 0);
}

// --- Layouts ---

using namespace layout;

skin::NodeRef attributeLayout()
{
    constexpr std::pair<const char*, const char*> rows[]{
        {"life", "Vida"},         {"power", "Força"},           {"magic", "Intelecto"},
        {"defend", "Armadura"},   {"speed", "Velocidade"},      {"hour", "Honra"},
        {"pAttack", "Ataque"},    {"pDefend", "Defesa física"}, {"mDefend", "Defesa mágica"},
        {"insist", "Tenacidade"}, {"Critical", "Crítico"},      {"hit", "Acerto"},
        {"throw", "Esquiva"},     {"cutDown", "Redução"}};
    std::string parts = art("EXPteamBattlePower", {16, 14, 64, 20}, "sheet.power");
    int number = 0;
    for (const auto& [name, caption] : rows) {
        // number is raised before its first use, so the rows run from container1 at y 48 with the
        // value 9800 to container14 at y 360 with 700.
        const double y = 24 + 24. * ++number;
        parts += element("Container", "container" + std::to_string(number), {16, y, 100, 20}, "",
                         label("caption", {0, 0, 100, 20}, caption, "left", "ddd16f"))
                 + label(std::string("EXP") + name, {120, y, 64, 20}, std::to_string(9800 / number), "right");
    }
    return skin::Node::read(element("Container", "attributes", {0, 0, 200, 400}, "", parts + ground({0, 0, 200, 400})));
}

// --- What a module adds ---

class Sheet : public FigureSheet {
public:
    Sheet() : FigureSheet(400) {}

    // The base init comes first, since the lines after it use members that this class doesn't
    // create. The bag's playerEquipList must be filled by then and have an entry for the place of
    // each cell, as it is indexed without a check.
    void init() override
    {
        FigureSheet::init();
        vipIcon_->setVipType(2);
        setBattlePowerNum(48210, BATTLE_NUM_PREFIX);

        equipArray_ = game().bagInfo->playerEquipList;
        for (const auto& cell : roleBagCells_) cell->setItemInfo(equipArray_[cell->place]);
        roleBagCells_.back()->setLockCell(true);
        checkStrength(equipArray_, &selfPlayer());
    }

    void mark(int place)
    {
        DataEvent event("showRolePanelEquipEffect", record({{"place", place}}));
        showEquipSelectEffect(event);
    }
};

class Attributes : public RolePropertyPanel {
public:
    void init() override
    {
        RolePropertyPanel::init();
        setSkin(attributeLayout());
        setTeamBattlePowerNum(91375);
    }
};

class BagCell : public BaseItemInfoCell {
public:
    int getSourceType() const override { return CellType::BAGCELL; }
    // Only a notice appears; neither the bag nor the sheet is changed here.
    void dragStop(DragData& data) override
    {
        if (data.action == DragActionType::DRAGIN || data.action == DragActionType::TOROLE) noticeText("Vestir!");
    }
};

} // namespace

void showRoleSheet(Container& page)
{
    loadTables();
    dress(selfPlayer(), 1);
    auto& bag = *game().bagInfo;
    bag.initList({itemOf(hat + 7), itemOf(stone)});
    bag.playerEquipList.resize(BagInfo::EQUIP_PLACES);
    // Place 7 is left out, so it stays as resize made it, while the bag above holds hat + 7, the
    // piece for that place. The weapon gets level 12, the other places below 6 get 9 or 10, and
    // places 6 and 8 get 0.
    for (const int place : {0, 1, 2, 3, 4, 5, 6, 8})
        bag.playerEquipList[place] = itemOf(hat + place, place == 2 ? 12 : place < 6 ? 9 + place % 2 : 0);

    auto& own = section(page, 24, 44, "The own sheet");
    place(own, 0, 0, create<Sheet>())->mark(7);
    place(own, 306, 0, create<Attributes>());

    auto& loose = section(page, 24, 500, "From the bag: drag it onto the figure");
    for (int i = 0; i < 2; ++i) {
        const auto cell = place(loose, 50 * i, 0, create<BagCell>());
        cell->setItemInfo(bag.itemList[i]);
        cell->on(ev::pointerDown, cell.get(), &BaseCell::dragStart);
    }

    auto& figures = section(page, 600, 44, "Figures: plain, strengthened, god-cast");
    // Integer division gives suit / 2 the values 0, 0 and 1, so just the last figure is god-cast,
    // while the last two are strengthened. The careers are 1 to 3, and dress gives career 2 the
    // other sex.
    for (int suit = 0; suit < 3; ++suit) {
        const auto player = create<FigurePlayerInfo>();
        dress(*player, suit + 1);
        player->strengthLevel = suit > 0 ? 9 : 0;
        player->godcastLevel = suit / 2;
        place(figures, 80 + 200 * suit, 262, create<CharacterView>())->setInfo(player);
    }
}
