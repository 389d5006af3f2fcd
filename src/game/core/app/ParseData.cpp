#include "game/core/app/ParseData.h"

#include "game/core/common/PerGame.h"
#include "runtime/base/clock.h"
#include "runtime/event/types.h"
#include "runtime/host/errors.h"

#include <algorithm>
#include <optional>

namespace {

struct Pending {
    Zip::Entry file;
    Registrar::Table table;
};

// One table costs itself only.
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

struct Run : Object {
    void frame();
    std::optional<Pending> takeNext();
    void end();

    std::vector<Pending> pending;
    Weak<Dispatcher> frames;
    std::function<void()> done;
    int index = 0;
    bool over = false;
};
PerGame<Run> run;

std::optional<Pending> Run::takeNext()
{
    const auto it =
        std::find_if(pending.rbegin(), pending.rend(), [this](const auto& each) { return each.table.slot == index; });
    if (it == pending.rend()) return {};
    auto next = std::move(*it);
    pending.erase(std::next(it).base());
    return next;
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
    // Milliseconds. A slot that has taken this long goes on in the next frame, and the slots after it wait.
    constexpr int longest = 15;
    const int64_t begin = clock::millis();
    while (const auto next = takeNext()) {
        load(*next);
        if (clock::millis() - begin >= longest) return;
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
