#pragma once

#include "game/core/common/game.h"
#include "runtime/display/Container.h"
#include "runtime/tween/Timeline.h"

struct BelowTexttemplateInfo;

// Text in the clerical script that fades in and out by itself. A new one ends the one that shows.
class FadingText : public Container, public virtual IDispose {
public:
    void init() override;
    // Takes it off the screen, until the next text.
    void dispose() override;

protected:
    // Every fade and wait of the text that shows.
    const Ref<Timeline> timeline_ = create<Timeline>();
};

// One line near the bottom of the game: a second in, five to read, a second out.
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
