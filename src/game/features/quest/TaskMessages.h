#pragma once

#include "game/core/clock/ITick.h"
#include "game/core/net/Handler.h"
#include "runtime/base/numbers.h"

// Sending a request changes nothing on the client. The outcome comes as the quest's next record.

struct TaskAcceptSocketHandler : Handler<ProtocolType::TASK_ACCEPT> {
    static void sendAccept(int64_t id) { sendPacket(code, toInt32(id)); }
    // These also send what the player has chosen at the NPC.
    static void sendAccept(int64_t id, int first) { sendPacket(code, toInt32(id), i8(first)); }
    static void sendAccept(int64_t id, int first, int second) { sendPacket(code, toInt32(id), i8(first), i8(second)); }
    static void sendAccept(int64_t id, int first, int second, bool flag)
    {
        sendPacket(code, toInt32(id), i8(first), i8(second), flag);
    }
};

// Gives a quest up. Nothing listens for a reply.
struct TaskCancelSocketHandler : Handler<ProtocolType::TASK_CANCEL> {
    static void sendCancel(int64_t id) { sendPacket(code, toInt32(id)); }
};

struct TaskSubmitSocketHandler : Handler<ProtocolType::TASK_SUBMIT> {
    static void sendSubmit(int64_t id) { sendPacket(code, toInt32(id)); }
};

// Starts the battle that comes with a quest.
struct TaskFightSocketHandler : Handler<ProtocolType::TASK_FIGHT> {
    static void sendFight(int64_t id) { sendPacket(code, toInt32(id)); }
};

// Tells the server that a condition which only the client sees is met.
struct TaskClientSocketHandler : Handler<ProtocolType::TASK_CLIENT> {
    static void send(int taskId, int requireCount) { sendPacket(code, taskId, i8(requireCount)); }
};

// Sends progress that only the client sees, and receives the record of one quest.
struct TaskUpdateSocketHandler : Handler<ProtocolType::TASK_UPDATE> {
    static void sendUpdateTask(int64_t taskId, int requireType, int64_t unitId, int count = 1)
    {
        sendPacket(code, toInt32(taskId), i8(requireType), unitId, i16(count));
    }
    void handlePackage(PackageIn& in) override;
};

// Requests and receives the records of all quests.
struct TaskUpdateAllSocketHandler : Handler<ProtocolType::TASK_UPDATE_ALL> {
    static void sendUpdateAllTask() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

// Requests the bounty board every hour, at midnight, and when the player's level or VIP state changes.
class TaskAwardFlushSocketHandler : public Handler<ProtocolType::TASK_AD>, public ITick {
public:
    static constexpr int FLUSH_TIME = 3'600'000; // milliseconds

    static void send(int type = 0) { sendPacket(code, i8(type)); }

    void init() override;
    void handlePackage(PackageIn& in) override;
    void update(int times, double dt) override;
    void dispose() override;

private:
    void refresh();

    int64_t passed_ = 0;
};

// Tells which short-term target the player has.
struct RecentTargetHandler : Handler<ProtocolType::RECENT_TARGET_S2C_ID_NOTIFY> {
    void handlePackage(PackageIn& in) override;
};
