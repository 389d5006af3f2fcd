/*
 * Decides whether a click on an activity icon is turned down and returns the text to show for it.
 * placeRefusal() looks only at where the player stands, while stateRefusal() takes the icon's id
 * and goes from the map to what the player is doing and then to open panels. The first check that
 * applies supplies the text, so the order of the checks decides which notice the player reads.
 */
#include "game/features/activity/iconGuards.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/module/IModuleManager.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/busy.h"
#include "game/core/module/modules.h"
#include "game/features/activity/ActivityIconType.h"
#include "game/features/activity/captions.h"
#include "game/world/scene/MapTemplateList.h"
#include "runtime/base/lists.h"

using namespace ActivityIconType;
using LanguageManager::getWord;

namespace {

using Refusal = std::optional<std::string>;

// clang-format off
constexpr int guardedIcons[]{
    TOWER, SINGLE_JJC, DUOREN, DUOREN_JJC, WORLDBOSS, FENGSHEN_WAR, KF_FENGSHEN_WAR, KF_DUOREN_JJC, SPA, YUNBIAO,
    THE_EIGHT, GODS_BATTLE_FIELD, FUMOZHEN, MARRY_PROPOSAL, MARRY_PARADE, GOD, SINGLE_SERVER_GODS_BF,
    OVER_SERVER_GODS_BF, SINGLE_ADVENTURE};
// clang-format on
constexpr int DREAM_LAKE_FORBID[]{SINGLE_JJC, DUOREN, TOWER, THE_EIGHT, GOD, DUOREN_JJC, SINGLE_ADVENTURE};

constexpr std::string_view specialScene = "qorv.common.specialScene";
constexpr std::string_view wrongState = "qrov.common.canNotDoByState"; // the language file spells the key so

bool inPearlMap()
{
    return MapTemplateList::isInClubPearlMap(game().currentMapId());
}

// Returns the refusal for the first occupation that applies. An escort is checked last.
Refusal occupation(int id)
{
    if (busy::dreamLakeEscort()) return getWord("qorv.scene.dreamLake.notAssetInTransport");
    // In the spa map the icons SPA and GODS_BATTLE_FIELD pass this check, while the pearl map
    // refuses whatever id gets here.
    if ((MapTemplateList::isInSpaMap() && id != SPA && id != GODS_BATTLE_FIELD) || inPearlMap())
        return getWord(specialScene);
    if (busy::dungeonTeam() || busy::arenaTeam()) return getWord("qorv.common.inTeamNAOP");
    // While paradePresent() holds, paradeBlocks() alone decides, and godRoom() isn't asked.
    if (busy::paradePresent() ? busy::paradeBlocks() : busy::godRoom()) return getWord(wrongState);
    if (busy::escorting()) return getWord("qorv.common.transportNonAccess");
    return {};
}

Refusal openPanel()
{
    const auto& modules = *api().moduleManager;
    if (moduleData(ModuleType::SAINT_BEAST, "isFairying").truth()) return getWord(wrongState);
    if (moduleData(ModuleType::SAINT_BEAST, "hasTemplePanel").truth())
        return getWord("qorv.common.saintBeastTempleNAOP");
    if (modules.getModule(ModuleType::THE_EIGHT)) return getWord("qorv.common.inEightNAOP");
    if (modules.getModule(ModuleType::JJC)) return getWord("qorv.common.inJJCNAOP");
    if (busy::towerPanel()) return busy::towerPanelRefusal();
    if (busy::sweepPanel()) return getWord("qorv.common.sweepingNAOP");
    return {};
}

} // namespace

bool iconGuards::isGuarded(int id)
{
    return holds(guardedIcons, id);
}

Refusal iconGuards::placeRefusal()
{
    using namespace MapTemplateList;

    // A curDupId other than -1 refuses before the map is looked at, so it counts even on a map
    // that the next line would let through.
    if (game().curDupId != -1) return iconWord("lan1");
    if (isInOpenCountry() || isInSpaMap() || inPearlMap()) return {};
    return getWord(specialScene);
}

Refusal iconGuards::stateRefusal(int id)
{
    // SPA is guarded but not in this list, so on the dream lake map it passes here and goes on to
    // occupation().
    if (holds(DREAM_LAKE_FORBID, id) && MapTemplateList::isInDreamLakeMap()) return getWord(specialScene);
    if (!isGuarded(id)) return {};
    if (auto refusal = occupation(id)) return refusal;
    return openPanel();
}
