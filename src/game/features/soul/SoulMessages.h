#pragma once

#include "game/core/net/Handler.h"

// How often the player has conjured today.
struct UpdateSoulConjureCount : Handler<ProtocolType::PP_SOUL_UPDATE_CONJURE_COUNT> {
    static void send() { sendPacket(code); }
};
