/*
 * Runs the fade from a frame handler that start() attaches and stop() detaches, with step()
 * turning round at black.
 */
#include "game/core/module/ModuleTransitionView.h"

#include "runtime/event/types.h"

void ModuleTransitionView::init()
{
    graphics().fill(0, 1);
    graphics().rect(0, 0, 3000, 3000);
    setAlpha(0);
}

void ModuleTransitionView::start(std::function<void()> atBlack)
{
    atBlack_ = std::move(atBlack);
    fadingIn_ = true;
    on(ev::frame, this, &ModuleTransitionView::step);
    layer_->add(this);
}

void ModuleTransitionView::stop()
{
    off(ev::frame, this, &ModuleTransitionView::step);
    removeFromParent();
}

void ModuleTransitionView::step()
{
    setAlpha(alpha() + (fadingIn_ ? 0.4 : -0.4));
    if (fadingIn_ && alpha() > 0.9) {
        fadingIn_ = false;
        // atBlack_ is emptied before the call, so a start() made inside the function keeps the new
        // function it sets.
        std::exchange(atBlack_, {})();
    } else if (!fadingIn_ && alpha() < 0.1) {
        setAlpha(0);
        stop();
    }
}
