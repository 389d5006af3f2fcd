/*
 * Fades are entries in one list, at most one per channel, and update() moves each by one step per
 * tick, whatever time has passed. The object joins the tick manager with a new fade and leaves it
 * on the first tick that finds the list empty.
 */
#include "game/core/service/SoundFadeUtil.h"

#include "game/core/app/GlobalAPI.h"

#include <algorithm>

void SoundFadeUtil::fadeOutSound(const Ref<SoundChannel>& channel, Done done, double step, double minVolumn)
{
    if (channel) fade({channel, std::move(done), -step, minVolumn, channel->volume()});
}

void SoundFadeUtil::fadeInSound(const Ref<SoundChannel>& channel, Done done, double step, double maxVolumn)
{
    if (channel) fade({channel, std::move(done), step, maxVolumn, channel->volume()});
}

void SoundFadeUtil::fade(Fade fade)
{
    std::erase_if(fades_, [&](const Fade& other) { return other.channel == fade.channel; });
    fades_.push_back(std::move(fade));
    api().tickManager->addTick(this);
}

void SoundFadeUtil::update(int, double)
{
    if (fades_.empty()) {
        api().tickManager->removeTick(this);
        return;
    }
    for (auto& fade : fades_) {
        // The limit must be passed, not just reached: from 0.1 down to 0 by 0.04 gives 0.06, 0.02
        // and −0.02, so the third tick sets 0 and ends the fade.
        fade.volume += fade.step;
        fade.channel->setVolume(fade.over() ? fade.limit : fade.volume);
    }
    // Ended fades leave the list before their callbacks run, because a callback may begin the next fade.
    const auto over =
        std::stable_partition(fades_.begin(), fades_.end(), [](const Fade& fade) { return !fade.over(); });
    const std::vector<Fade> ended(over, fades_.end());
    fades_.erase(over, fades_.end());
    for (const auto& fade : ended) fade.done();
}
