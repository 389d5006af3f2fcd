/*
 * Names the numbers and texts by which effects, art layers and drag results are told apart. There
 * is no state here, just compile-time constants and constexpr functions. The functions build
 * effect ids by adding a career and a layer or sex to a base, so those inputs have to stay small
 * or the results run into each other. The enums are unscoped with int as their base, so a value
 * passes as a plain int and the compiler doesn't notice one from the wrong group.
 */
#pragma once

#include <string_view>

// Effects that the program plays by number: ids of MovieTemplateList.
namespace EffectType {

// Some names share a number, which an enum allows, but two such names can't both be case labels of
// one switch, and the number alone doesn't tell which name was meant.
enum : int {
    TASK_EFFECT = 101,
    DOOR_EFFECT = 103,
    SIT_EFFECT = 104,
    UPGRADE_EFFECT = 800018,
    DOUBLE_EFFECT = 800010,
    RIDE_CRITICAL_EFFECT = 800023,
    SElECT_EFFECT = 800042,
    TASK_ACCEPT_EFFECT = 291005,
    TASK_SUBMIT_EFFECT = 291006,
    CLICK_FLOOR = 800016,
    ITEM_LOADING = 800019,
    COPY_COLLECT = 113,
    COPY_COLLECT_COMPLETE = 114,
    WAVE_EFFECT = 117,
    WATER_EFFECT = 118,
    HAS_TASK_SUBMIT = 291001,
    HAS_TASK_ACCEPT = 291003,
    BLOOD_POOL_EFFECT = 290051,
    BLOOD_LINE_EFFECT = 290052,
    FURY_POOL_EFFECT = 290061,
    CAST_EFFECT = 290070,
    EX_CAST_EFFECT = 290071,
    FURT_LINE_EFFECT = 290062,
    ENEMY_AIM = 290021,
    FRIENDLT_AIM = 290022,
    HAVE_MAILS = 800012,
    EQUIP_MIX_1 = 800001,
    EQUIP_MIX_2 = 800006,
    EQUIP_MIX_ROLE_CELL = 800046,
    GEM_MIX = 800002,
    MULTI_ATH_READY = 800007,
    // Shares 800012 with HAVE_MAILS, so a changed template under that id shows for both names.
    CUL_ITEM_SELECT = 800012,
    CUL_CRI_1 = 200002,
    CUL_CRI_2 = 200003,
    COPPER_DUP_TOUGH_GOLD = 200005,
    FIRST_CHARGE = 750001,
    FIRST_CHARGE_PANEL = 750002,
    FIRST_CHARGE_BTN = 107200,
    DOUBLESIT_BTN = 800048,
    GEM_REFINE = 107201,
    GIFT_UP = 800003,
    SIT_EFFECT_1 = 800008,
    SIT_EFFECT_2 = 800009,
    DOUBLE_SIT_EFFECT_UP = 800040,
    DOUBLE_SIT_EFFECT_DOWN = 800041,
    PLAY_ICE_BALL = 800045,
    PLAY_WATER = 162402,
    SWIM_FEMALE = 162400,
    SWIM_MALE = 162401,
    // Shares 800003 with GIFT_UP.
    EQUIP_STRENGTH = 800003,
    ACTIVITY_ICON_EFFECT = 800013,
    SKILL_EFFECT = 803031,
    // Also the base of getEsotricProfileId(), so a new value here moves those results too.
    ESOTRIC_BG = 100,
    ESOTRIC_LOWER = 30000,
    ESOTRIC_UPPER = 10000,
    ESOTRIC_PROFILE = 20000,
    ESOTRIC_MASK = 100000,
    // Equal to ESOTRIC_PROFILE but independent of it: getEsotricProfileII() builds on the other
    // one.
    ESOTRIC_LINE = 20000,
    guideTipBigArrow = 66001,
    guideTipSmallArrow = 66002,
    PLANT_RIPE_EFFECT = 32001,
    FIGHTING_EFFECT = 290041,
    SKILL_BAR_CELL_CLICK_EFFECT = 5000,
    SKILL_BAR_CELL_COOL_DOWN = 5001,
    RECENT_TARGET_EFFECT = 800050,
    MYSTERY_PLACE_MONSTER_MIDDLE = 800062,
    MYSTERY_PLACE_MONSTER_HIGH = 800063,
    MOSNTER_DISAPEAR_EFFECT = 800051,
    BOOM_EFFECT = 800053,
    ASSAULT_SUMMON_EFFECT = 55160101,
    SKY_PALACE_EFFECT = 800061,
    SKY_PALACE_WEAPON_EFFECT = 800172,
    HONOR_COMBINE_EFFECT = 801401,
    HONOR_STAR_UP_EFFECT = 801402,
    PROPHET_BUTTON_EFFECT = 800064,
    GOD_START_BUTTON_EFFECT = 801411,
    TREASURE_MAP_EFFECT = 441212,
    SABEAST_AWAKE_CORE = 441219,
    SABEAST_AWAKE_BALL_ALREADY = 441214,
    SABEAST_AWAKE_BALL_ABLE = 441213,
    SABEAST_AWAKE_BALL_START = 441215,
    SABEAST_AWAKE_FINAL_START = 441218,
    SABEAST_AWAKE_FINAL_ALREADY = 441217,
    SABEAST_AWAKE_FINAL_ABLE = 441216,
    SABEAST_APTITUDE_SUCESS = 803036,
};

// The upper (1) and the lower part (2) of a career's cast effect.
constexpr int getSpellEffect(int career, int layer)
{
    // Career 3 in the lower part gives (290010 + 2) * 100 + 3 = 29001203. A career has to stay
    // below 100: 100 in layer 1 would give 29001200, which lies in the range of layer 2.
    return (290010 + layer) * 100 + career;
}
constexpr int getEsotricProfileId(int career, int sex)
{
    // Careers 1 to 3 with sexes 1 and 2 give 111, 112, 121, 122, 131 and 132. These fall between
    // the fixed ids above; a sex of 3 with career 1 would already hit COPY_COLLECT, 113.
    return ESOTRIC_BG + career * 10 + sex;
}
constexpr int getEsotricProfileII(int career, int sex)
{
    // Career 2 and sex 1 give 20021, which is 19900 above the id from getEsotricProfileId() for
    // the same figure.
    return ESOTRIC_PROFILE + career * 10 + sex;
}

} // namespace EffectType

// What an effect does with its art when it ends.
namespace EffectClearType {

enum : int {
    NORMAL_EFFECT = 1, // gives it back
    BATTLE_EFFECT = 2  // keeps it until its owner clears it
};

} // namespace EffectClearType

// Kinds of figure and art layers. The text is also the name of that layer's art file in a figure's folder.
namespace LayerType {

inline constexpr std::string_view ICON = "icon";
// LayerInfo::getTotalFrames() compares with this text as a literal of its own and answers 80
// frames for it, 0 for other layers. A change here alone would turn the 80 into 0.
inline constexpr std::string_view SCENE_PLAYER = "scenePlayer";
inline constexpr std::string_view SHOW_PLAYER = "showPlayer";
inline constexpr std::string_view BATTLE_SCENE_PLAYER = "battleScenePlayer";
inline constexpr std::string_view BATTLE_SCENE_MONSTER = "battleSceneMonster";
inline constexpr std::string_view SCENE_MOUNTS = "sceneMount";
// The text can differ from the constant's name, as here, so a file name has to come from the
// value.
inline constexpr std::string_view SCENE_MONSTER = "monsterCharacter";
inline constexpr std::string_view SCENE_WORLDBOSS = "sceneWorldBoss";
inline constexpr std::string_view SCENE_NPC = "sceneNpc";
inline constexpr std::string_view SCENE_ICON = "sceneIcon";
inline constexpr std::string_view SKILL_ICON = "skillIcon";
inline constexpr std::string_view BUFF_ICON = "buffIcon";
inline constexpr std::string_view STORE_ICON = "shopIcon";
inline constexpr std::string_view EFFECT = "effect";
inline constexpr std::string_view SCENE_SIT = "sceneSit";
inline constexpr std::string_view COLLECT = "collect";
inline constexpr std::string_view FACE = "face";
inline constexpr std::string_view CAR = "carCharacter";
inline constexpr std::string_view CAR_ICON = "carIcon";
inline constexpr std::string_view SPA = "spa";
inline constexpr std::string_view SWIM = "swim";
inline constexpr std::string_view SPA_PLAY = "spaPlay";
inline constexpr std::string_view SCENE_PARTNER = "scenePartner";
inline constexpr std::string_view BATTLE_PARTNER = "battleScenePartner";
inline constexpr std::string_view SHOW_PARTNER = "showPartner";
inline constexpr std::string_view TIPS_ICON = "tipsIcon";
inline constexpr std::string_view BODY_ICON = "bodyIcon";
inline constexpr std::string_view HEAD_ICON = "headIcon";
inline constexpr std::string_view ACTIVITY_ICON = "activityIcon";
inline constexpr std::string_view MARRY_PLAYER = "marryPlayer";
inline constexpr std::string_view SCENE_EFF = "sceneEff";

} // namespace LayerType

// How a drag ended; what a drop target answers.
namespace DragActionType {

enum : int {
    UNDRAG = 0, // nothing has happened yet; a target refuses with it
    NONE = 1,   // released where nothing accepts
    ONSELF = 2,
    DRAGIN = 3,
    TOROLE = 4,
    TORIDEEQUIP = 5,
    TORIDEBAG = 6,
    TORIDEBEAD = 7
};

} // namespace DragActionType
