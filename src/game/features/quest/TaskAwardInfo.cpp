/*
 * Fills the bounty board from a server packet and answers questions about its offers by quest id.
 */
#include "game/features/quest/TaskAwardInfo.h"

#include "game/core/net/readList.h"
#include "runtime/base/lists.h"

namespace {

TaskAwardInfo::Offer readOffer(PackageIn& in)
{
    TaskAwardInfo::Offer offer;
    offer.taskId = in.readInt();
    offer.quality = in.readByte();
    offer.state = in.readByte();
    return offer;
}

} // namespace

void TaskAwardInfo::parseData(PackageIn& in)
{
    // The packet holds the four numbers before the offers, so they have to be read in this order.
    const int finished = in.readByte();
    const int flushed = in.readByte();
    const int untilOrange = in.readInt();
    const int untilFlush = in.readShort();
    tasks = readList(in, readOffer);
    sortBy(tasks, asc(&Offer::taskId));
    finishCount = finished;
    flushCount = flushed;
    orangeRestTime = untilOrange;
    nextFlushRestTime = untilFlush;
}

TaskAwardInfo::Offer* TaskAwardInfo::getTaskById(int64_t taskId)
{
    // The search runs from the back to reach the later offer first. The result points into
    // `tasks`, so it mustn't be kept across parseData(), which replaces the list.
    const auto it = std::ranges::find(tasks.rbegin(), tasks.rend(), taskId, &Offer::taskId);
    return it == tasks.rend() ? nullptr : &*it;
}

int TaskAwardInfo::getTaskState(int64_t taskId)
{
    const auto* offer = getTaskById(taskId);
    return offer ? offer->state : 0;
}

bool TaskAwardInfo::setTaskState(int64_t taskId, int state)
{
    const auto it = std::ranges::find(tasks, taskId, &Offer::taskId);
    if (it == tasks.end()) return false;
    it->state = state;
    return true;
}
