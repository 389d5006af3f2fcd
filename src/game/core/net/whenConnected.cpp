#include "game/core/net/whenConnected.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/net/ISocketManager.h"

void whenConnected(Fn send)
{
    const auto& connection = api().socketManager;
    if (connection && connection->isConnect() && !connection->isRecovering()) return send();
    bus::common().once(CommonModuleEvent::RECONNECT_SUCCESS, [send = std::move(send)] { whenConnected(send); });
}
