/*
 * Turns ticks into frames for one figure. update() waits out a pause, handles the end of the
 * action, draws the frame for the current step and direction, and then moves the step on.
 * doAction() switches actions and resets the state that belongs to one action. The frame index is
 * the step plus the offset of the direction's set, so both must follow any change of frames or
 * direction.
 */
#include "game/world/figure/BaseActionController.h"

#include "game/core/app/GlobalAPI.h"
#include "game/world/battle/ActionSwitchGhost.h"
#include "game/world/figure/LayerCharacter.h"

namespace {

// The point of a figure that tells on which half of the screen it stands.
constexpr Point ORIGIN_POINT{210, 210};

} // namespace

int BaseActionController::getActionStepLen(std::span<const int> frames, int directType)
{
    // For these two types the value of directType is also the number of sets.
    const bool hasSets = directType == DirectType::DIRECT_2 || directType == DirectType::DIRECT_5;
    return static_cast<int>(frames.size()) / (hasSets ? directType : 1);
}

int BaseActionController::getDirOffset(int directType, int dir, int stepLen)
{
    using namespace DirectType;
    if (directType == DIRECT_2) return dir == BOTTOM ? stepLen : 0;
    // The sets go from top to bottom; left and right share one.
    static constexpr int setOfDir[] = {2, 1, 0, 1, 2, 3, 4, 3};
    // With 4 steps in a set, RIGHT takes set 2 and begins at index 8. Directions outside the range
    // use the first set.
    return directType == DIRECT_5 && dir >= RIGHT && dir <= RIGHT_BOTTOM ? setOfDir[dir - RIGHT] * stepLen : 0;
}

BaseActionController::BaseActionController(LayerCharacter* figure, const Ref<CharacterActionInfo>& defaultAction)
    : character_(figure), defaultAction_(defaultAction)
{
    doAction(defaultAction);
}

BaseActionController::~BaseActionController() = default;

void BaseActionController::doAction(const Ref<CharacterActionInfo>& action)
{
    if (!action || (currentAction_ && !currentAction_->canReplace(*action))) return;
    // An interrupted action hands its step on, while one that had completed lets the next start at
    // 0.
    if (actionComplete_ || action->clearLastStep) currentStep_ = 0;
    // Must run before currentAction_ is replaced, because the second test reads the action being
    // left.
    if (action->ghostShadow == CharacterActionInfo::ghostOnEntering
        || (currentAction_ && currentAction_->ghostShadow == CharacterActionInfo::ghostOnLeaving))
        create<ActionSwitchGhost>(character_.get())->play();
    actionComplete_ = false;
    actionStart_ = false;
    stopFrameLen_ = 0;
    currentAction_ = action;
    setActionStepLen();
}

void BaseActionController::setDir(int dir)
{
    currentDir_ = dir;
    if (currentAction_) curDirOffset_ = getDirOffset(currentAction_->directType, dir, actionStepLen_);
}

void BaseActionController::setActionStepLen()
{
    if (currentAction_) actionStepLen_ = getActionStepLen(currentAction_->frames, currentAction_->directType);
    // The offset is a multiple of the step length, so it is worked out again after the length.
    setDir(currentDir_);
}

void BaseActionController::setDefaultAction(const CharacterActionInfo& action)
{
    if (!defaultAction_) return;
    defaultAction_->frames = action.frames;
    // The new frames may have another count, which matters at once if the default action is
    // playing.
    if (currentAction_ == defaultAction_) setActionStepLen();
}

void BaseActionController::start()
{
    api().tickManager->addTick(this);
}

void BaseActionController::stop()
{
    api().tickManager->removeTick(this);
}

void BaseActionController::update(int times, double dt)
{
    const auto figure = character_.lock();
    if (!figure) return stop();
    if (!currentAction_) return;
    stopFrameLen_ = std::max(stopFrameLen_ - times, 0);
    // A pause holds only if the last frame was drawn; after a skipped drawing the steps run on.
    if (stopFrameLen_ > 0 && !drawingSkipped_) return;

    // Each call to the figure reaches listeners, which may change the action or dispose this controller.
    if (currentStep_ >= actionStepLen_) endOfAction(*figure);
    if (!currentAction_) return;
    drawingSkipped_ = dt > SKIP_TIME && !mayDraw(figure->toStage(ORIGIN_POINT).x, dt);
    if (!drawingSkipped_) figure->setFrame(frameAt(currentAction_->frames, curDirOffset_ + currentStep_));
    if (!currentAction_) return;
    // The start is reported once, and only at step 0. An action that took over at step 5 reports
    // it when a repeat returns to 0.
    if (currentStep_ == 0 && !std::exchange(actionStart_, true)) figure->actionStart(*currentAction_);
    if (!currentAction_) return;
    advance(times);
    pauseAtStopFrame();
}

void BaseActionController::endOfAction(LayerCharacter& figure)
{
    // Holds the action, since a listener may replace it during actionComplete().
    const auto action = currentAction_;
    // A repeating action reports its completion only the first time round.
    if (!std::exchange(actionComplete_, true)) figure.actionComplete(*action);
    if (currentAction_ != action) return;
    if (action->repeat)
        currentStep_ = 0;
    else if (action->stopAtEnd)
        currentStep_ = actionStepLen_ - 1;
    else
        doAction(defaultAction_);
}

void BaseActionController::advance(int times)
{
    currentStep_ += times;
    if (currentAction_->actionType != CharacterType::WALK_TYPE) return;
    // Walks gain one step in five ticks.
    walkFifths_ += times;
    // With 4 fifths saved, a tick count of 3 makes 7, which gives one extra step and leaves 2.
    currentStep_ += walkFifths_ / 5;
    walkFifths_ %= 5;
}

void BaseActionController::pauseAtStopFrame()
{
    auto& stops = currentAction_->stopFrames;
    auto& lengths = currentAction_->stopFrameLens;
    for (auto i = std::min(std::ssize(stops), std::ssize(lengths)); i-- > 0;) {
        // Negative stops count from the end, so -1 in a set of 10 is step 9. Only an exact match
        // pauses; a step that is jumped over doesn't.
        if (currentStep_ != (stops[i] < 0 ? actionStepLen_ + stops[i] : stops[i])) continue;
        // This step isn't drawn yet, so the previous frame stays. A length of 3 holds back two
        // single ticks, and the third draws the step.
        stopFrameLen_ = std::max(lengths[i], 0);
        // Both lists belong to the action itself, so each stop works once, even when the action
        // repeats.
        stops.erase(stops.begin() + i);
        lengths.erase(lengths.begin() + i);
        return;
    }
}

void BaseActionController::dispose()
{
    character_ = nullptr;
    defaultAction_ = nullptr;
    // An update() that is still running sees the null and returns at its next check.
    currentAction_ = nullptr;
    stop();
}
