#pragma once

#include "game/core/net/Handler.h"

// --- The camp battlefield. Its module handles the messages that aren't listed here ---

struct BattleFieldStartHandler : Handler<ProtocolType::PP_BF_START_HINT> {
    void handlePackage(PackageIn& in) override;
};

// Asks to enter the battlefield. After the reply the module is told to enter as soon as it has loaded, unless the
// battle has ended by then.
struct EnterBattleFieldHandler : Handler<ProtocolType::PP_BF_ENTER_BF> {
    static void send(int timerId) { sendPacket(code, timerId); }
    void handlePackage(PackageIn& in) override;
};

struct BattleFieldEndHandler : Handler<ProtocolType::PP_BF_END_HINT> {
    void handlePackage(PackageIn& in) override;
};

// --- The dream lake ---

// Finishes a quest at the dream lake at once. The game doesn't register this handler; modules that want the reply do.
struct DreamLakeTaskAutoFinishSocketHandler : Handler<ProtocolType::PP_DREAM_LAKE_TASK_AUTO_FINISH> {
    static void send(int taskId) { sendPacket(code, taskId); }
};

struct DreamLakeBattleReward : Handler<ProtocolType::PP_DREAM_LAKE_BATTLE_REWARD> {
    void handlePackage(PackageIn& in) override;
};
