#pragma once

#include "game/core/bus/DataEvent.h"
#include "game/core/clock/Throttle.h"
#include "game/features/guild/ClubConst.h"

// A task of the guild. Once accepted it runs by itself, and can be handed in when its time is up.
class ClubTaskInfoItem : public Object {
public:
    int taskIndex = 0; // place on the board, from 1; requests name the task by it
    int taskType = 0;
    int quality = 0;
    int finishTime = 0; // server seconds; 0 until it is accepted
    int bangGong = 0;   // contribution that it gives
    int clubMoney = 0;
    int needTime = 0;

    uint32_t color() const;
    std::string iconUrl() const;
    std::string taskName() const { return ClubConst::getClubTaskName(taskType); }
    std::string taskTip() const { return ClubConst::getClubTaskTip(taskType); }

    int restTime() const;
    bool isAccept() const { return finishTime > 0; }
    bool isFinish() const { return isAccept() && restTime() == 0; }
    // Returns how many ingots it costs to finish the task now.
    int speedUpCost() const;
};

struct ClubTaskRankInfoItem {
    int64_t userID = 0;
    std::string userName;
    int jiFen = 0; // task points
    int sex = 0;
    int level = 0;
    int career = 0;
};

struct ClubTaskRankInfo {
    std::vector<ClubTaskRankInfoItem> list;
    Throttle lastUpdateTime{5, Edge::after, First::ready, Clock::server};

    bool checkCanGetData() const { return lastUpdateTime.ready(); }
};

// The guild's task board.
class ClubTaskInfo : public Model {
public:
    static constexpr int totleMaxNum = ClubConst::CLUB_TASK_ONE_DAY_FINISH_MAX_NUM;

    std::vector<Ref<ClubTaskInfoItem>> list;
    int todayTaskType = 0;
    int finishNum = 0; // today
    int todayJiFen = 0;
    int nextRefreshTime = 0; // server seconds
    Date lastUpdateDate;
    ClubTaskRankInfo taskRankInfo;

    // True when the board is empty, or came on another day of the month.
    bool checkCanGetData() const;
    // Seconds until the board is refreshed, at most 3,599.
    int restRefreshTime() const;
    // Whether a task is accepted, finished or not.
    bool checkHasTaskUnFinish() const;
    // Whether a task waits to be handed in.
    bool checkHasTaskFinish() const;

    // Updates the entry of the timers panel: the tasks left today, and the time of the running one. Removes the entry
    // when no task is left.
    void showTimer() const;
    // Drops the tasks and removes the entry of the timers panel, for a player who has left the guild.
    void clear();
};
