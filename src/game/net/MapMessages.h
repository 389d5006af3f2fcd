/*
 * Ties the map-entering code to its handler and to the request by door.
 */
#pragma once

#include "game/net/Handler.h"

struct MapEnterSocketHandler : Handler<ProtocolType::MAP_ENTER> {
    // −1 names no door.
    static void sendMapEnter(int doorId) { sendPacket(code, doorId); }
};
