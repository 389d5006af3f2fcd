#pragma once

#include "game/core/clock/ITick.h"
#include "game/world/figure/CharacterActionInfo.h"

#include <span>

class LayerCharacter;

// Steps a figure through its action: picks the frame of each tick, and decides what follows the last one.
class BaseActionController : public Object, public ITick, public virtual IDispose {
public:
    // A list of frames holds a set of steps for each direction. These functions return the number of steps in a set,
    // and the index at which the set for a direction begins.
    static int getActionStepLen(std::span<const int> frames, int directType);
    static int getDirOffset(int directType, int dir, int stepLen);
    // Returns 0 for an index outside the list.
    static int frameAt(std::span<const int> frames, int index)
    {
        return index >= 0 && index < std::ssize(frames) ? frames[index] : 0;
    }

    // The controller doesn't keep the figure alive. Once the figure is gone, it leaves the tick manager.
    BaseActionController(LayerCharacter* figure, const Ref<CharacterActionInfo>& defaultAction);
    ~BaseActionController() override;

    // Plays an action, unless the one that is playing refuses it. If that one hadn't ended, the new action goes on from
    // its step, unless it has `clearLastStep`.
    void doAction(const Ref<CharacterActionInfo>& action);
    CharacterActionInfo* getCurrentAction() const { return currentAction_.get(); }
    int getCurStep() const { return currentStep_; }
    int getDir() const { return currentDir_; }
    void setDir(int dir);
    // Call this when the frames of the current action were replaced.
    void setActionStepLen();
    // Takes over only the frames of `action`.
    void setDefaultAction(const CharacterActionInfo& action);

    void start();
    void stop();
    void update(int times, double dt) override;
    void dispose() override;

private:
    void endOfAction(LayerCharacter& figure);
    void advance(int times);
    void pauseAtStopFrame();

    Weak<LayerCharacter> character_;
    Ref<CharacterActionInfo> defaultAction_;
    Ref<CharacterActionInfo> currentAction_;
    int currentDir_ = 0;
    int currentStep_ = 0;
    int actionStepLen_ = 0;
    int curDirOffset_ = 0;
    int stopFrameLen_ = 0; // ticks of pause left
    int walkFifths_ = 0;   // fifths of a step gained by walking
    bool actionStart_ = false;
    bool actionComplete_ = false;
    bool drawingSkipped_ = false;
};
