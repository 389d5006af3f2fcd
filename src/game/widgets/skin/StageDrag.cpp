/*
 * Runs one drag at a time: start() ends the one before and adds the listeners, and stop() takes
 * them off again.
 */
#include "game/widgets/skin/StageDrag.h"

namespace skin {

void StageDrag::start(DisplayObject& object, const Rect& bounds)
{
    stop();
    if (!object.stage()) return;
    object_ = &object;
    stage_ = object.stage();
    startDrag(&object, {.bounds = bounds});
    // Captures these events, so that no other listener can stop them first.
    if (moved_) stage_->on(ev::pointerMove, this, &StageDrag::move, {.capture = true});
    stage_->on(ev::pointerUp, this, &StageDrag::stop, {.capture = true});
    object_->on(ev::leaveStage, this, &StageDrag::stop);
}

void StageDrag::stop()
{
    // Cleared first, so a second call, even one from ended_, returns at once and ended_ runs once
    // per drag.
    const auto object = std::exchange(object_, nullptr);
    if (!object) return;
    const auto stage = std::exchange(stage_, nullptr);
    // The stage may be dragging something else by now.
    if (stage->input().dragged() == object.get()) stopDrag();
    stage->off(ev::pointerMove, this, &StageDrag::move, true);
    stage->off(ev::pointerUp, this, &StageDrag::stop, true);
    object->off(ev::leaveStage, this, &StageDrag::stop);
    if (ended_) ended_();
}

} // namespace skin
