#pragma once

#include "game/core/common/game.h"
#include "runtime/display/Container.h"
#include "runtime/host/loop.h"
#include "runtime/text/TextField.h"

#include <optional>

namespace launcher {

class TarneStarter;

// Puts Portuguese texts in place of what the running game shows, every 400 ms, and makes three entries out of the menu
// of its test tools. Knows the game by its texts alone, and leaves alone what players write.
class TextTranslator : public Object {
public:
    explicit TextTranslator(TarneStarter& shell);
    ~TextTranslator() override { timer_->stop(); }

    void start();
    void stop() { timer_->stop(); }

    static std::string translateGameText(std::string text);

private:
    struct Entry {
        Ref<TextField> field;
        std::string label; // before it was translated
    };

    void translateGameTexts();
    void translateTextsIn(Container& container);
    void customizeTemporaryMenuText(const Entry& entry);
    void alignTemporaryMenuItem(Container& holder, int row);
    void hookTemporaryActionMenuItem(TextField& field, int row);
    bool isMenu(const Container* menu) const;

    TarneStarter& shell_;
    Ref<Timer> timer_;
    // Of the present pass.
    std::vector<Entry> entries_;
    std::optional<Point> anchor_;
    const Container* anchorMenu_ = nullptr;
    // Known by the game's own name for them: once translated, theirs is anybody's word.
    std::vector<Weak<Container>> menus_;
};

} // namespace launcher
