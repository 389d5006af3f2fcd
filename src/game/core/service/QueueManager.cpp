/*
 * Gives ticks only to the item at the front. The manager's update() initialises that item once,
 * ticks it, and clears and removes it as soon as isFinished is set, so the next item starts on the
 * following tick at the earliest.
 */
#include "game/core/service/QueueManager.h"

#include "game/core/app/CommonConfig.h"

#include <algorithm>

void BaseQueue::doInit()
{
    hadDoInit_ = true;
    if (pkg) pkg->setPosition(CommonConfig::PACKAGE_CACHE_SWITCH_SIZE);
}

void BaseQueue::dispose()
{
    handleData = {};
    pkg = nullptr;
}

void BaseQueue::update(int times, double)
{
    if (life_ == -1) return;
    // Stops at 0 because −1 means endless: with 1 tick left and `times` at 2, the bare difference
    // would be −1 and the item would never end.
    life_ = std::max(life_ - times, 0);
    if (life_ == 0) isFinished = true;
}

void QueueManager::update(int times, double dt)
{
    if (queues_.empty()) return;
    const auto current = queues_.front();
    if (!current->hadDoInit()) current->doInit();
    if (!current->isFinished) current->update(times, dt);
    if (!current->isFinished) return;
    current->managerClear();
    removeQueue(current);
}

void QueueManager::dispose()
{
    for (const auto& queue : std::exchange(queues_, {})) queue->dispose();
}

void QueueManager::addQueue(const Ref<BaseQueue>& queue)
{
    if (getQueueIndex(queue) < 0) queues_.push_back(queue);
}

void QueueManager::addQueueIn(const Ref<BaseQueue>& queue, int index)
{
    if (getQueueIndex(queue) >= 0) return;
    const auto size = static_cast<int>(queues_.size());
    // With three items, −1 becomes 2, −5 ends at 0 and 10 at 3; position 0 displaces the running
    // item.
    queues_.insert(queues_.begin() + std::clamp(index < 0 ? size + index : index, 0, size), queue);
}

void QueueManager::addQueueInCurrentBack(const Ref<BaseQueue>& queue)
{
    queues_.insert(queues_.begin() + (queues_.empty() ? 0 : 1), queue);
}

void QueueManager::removeQueue(const Ref<BaseQueue>& queue)
{
    if (const int index = getQueueIndex(queue); index >= 0) queues_.erase(queues_.begin() + index);
}

int QueueManager::getQueueIndex(const Ref<BaseQueue>& queue) const
{
    const auto it = std::find(queues_.begin(), queues_.end(), queue);
    return it == queues_.end() ? -1 : static_cast<int>(it - queues_.begin());
}
