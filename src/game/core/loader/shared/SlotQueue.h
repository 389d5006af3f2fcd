#pragma once

#include "game/core/clock/ITick.h"
#include "game/core/loader/files/ArtLoader.h"
#include "runtime/base/clock.h"

#include <algorithm>
#include <map>
#include <set>

// A file that waits for its slot.
class QueuedLoader : public ArtLoader {
public:
    QueuedLoader(std::string path, FetchRules rules, int priority)
        : ArtLoader(std::move(path), {}, rules, Domain::child()), priority(priority)
    {
    }

    // Does nothing, because others wait for the file too.
    void cancel() override {}

    const int priority;
    int64_t startTime = 0; // clock::millis()
};

// Files by path: those that wait for one of a few slots, the lowest priority number first, and those that are loaded. A
// file that was loaded before doesn't wait again.
template <class File> class SlotQueue : public Object, public ITick {
public:
    explicit SlotQueue(int slots) : slots_(slots) {}

    // Returns a negative number when more files wait and load than there are slots.
    int freeSlots() const { return slots_ - static_cast<int>(waiting_.size() + loading_.size()); }
    std::vector<Ref<ILoader>> waiting() const { return {waiting_.begin(), waiting_.end()}; }
    std::vector<Ref<ILoader>> loading() const { return {loading_.begin(), loading_.end()}; }
    Dispatcher* updates() { return updates_.get(); }

    void update(int, double) override
    {
        // A file that takes more than 10 s goes on loading, but gives its slot to the next one.
        const int64_t earliest = clock::millis() - 10'000;
        std::erase_if(loading_, [earliest](const auto& file) { return file->startTime < earliest; });
        while (!waiting_.empty() && loading_.size() < static_cast<size_t>(slots_)) {
            const auto next = std::min_element(waiting_.begin(), waiting_.end(),
                                               [](const auto& a, const auto& b) { return a->priority < b->priority; });
            const Ref<File> file = *next;
            waiting_.erase(next);
            loading_.push_back(file);
            start(*file);
            tellUpdate();
        }
    }

protected:
    // pending() and finished() return nullptr for an unknown path.
    Ref<File> pending(const std::string& path) const { return find(pending_, path); }
    Ref<File> finished(const std::string& path) const { return find(finished_, path); }
    bool wasFinished(const std::string& path) const { return known_.contains(path); }

    void add(const Ref<File>& file)
    {
        pending_[file->path()] = file;
        if (wasFinished(file->path())) return start(*file);
        waiting_.push_back(file);
        tellUpdate();
    }
    void giveSlotBack(const Ref<File>& file) { std::erase(loading_, file); }
    // Removes a file that still waits. A file that is loading goes on.
    void dropWaiting(const Ref<File>& file)
    {
        if (std::erase(waiting_, file) > 0) pending_.erase(file->path());
    }
    void finish(const Ref<File>& file, bool keep)
    {
        known_.insert(file->path());
        if (keep) finished_[file->path()] = file;
        end(file);
    }
    void end(const Ref<File>& file)
    {
        pending_.erase(file->path());
        giveSlotBack(file);
        file->dispose(); // frees the file itself, not what was made of it
        tellUpdate();
    }
    void forget(const std::string& path) { finished_.erase(path); }

private:
    using Files = std::map<std::string, Ref<File>>;

    static Ref<File> find(const Files& files, const std::string& path)
    {
        const auto it = files.find(path);
        return it == files.end() ? nullptr : it->second;
    }
    void start(File& file)
    {
        file.startTime = clock::millis();
        file.loadSync();
    }
    void tellUpdate() { updates_->emit(LoaderEvent(LoaderEvent::LOAD_UPDATE)); }

    int slots_;
    Files pending_;
    Files finished_;
    std::set<std::string> known_;
    std::vector<Ref<File>> waiting_;
    std::vector<Ref<File>> loading_;
    Ref<Dispatcher> updates_ = create<Dispatcher>();
};
