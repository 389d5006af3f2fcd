#pragma once

#include "game/core/common/game.h"

#include <array>

// Careers, sexes and kinds of units.
namespace CareerType {

enum : int { WUSHENG = 1, FEIYU = 2, TIANSHI = 3, INIT_CAREER = 4 }; // 4: not chosen yet
enum : int { MALE = 1, FEMALE = 2 };
enum : int { USER = 1, PARTNER = 2, MONSTER = 3, ROBOT = 4, DUMMY_PARNTER = 5 };

// Returns "" for an unknown career.
std::string_view getNameByCareer(int career);
// Returns the index in the lists of head pictures.
int getHeadByCareerSex(int career, bool male);
// A requirement is a number whose decimal digits are the allowed careers; 0 allows all.
std::vector<std::string_view> getNamesByNeedCareer(int needCareer);
bool checkCareer(int needCareer, int career);

} // namespace CareerType

// Where a figure looks, counter-clockwise on the screen.
namespace DirectType {

enum : int { RIGHT = 1, RIGHT_TOP, TOP, LEFT_TOP, LEFT, LEFT_BOTTOM, BOTTOM, RIGHT_BOTTOM };
// For how many directions an action has frames of its own.
enum : int { DIRECT_1 = 1, DIRECT_2 = 2, DIRECT_5 = 5 };

inline constexpr std::array<int, 8> DIR_ARR{RIGHT, RIGHT_TOP, TOP, LEFT_TOP, LEFT, LEFT_BOTTOM, BOTTOM, RIGHT_BOTTOM};

// 0 points right, positive angles downwards.
double getRadian(Point from, Point to);
double getDegrees(Point from, Point to);
// Returns the direction in which a figure looks from one point to the other. Top, bottom and left cover narrower angles
// than the other directions.
int checkDir(Point from, Point to);
// Returns the degrees clockwise from straight up. Straight up itself gives 360.
int getAbsoluteDegrees(Point from, Point to);
int getRandomDir();
bool isBottom(int dir);
bool isTop(int dir);
bool isLeft(int dir);
bool isRight(int dir);

} // namespace DirectType

namespace VipType {

enum : int { NORMAL = 0, EXPERIENCE_VIP = 1, VIP = 2, BETTERVIP = 3, BESTVIP = 4 };

std::string_view getNameByType(int type);
uint32_t getColorByType(int type);
// Each of these reads a player's flag word.
bool getIsGM(int flags);
bool getIsNewlyGuide(int flags);
int getVipType(int flags);

} // namespace VipType

namespace PlayerActionType {

enum : int { STAND1 = 0, WALK1 = 1, ATTACK1 = 2, BEATTACK1 = 3, DEAD1 = 4 };

} // namespace PlayerActionType

// Games that players play in the spa.
namespace SpaConfig {

enum : int { PLAY_END = 0, PLAY_LABBER = 1, PLAY_COVER = 2, PLAY_ICE = 3 };

} // namespace SpaConfig

// Fixed rules of the game.
namespace PlayerConfig {

enum : int {
    MULTI_DUP_MAX_AWARD_TIMES = 3,
    TRIAL_DUP_MAX_AWARD_TIMES = 1,
    MULTI_ATH_MAX_AWARD_TIMES = 20,
    SKILL_PANEL_TYPE_LEVEL_SPLIT = 32,
    MAX_AWARD_TASK_FREE_FLUSH_TIMES = 2,
    FLUSH_AWARD_TASK_COST = 2,
    FLUSH_TO_ORANGE_COST = 288,
    FLUSH_TO_ORANGE_REMAIN_DAY = 1,
    FINISH_AWARD_TASK_NOW_COST = 5,
    NOT_AUTO_FIND_PATH_MIN_LEVEL = 19, // up to it, quest links offer no transfer
    FREE_TRANSFER_NUM = 3,
    ESCORTS_A_DAY = 3,
    ROB_COLD_TIME = 300, // seconds
    CHAT_PRIVATE_MIN_LEVEL = 15,
    GEM_MIX_SUITE_SHOW_LEVEL = 55
};

} // namespace PlayerConfig
