/*
 * Holds a table of the ways to improve a worn piece, each entry joining a button's look to plain
 * functions that test, check and open the step. The tests compare the piece's levels with the
 * template tables, and two entries also compare the bag with a recipe. The actions look up their
 * row again instead of taking it from the test, then open a module or add a panel. No state is
 * kept here: the functions read the item, the tables and the global game data on each call.
 */
#include "game/features/player/sheet/equipSteps.h"

#include "game/core/common/types/CategoryType.h"
#include "game/core/module/ModuleOpenUtil.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/SetModuleUtils.h"
#include "game/core/module/SystemOpenTemplateList.h"
#include "game/features/deploy/items/itemPanels.h"
#include "game/features/equip/GodcastTables.h"
#include "game/features/equip/HonourTables.h"
#include "game/features/equip/RecipeTables.h"
#include "game/features/item/BagInfo.h"
#include "game/features/item/ItemTables.h"
#include "game/features/mount/WingTables.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/player/SheetOwner.h"

namespace {

constexpr Point bottomRight{39.5, 38.5};
constexpr Point bottomLeft{3.5, 38.5};
constexpr Point topRight{39.5, 6};

int subCategory(const ItemInfo& item)
{
    return item.getTemplate()->sub_category_id;
}

// Returns −1 for an item that can't be worn.
int placeOf(const ItemInfo& item)
{
    return PlaceCategoryTemaplteList::categoryToPlace(subCategory(item));
}

// Both conditions are needed: the template must be marked as honour equipment, and its category
// must map to a place. The second keeps −1 out of the text that script() builds for the star
// furnace.
bool isOfHonourKind(const ItemInfo& item)
{
    return item.getTemplate()->isHonourEquip() && placeOf(item) >= 0;
}

// Returns the text that tells the furnace whose piece to choose, and which.
std::string script(const ItemInfo& item)
{
    // The owner comes first: a piece of owner 12 at place 3 gives "12,3".
    return std::to_string(item.owner_id) + ',' + std::to_string(placeOf(item));
}

// Serves both combining and god-casting, whose rows share the material fields but name the reel
// differently, so the reel's id is passed separately. One reel is enough, while the two materials
// must each reach their own count.
template <class Recipe> bool bagHolds(int reelId, const Recipe& recipe)
{
    const auto& bag = *game().bagInfo;
    return bag.getItemCountById(reelId) >= 1 && bag.getItemCountById(recipe.meterial1) >= recipe.meterialCount1
           && bag.getItemCountById(recipe.meterial2) >= recipe.meterialCount2;
}

// --- Combining ---

bool canCombine(const ItemInfo& item)
{
    const auto* recipe = EquipCombineTemplateList::getTemplate(item.templateId);
    // The level that counts is that of the character whose sheet is open, not necessarily the
    // player's own. Without such a character the step is not offered.
    const auto wearer = sheetOwner(game().ownerId);
    return recipe && wearer && recipe->fitsLevel(wearer->level)
           && SystemOpenTemplateList::isOpen(isHonourPlace(placeOf(item)) ? ModuleType::FURNACE_HONOR_COMBINE
                                                                          : ModuleType::TOWER);
}

// Looks only at the bag. Level and module are left to canCombine(), so a true result alone doesn't
// mean that the step is offered.
bool hasAllToCombine(const ItemInfo& item)
{
    const auto* recipe = EquipCombineTemplateList::getTemplate(item.templateId);
    return recipe && bagHolds(recipe->reelId, *recipe);
}

void combine(const ItemInfo& item)
{
    // Pieces in the mark's or the command's place are combined in the furnace module, which finds
    // them by the script text. Others get a panel built from their recipe, and nothing opens if
    // there is none.
    if (isHonourPlace(placeOf(item)))
        ModuleOpenUtil::open(ModuleType::FURNACE_HONOR_COMBINE, record({{"index", 6}, {"script", script(item)}}));
    else if (const auto* recipe = EquipCombineTemplateList::getTemplate(item.templateId))
        SetModuleUtils::addEquip(mixPanel(*recipe, item));
}

// --- God-casting ---

const EquipGodcastTemplateInfo* nextCast(const ItemInfo& item)
{
    // The row of a step is stored under the level it leads to, so a piece at level 3 looks up row
    // 4. The comparison keeps the addition from overflowing at the largest int.
    return item.godcastLevel < INT32_MAX ? EquipGodcastTemplateList::getTemplate(item.godcastLevel + 1) : nullptr;
}

// The player's own level counts, even for a partner's piece.
bool canGodcast(const ItemInfo& item)
{
    const auto& kind = *item.getTemplate();
    // Two limits apply to the level: the item's own maximum, and the end of the table, where
    // nextCast() returns nullptr.
    return item.quality >= int{CategoryType::QUALITY_purple} && kind.needLevel >= EquipGodcastTemplateList::MIN_LV
           && selfPlayer().level() >= EquipGodcastTemplateList::PLAYER_LV && item.godcastLevel < kind.max_godcast_level
           && nextCast(item);
}

bool hasAllToGodcast(const ItemInfo& item)
{
    const auto* step = nextCast(item);
    return step && bagHolds(step->godcastId, *step);
}

void godcast(const ItemInfo& item)
{
    if (const auto* step = nextCast(item)) SetModuleUtils::addEquip(godcastPanel(*step, item));
}

// --- Souls, stars and dipping ---

bool canTakeSoul(const ItemInfo& item)
{
    // The cap on the soul level comes from the row of the piece's strengthening level, so it can
    // change as the piece is strengthened. At the cap, or without a row, nothing is offered.
    const auto* limits = EquipStrenthenCalculateTemplateList::getTemplate(item.strengthenLevel);
    return limits && item.soulLevel < limits->maxSoulLevel;
}

void addSoul(const ItemInfo& item)
{
    ModuleOpenUtil::open(ModuleType::EQUIP_SOUL, record({{"itemId", item.itemId}}));
}

bool canTakeStar(const ItemInfo& item)
{
    return isOfHonourKind(item) && item.starLv < item.getTemplate()->max_star_lv;
}

void addStar(const ItemInfo& item)
{
    ModuleOpenUtil::open(ModuleType::FURNACE_HONOR_STAR_UP, record({{"script", script(item)}}));
}

bool canDip(const ItemInfo& item)
{
    // The cap depends on the stars: a piece that has reached it is offered dipping again only if a
    // higher star level has a higher cap.
    return isOfHonourKind(item) && item.dipLv < EquipDipTemplateList::getMaxDipLv(item.starLv);
}

void dip(const ItemInfo& item)
{
    // As in god-casting, the row is that of the next level: dipLv 0 looks up row 1. Without a row
    // nothing opens.
    if (const auto* step = EquipDipTemplateList::getTemplateByDipLv(item.dipLv + 1))
        SetModuleUtils::addEquip(EquipPanel::with(EquipPanel::DIP, dipWork(*step, item)));
}

// --- Rings, wings and talismans ---

bool canRaiseRing(const ItemInfo& item)
{
    const auto* step = RingLevelUpTemplateList::getInfoById(item.templateId);
    return subCategory(item) == CategoryType::RING && step && step->canUp == RingLevelUpTemplateList::CAN_UP;
}

bool canRaiseWing(const ItemInfo& item)
{
    const auto* step = WingLevelUpList::getTemp(item.templateId);
    return subCategory(item) == CategoryType::WING && step && step->state == WingLevelUpInfo::CAN;
}

bool canRaiseRuyi(const ItemInfo& item)
{
    const auto* step = RuyiLevelUpTemplateList::getInfoById(item.templateId);
    return subCategory(item) == CategoryType::RUYI && step && step->canUp == RuyiLevelUpTemplateInfo::CAN;
}

// The tab is a template argument so that each instance fits the plain function pointer in
// `EquipStep::open`, which has no room for extra data.
template <int Tab> void raiseOfOwner(const ItemInfo& item)
{
    ModuleOpenUtil::open(ModuleType::UP, record({{"index", Tab}, {"id", item.owner_id}}));
}

// The item is not needed, as no owner is passed on, but the parameter must stay to match the
// pointer's type.
void raiseWing(const ItemInfo&)
{
    ModuleOpenUtil::open(ModuleType::UP, record({{"index", 0}}));
}

// Order matters within a corner. Star raising follows god-casting at the bottom left, and dipping
// follows souls at the top right, so the later button covers the earlier if both are shown. Ring,
// wing and talisman share the bottom right but test for different categories, so at most one of
// these three is offered.
constexpr EquipStep steps[]{
    {.face = "OtherAsset021",
     .centre = bottomRight,
     .tipKey = "tarnn.equip.mixBtnTip",
     .honourTipKey = "tarne.equip.honorCombine",
     .isOffered = canCombine,
     .hasMaterials = hasAllToCombine,
     .open = combine},
    {.face = "OtherAsset022",
     .centre = bottomLeft,
     .tipKey = "tarne.equip.godcastBtnTip",
     .isOffered = canGodcast,
     .hasMaterials = hasAllToGodcast,
     .open = godcast},
    {.face = "equipSoulBtn",
     .centre = topRight,
     .tipKey = "tarne.equip.equipSoul.roleCell.tip",
     .keptHidden = true,
     .isOffered = canTakeSoul,
     .open = addSoul},
    {.face = "OtherAsset022",
     .centre = bottomLeft,
     .tipKey = "tarne.equip.honorUp",
     .keptHidden = true,
     .isOffered = canTakeStar,
     .open = addStar},
    {.face = "DipAsset",
     .centre = topRight,
     .tipKey = "tarne.equip.honorDip",
     .keptHidden = true,
     .isOffered = canDip,
     .open = dip},
    {.face = "OtherAsset021",
     .centre = bottomRight,
     .tipKey = "tarne.ringUp.up",
     .isOffered = canRaiseRing,
     .open = raiseOfOwner<3>},
    {.face = "OtherAsset021",
     .centre = bottomRight,
     .tipKey = "tarne.up.wingUp",
     .tipOffset = 0,
     .isOffered = canRaiseWing,
     .open = raiseWing},
    {.face = "OtherAsset021",
     .centre = bottomRight,
     .tipKey = "tarne.ruyiup.ruyiup",
     .tipOffset = 0,
     .isOffered = canRaiseRuyi,
     .open = raiseOfOwner<4>},
};

} // namespace

bool isHonourPlace(int place)
{
    return place == CategoryType::EQUIP_PLACE_MARK || place == CategoryType::EQUIP_PLACE_COMMAND;
}

std::span<const EquipStep> equipSteps()
{
    // The table has static storage, so the span stays valid for the whole run.
    return steps;
}
