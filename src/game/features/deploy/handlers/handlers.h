#pragma once

#include "game/core/bus/SceneModuleEvent.h"
#include "game/core/bus/bus.h"
#include "game/core/common/Registrar.h"
#include "game/features/deploy/DeployEventManager.h"
#include "runtime/base/numbers.h"

// Each registers one family of deploy actions, which has a file of its own.
void addWalkDeploys(Registrar& add);
void addGuideDeploys(Registrar& add);
void addTipDeploys(Registrar& add);
void addInviteDeploys(Registrar& add);
void addShortcutDeploys(Registrar& add);

// What the handlers of all families share.
namespace deploys {

inline void tellScene(std::string_view event, const Value& data = {})
{
    bus::scene().emit(event, data);
}

// Reads a parameter that is the id of a player, an item or a guild.
inline int64_t wideId(double parameter)
{
    return Value(parameter).toInt64();
}

} // namespace deploys
