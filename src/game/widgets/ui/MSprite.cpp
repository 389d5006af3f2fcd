/*
 * Gathers marks and delayed calls, and runs the calls together on a frame event. A sprite off the
 * stage first waits to enter it, then for the frame. While pass() runs the calls, a flag shared by
 * all sprites of the game makes callLater() ignore new ones.
 */
#include "game/widgets/ui/MSprite.h"

#include "game/core/common/PerGame.h"
#include "runtime/base/lists.h"
#include "runtime/event/types.h"

namespace ui {

namespace {

struct Phase {
    bool running = false;
};
PerGame<Phase> phase;

} // namespace

void MSprite::init()
{
    configUI();
    invalidate();
}

void MSprite::invalidate(std::string_view kind, bool ask)
{
    if (ended_) return;
    if (!holds(marks_, kind)) marks_.emplace_back(kind);
    if (ask) callLater({this, &MSprite::draw});
}

bool MSprite::isInvalid(std::string_view kind) const
{
    return holds(marks_, kind) || holds(marks_, std::string_view("all"));
}

bool MSprite::inCallLaterPhase()
{
    return phase().running;
}

void MSprite::callLater(Callback<> call)
{
    if (ended_ || inCallLaterPhase()) return;
    if (!holds(calls_, call)) calls_.push_back(std::move(call));
    if (stage())
        on(ev::frame, this, &MSprite::pass);
    else
        on(ev::enterStage, this, &MSprite::entered);
}

void MSprite::entered()
{
    off(ev::enterStage, this, &MSprite::entered);
    on(ev::frame, this, &MSprite::pass);
}

// When a call throws, the others wait for the next pass.
void MSprite::pass()
{
    off(ev::frame, this, &MSprite::pass);
    if (!stage() && !ended_) on(ev::enterStage, this, &MSprite::entered);
    // The destructor resets the flag even when a call throws; otherwise callLater() would stay
    // blocked for the whole game.
    struct Running {
        Running() { phase().running = true; }
        ~Running() { phase().running = false; }
    } const running;
    while (!calls_.empty()) {
        // Taken out of the queue before it runs, so a call that throws isn't repeated, and one
        // that disposes the sprite can clear the queue.
        const auto call = std::move(calls_.front());
        calls_.erase(calls_.begin());
        call();
    }
}

void MSprite::dispose()
{
    const Ref<MSprite> held(this);
    // Set first, so that nothing triggered by the removal below can queue a call or a mark again.
    ended_ = true;
    off(ev::enterStage, this, &MSprite::entered);
    off(ev::frame, this, &MSprite::pass);
    calls_.clear();
    marks_.clear();
    removeAll();
    removeFromParent();
}

} // namespace ui
