#pragma once

#include "game/core/common/game.h"
#include "runtime/display/Container.h"
#include "runtime/host/loop.h"
#include "runtime/text/TextField.h"

#include <optional>

namespace launcher {

class TarneStarter;

// Replaces texts of the running game by Portuguese ones every 400 ms, and reduces the menu of the game's test tools to
// three entries. It recognises the game's texts by their wording alone, and doesn't touch what players write.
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
    void hookTemporaryActionMenuItem(TextField& field, bool isEntry, int row);
    bool isMenu(const Container* menu) const;

    TarneStarter& shell_;
    Ref<Timer> timer_;
    // The menu entries that were found in the current pass.
    std::vector<Entry> entries_;
    std::optional<Point> anchor_;
    const Container* anchorMenu_ = nullptr;
    // The menus of test tools that were found so far. They are recognised by an entry's original text, because its
    // translation may stand in other places too.
    std::vector<Weak<Container>> menus_;
};

} // namespace launcher
