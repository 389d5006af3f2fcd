#pragma once

#include "game/features/deploy/DeployEventType.h"
#include "game/features/deploy/DeployItemInfo.h"

// Carries out the records of one type. The handler itself has to check the map, the player's level, an escort and
// whether a system is open.
class IDeployHandler : public Object {
public:
    virtual int getType() const = 0;
    virtual void handler(DeployItemInfo& info) = 0;
};

// The base of handlers that are registered with Registrar::deploy. On its own it does nothing.
template <int Type = 0> struct BaseDeployHandler : IDeployHandler {
    int getType() const override { return Type; }
    void handler(DeployItemInfo&) override {}
};

namespace DeployEventManager {

// Makes the handlers that the features have registered. Until then no record does anything.
void initDeploy();
// Adds a handler, which replaces an earlier one of its type.
void addDeploy(Ref<IDeployHandler> handler);
// Carries out a record at once. Does nothing without a record, or when its type has no handler.
void handle(Ref<DeployItemInfo> info);

} // namespace DeployEventManager
