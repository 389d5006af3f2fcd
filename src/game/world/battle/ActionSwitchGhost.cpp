/*
 * Leaves a still picture of a display object behind and fades it out. play() takes the snapshot
 * and starts a ticker, whose handler holds the ghost and calls alphaOut() until dispose() stops
 * it.
 */
#include "game/world/battle/ActionSwitchGhost.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/clock/InfoTicker.h"
#include "game/core/common/display.h"
#include "runtime/display/Container.h"

void ActionSwitchGhost::play()
{
    // This uses up the target, so a second play() does nothing.
    const auto target = std::exchange(target_, nullptr).lock();
    if (!target || !target->parent()) return;
    const auto [picture, offset] = snapshot(*target);
    if (!picture) return;
    setBitmap(picture);
    move(target->position() + offset);
    // At the target's own index the ghost lies directly beneath it.
    target->parent()->addAt(this, target->parent()->indexOf(target.get()));

    const auto fade = [ghost = Ref(this)](int passed) { ghost->alphaOut(passed); };
    const auto ticker = create<InfoTicker>(CommonConfig::tick, fade, true);
    ticker_ = ticker;
    ticker->start();
}

void ActionSwitchGhost::alphaOut(int passed)
{
    time_ += passed;
    if (time_ > ALPHA_OUT_TIME) return dispose();
    // After 125 of 500 the alpha is 0.75.
    setAlpha(1.0 * (ALPHA_OUT_TIME - time_) / ALPHA_OUT_TIME);
}

void ActionSwitchGhost::dispose()
{
    const Ref held(this);
    if (const auto ticker = ticker_.lock()) ticker->stop();
    setBitmap(nullptr);
    removeFromParent();
}
