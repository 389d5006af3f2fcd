/*
 * Makes a handler from each registered maker and gives it to the socket manager, which must exist
 * by then.
 */
#include "game/net/SetSocketHandler.h"

#include "game/app/GlobalAPI.h"
#include "game/common/Registrar.h"
#include "game/net/ISocketManager.h"

void SetSocketHandler::add()
{
    for (const auto make : features().handlers()) api().socketManager->addSocketHandler(make());
}
