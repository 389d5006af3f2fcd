#pragma once

#include "game/core/bus/DataEvent.h"

#include <deque>

// A record of how the connection has fared. Emits HEART_UPDATE for every answered heartbeat.
class SocketDebugInfo : public Model {
public:
    static constexpr std::string_view HEART_UPDATE = "heartUpdate";

    // Timers are milliseconds since the program began, times are server seconds. The fields of the reply are 0 until it
    // comes.
    struct Heartbeat {
        int64_t sendTimer = 0;
        int32_t sendServerTime = 0;
        int64_t receiveTimer = 0;
        int32_t receiveServerTime = 0;
        Date date; // of the reply, by the machine's clock
    };

    int32_t breakTime = 0; // when the connection was given up, in server seconds
    int reconnectTime = 0; // attempts to reconnect

    // These do nothing without a connection.
    void heartTimerSend(int64_t timer);
    void heartTimerReceive(int64_t timer);
    // Returns a heartbeat, counted back from the newest at 0. If that one has no reply yet, returns the one before it.
    // Returns nullptr when there is no such heartbeat.
    const Heartbeat* getLastHeartDelayObj(int index) const;
    // Returns the average time until the reply, in milliseconds: 0 before the first heartbeat, not-a-number before the
    // first reply.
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
