#pragma once

#include "game/core/clock/ITick.h"
#include "game/core/net/PackageIn.h"

#include <vector>

// A piece of work in a QueueManager. It is ticked until it is finished; then the next one begins.
class BaseQueue : public Object, public ITick, public virtual IDispose {
public:
    // `life` is the number of ticks after which the work ends by itself; −1 stands for never.
    explicit BaseQueue(Value handleData = {}, int life = -1) : handleData(std::move(handleData)), life_(life) {}

    // Called before the first tick. If `pkg` is set, moves its reading position behind the head and the one byte that
    // may hold a packet back.
    virtual void doInit();
    bool hadDoInit() const { return hadDoInit_; }
    virtual void configure(const std::vector<Value>&) {}
    virtual void skip() { isFinished = true; }
    void update(int times, double dt) override;
    // Called when the work is finished and leaves the queue.
    virtual void managerClear() { dispose(); }
    void dispose() override;

    Value handleData;
    Ref<PackageIn> pkg;
    bool isFinished = false;

private:
    int life_;
    bool hadDoInit_ = false;
};

// Works off its items one at a time. Its owner adds it to the tick manager.
class QueueManager : public Object, public ITick, public virtual IDispose {
public:
    void update(int times, double dt) override;
    void dispose() override;

    // Adds an item at the end, unless it is in the queue already.
    void addQueue(const Ref<BaseQueue>& queue);
    // Adds an item at `index`, unless it is in the queue already; −1 is the place before the last item.
    void addQueueIn(const Ref<BaseQueue>& queue, int index);
    // Adds an item behind the current one, even if it is in the queue already.
    void addQueueInCurrentBack(const Ref<BaseQueue>& queue);
    // Removes an item without disposing it.
    void removeQueue(const Ref<BaseQueue>& queue);
    // Returns −1 when the item isn't in the queue.
    int getQueueIndex(const Ref<BaseQueue>& queue) const;

private:
    std::vector<Ref<BaseQueue>> queues_;
};
