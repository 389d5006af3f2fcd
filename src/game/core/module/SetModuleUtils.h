#pragma once

#include "game/core/module/openData.h"

#include <optional>

// The launchers of the modules.
namespace SetModuleUtils {

// At once, without the fade.
void setToScene(const ToSceneData& toScene);
void addClub(const ToClubData& toData = {});
void addCulvitation(const Value& data = {});
void addJJC();
void addTower(bool checkReborn = false, std::optional<ToTowerData> toData = {});

} // namespace SetModuleUtils
