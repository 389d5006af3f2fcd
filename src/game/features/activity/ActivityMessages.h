#pragma once

#include "game/core/net/Handler.h"

class Registrar;

// Fetches an extra reward of the operator. The server sends no answer under this code.
struct ExtraActivityFetchSocketHandler {
    static void send(int activityId) { sendPacket(ProtocolType::PP_PLATFORM_EXTRA_ACTIVITY_FETCH, activityId); }
};

void addActivityHandlers(Registrar& add);
