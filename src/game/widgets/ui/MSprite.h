#pragma once

#include "game/core/common/game.h"
#include "runtime/base/Callback.h"
#include "runtime/display/Container.h"

// Panels, dialogs, buttons, labels and bars. Where their art is missing they look plain, and work all the same.
namespace ui {

// Base of the library's own widgets. A change only marks what is to be drawn anew; one draw() for all marks follows in
// the next frame on the stage.
class MSprite : public Container, public virtual IDispose {
public:
    // configUI(), then marks "all".
    void init() override;

    // Kinds are "size", "state", "data", "styles", "selected" and whatever texts a widget takes. Without `ask`, and
    // while any sprite draws, the mark waits for the next draw that something else brings.
    void invalidate(std::string_view kind = "all", bool ask = true);
    void drawNow() { draw(); }
    static bool inCallLaterPhase();

    // Lets go of its children, without disposing them, and leaves its parent.
    void dispose() override;

protected:
    virtual void configUI() { setTabEnabled(false); }
    // Clears the marks: a subclass calls it last.
    virtual void draw() { marks_.clear(); }
    // True for every kind after "all".
    bool isInvalid(std::string_view kind) const;
    // Runs once in the next pass, however often it is asked for.
    void callLater(Callback<> call);

private:
    void entered();
    void pass();

    std::vector<Callback<>> calls_;
    std::vector<std::string> marks_;
    bool ended_ = false;
};

} // namespace ui
