#pragma once

#include "game/core/common/game.h"
#include "runtime/display/Container.h"
#include "runtime/tween/Timeline.h"

struct BelowTexttemplateInfo;

// Text in the clerical script that fades in and out by itself. A new text replaces the one that shows.
class FadingText : public Container, public virtual IDispose {
public:
    void init() override;
    // Takes the text off the screen. The view can show others afterwards.
    void dispose() override;

protected:
    // Holds every fade and wait of the text that shows.
    const Ref<Timeline> timeline_ = create<Timeline>();
};

// One line near the bottom of the game. It fades in for a second, stays for five, and fades out for a second.
class BlowPromptSpt : public FadingText {
public:
    void init() override;
    void show(std::string_view text);

private:
    void place();
};

// Columns at the top left, written one after the other in two seconds each. They stay for three more.
class VerticalText : public FadingText {
public:
    void initUI(const BelowTexttemplateInfo& row);
};
