/*
 * Turns careers, directions and flag words into names, indexes and classes. The functions keep no
 * state and rely on the numbering of the enums: careers index tables directly, and the side tests
 * compare ranges of direction numbers.
 */
#include "game/core/common/characters.h"

#include "game/core/common/Geometry.h"
#include "runtime/base/clock.h"

namespace CareerType {

std::string_view getNameByCareer(int career)
{
    constexpr std::string_view names[] = {"武圣", "飞羽", "天师", "天尊"};
    return career >= WUSHENG && career <= INIT_CAREER ? names[career - 1] : "";
}

int getHeadByCareerSex(int career, bool male)
{
    if (career == INIT_CAREER) return 6;
    // Careers take pairs, male first: career 3 female gives 2 * 2 + 1 = 5. An unknown career gets
    // 0, the same head as a male of career 1.
    return career >= WUSHENG && career <= TIANSHI ? 2 * (career - 1) + (male ? 0 : 1) : 0;
}

std::vector<std::string_view> getNamesByNeedCareer(int needCareer)
{
    std::vector<std::string_view> names;
    // 0 becomes "123", so INIT_CAREER isn't listed; 13 gives the names of careers 1 and 3.
    for (const char digit : needCareer == 0 ? std::string("123") : std::to_string(needCareer))
        names.push_back(getNameByCareer(digit - '0'));
    return names;
}

bool checkCareer(int needCareer, int career)
{
    // Searching the digits works because careers have one digit: 13 admits 1 and 3 but not 2.
    return needCareer == 0 || std::to_string(needCareer).find(std::to_string(career)) != std::string::npos;
}

} // namespace CareerType

namespace DirectType {

double getRadian(Point from, Point to)
{
    return Geometry::getRadian(from, to);
}

double getDegrees(Point from, Point to)
{
    return Geometry::getDegrees(from, to);
}

int checkDir(Point from, Point to)
{
    const double t = getDegrees(from, to);
    if (t > -105 && t < -75) return TOP;
    if (t >= -75 && t <= -25) return RIGHT_TOP;
    if (t > -25 && t < 25) return RIGHT;
    if (t >= 25 && t <= 75) return RIGHT_BOTTOM;
    if (t > 75 && t < 105) return BOTTOM;
    if (t >= 105 && t <= 165) return LEFT_BOTTOM;
    // Left lies where the angle jumps from 180 to -180, so it needs both tests. What remains is
    // -165 to -105, the upper left.
    return t > 165 || t < -165 ? LEFT : LEFT_TOP;
}

int getAbsoluteDegrees(Point from, Point to)
{
    const double t = getDegrees(from, to);
    // Right is 0 and gives 90; upper left is -135 and gives 450 - 135 = 315. The fraction is cut
    // off.
    return static_cast<int>(t > -90 ? 90 + t : 450 + t);
}

int getRandomDir()
{
    // rt::random() has to stay below 1, or the index would reach 8, past the end.
    return DIR_ARR[static_cast<size_t>(rt::random() * DIR_ARR.size())];
}

bool isBottom(int dir)
{
    return dir >= LEFT_BOTTOM && dir <= RIGHT_BOTTOM;
}

bool isTop(int dir)
{
    return dir >= RIGHT_TOP && dir <= LEFT_TOP;
}

bool isLeft(int dir)
{
    return dir >= LEFT_TOP && dir <= LEFT_BOTTOM;
}

bool isRight(int dir)
{
    // The right side is 8, 1 and 2, which wraps around the numbering, so no range test works here.
    return dir == RIGHT || dir == RIGHT_TOP || dir == RIGHT_BOTTOM;
}

} // namespace DirectType

namespace VipType {

std::string_view getNameByType(int type)
{
    constexpr std::string_view names[] = {"非VIP", "体验VIP", "白银VIP", "黄金VIP", "至尊VIP"};
    return type >= NORMAL && type <= BESTVIP ? names[type] : "";
}

uint32_t getColorByType(int type)
{
    switch (type) {
    case VIP:
        return 0x4EFF00;
    case BETTERVIP:
        return 0x00A1FE;
    case BESTVIP:
        return 0xFF00F9;
    default:
        return 0xFFFFFF;
    }
}

bool getIsGM(int flags)
{
    return (flags & 2) != 0;
}

bool getIsNewlyGuide(int flags)
{
    return (flags & 1) != 0;
}

int getVipType(int flags)
{
    // The lowest set bit wins: 12 holds both 4 and 8 and gives EXPERIENCE_VIP.
    return flags & 4 ? EXPERIENCE_VIP : flags & 8 ? VIP : flags & 16 ? BETTERVIP : NORMAL;
}

} // namespace VipType
