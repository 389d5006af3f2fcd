/*
 * Reads the guild's task board and its ranking from packets into game().clubTaskInfo and tells the
 * listeners. A new board replaces the old list as a whole; then the event goes out, and the timers
 * panel and the navigation effect are brought up to date. Both handlers drop their packet if the
 * player has no guild.
 */
#include "game/features/guild/task/ClubTaskMessages.h"

#include "game/core/app/GlobalData.h"
#include "game/core/bus/bus.h"
#include "game/core/common/Registrar.h"
#include "game/core/net/readList.h"
#include "game/features/guild/ClubEvents.h"
#include "game/features/guild/task/ClubTaskInfo.h"
#include "game/world/effect/NavigationEffect.h"

namespace {

Ref<ClubTaskInfoItem> readTask(PackageIn& in)
{
    // The index is not part of the row, so it stays 0 until the handler numbers the tasks.
    auto task = create<ClubTaskInfoItem>();
    task->taskType = in.readByte();
    task->quality = in.readByte();
    task->bangGong = in.readShort();
    task->clubMoney = in.readShort();
    task->finishTime = in.readInt();
    task->needTime = in.readShort();
    return task;
}

ClubTaskRankInfoItem readRankRow(PackageIn& in)
{
    ClubTaskRankInfoItem row;
    row.userID = in.readNumber();
    row.userName = in.readString();
    row.jiFen = in.readShort();
    row.sex = in.readByte();
    row.level = in.readByte();
    row.career = in.readByte();
    return row;
}

} // namespace

void GetClubTaskInfoHandler::handlePackage(PackageIn& in)
{
    if (!game().clubInfo) return;
    const int todayTaskType = in.readByte();
    const int finishNum = in.readByte();
    const int nextRefreshTime = in.readInt();
    const int todayJiFen = in.readShort();
    auto tasks = readList(in, readTask);
    // The number is the position in the packet, from 1: the first of three tasks gets 1 and the
    // last 3. Requests send it back, so the list must keep the server's order.
    for (int index = 0; const auto& task : tasks) task->taskIndex = ++index;

    // The Ref keeps this board alive through the listeners and the calls after them.
    const Ref<ClubTaskInfo> board = game().clubTaskInfo;
    board->todayTaskType = todayTaskType;
    board->finishNum = finishNum;
    board->nextRefreshTime = nextRefreshTime;
    board->todayJiFen = todayJiFen;
    board->list = std::move(tasks);
    // Set together with the list, before the event, so checkCanGetData() already answers for the
    // new board.
    board->lastUpdateDate = GameTime::currServerDate();
    bus::club().emit(ClubModuleEvent::RETURN_CLUB_TASK_INFO);
    board->showTimer();
    NavigationEffect::checkCanShowClubEffect();
}

void GetClubTaskRankHandler::handlePackage(PackageIn& in)
{
    if (!game().clubInfo) return;
    const Ref<ClubTaskInfo> board = game().clubTaskInfo;
    board->taskRankInfo.list = readList(in, readRankRow);
    bus::club().emit(ClubModuleEvent::RETURN_CLUB_TASK_RANK_INFO);
    // From here on checkCanGetData() of the ranking holds back the next request.
    board->taskRankInfo.lastUpdateTime.stamp();
}

void addClubTaskHandlers(Registrar& add)
{
    add.handler<GetClubTaskInfoHandler>();
    add.handler<GetClubTaskRankHandler>();
    add.handler<RefreshClubTaskHandler>();
    add.handler<AcceptClubTaskHandler>();
    add.handler<SubmitClubTaskHandler>();
    add.handler<SpeedUpClubTaskHandler>();
}
