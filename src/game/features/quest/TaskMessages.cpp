/*
 * Passes quest packages from the server to the models in game(), and keeps the bounty board fresh.
 * The quest and target handlers only forward what they read. The bounty handler also asks for
 * data: its clock and event callbacks all end in refresh(), and the reply comes back through
 * handlePackage().
 */
#include "game/features/quest/TaskMessages.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/clock/GameTime.h"
#include "game/core/clock/TickManager.h"
#include "game/core/net/readList.h"
#include "game/core/net/whenConnected.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/quest/RecentTargetModel.h"
#include "game/features/quest/TaskAwardInfo.h"
#include "game/features/quest/TaskItemList.h"
#include "game/features/vip/VipPlayerInfo.h"

void TaskUpdateSocketHandler::handlePackage(PackageIn& in)
{
    game().taskInfo->updateSocketTask(in);
}

void TaskUpdateAllSocketHandler::handlePackage(PackageIn& in)
{
    game().taskInfo->restore(readList(in, TaskRecord::read));
}

void RecentTargetHandler::handlePackage(PackageIn& in)
{
    game().recentTargetModel->setTargetId(in.readInt());
}

// --- The bounty board ---

void TaskAwardFlushSocketHandler::init()
{
    constexpr auto ask = &TaskAwardFlushSocketHandler::refresh;
    api().tickManager->addTick(this);
    GameTime::registerTime(CommonConfig::REFRESH_TIME_3(), {this, ask});
    bus::common().on(CommonModuleEvent::UPGRADE, this, ask);
    selfPlayer().on(VipCommonEvent::VIPSTATECHANGE, this, ask);
}

void TaskAwardFlushSocketHandler::handlePackage(PackageIn& in)
{
    // The model is filled before the events go out, so listeners read the new board.
    game().awardTaskInfo->parseData(in);
    bus::task().emit(TaskModuleEvent::UPDATE_AWARD_TASK, true);
    bus::task().emit(TaskModuleEvent::TASK_STATE_UPDATE);
}

void TaskAwardFlushSocketHandler::update(int, double dt)
{
    // Fractions of a millisecond are dropped at each tick. Requests from other triggers don't
    // restart this count.
    passed_ += toInt32(dt);
    if (passed_ <= FLUSH_TIME) return;
    // Starts again from zero rather than carrying the surplus: at 3,600,016 the extra 16 are lost.
    passed_ = 0;
    refresh();
}

void TaskAwardFlushSocketHandler::refresh()
{
    // The lambda captures nothing, so it doesn't depend on this object's lifetime.
    whenConnected([] { send(); });
}

// Only the frame clock needs a call. The other callbacks are held weakly and end with this object.
void TaskAwardFlushSocketHandler::dispose()
{
    takeOffClock(this);
}
