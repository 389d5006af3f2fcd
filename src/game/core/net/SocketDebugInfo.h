#pragma once

#include "game/core/bus/DataEvent.h"

#include <deque>

// How the connection has fared. Announces every answered heartbeat.
class SocketDebugInfo : public Model {
public:
    static constexpr std::string_view HEART_UPDATE = "heartUpdate";

    // Timers in milliseconds since the program began, times in server seconds; 0 until the reply.
    struct Heartbeat {
        int64_t sendTimer = 0;
        int32_t sendServerTime = 0;
        int64_t receiveTimer = 0;
        int32_t receiveServerTime = 0;
        Date date; // of the reply, by the machine's clock
    };

    int32_t breakTime = 0; // when it was given up, in server seconds
    int reconnectTime = 0; // attempts

    // Without a connection nothing is recorded.
    void heartTimerSend(int64_t timer);
    void heartTimerReceive(int64_t timer);
    // Counted back from the newest; of one without a reply the one before it.
    const Heartbeat* getLastHeartDelayObj(int index) const;
    // Milliseconds; 0 before the first heartbeat, not-a-number before the first reply.
    double getAverageHeartDelay(int samples = 4) const;

    std::string breakTimeStr() const;
    std::string reconnectTimeStr() const { return "reconnectTimes: " + std::to_string(reconnectTime); }
    std::string lastHeartTimeStr() const;

private:
    std::deque<Heartbeat> heartbeats_; // oldest first
};

class DebugInfo : public Object {
public:
    const Ref<SocketDebugInfo> socketInfo = create<SocketDebugInfo>();
};
