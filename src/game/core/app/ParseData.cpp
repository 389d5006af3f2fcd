#include "game/core/app/ParseData.h"

#include "game/core/common/PerGame.h"
#include "runtime/base/clock.h"
#include "runtime/event/types.h"
#include "runtime/host/errors.h"

#include <algorithm>

namespace {

struct Pending {
    Zip::Entry file;
    Registrar::Table table;
};

// An error in one table doesn't stop the others.
void load(const Pending& pending)
{
    try {
        ByteReader in(pending.file.bytes());
        pending.table.load(in);
    } catch (const std::exception& error) {
        trace(pending.file.name);
        trace(error);
    }
}

// Returns until which millisecond of a frame this file may begin to load. A table is never split, so a large one needs
// nearly the whole frame.
int latestBegin(const Zip::Entry& file)
{
    constexpr size_t large = 1 << 20;
    return file.size < large ? 15 : 3;
}

struct Run : Object {
    void frame();
    std::vector<Pending>::iterator next();
    void end();

    std::vector<Pending> pending;
    Weak<Dispatcher> frames;
    std::function<void()> done;
    int index = 0;
    bool over = false;
};
PerGame<Run> run;

// Returns the table of the current slot that was added last.
std::vector<Pending>::iterator Run::next()
{
    const auto it =
        std::find_if(pending.rbegin(), pending.rend(), [this](const auto& each) { return each.table.slot == index; });
    return it == pending.rend() ? pending.end() : std::next(it).base();
}

void Run::end()
{
    if (const auto source = frames.lock()) source->off(ev::frame, this, &Run::frame);
    frames = nullptr;
    pending.clear();
}

void Run::frame()
{
    if (pending.empty()) {
        over = true;
        ++index;
        end();
        if (const auto call = std::exchange(done, {})) call();
        return;
    }
    // A slot that has taken too long goes on in the next frame, and the slots after it wait.
    const int64_t begin = clock::millis();
    for (auto it = next(); it != pending.end(); it = next()) {
        if (clock::millis() - begin >= latestBegin(it->file)) return;
        const Pending taken = std::move(*it);
        pending.erase(it);
        load(taken);
    }
    ++index;
}

} // namespace

void ParseData::start(Dispatcher& frames, std::function<void()> done)
{
    cancel();
    run().frames = &frames;
    run().done = std::move(done);
    run().index = 0;
    run().over = false;
    frames.on(ev::frame, &run(), &Run::frame);
}

void ParseData::cancel()
{
    run().end();
    run().done = {};
}

void ParseData::add(const Zip::Entry& file, Registrar::Table table)
{
    run().pending.push_back({file, table});
}

int ParseData::index()
{
    return run().index;
}

bool ParseData::over()
{
    return run().over;
}
