#pragma once

#include "game/core/bus/bus.h"
#include "game/features/chat/ChatModuleEvent.h"

namespace PlayerNoticeUtil {

// Hands a notice about the player, such as that of entering a dungeon, to the chat module.
inline void enterDup(std::string_view msg)
{
    bus::chat().emit(ChatModuleEvent::ADD_PLAYER_NOTICE, msg);
}

} // namespace PlayerNoticeUtil
