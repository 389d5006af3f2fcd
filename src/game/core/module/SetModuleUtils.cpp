#include "game/core/module/SetModuleUtils.h"

#include "game/core/common/later.h"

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
