#pragma once

#include "game/core/bus/DataEvent.h"
#include "game/core/clock/Throttle.h"
#include "runtime/base/text.h"

#include <deque>

class ChatItemInfo;

// --- The log ---

struct ClubLogItemInfo {
    int logType = 0; // 0 to 10; it says what the parameters mean
    std::string param1;
    int param2 = 0;
    int param3 = 0;
    int time = 0; // server seconds

    // Both marked up. An unknown type has no text.
    std::string logDesc() const;
    std::string timeDesc() const;
};

struct ClubLogInfo {
    std::vector<ClubLogItemInfo> logList;
    Throttle lastUpdateClubLogTimer{5000, Edge::after, First::ready}; // stamped by the reply

    int logNum() const { return static_cast<int>(logList.size()); }
    void addLog(ClubLogItemInfo item) { logList.push_back(std::move(item)); }
    // The held list, newest first.
    const std::vector<ClubLogItemInfo>& sort();
    bool checkCanGetLogInfo() const { return lastUpdateClubLogTimer.ready(); }
};

// --- The altar ---

struct ClubSacrificeRecord {
    int sacrificeType = 0; // 1 normal, 2 senior, 3 super
    std::string name;
    int reputation = 0;
    int time = 0; // server seconds

    std::string htmlDesc() const;
};

struct ClubSacrificeInfo {
    std::vector<ClubSacrificeRecord> records;
    // The guild module keeps these three.
    int lastSacrificeTime = 0;
    int restSacrificeNum = 0;
    Throttle lastUpdateSacrificeInfoTimer{5000, Edge::after, First::ready};

    void addRecord(ClubSacrificeRecord record) { records.push_back(std::move(record)); }
    // The held list, newest first.
    const std::vector<ClubSacrificeRecord>& sort();
    // The last one was on another day.
    bool checkCanSacrifice() const;
    bool checkCanGetSacrificeInfo() const { return lastUpdateSacrificeInfoTimer.ready(); }
    // One a day, by the server's counter; may be below 0.
    int sacrificeRestNum() const;
};

// --- The chat ---

// The latest lines of the guild's channel. They outlast a change of guild.
class ClubChatRecordList : public Model {
public:
    ClubChatRecordList();
    ~ClubChatRecordList() override;

    std::deque<Ref<ChatItemInfo>> recordList; // oldest first

    // Lines of the system are left out.
    void addRecord(const Ref<ChatItemInfo>& line);
};
