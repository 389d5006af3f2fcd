#pragma once

#include "game/features/deploy/DeployEventType.h"
#include "game/features/deploy/DeployItemInfo.h"

// Carries out the records of one type. Every guard (map, level, escort, open system) is the handler's own.
class IDeployHandler : public Object {
public:
    virtual int getType() const = 0;
    virtual void handler(DeployItemInfo& info) = 0;
};

// Registered by a door with Registrar::deploy. As it stands it does nothing.
template <int Type = 0> struct BaseDeployHandler : IDeployHandler {
    int getType() const override { return Type; }
    void handler(DeployItemInfo&) override {}
};

namespace DeployEventManager {

// Makes the handlers that the doors have named. Before it no record does anything.
void initDeploy();
// Replaces an earlier one of its type.
void addDeploy(Ref<IDeployHandler> handler);
// At once. No record, and a type without a handler, do nothing.
void handle(Ref<DeployItemInfo> info);

} // namespace DeployEventManager
