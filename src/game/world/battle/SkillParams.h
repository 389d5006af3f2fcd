#pragma once

#include "game/core/common/game.h"
#include "runtime/base/text.h"
#include "runtime/display/ColorTransform.h"
#include "runtime/display/Filter.h"

#include <map>
#include <optional>

// These classes read the small texts inside a skill's row. Frames are ticks from the start of the action. What is
// malformed keeps its default.

class BaseMove;

// How the screen darkens.
struct SkillBlackParamInfo {
    int type = -1;
    uint32_t color = 0;
    double alpha = 1;
    int frames = 0;
    int delayEase = 0;
    int delayBlack = 0;
    bool needBlack = false;

    // Reads the fields from `type` to `delayBlack` in this order, the colour in hexadecimal. A text with more or fewer
    // changes nothing.
    void parse(std::string_view text);
    int totalEaseOutFrame() const;
};

// How the screen shakes, darkens and zooms, frame by frame.
struct SkillShakeParamInfo {
    static const SkillShakeParamInfo DefaultShakeParam;

    std::vector<double> shakeFrames;
    std::map<int, SkillBlackParamInfo> blackDic;
    std::map<int, double> zoomDic;
    bool dontShakeEffect = false;

    // Reads "[offset,…${frame,colour,alpha}…${frame,zoom}…$flag]".
    void parse(std::string_view text);
    // These return −1 when there is no entry.
    int finalBlackFrame() const { return blackDic.empty() ? -1 : blackDic.rbegin()->first; }
    int finalZoomFrame() const { return zoomDic.empty() ? -1 : zoomDic.rbegin()->first; }
};

// The afterimage of an attack. Times are milliseconds.
struct ActionRoleBlurParam {
    bool apply = false;
    int startFrame = 0;
    int endFrame = -1; // −1: the end of the figure's animation
    std::optional<Filter> blurFilter;
    int delayTime = 80;     // between two copies
    int frameFix = 9999;    // a longer jump, in pixels, is filled with copies
    int transformTime = 40; // between two steps of fading
    int offTime = 500;
    ColorTransform colorTransform;

    // The values are apply, startFrame, endFrame, delayTime, frameFix, offTime, transformTime (for these 0 is the
    // default), the factors of red, green, blue and alpha, and the blur as a power of 2.
    void parseParams(const std::vector<double>& values);
};

// The parameters of one phase: "key:value,key:item|item".
class SkillActionParamInfo {
public:
    static constexpr int NEVER = 9999;
    static constexpr std::array<double, 3> DEFAULT_MOVE_SPEED{35, 6, 60}; // by phase

    struct VanishFrames {
        int hide = NEVER;
        int show = NEVER;
    };
    // The figure holds its pose at the stop frame for `stopLength` ticks while it moves; the move is over at the end
    // frame.
    struct ActionMove {
        enum Type : int { NONE, LINE, CURVE };

        int type = NONE;
        int stopFrame = NEVER;
        int stopLength = 0;
        int endFrame = NEVER;
    };

    explicit SkillActionParamInfo(int phase) : phase_(phase) {}

    void parse(std::string_view text);

    double getMoveSpeed() const;
    Point getMoveOffset() const;
    VanishFrames getVanishFrames() const;
    ActionMove getActionMove() const;
    // Returns a move that waits at `from` until the stop frame and then goes to `to`; nullptr for an attack without a
    // move.
    Ref<BaseMove> getActionMoveFomula(Point from, Point to) const;
    // The keys are those of SkillParamType. A key without a value is not-a-number.
    std::map<std::string, double, std::less<>> getEsotericParam() const;
    ActionRoleBlurParam getRoleBlur() const;

private:
    // Returns the parts of the key's value, none for an absent key.
    Texts items(std::string_view key) const;

    int phase_;
    std::map<std::string, std::string, std::less<>> values_;
};
