/*
 * Hands the handler of the chat's socket messages to the given Registrar.
 */
#include "game/features/chat/register.h"

#include "game/core/common/Registrar.h"
#include "game/features/chat/ChatMessages.h"

void registerChat(Registrar& add)
{
    add.handler<ChatSockethandler>();
}
