#pragma once

#include <string_view>

namespace SkillPhraseType {

enum : int { CHARGE_PHRASE, ATTACK_PHRASE, RETREAT_PHRASE };

} // namespace SkillPhraseType

// How a fighter moves in each phase.
namespace SkillActionType {

enum : int {
    CHARGE_STAND_AND_CAST,
    CHARGE_RUN_INTO_TARGET_FACE,
    CHARGE_RUN_INTO_CROWD_FACE,
    CHARGE_VANISH_TO_TARGET_FACE,
    CHARGE_VANISH_TO_CORWD_FACE,
    CHARGE_VANISH
};
enum : int { ATTACK_NOT_MOVE, ATTACK_MOVE_TO_TARGET, ATTACK_MOVE_TO_CROWND_FACE };
enum : int { RETREAT_STAND, RETREAT_RUN_BACK, RETREAT_VANISH_BACK };

} // namespace SkillActionType

// Keys of an attack's "esoteric" parameters.
namespace SkillParamType {

inline constexpr std::string_view PAUSE_FRAME = "pauseFrame";
inline constexpr std::string_view PROFILE_ID = "profileId";
inline constexpr std::string_view RESUME_EFFECT_ID = "resumeEffectId";
inline constexpr std::string_view X_OFFSET = "xOffset";
inline constexpr std::string_view Y_OFFSET = "yOffset";
inline constexpr std::string_view SCALE = "scale";

} // namespace SkillParamType

namespace SkillEffectType {

// How an effect is placed.
enum : int {
    CLOSE_BODY = 1,
    Y_CALIBRATION,
    P2P_ROTATION,
    P2P_ROTATION_BULLET,
    X_CALIBRATION,
    P2P_ROTATION_DOUBLE_KEY,
    FULL_SCREEN,
    SCALE_AND_MOVE,
    COPY_ROUND,
    CLOSE_BODY_HUGE,
    MOVIE_CLIP,
    NON_AIM_X_CALIBRATION,
    SCENE_POS_DECORATOR,
    FULL_SCREEN_Y_CALIBRATION,
    OUT_LAYER_CLOSE_BODY
};

// Feature bits: each but SF_IS_MOVE_SMOOTH gives an effect one operation.
enum : unsigned {
    SF_IS_ROTATE = 1,
    SF_IS_XSCALE = 2,
    SF_IS_YSCALE = 4,
    SF_IS_PIN_TARGET_X = 8,
    SF_IS_PIN_TARGET_Y = 16,
    SF_IS_MOVE_SMOOTH = 32,
    SF_IS_Y_CALIBRATION = 64,
    SF_IS_X_CALIBRATION = 128,
    SF_IS_Y_DEFLECTION = 256,
    SF_IS_X_DEFLECTION = 512
};
// What a scaled picture keeps: its middle (vertical), its lower edge (horizontal), or both.
enum : unsigned { SC_IS_VERTICAL = 1, SC_IS_HORIZONTAL = 2, SC_IS_MIDDLE = 4 };

// Words of the extra parameters that chain effects.
inline constexpr std::string_view CONNECT = "connect";
inline constexpr std::string_view END = "end";
inline constexpr std::string_view COPY = "copy";
inline constexpr std::string_view FORMAT = "format";
inline constexpr std::string_view CONNECT_SERIES = "series";
inline constexpr std::string_view CONNECT_PARALLEL = "parallel";
inline constexpr std::string_view CYCLE_AND_VOLLY = "cycle_volly";
inline constexpr std::string_view EVERY_ROW = "every_row";

} // namespace SkillEffectType

// Sent on the record of an attack, with the data "pauseFrame".
namespace BattleActionEvent {

inline constexpr std::string_view EXTRA_ACTION = "actionPause";

} // namespace BattleActionEvent

namespace BattleEffectEvent {

inline constexpr std::string_view PLAY_NEXT = "playNext";

} // namespace BattleEffectEvent
