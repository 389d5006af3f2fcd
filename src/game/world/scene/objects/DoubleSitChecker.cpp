/*
 * Tells whether the own player may sit down with a partner, by a chain of tests that ends at the
 * first obstacle and returns its text in the player's language. When several obstacles hold at
 * once, the order of the tests decides which one is named, with the two levels first.
 */
#include "game/world/scene/objects/DoubleSitChecker.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/module/IModuleManager.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/modules.h"
#include "game/core/service/LanguageManager.h"
#include "game/features/marriage/MarryInfo.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/world/scene/MapTemplateList.h"

namespace {

bool busyInModule()
{
    using namespace ModuleType;
    // For these three it is enough that the module exists, while the tower and the task module
    // count only while their panel flag is on.
    for (const int id : {MULTI_INSTANCE, JJC, MULTI_ATHLETICS})
        if (api().moduleManager->getModule(id)) return true;
    return moduleData(TOWER, "isTowerPanelOn").truth() || moduleData(TASK, "isNpcPanelOn").truth();
}

bool inOwnParade()
{
    const auto& parade = game().marryInfo->marryWeedingParadeSceneInfo;
    return parade && parade->stage == MarryStageType::PARADE_STAGE_STARTED && parade->isSelfReady();
}

} // namespace

std::string DoubleSitChecker::check(int targetLevel)
{
    using LanguageManager::getWord;
    if (selfPlayer().level() < MIN_SIT_LV) return getWord("qorv.core.data.sit.DoubleSitChecker.lan0");
    // A call without a level gets the default 99, which passes here, so that only the own player
    // is tested.
    if (targetLevel < MIN_SIT_LV) return getWord("qorv.core.data.sit.DoubleSitChecker.lan1");
    if (!MapTemplateList::isInCommonScene()) return getWord("qorv.core.data.sit.DoubleSitChecker.lan2");
    if (busyInModule()) return getWord("qorv.core.data.sit.DoubleSitChecker.lan3");
    if (inOwnParade()) return getWord("qorv.core.data.sit.DoubleSitChecker.lan4");
    return {};
}
