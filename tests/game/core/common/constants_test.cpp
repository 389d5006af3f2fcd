/*
 * Checks the fixed tables and number rules for items, careers, directions, VIP flags, money and
 * effects. They are plain functions of their arguments and need no game; only the random direction
 * takes its number from a source that the test replaces. Many cases stand right at the edge of a
 * range or outside it, where a fallback is returned.
 */
#include "game/core/common/characters.h"
#include "game/core/common/types/CategoryType.h"
#include "game/core/common/types/EffectType.h"
#include "game/core/common/types/MoneyType.h"
#include "game/core/common/types/PropertyType.h"
#include "runtime/base/clock.h"

#include <cmath>
#include <gtest/gtest.h>
#include <numbers>

TEST(CategoryType, SortsItemsByTheirNumbers)
{
    // The steps are uneven: 200 still belongs to kind 1, but 300 already to kind 3.
    const std::pair<int, unsigned> gems[] = {{-1, 0}, {0, 1}, {200, 1}, {201, 2}, {299, 2}, {300, 3}};
    for (const auto& [subCategory, kind] : gems) EXPECT_EQ(CategoryType::getGemType(subCategory), kind) << subCategory;
    EXPECT_TRUE(CategoryType::isWeapon(20) && !CategoryType::isWeapon(21) && CategoryType::isCloth(27));
    EXPECT_TRUE(CategoryType::getCanMoveSkillBar(209) && !CategoryType::getCanMoveSkillBar(210));
    EXPECT_TRUE(CategoryType::isHpDrup(207) && CategoryType::isMpDrup(208) && !CategoryType::isHpDrup(208));
}

TEST(CategoryType, KnowsTheLooksOfQualities)
{
    EXPECT_EQ(CategoryType::getQualityColor(0), 0x7F7F7FU);
    EXPECT_EQ(std::get<GlowFilter>(CategoryType::getGlowByQuality(0)).color, 0xFFFFFFU);
    EXPECT_EQ(CategoryType::getQualityColorString(2), "00e900");
    for (const int unknown : {-1, 7}) EXPECT_EQ(CategoryType::getQualityColorName(unknown), "白色");
}

TEST(CategoryType, WritesCountsAndRunes)
{
    EXPECT_EQ(CategoryType::getCellSubCount(99999), "99999");
    // Counts are written out up to at least 99999. Larger ones are cut to whole ten thousands, not
    // rounded: 123456 gives 12.
    EXPECT_EQ(CategoryType::getCellSubCount(123456), "12万");
    // The number is added to 4310000; zero and negative numbers have no rune and give 0.
    EXPECT_EQ(CategoryType::getProtectionRune(12), 4310012);
    EXPECT_EQ(CategoryType::getProtectionRune(0), 0);
    EXPECT_EQ(CategoryType::getProtectionRune(-3), 0);
}

TEST(CareerType, ReadsRequirementsByDigit)
{
    EXPECT_TRUE(CareerType::checkCareer(0, 9));
    // Each decimal digit names a career that is admitted, so 13 admits 1 and 3 but not 2. A
    // requirement of 0 admits all.
    EXPECT_TRUE(CareerType::checkCareer(13, 3));
    EXPECT_FALSE(CareerType::checkCareer(13, 2));
    EXPECT_EQ(CareerType::getNamesByNeedCareer(31), (std::vector<std::string_view>{"天师", "武圣"}));
    EXPECT_EQ(CareerType::getNamesByNeedCareer(0).size(), 3U);
    EXPECT_EQ(CareerType::getHeadByCareerSex(2, false), 3);
    EXPECT_EQ(CareerType::getHeadByCareerSex(4, false), 6);
    EXPECT_EQ(CareerType::getHeadByCareerSex(7, true), 0);
}

TEST(DirectType, FindsTheSectorOfAWay)
{
    using namespace DirectType;
    // y grows downwards, so -90 degrees is up. The sectors aren't equal: LEFT_BOTTOM holds both
    // 106 and 164 degrees, more than an eighth of the circle, and LEFT begins by 166.
    const std::pair<double, int> sectors[] = {
        {-90, TOP},         {-74, RIGHT_TOP},   {-26, RIGHT_TOP}, {0, RIGHT},  {26, RIGHT_BOTTOM}, {90, BOTTOM},
        {106, LEFT_BOTTOM}, {164, LEFT_BOTTOM}, {166, LEFT},      {180, LEFT}, {-166, LEFT},       {-120, LEFT_TOP}};
    for (const auto& [degrees, direction] : sectors) {
        const double angle = degrees * std::numbers::pi / 180;
        EXPECT_EQ(checkDir({5, 5}, {5 + std::cos(angle), 5 + std::sin(angle)}), direction) << degrees;
    }
    EXPECT_EQ(checkDir({1, 1}, {1, 1}), RIGHT);
    // These degrees run clockwise from the top, which itself is 360 and not 0.
    EXPECT_EQ(getAbsoluteDegrees({}, {0, -10}), 360);
    EXPECT_EQ(getAbsoluteDegrees({}, {10, 0}), 90);
    EXPECT_EQ(getAbsoluteDegrees({}, {-10, 0}), 270);
    // A number just below 1 must still pick one of the directions.
    const FakeRandom highest{0.999};
    EXPECT_EQ(getRandomDir(), RIGHT_BOTTOM);
}

TEST(VipType, ReadsFlagWords)
{
    // 4 and 8 are separate bits, yet together they give a single type. Bit 2 is no type of VIP but
    // marks a GM.
    EXPECT_EQ(VipType::getVipType(4 + 8), 1);
    EXPECT_EQ(VipType::getVipType(16), 3);
    EXPECT_EQ(VipType::getVipType(2), 0);
    EXPECT_TRUE(VipType::getIsGM(2));
    EXPECT_EQ(VipType::getNameByType(5), "");
}

TEST(MoneyType, NamesWhatIsMoney)
{
    EXPECT_EQ(MoneyType::getNameByType(1), "铜钱");
    // Numbers without an entry give an empty name, and events without a colour of their own give
    // "FFFFFF".
    EXPECT_EQ(MoneyType::getNameByType(12), "");
    EXPECT_EQ(MoneyType::getEventColor(3), "FE4E00");
    EXPECT_EQ(MoneyType::getEventColor(99), "FFFFFF");
    EXPECT_EQ(PropertyType::getKeyByType(16), "rate");
    EXPECT_EQ(PropertyType::getKeyByType(1), "");
    EXPECT_EQ(EffectType::getSpellEffect(1, 2), 29001201);
    EXPECT_EQ(EffectType::getEsotricProfileId(2, 1), 121);
}
