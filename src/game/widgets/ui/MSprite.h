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
    // Calls configUI(), then marks "all".
    void init() override;

    // Marks a kind of change for the next draw(). Kinds are "size", "state", "data", "styles" and "selected"; some
    // widgets have others of their own.
    // Also asks for that draw(), except without `ask` and while any sprite draws: then the mark waits until something
    // else asks for one.
    void invalidate(std::string_view kind = "all", bool ask = true);
    void drawNow() { draw(); }
    static bool inCallLaterPhase();

    // Removes the children without disposing them, and leaves the parent.
    void dispose() override;

protected:
    virtual void configUI() { setTabEnabled(false); }
    // Clears the marks. A subclass calls this at the end of its own draw().
    virtual void draw() { marks_.clear(); }
    // Returns whether that kind is marked. The mark "all" stands for every kind.
    bool isInvalid(std::string_view kind) const;
    // Runs `call` once in the next frame on the stage, however often it is asked for. Ignored while any sprite draws.
    void callLater(Callback<> call);

private:
    void entered();
    void pass();

    std::vector<Callback<>> calls_;
    std::vector<std::string> marks_;
    bool ended_ = false;
};

} // namespace ui
