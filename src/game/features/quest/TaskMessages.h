#pragma once

#include "game/core/net/Handler.h"

// Tells that a condition which only the client sees is met.
struct TaskClientSocketHandler : Handler<ProtocolType::TASK_CLIENT> {
    static void send(int taskId, int requireCount) { sendPacket(code, taskId, i8(requireCount)); }
};
