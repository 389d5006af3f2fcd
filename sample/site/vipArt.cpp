/*
 * Adds three VIP badges, one for each colour, to the package it is given. The grade rises before
 * it is used, so the names run from VIPIcon1Asset to VIPIcon3Asset.
 */
#include "site/site.h"

using namespace paint;

void addVipBadges(PackageWriter& package)
{
    constexpr uint32_t silver = 0x8A97A8;
    constexpr Rect area{0, 0, 40, 20};
    int grade = 0;
    for (const uint32_t color : {silver, darker(gold, 0.15), red}) {
        const auto draw = [&](Container& c) {
            board(shape(c), area, color, 6);
            text(c, area, "VIP", 13);
        };
        package.picture("VIPIcon" + std::to_string(++grade) + "Asset", *picture(area.width, area.height, draw));
    }
}
