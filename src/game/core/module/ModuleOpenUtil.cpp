/*
 * Turns the id of a feature into the call that shows it. open() asks the system table whether the
 * feature is unlocked, redirects tabs of the furnace, and leaves the rest to launch(), whose
 * switch calls a function of SetModuleUtils, emits a bus event or falls back to openActivity().
 * Some features must first get past a refusal function, which returns the key of a notice that
 * passes() then shows. judgeClubActivityCanEnter() works in the same way, but opens nothing and
 * closes the panels in the way.
 */
#include "game/core/module/ModuleOpenUtil.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/SceneModuleEvent.h"
#include "game/core/bus/bus.h"
#include "game/core/common/ObjectUtil.h"
#include "game/core/common/notice.h"
#include "game/core/module/IModuleManager.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/SetModuleUtils.h"
#include "game/core/module/SystemOpenTemplateList.h"
#include "game/core/module/busy.h"
#include "game/core/module/modules.h"
#include "game/core/text/DateUtil.h"
#include "game/features/activity/ActivityIconData.h"
#include "game/features/activity/ActivityTables.h"
#include "game/features/deploy/JSUtils.h"
#include "game/features/deploy/PromptTipUtil.h"
#include "game/features/dungeon/DungeonMessages.h"
#include "game/features/mall/AddVigourUtils.h"
#include "game/features/player/PlayerCodes.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/quest/TaskItemList.h"
#include "game/features/quest/TaskMessages.h"
#include "game/widgets/skin/Panel.h"
#include "game/world/scene/MapTemplateList.h"

using namespace ModuleType;
using namespace SetModuleUtils;
using LanguageManager::getWord;

namespace {

// --- Refusals: each function returns the key of a notice, or "". They differ in their tests, order and texts ---

constexpr std::string_view onEscort = "qorv.common.transportNonAccess";
constexpr std::string_view onDreamLakeEscort = "qorv.scene.dreamLake.notAssetInTransport";
constexpr std::string_view wrongState = "qrov.common.canNotDoByState"; // the language file spells it so
constexpr std::string_view sweeping = "qorv.common.sweepingNAOP";

bool inSpaOrPearlMap()
{
    return MapTemplateList::isInSpaMap() || MapTemplateList::isInClubPearlMap(game().currentMapId());
}

std::string_view gardenRefusal()
{
    // The order decides which notice the player sees, as the first state that applies wins. A
    // player on escort in a forbidden map is told about the escort.
    if (busy::escorting()) return onEscort;
    if (!MapTemplateList::isInCommonScene() && !inSpaOrPearlMap()) return "qorv.core.utils.ModuleOpenUtil.lan1";
    if (busy::dungeonTeam()) return "qorv.core.utils.ModuleOpenUtil.lan2";
    if (busy::arenaTeam()) return "qorv.core.utils.ModuleOpenUtil.lan3";
    return busy::godRoom() || busy::paradeBlocks() ? wrongState : "";
}

std::string_view beastModuleRefusal()
{
    if (busy::escorting()) return onEscort;
    // Both kinds of team share one text here, and the map isn't tested, unlike for the garden.
    if (busy::dungeonTeam() || busy::arenaTeam()) return "qorv.core.utils.ModuleOpenUtil.lan6";
    return busy::godRoom() || busy::paradeBlocks() ? wrongState : "";
}

std::string_view skyPalaceRefusal()
{
    if (busy::escorting()) return onEscort;
    if (busy::dreamLakeEscort()) return onDreamLakeEscort;
    if (inSpaOrPearlMap()) return "qorv.common.specialScene";
    if (busy::dungeonTeam() || busy::arenaTeam()) return "qorv.common.inTeamNAOP";
    // For a couple on parade nothing else counts.
    if (busy::paradePresent()) return busy::paradeBlocks() ? wrongState : "";
    if (busy::godRoom()) return wrongState;
    if (api().moduleManager->getModule(THE_EIGHT)) return "qorv.common.inEightNAOP";
    if (api().moduleManager->getModule(JJC)) return "qorv.common.inJJCNAOP";
    return busy::sweepPanel() ? sweeping : "";
}

std::string_view clubActivityRefusal()
{
    if (busy::escorting()) return onEscort;
    if (busy::dreamLakeEscort()) return onDreamLakeEscort;
    // Here one kind of map is allowed and all others are refused, while the garden and the sky
    // palace test for particular other maps.
    if (!MapTemplateList::isInOpenCountry()) return wrongState;
    return busy::dungeonTeam() || busy::arenaTeam() || busy::paradeBlocks() ? wrongState : "";
}

bool passes(std::string_view refusal)
{
    // An empty key means that nothing speaks against opening: no notice is shown and true is
    // returned.
    if (!refusal.empty()) notice(refusal);
    return refusal.empty();
}

// --- Features that are more than a launcher ---

void openRoleWith(const Value& data)
{
    // A plain value is taken as the number of a panel, so 3 opens the player's own sheet with
    // panelId 3.
    if (data.isNothing() || data.isWhole() || data.kind() == Value::Kind::text)
        return addRole(openData(ToRoleData{.panelId = data.toInt(), .playerId = selfPlayer().userId}));
    // Other data pass only if they can be read as ToRoleData. If not, the sheet opens with an
    // empty value instead of data it can't use.
    addRole(readOpenData<ToRoleData>(data) ? data : Value());
}

void openUpgrade(const Value& data)
{
    // The position in this array is the index of the tab: 0 to 2 give UP, 3 gives UP_RING and 4
    // gives UP_RUYI. A new tab needs its entry at the matching position.
    constexpr std::array panelOfTab{EquipPanel::UP, EquipPanel::UP, EquipPanel::UP, EquipPanel::UP_RING,
                                    EquipPanel::UP_RUYI};
    const Value index = data["index"];
    // The unsigned type turns a negative index into a huge one, so the one upper bound refuses
    // both ends: neither -1 nor 5 opens anything. isWhole() keeps out data without an index.
    const auto tab = static_cast<size_t>(index.toInt());
    if (index.isWhole() && tab < panelOfTab.size()) addEquip(EquipPanel::with(panelOfTab[tab], data));
}

void openGarden()
{
    // The hints that point to the garden disappear even if the garden can't be entered now.
    bus::navigation().emit(NavigationModuleEvent::SHOW_NAVIGATION_EFFECT, record({{"type", GARDEN}, {"param", 0}}));
    bus::scene().emit(SceneModuleEvent::PROMPT_CANCEL, record({{"id", PromptTipUtil::GARDEN}}));
    if (passes(gardenRefusal())) addGarden(record({{"id", 0}, {"data", record({{"playerId", selfPlayer().userId}})}}));
}

void walkToZhenShui()
{
    if (busy::sweepPanel()) return notice(sweeping);
    // Passed along as walkComplete, so that sitting down follows the end of the walk instead of
    // starting now.
    const auto sitDown = functionOf([] { bus::scene().emit(SceneModuleEvent::SIT, true); });
    bus::scene().emit(SceneModuleEvent::WALKTOPOINT, record({{"sceneId", MapTemplateList::zhenShuiMap()},
                                                             {"target", CommonConfig::ZHEN_SHUI_CENTER},
                                                             {"walkComplete", sitDown},
                                                             {"stopAtDistance", 0}}));
}

// Counts the quest as done whether or not the page could set the bookmark.
void bookmark()
{
    JSUtils::addFavorite();
    // Without a favourite quest in the list, no message is sent.
    if (const auto quest = game().taskInfo->getFavoriteTask())
        TaskUpdateSocketHandler::sendUpdateTask(quest->taskId, TaskConditionType::FAVORITE, 0);
}

void offerCopperDungeon()
{
    // Runs when the player confirms, not when the question appears, so power gained or spent in
    // between counts.
    const auto enter = [] {
        const bool isFree = selfPlayer().freeCount(FreeInfoConst::FREE_COPPER_DUP) == 0;
        // A count of 0 makes the entry free, and the power isn't looked at. With a count of 1,
        // physicalValue() must reach dupPowerUse, and an equal value is enough.
        if (isFree || selfPlayer().physicalValue() >= CommonConfig::dupPowerUse) return CopperDupEnterHandler::send();
        // With too little power the sending is handed over as a callback, so nothing is sent from
        // here.
        AddVigourUtils::addVigourFunc(CopperDupEnterHandler::send);
    };
    confirm(getWord("tarne.copperDup.enterTip"), enter,
            {.titleKey = "qorv.core.utils.ModuleOpenUtil.lan4", .textType = AlertText::centred});
}

void openActivity(int moduleId)
{
    // Each pair holds an id and the one whose icon is tried next: if MULTI_ATHLETICS has no icon,
    // KF_MULTI_ATHLETICS is pressed. An id that isn't listed on the left goes straight on to the
    // times.
    constexpr std::pair<int, int> acrossServers[]{{MULTI_ATHLETICS, KF_MULTI_ATHLETICS},
                                                  {BATTLE_FIELD, KF_BATTLE_FIELD},
                                                  {SINGLE_SERVER_GODS_BF, OVER_SERVER_GODS_BF}};
    if (pressIcon(moduleId)) return;
    for (const auto& [own, across] : acrossServers)
        if (own == moduleId && pressIcon(across)) return;

    // Collects the start of each run that belongs to the activity. Runs at 12:30 and 19:00 give
    // both times with one separator between them, since it is added only when the text already
    // holds a time.
    std::string times;
    for (const auto& run : AllActivityDataList::list()) {
        if (!run.belongsTo(moduleId)) continue;
        if (!times.empty()) times += getWord("qorv.core.utils.ModuleOpenUtil.lan5");
        times += DateUtil::toTimeString(run.startDate, "hh:mm");
    }
    const auto* activity = DailyActivityList::getDailyActivityInfo(moduleId);
    // Both a name and at least one run are needed for the notice. An id that launch() doesn't know
    // also ends here, and without an entry in the tables nothing happens.
    if (activity && !times.empty()) notice("qorv.common.activityOpenTip", activity->activityName, times);
}

// Returns the caller's open parameter if it is a T, else `other`.
template <class T> T givenOr(const Value& data, const T& other)
{
    // The result is returned by value, so it doesn't depend on how long `data` lives.
    const T* given = readOpenData<T>(data);
    return given ? *given : other;
}

// Expects that open() has already tested whether the feature is unlocked, as no case tests it
// again. The cases differ in how they read `data`: some pass it on, others wrap a bare number in
// what the module takes.
void launch(int moduleId, const Value& data)
{
    switch (moduleId) {
    case BAG:
        return addBag();
    case STORE:
        return addStore(data.isNothing() ? openData(ToStoreData{}) : data);
    case TIANFU:
        // Here the data are the id of a partner, read with 64 bits, and not the number of a panel
        // as for ROLE.
        return addRole(openData(ToRoleData{.panelId = ToRoleData::TIANFU_PANEL, .partnerId = data.toInt64()}));
    case ROLE:
        return openRoleWith(data);
    case SKILL:
        return addSkill();
    case MATRIX:
        return addMatrix();
    case FURNACE:
        return addEquip(EquipPanel::with(EquipPanel::FURNACE, data));
    case UP:
        return openUpgrade(data);
    case GEM_FORGE:
        return addEquip(EquipPanel::with(EquipPanel::GEM_FORGE, data));
    case EQUIP_SOUL:
        return addEquip(EquipPanel::with(EquipPanel::SOUL, data));
    case IMMORTAL:
        return addImmortals(EquipPanel::with(EquipPanel::IMMORTALS, data));
    case GEM_REFINE:
        return addEquip(EquipPanel::with(EquipPanel::GEM_REFINE, data));
    case EQUIP_SHOP:
        return addEquip(EquipPanel::with(EquipPanel::SHOP, data));
    case EQUIP_DIP:
        return addEquip(EquipPanel::with(EquipPanel::DIP, data));
    case SOUL:
        return addSoul(givenOr(data, ToSoulData{.panelType = 1, .fouceOpen = false}));
    case CLUB:
        // Three forms are accepted: nothing gives the default ToClubData, a ToClubData is used as
        // it is, and a number such as 2 becomes panelType 2.
        return addClub(data.isNothing() ? ToClubData{} : givenOr(data, ToClubData{.panelType = data.toInt()}));
    case RIDE:
        // A bare number is wrapped, so 2 arrives as a record with index 2. Records pass unchanged.
        return addRide(data.isWhole() ? record({{"index", data}}) : data);
    case SET:
        return addSet();
    case CULTIVATION:
        return addCulvitation(data);
    case TASK:
        // Only an event goes out. No module is added here.
        bus::task().emit(TaskModuleEvent::SHOW_MAINPANEL, data);
        return;
    case TITLE:
        return addTitle(data);
    case GARDEN:
        return openGarden();
    case RECRUIT_PARTNER:
        return addRecruitPartner();
    case ZHEN_SHUI:
        return walkToZhenShui();
    case FRIENDS:
        return addFriends();
    case MAIL:
        return addMail(openData(ToMailData{.isMainPanel = true}));
    case RANK:
        return addRank();
    case VIP:
        return addVip(record({{"id", data}}));
    case MARRY:
        return addModuleByID(MARRY, data);
    case MARRY_DIVORCE:
        return addMarry({.panelId = ToMarryData::MARRY_DIVORCE_PANEL_ID});
    case COLLECTION_REWARD:
        return bookmark();
    case COPPER_DUP:
        return offerCopperDungeon();
    case CREATE_ROLE:
        return addCreateRole();
    case FLOWER:
        return addFlower(data);
    case SKY_PALACE:
        if (passes(skyPalaceRefusal())) addSkyPalace();
        return;
    case MULTI_TRIAL_INSTANCE:
        // The other id is used for the whole search, so the icon, the times and the name are those
        // of MULTI_INSTANCE.
        return openActivity(MULTI_INSTANCE);
    case GODS_BATTLE_FIELD:
        return addGodsBf(data.as<ToMultiPlayerBfData>());
    case SAINT_BEAST:
        if (!passes(beastModuleRefusal())) return;
        if (const auto* toData = readOpenData<ToSaintBeastData>(data)) return addSaintBeast(*toData);
        return addSaintBeast(std::nullopt);
    case SBHUNT_BOX:
        // Doesn't go through openActivity(), so a missing icon gives one fixed notice without
        // times.
        if (!pressIcon(SBHUNT_BOX)) notice("qorv.common.sbHuntOpenTip");
        return;
    case TOWER:
        // Without data the tower is treated as an activity with an icon. With data it is opened
        // directly, and the false tells addTower() to open it instead of merely asking for its
        // information.
        if (data.isNothing()) return openActivity(TOWER);
        return addTower(false, givenOr(data, ToTowerData{.panelType = data.toInt()}));
    default:
        return openActivity(moduleId);
    }
}

// Closes the panels that an open module lists under its own id.
void closePanelsOf(int moduleId)
{
    const auto* module = api().moduleManager->getModule(moduleId);
    if (!module || !module->modulePanels().contains(moduleId)) return;
    const auto panels = module->modulePanels().at(moduleId); // each leaves the list as it closes
    for (const auto& panel : panels) {
        // The window type is tested first, so such a panel closes through doClose() even if it
        // could also be disposed of. An object of neither type is left alone.
        if (auto* window = cast<skin::HPanel>(panel.get()))
            window->doClose();
        else if (auto* other = cast<IDispose>(panel.get()))
            other->dispose();
    }
}

} // namespace

void ModuleOpenUtil::open(int moduleId, const Value& data)
{
    const auto* row = SystemOpenTemplateList::getTemplateById(moduleId);
    // `row` may be null here and below. A locked feature without a row gets a notice without a
    // name.
    if (!SystemOpenTemplateList::isOpen(moduleId))
        return noticeText((row ? row->systemName : "") + getWord("qorv.core.utils.ModuleOpenUtil.lan0"));
    if (!row || !row->isFurnaceTab()) return launch(moduleId, data);

    // Data that aren't a record are dropped: they have no room for the tab, and the furnace couldn't read them.
    const auto tab = data.record() ? data.record() : record();
    // The position from the table wins: with iconPos 2 the furnace gets index 2, whatever index
    // the record held before.
    tab->set("index", row->iconPos);
    // Goes directly to launch(), so the unlock test was made for the tab and isn't made for
    // FURNACE itself.
    launch(FURNACE, tab);
}

bool ModuleOpenUtil::judgeClubActivityCanEnter()
{
    if (!passes(clubActivityRefusal())) return false;
    for (const int moduleId : {TOWER, JUMP_POINT}) {
        const auto* module = api().moduleManager->getModule(moduleId);
        // A module that can't be disposed of now stops the player without a notice from here.
        if (module && !module->canDispose()) return false;
        closePanelsOf(moduleId);
    }
    if (!passes(saintBeastsRefusal())) return false;
    // These two are closed last, when no test is left that could still refuse.
    closePanelsOf(JJC);
    closePanelsOf(SKY_PALACE);
    return true;
}

void openRole(int64_t partnerId)
{
    // Goes through open(), so a player who hasn't unlocked the role sheet gets the notice instead.
    ModuleOpenUtil::open(
        ROLE, openData(ToRoleData{.playerId = selfPlayer().userId, .partnerId = partnerId, .remainOpen = true}));
}
