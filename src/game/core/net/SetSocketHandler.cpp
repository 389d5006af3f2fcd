/*
 * Runs each handler factory of the features and registers the result with the socket manager.
 */
#include "game/core/net/SetSocketHandler.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/common/Registrar.h"
#include "game/core/net/ISocketManager.h"

void SetSocketHandler::add()
{
    for (const auto make : features().handlers()) api().socketManager->addSocketHandler(make());
}
