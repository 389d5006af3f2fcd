/*
 * Checks the order in which QueueManager starts and ends its items. Each Work writes its name when
 * it starts and a dot when it is disposed, and ticked() puts a space before each update, so a
 * string such as " a  ." shows what happened in which tick.
 */
#include "game/core/service/QueueManager.h"

#include <gtest/gtest.h>

namespace {

struct Work : BaseQueue {
    Work(std::string& log, const char* name, int life) : BaseQueue({}, life), log(log), name(name) {}
    void doInit() override
    {
        BaseQueue::doInit();
        log += name;
    }
    void dispose() override { log += '.'; }

    std::string& log;
    const char* name;
};

struct Queue : testing::Test {
    Ref<Work> work(const char* name, int life = 1) { return create<Work>(log, name, life); }
    std::string ticked(int count, int times = 1)
    {
        while (count-- > 0) {
            log += ' ';
            queue->update(times, 40);
        }
        // Hands over the log and empties it, so each check sees just what came since the last one.
        return std::exchange(log, {});
    }

    // Declared before the queue and so destroyed after it, because the items hold a reference to
    // this string.
    std::string log;
    Ref<QueueManager> queue = create<QueueManager>();
};

} // namespace

TEST_F(Queue, RunsItsItemsOneAfterTheOther)
{
    const auto endless = work("c", -1);
    queue->addQueue(work("a", 3));
    queue->addQueue(work("b", 3));
    queue->addQueue(endless);
    EXPECT_EQ(ticked(3), " a  .");
    // Two counts per tick use up a life of 3 in the second tick.
    EXPECT_EQ(ticked(2, 2), " b .");
    // A life of -1 doesn't run out; skip() ends the item at the next tick.
    EXPECT_EQ(ticked(3), " c  ");
    endless->skip();
    EXPECT_EQ(ticked(2), " . ");
}

TEST_F(Queue, TakesItemsInAnyPlace)
{
    const auto a = work("a");
    const auto b = work("b");
    queue->addQueueInCurrentBack(a);
    queue->addQueue(b);
    queue->addQueue(b);
    // Negative places count from the end and too large ones are clamped: c goes before b, d last
    // and e first. Without a the order is e, c, b, d.
    queue->addQueueIn(work("c"), -1);
    queue->addQueueIn(work("d"), 99);
    queue->addQueueIn(work("e"), -99);
    queue->removeQueue(a);
    queue->removeQueue(a);
    EXPECT_EQ(queue->getQueueIndex(a), -1);
    EXPECT_EQ(queue->getQueueIndex(b), 2);
    queue->addQueueInCurrentBack(b); // b stands in the queue twice now, and is finished when its second turn comes
    EXPECT_EQ(ticked(5), " e. b. c. . d.");
    queue->addQueue(work("f"));
    queue->dispose();
    // The dot comes before the space: f was disposed by the queue's dispose() without ever
    // starting.
    EXPECT_EQ(ticked(1), ". ");
}
