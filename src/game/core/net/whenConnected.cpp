/*
 * Runs requests now or after a recovery, depending on whether the line is up and not being
 * recovered.
 */
#include "game/core/net/whenConnected.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/net/ISocketManager.h"

namespace {

bool isConnected()
{
    const auto& connection = api().socketManager;
    return connection && connection->isConnect() && !connection->isRecovering();
}

} // namespace

void whenConnected(Fn send)
{
    if (isConnected()) return send();
    // The state is checked again after the event, so if the line is down once more, `send` waits
    // for the next recovery.
    bus::common().once(CommonModuleEvent::RECONNECT_SUCCESS, [send = std::move(send)] { whenConnected(send); });
}

void atEachConnection(Fn send)
{
    if (isConnected()) send();
    // Registered in either case, so each call adds one more lasting listener.
    bus::common().on(CommonModuleEvent::RECONNECT_SUCCESS, std::move(send));
}
