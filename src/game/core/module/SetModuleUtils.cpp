#include "game/core/module/SetModuleUtils.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/common/later.h"
#include "game/core/module/IModuleManager.h"
#include "game/core/module/ModuleType.h"

void SetModuleUtils::setToScene(const ToSceneData& toScene)
{
    if (const auto& modules = api().moduleManager) modules->setModule(ModuleType::SCENE, openData(toScene), false);
}

void SetModuleUtils::addClub(const ToClubData&)
{
    later("SetModuleUtils::addClub");
}

void SetModuleUtils::addCulvitation(const Value&)
{
    later("SetModuleUtils::addCulvitation");
}

void SetModuleUtils::addJJC()
{
    later("SetModuleUtils::addJJC");
}

void SetModuleUtils::addTower(bool, std::optional<ToTowerData>)
{
    later("SetModuleUtils::addTower");
}
