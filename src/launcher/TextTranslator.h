#pragma once

#include "game/common/game.h"
#include "runtime/display/Container.h"
#include "runtime/text/TextField.h"

namespace launcher {

class GameOverlay;

// Puts Portuguese texts in place of what the running game shows, every 400 ms, and makes three entries out of the menu
// of its test tools. Knows the game by its texts alone.
class TextTranslator : public Object {
public:
    explicit TextTranslator(GameOverlay& overlay) : overlay_(&overlay) {}

    // Once at once, and then until it is stopped.
    void start(Container* game);
    void stop();
    void translateGameTexts();

private:
    Weak<GameOverlay> overlay_;
};

} // namespace launcher
