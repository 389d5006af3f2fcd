#pragma once

#include "game/core/net/Handler.h"

// Enters the hall where teams gather for a dungeon.
struct MultiDupEnterHallSocketHandler : Handler<ProtocolType::PP_MULTI_DUP_ENTER_HALL> {
    static void send(int kind = 0) { sendPacket(code, i8(kind)); }
};
