/*
 * Decides where an item leads and whether the player may go there. openSystemOf picks a branch by
 * the item's system number; saint beasts, upgrades and dipping have conditions of their own, the
 * rest mostly open straight away. Success ends in go(), which returns true, and a refusal shows a
 * notice and returns false, so that callers can stop. The functions that return a Value only build
 * the data for a panel and open nothing.
 */
#include "game/features/deploy/items/itemPanels.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalData.h"
#include "game/core/common/notice.h"
#include "game/core/common/types/CategoryType.h"
#include "game/core/module/ModuleOpenUtil.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/SetModuleUtils.h"
#include "game/core/module/SystemOpenTemplateList.h"
#include "game/features/beast/SaintBeastInfo.h"
#include "game/features/beast/SaintBeastTables.h"
#include "game/features/equip/GodcastTables.h"
#include "game/features/equip/HonourTables.h"
#include "game/features/equip/RecipeTables.h"
#include "game/features/friend/flowers.h"
#include "game/features/item/BagInfo.h"
#include "game/features/item/ItemTables.h"
#include "game/features/mount/WingTables.h"
#include "game/features/partner/PartnerInfo.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "runtime/base/numbers.h"

namespace {

// Returns false so that a caller can show the notice and fail in a single return.
template <class... Args> bool refuse(std::string_view key, const Args&... arguments)
{
    notice(key, arguments...);
    return false;
}

// True means only that the module was asked to open.
bool go(int moduleId, const Value& data = {})
{
    ModuleOpenUtil::open(moduleId, data);
    return true;
}

// --- Saint beasts ---

// Sets the levels at which the beasts open. They open sooner on servers of the early days, except in the traditional
// Chinese edition.
const EnumSaintBeast::PerBeast& chooseOpenLevels()
{
    using namespace EnumSaintBeast;
    // An opening time equal to the dividing one doesn't count as early, and with isTw at "1" the
    // time makes no difference.
    const bool early =
        config().OPEN_SERVER_TIME < OPEN_SERVER_DISTINCT() && game().platParams->get("isTw").text() != "1";
    // Assigns to the shared table and returns that same table, so other readers of
    // SAINT_BEAST_OPEN_LEVELS see the choice too.
    return SAINT_BEAST_OPEN_LEVELS() = early ? SAINT_BEAST_OPEN_LEVELS1 : SAINT_BEAST_OPEN_LEVELS2;
}

bool openSaintBeast(int panel, int namedBeast)
{
    // Called for each panel, even those that don't read the levels here, because it also sets the
    // shared table before the module opens.
    const auto& openLevels = chooseOpenLevels();
    const auto& beasts = *game().saintBeastInfo;
    // As a size_t a negative number becomes huge, so a single upper bound is enough in the range
    // tests below.
    const auto named = static_cast<size_t>(namedBeast);
    int beast = 0;
    switch (panel) {
    case ToSaintBeastData::SAINT_BEAST_GROWTH:
        beast = namedBeast;
        // Growth needs a beast that the player has. The notice names its opening level, counted
        // from 1: beast 1 reads openLevels[0]. For beast 0 the index wraps round and fails the
        // test, so the level shown is 0.
        if (!beasts.getSaintBeastItemById(beast))
            return refuse("qorv.saintBeast.notOpenByLv",
                          LanguageManager::getWord("qorv.saintBeast.saintBeastBtn" + std::to_string(beast)),
                          named - 1 < openLevels.size() ? openLevels[named - 1] : 0);
        break;
    case ToSaintBeastData::SAINT_BEAST_UPGRADE:
    case ToSaintBeastData::SAINT_BEAST_APTITUDE:
        if (!SystemOpenTemplateList::isOpen(ModuleType::SAINT_BEAST))
            return refuse("qorv.saintBeast.systemOpenLv", openLevels[0]);
        // The item's own beast number is ignored here: the beast is the one that can be improved,
        // and -1 means that there is none.
        beast =
            panel == ToSaintBeastData::SAINT_BEAST_UPGRADE ? beasts.getUpgradeSaintId() : beasts.getAttitudeSaintId();
        if (beast == -1) return refuse("qorv.saintBeast.noAttitudeToUpgrade");
        break;
    case ToSaintBeastData::AWAKE_PANEL: {
        using SaintBeastAwakeTemplateList::OPEN_LEVEL;
        beast = namedBeast;
        // Indexed by the beast's number itself, without the minus 1 used for openLevels. Reaching
        // the level exactly is enough; the break then goes on to open the panels.
        if (named < OPEN_LEVEL.size() && OPEN_LEVEL[named] <= selfPlayer().level()) break;
        noticeText(SaintBeastAwakeTemplateList::getInvalidName(beast));
        return false;
    }
    default:
        break;
    }
    // The item's panel opens beside the main one.
    go(ModuleType::SAINT_BEAST, openData(ToSaintBeastData{ToSaintBeastData::SAINT_BEAST_MAIN_PANEL_ID_ID, beast}));
    return go(ModuleType::SAINT_BEAST, openData(ToSaintBeastData{panel, beast}));
}

// --- Equipment ---

bool openUpgrade(int tab)
{
    // Tabs with a condition or a wearer of their own. Another tab, such as 1, passes all the tests
    // and opens directly.
    enum : int { wingUp = 0, wingTransform = 2, ring = 3, ruyi = 4 };

    const auto& bag = *game().bagInfo;
    // A ring or ruyi is upgraded for a particular wearer, so these tabs also need a role. The wing
    // tabs look only at what the player wears.
    if (tab == ring) return openUpgradeFor(bag.getRingUpRole(), tab, "tarne.ringup.noRingToUp");
    if (tab == ruyi) return openUpgradeFor(bag.getRuYiRole(), tab, "tarne.ruyiup.noRuyiCanUpgrade");

    const auto* wing = bag.getPlayerEquip(CategoryType::EQUIP_PLACE_WING);
    // Null both when no wing is worn and when the table has no row for it; the wingUp tab refuses
    // in either case.
    const auto* step = wing ? WingLevelUpList::getTemp(wing->templateId) : nullptr;
    if (tab == wingUp && (!step || step->state != WingLevelUpInfo::CAN)) return refuse("tarne.up.noWingCanUpgrade");
    if (tab == wingTransform && (!wing || !WingTransformTemplateList::getTemplate(wing->templateId)))
        return refuse("tarne.wingTrans.notEquipTransWing");
    return go(ModuleType::UP, record({{"index", tab}}));
}

// Returns the player's pieces, then those of all partners, in the team or not.
std::vector<const ItemInfo*> wornHonourEquipment()
{
    using PlaceCategoryTemaplteList::categoryToPlace;
    const std::array places{categoryToPlace(CategoryType::EQUIP_SUB_TYPE_COMMAND),
                            categoryToPlace(CategoryType::EQUIP_SUB_TYPE_MARK)};
    std::vector<const ItemInfo*> worn;
    // Room for the player's two pieces only; with three partners the list can grow to 2 + 3 * 2 =
    // 8.
    worn.reserve(places.size());
    for (const int place : places) worn.push_back(game().bagInfo->getPlayerEquip(place));
    for (const auto& partner : game().partnerList->getList())
        for (const int place : places) worn.push_back(game().bagInfo->getPartnerEquip(partner->partnerId, place));
    // An empty place comes back as null. Removing those here lets openDip use each entry without a
    // test.
    std::erase(worn, nullptr);
    return worn;
}

bool openDip()
{
    // The first piece that can go further wins, so the player's own come before those of partners.
    for (const auto* equip : wornHonourEquipment()) {
        // The limit depends on the piece's stars. With a limit of 5, a piece at 5 is skipped, and
        // one at 2 looks for the row of level 3. Without such a row the search goes on to the next
        // piece.
        if (equip->dipLv >= EquipDipTemplateList::getMaxDipLv(equip->starLv)) continue;
        if (const auto* step = EquipDipTemplateList::getTemplateByDipLv(equip->dipLv + 1))
            return go(ModuleType::EQUIP_DIP, dipWork(*step, *equip));
    }
    return refuse("tarne.equip.noDipEquipExist");
}

} // namespace

// Two pairs of material and count, then the reel, then the id of the piece to work on.
Value mixPanel(const EquipCombineTemplateInfo& recipe, const ItemInfo& equip)
{
    return EquipPanel::with(EquipPanel::MIX, equipWork({{recipe.meterial1, recipe.meterialCount1},
                                                        {recipe.meterial2, recipe.meterialCount2}},
                                                       recipe.reelId, equip.itemId));
}

// Laid out as for mixing, with the id of the god-casting step where mixing has the reel.
Value godcastPanel(const EquipGodcastTemplateInfo& step, const ItemInfo& equip)
{
    return EquipPanel::with(EquipPanel::GOD_CAST,
                            equipWork({{step.meterial1, step.meterialCount1}, {step.meterial2, step.meterialCount2}},
                                      step.godcastId, equip.itemId));
}

Value dipWork(const EquipDipTemplateInfo& step, const ItemInfo& equip)
{
    // Dipping uses no reel, hence the 0. The data isn't wrapped in EquipPanel::with, since dipping
    // opens a module of its own.
    return equipWork({{step.meterialId, step.meterialCount}, {step.meterialId1, step.meterialCount1}}, 0, equip.itemId);
}

Value flowerToSend(int showType, int templateId)
{
    FlowerData flowers;
    flowers.setSendData(showType, "", templateId);
    return openData(std::move(flowers));
}

bool openUpgradeFor(int64_t role, int tab, std::string_view nobodyKey)
{
    if (role <= 0) return refuse(nobodyKey);
    // The sheet opens for the same role that the upgrade record carries as its id, so both panels
    // show one wearer.
    openRole(role);
    return go(ModuleType::UP, record({{"index", tab}, {"id", role}}));
}

bool openSystemOf(const ItemTemplateInfo& item)
{
    // Furnace tabs are numbered from ten times the module's number plus 1. Were the module 7, sub
    // 0 would give 71 and sub 2 would give 73.
    constexpr int firstFurnaceTab = ModuleType::FURNACE * 10 + 1;
    const int system = item.openSystemType;
    const int sub = item.openSystemSubType;
    switch (system) {
    case ModuleType::FURNACE:
        // The only branch that tests the item's own needLevel; a level equal to it is enough.
        if (item.needLevel > selfPlayer().level()) return refuse("qorv.core.levelNotEnough");
        return go(wrappedSum(firstFurnaceTab, sub), record({{"index", sub}, {"script", item.openSystemScript}}));
    case ModuleType::TIANFU:
        return go(system, toNumber(item.openSystemScript));
    case ModuleType::RIDE:
        return go(system, record({{"index", sub}}));
    case ModuleType::FLOWER:
        return go(system, flowerToSend(sub, item.templateId()));
    case ModuleType::SAINT_BEAST:
        // Here the sub type is the panel and the script holds the number of the beast.
        return openSaintBeast(sub, toInt(item.openSystemScript));
    case ModuleType::UP:
        return openUpgrade(sub);
    case ModuleType::EQUIP_DIP:
        return openDip();
    default:
        // Systems without a case open with no data, and their sub type and script are ignored.
        return go(system);
    }
}
