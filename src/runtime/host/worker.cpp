/*
 * Runs jobs on a few background threads and hands their completion back to the event loop. An idle
 * thread takes the oldest job from a queue under a mutex, works without the lock, and posts the
 * second call to the loop.
 */
#include "runtime/host/worker.h"

#include "runtime/host/loop.h"

#include <algorithm>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

namespace rt::worker {

namespace {

struct Job {
    std::function<void()> work;
    std::function<void()> done;
};

class Threads {
public:
    Threads()
    {
        // An unknown core count is reported as 0 and gives 1 thread; 8 cores give 4.
        const unsigned count = std::clamp(std::thread::hardware_concurrency(), 2U, 5U) - 1;
        for (unsigned i = 0; i < count; ++i) std::thread([this] { serve(); }).detach();
    }

    void add(Job job)
    {
        {
            const std::lock_guard lock(mutex_);
            jobs_.push_back(std::move(job));
        }
        waiting_.notify_one();
    }

private:
    [[noreturn]] void serve()
    {
        for (;;) {
            std::unique_lock lock(mutex_);
            waiting_.wait(lock, [this] { return !jobs_.empty(); });
            Job job = std::move(jobs_.front());
            jobs_.pop_front();
            lock.unlock();

            // The temporary dies with this statement, which frees the captures before `done` is
            // posted.
            std::exchange(job.work, {})();
            loop::post(std::move(job.done));
        }
    }

    std::mutex mutex_;
    std::condition_variable waiting_;
    std::deque<Job> jobs_;
};

} // namespace

void run(std::function<void()> work, std::function<void()> done)
{
    static auto& threads = *new Threads; // they still run while the program ends
    threads.add({std::move(work), std::move(done)});
}

} // namespace rt::worker
