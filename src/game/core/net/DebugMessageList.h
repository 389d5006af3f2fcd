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
    // Lists of text, fields and code, oldest first. A field is a record of `type` and `value`.
    const std::deque<Value>& getList() const { return list_; }

    void addPingbi(int code);
    void removePingbi(int code) { hidden_.erase(code); }
    const std::set<int>& pingbiList() const { return hidden_; }

private:
    std::deque<Value> list_;
    std::set<int> hidden_;
};

// One line for a packet on its way, in debug mode.
void logSent(const PackageOut& out);
void logReceived(const PackageIn& in);
