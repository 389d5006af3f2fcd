/*
 * Turns the byte counts of several loaders into one percentage. Each progress event stores a
 * loader's counts and sets a new target and speed; the ticker then calls step(), which moves the
 * value on, and report() caps it and passes on changes. progressCall() has to come before the
 * first step, as report() calls the callback without a test.
 */
#include "game/widgets/view/ResourceLoadProgress.h"

#include <algorithm>

namespace {

constexpr double most = 99.9;
constexpr double creep = 0.002; // percent a millisecond

} // namespace

void ResourceLoadProgress::init()
{
    ticker_ = create<InfoTicker>(80, Callback<int>(this, &ResourceLoadProgress::step), true);
}

void ResourceLoadProgress::progressCall(std::function<void(double)> call)
{
    call_ = std::move(call);
    call_(0);
}

void ResourceLoadProgress::appendResource(Ref<ILoader> loader)
{
    loader->on(LoaderEvent::LOAD_PROGRESS, this, &ResourceLoadProgress::progressed);
    parts_.push_back({std::move(loader)});
}

void ResourceLoadProgress::dispose()
{
    stop();
    // The list is emptied before the loaders are disposed, so a late event finds no part.
    for (const auto& part : std::exchange(parts_, {})) {
        part.loader->off(LoaderEvent::LOAD_PROGRESS, this, &ResourceLoadProgress::progressed);
        part.loader->dispose();
    }
}

void ResourceLoadProgress::progressed(LoaderEvent& event)
{
    const auto part = std::ranges::find(parts_, event.target(), [](const Part& p) { return p.loader.get(); });
    if (part == parts_.end()) return;
    part->loaded = event.bytesLoaded;
    part->total = event.bytesTotal;
    const double percent = arrived();
    target_ = crept_ + percent;
    // 40 percent gives 0.04 a millisecond, or 3.2 for a step of 80. Below 2 percent the creeping
    // speed applies.
    speed_ = std::max(percent / 1000, creep);
    start();
}

// Returns the percentage for the bytes that have arrived. Every download has the same share; those whose size is known
// put their shares together and fill them byte by byte.
double ResourceLoadProgress::arrived() const
{
    double loaded = 0;
    double total = 0;
    int known = 0;
    for (const auto& part : parts_) {
        if (part.total <= 1) continue;
        loaded += part.loaded;
        total += part.total;
        ++known;
    }
    // With 1 percent crept and three downloads, a share is 33. If two sizes are known and half of
    // those bytes are here, the result is 33 and the target 34.
    const double share = std::floor((100 - crept_) / static_cast<double>(parts_.size()));
    return known == 0 ? 0 : share * known * loaded / total;
}

void ResourceLoadProgress::step(int passed)
{
    if (value_ < target_) {
        report(value_ + speed_ * passed);
    } else {
        // Kept apart from the value, because the next target adds it to the percentage of the
        // bytes.
        crept_ += creep * passed;
        report(value_ + creep * passed);
    }
}

void ResourceLoadProgress::report(double value)
{
    // A later progress event starts the ticker again.
    if (value >= most) stop();
    value = std::min(value, most);
    if (std::exchange(value_, value) != value) call_(value);
}
