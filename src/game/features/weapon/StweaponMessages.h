#pragma once

#include "game/core/net/Handler.h"

// Looks a weapon up for its tip; the answer is announced with "loadStInfoComplete".
struct StReferSocketHandler : Handler<ProtocolType::PP_STWP_REFER> {
    static void send(int64_t userId, int64_t itemId, int templateId) { sendPacket(code, userId, itemId, templateId); }
};
