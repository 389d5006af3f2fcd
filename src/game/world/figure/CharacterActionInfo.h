#pragma once

#include "game/core/common/game.h"

#include <vector>

// The animations of a figure: keys of the frame tables in its packages.
namespace CharacterType {

enum : int {
    COMMON_TYPE = -1, // for figures with only one animation, and for effects
    STAND_TYPE = 1,
    WALK_TYPE,
    READY_TYPE,
    HIT_TYPE,
    SIT_TYPE,
    BEHIT_TYPE,
    HITDOWN_TYPE,
    VICTOR_TYPE,
    SKILL_TYPE_1,
    SKILL_TYPE_2,
    SKILL_TYPE_3,
    SPA_PLAY_LABBER,
    SPA_PLAY_COVER,
    HUG,
    BAIT_TANG,
    DONG_FANG,
    MARRY_PARADE,
    KISS,
    WALK_STAND, // moving on a mount on which the rider stands
    JUMP,
    FLY_DOWN,
    STAND_UP,
    SIT_TO_STAND
};

} // namespace CharacterType

// How one animation of a figure is played.
class CharacterActionInfo : public Object {
public:
    enum GhostShadow : int { noGhost = 0, ghostOnLeaving = 1, ghostOnEntering = 2 };

    CharacterActionInfo(int actionType, std::vector<int> frames, int directType, bool stopAtEnd, bool repeat,
                        bool replaceSame, bool clearLastStep)
        : actionType(actionType), frames(std::move(frames)), directType(directType), stopAtEnd(stopAtEnd),
          repeat(repeat), replaceSame(replaceSame), clearLastStep(clearLastStep)
    {
    }

    const int actionType;
    // The package's frame for each step. The list holds one set of steps after the other for the directions. A figure
    // whose package has a frame table writes its own frames here when it is given the action.
    std::vector<int> frames;
    const int directType; // number of sets: 1, 2 or 5
    // What follows the last step: with `repeat` the action begins again; else with `stopAtEnd` the last step stays;
    // else the figure's default action begins.
    bool stopAtEnd;
    const bool repeat;
    const bool replaceSame;
    // The action begins at step 0 even if the one before it hadn't ended.
    const bool clearLastStep;
    // Steps before which the figure pauses, and the ticks of each pause. A step below 0 is counted from the end. Each
    // pause is used once.
    std::vector<int> stopFrames;
    std::vector<int> stopFrameLens;
    int ghostShadow = noGhost;
    // True for a record that all figures share. It is never written to: a figure plays a copy, which is its
    // currentAction().
    bool isConstant = false;

    void addStop(int step, int ticks)
    {
        stopFrames.push_back(step);
        stopFrameLens.push_back(ticks);
    }
    // Whether `action` may take the place of this one while it plays.
    bool canReplace(const CharacterActionInfo& action) const { return replaceSame || action.actionType != actionType; }
};

using ICharacterActionInfo = CharacterActionInfo;
