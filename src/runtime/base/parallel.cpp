#include "runtime/base/parallel.h"

#include <algorithm>
#include <atomic>
#include <condition_variable>
#include <memory>
#include <mutex>
#include <thread>

namespace rt {

namespace {

struct Job {
    const std::function<void(int)>& call; // not touched any more once all parts are done
    int count;
    std::atomic<int> next = 0;
    std::atomic<int> done = 0;

    // Works on parts until none is left. Returns true to the thread that finishes the last part.
    bool work()
    {
        bool last = false;
        for (int i; (i = next++) < count;) {
            call(i);
            last = ++done == count;
        }
        return last;
    }
};

class Workers {
public:
    Workers()
    {
        const unsigned cores = std::clamp(std::thread::hardware_concurrency(), 1U, 16U);
        for (unsigned i = 1; i < cores; ++i) std::thread([this] { serve(); }).detach();
    }

    void run(const std::shared_ptr<Job>& job)
    {
        {
            const std::lock_guard lock(mutex_);
            job_ = job;
        }
        wake_.notify_all();
        if (job->work()) return;
        std::unique_lock lock(mutex_);
        ended_.wait(lock, [&] { return job->done == job->count; });
    }

private:
    void serve()
    {
        std::shared_ptr<Job> job;
        while (true) {
            {
                std::unique_lock lock(mutex_);
                wake_.wait(lock, [&] { return job_ != job; });
                job = job_;
            }
            if (!job->work()) continue;
            const std::lock_guard lock(mutex_);
            ended_.notify_all();
        }
    }

    std::mutex mutex_;
    std::condition_variable wake_;
    std::condition_variable ended_;
    std::shared_ptr<Job> job_;
};

} // namespace

void inParallel(int count, const std::function<void(int)>& call)
{
    static auto& workers = *new Workers; // its threads run until the program's end
    if (count > 1)
        workers.run(std::shared_ptr<Job>(new Job{call, count}));
    else if (count == 1)
        call(0);
}

} // namespace rt
