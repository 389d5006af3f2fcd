#pragma once

#include "game/core/clock/ITick.h"
#include "runtime/base/Callback.h"
#include "runtime/media/Sound.h"

// Changes the volume of playing sounds by a step each frame. A new fade for a channel replaces the earlier one, whose
// callback is then never called.
class SoundFadeUtil : public Object, public ITick {
public:
    using Done = Callback<>;

    void fadeOutSound(const Ref<SoundChannel>& channel, Done done = {}, double step = 0.04, double minVolumn = 0);
    void fadeInSound(const Ref<SoundChannel>& channel, Done done = {}, double step = 0.04, double maxVolumn = 1);
    void update(int times, double dt) override;

private:
    struct Fade {
        Ref<SoundChannel> channel;
        Done done;
        double step; // below 0 when fading out
        double limit;
        double volume;

        bool over() const { return step < 0 ? volume < limit : volume > limit; }
    };
    void fade(Fade fade);

    std::vector<Fade> fades_;
};
