#pragma once

#include "game/core/bus/DataEvent.h"
#include "game/core/clock/Throttle.h"
#include "runtime/base/text.h"

#include <deque>

class ChatItemInfo;

// --- The log ---

struct ClubLogItemInfo {
    int logType = 0; // 0 to 10; decides what the parameters mean
    std::string param1;
    int param2 = 0;
    int param3 = 0;
    int time = 0; // server seconds

    // These return marked-up text. The description of an unknown type is "".
    std::string logDesc() const;
    std::string timeDesc() const;
};

struct ClubLogInfo {
    std::vector<ClubLogItemInfo> logList;
    Throttle lastUpdateClubLogTimer{5000, Edge::after, First::ready}; // restarted by each reply

    int logNum() const { return static_cast<int>(logList.size()); }
    void addLog(ClubLogItemInfo item) { logList.push_back(std::move(item)); }
    // Sorts the held list, newest first, and returns it.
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
    // The guild module writes these.
    int lastSacrificeTime = 0;
    int restSacrificeNum = 0;
    Throttle lastUpdateSacrificeInfoTimer{5000, Edge::after, First::ready};

    void addRecord(ClubSacrificeRecord record) { records.push_back(std::move(record)); }
    // Sorts the held list, newest first, and returns it.
    const std::vector<ClubSacrificeRecord>& sort();
    // True when the last sacrifice was on another day. Days begin at CommonConfig::REFRESH_TIME_3().
    bool checkCanSacrifice() const;
    bool checkCanGetSacrificeInfo() const { return lastUpdateSacrificeInfoTimer.ready(); }
    // How many sacrifices the player may still make today: 1 at first, and below 0 if the server counts more than one.
    int sacrificeRestNum() const;
};

// --- The chat ---

// The latest 30 lines of the guild's chat channel. They stay when the player changes guild.
class ClubChatRecordList : public Model {
public:
    ClubChatRecordList();
    ~ClubChatRecordList() override;

    std::deque<Ref<ChatItemInfo>> recordList; // oldest first

    // Ignores lines that the system wrote.
    void addRecord(const Ref<ChatItemInfo>& line);
};
