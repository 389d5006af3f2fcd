#pragma once

#include "game/core/clock/ITick.h"
#include "game/core/net/PackageIn.h"

#include <vector>

// One piece of work: ticked until it is finished, then the next one begins.
class BaseQueue : public Object, public ITick, public virtual IDispose {
public:
    // Ends by itself after that many ticks; −1 for never.
    explicit BaseQueue(Value handleData = {}, int life = -1) : handleData(std::move(handleData)), life_(life) {}

    // Before the first tick. A packet is read from behind its first byte.
    virtual void doInit();
    bool hadDoInit() const { return hadDoInit_; }
    virtual void configure(const std::vector<Value>&) {}
    virtual void skip() { isFinished = true; }
    void update(int times, double dt) override;
    // It is finished and leaves the queue.
    virtual void managerClear() { dispose(); }
    void dispose() override;

    Value handleData;
    Ref<PackageIn> pkg;
    bool isFinished = false;

private:
    int life_;
    bool hadDoInit_ = false;
};

// Works its items off one at a time. Its owner puts it on the frame clock.
class QueueManager : public Object, public ITick, public virtual IDispose {
public:
    void update(int times, double dt) override;
    void dispose() override;

    // At the end, unless it is there already.
    void addQueue(const Ref<BaseQueue>& queue);
    // At that place, unless it is there already; −1 is before the last one.
    void addQueueIn(const Ref<BaseQueue>& queue, int index);
    // Behind the current one, even if it is there already.
    void addQueueInCurrentBack(const Ref<BaseQueue>& queue);
    // Only takes it off.
    void removeQueue(const Ref<BaseQueue>& queue);
    // −1 when it isn't there.
    int getQueueIndex(const Ref<BaseQueue>& queue) const;

private:
    std::vector<Ref<BaseQueue>> queues_;
};
