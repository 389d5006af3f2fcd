#pragma once

#include "game/core/clock/ITick.h"
#include "runtime/package/Clip.h"

// Celebrates the first level of a saint beast over the whole game. Five seconds after play() it shrinks away and
// disposes of itself, whether its art has come or not.
class SaintBeastLevelUpEffect : public Container, public ITick, public virtual IDispose {
public:
    void play(Container& container);
    void update(int times, double dt) override;
    void dispose() override;

private:
    void build();
    // Returns nullptr when the art lacks this clip.
    Ref<Clip> addClip(std::string_view name, Point at);
    void partnerEnded();
    void addLabel(std::string_view key, double y);

    Ref<Clip> sun_;
    Ref<Clip> partner_;
    double count_ = 0; // milliseconds shown
    bool showing_ = false;
};
