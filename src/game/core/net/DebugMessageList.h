#pragma once

#include "game/core/bus/DataEvent.h"

#include <deque>
#include <set>

class PackageIn;
class PackageOut;

// The packet log of debug mode: its last hundred lines, and the codes that its viewer hides. Emits the events of
// ChatInfoUpdateEvent.
class DebugMessageList : public Model {
public:
    static DebugMessageList& ins();

    void addMes(std::string_view text, const Value& fields = {}, int code = -1);
    // The lines, oldest first. Each is a list of text, fields and code; a field is a record of `type` and `value`.
    const std::deque<Value>& getList() const { return list_; }

    void addPingbi(int code);
    void removePingbi(int code) { hidden_.erase(code); }
    const std::set<int>& pingbiList() const { return hidden_; }

private:
    std::deque<Value> list_;
    std::set<int> hidden_;
};

// These functions add a line for the packet to the log, in debug mode only.
void logSent(const PackageOut& out);
void logReceived(const PackageIn& in);
