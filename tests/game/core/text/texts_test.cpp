/*
 * Checks the helpers that turn dates, spans and numbers into text, and the filter that masks words
 * in the chat and refuses them in names. The Calendar tests need no strings and run without a
 * fixture. The Words tests first load a small language table, because unit names, numerals and one
 * refused name prefix come from it. The filter tests then pass their own word lists to setup()
 * before they check a text.
 */
#include "game/core/app/CommonConfig.h"
#include "game/core/common/PerGame.h"
#include "game/core/service/LanguageManager.h"
#include "game/core/text/DateUtil.h"
#include "game/core/text/NumberUtil.h"
#include "game/core/text/WordFilterUtils.h"
#include "support/TimeZone.h"

#include <gtest/gtest.h>

namespace {

// pergame::end() runs after each test. The filter tests depend on it: one expects an empty filter
// at its start and leaves ISDEBUG on.
struct Words : testing::Test {
    Words()
    {
        LanguageManager::setup("qorv.common.point:点\nqorv.common.hour1:时\nqorv.common.minute:分\n"
                               "qorv.common.second:秒\nqorv.common.year:年\nqorv.common.month:月\nqorv.common.day:日\n"
                               "qorv.core.view.tips.tipsItems.BuffTip.lan3:d\n"
                               "qorv.core.view.tips.tipsItems.BuffTip.lan4:h\n"
                               "qorv.core.view.tips.tipsItems.BuffTip.lan5:m\n"
                               "qorv.core.view.tips.tipsItems.BuffTip.lan6:s\n"
                               "qorv.core.utils.MoneyFormatter.lan0:W\nqorv.core.utils.RichTextUtil.lan1:[指导员]\n"
                               "qorv.common.chinaNumbers:零,一,二,三,四,五,六,七,八,九,十\nqorv.common.hundred:百\n"
                               "qorv.common.thousan:千\nqorv.common.tenThousand:万\nqorv.common.hundrenMillion:亿\n");
    }
    ~Words() override { pergame::end(); }
};

// The tuple lets one EXPECT_EQ compare the whole span.
auto fields(const CountDownInfo& span)
{
    return std::tuple(span.days, span.hours, span.minutes, span.seconds, span.millseconds);
}

} // namespace

using namespace DateUtil;

TEST(Calendar, CountsDays)
{
    // Berlin has summer time, so 1 July 00:30 is only 180 days and 23.5 hours after New Year.
    // Dividing elapsed time by 24 hours would give 180, but the day of the year is 181.
    const TimeZone zone(TimeZone::berlin);
    // The month counts from 0 here, so 1 is February, while localTime() takes 1 for January.
    EXPECT_EQ(getDaysInMonth(2012, 1), 29);
    EXPECT_EQ(getDaysInMonth(2013, 11), 31);
    EXPECT_FALSE(isLeapYear(1900));
    EXPECT_EQ(getDayOfTheYear(localTime(2013, 1, 1, 12)), 0);
    EXPECT_EQ(getDayOfTheYear(localTime(2013, 7, 1, 0, 30)), 181);
    // Calendar dates count, not elapsed hours: one hour across midnight is already a day.
    EXPECT_EQ(deltaDay(localTime(2012, 12, 31, 23), localTime(2013, 1, 1)), 1);
    EXPECT_EQ(deltaDay(localTime(2012, 1, 1), localTime(2013, 1, 1)), 366);
    EXPECT_EQ(deltaDay(localTime(2013, 1, 1), localTime(2012, 12, 30)), -2);

    // An unreadable minute becomes 0 and text after the time is ignored, but date and time need
    // three parts each.
    EXPECT_EQ(parseDate("2012-12-01 07:x:09 more"), localTime(2012, 12, 1, 7, 0, 9));
    for (const char* text : {"", "2012-12-01", "2012-12 1:2:3", "2012-12-01 1:2"})
        EXPECT_FALSE(parseDate(text).valid());
}

TEST(Calendar, SplitsSpansExactly)
{
    EXPECT_EQ(fields(getCountDownByHour(0, 57'000)), std::tuple(0, 0, 0, 57, 0));
    // 90'061'012 - 5 leaves 90'061'007 ms, which is 25 h 1 min 1 s 7 ms. The hours don't roll over
    // into days.
    EXPECT_EQ(fields(getCountDownByHour(5, 90'061'012)), std::tuple(0, 25, 1, 1, 7));
    // The same span split by day is 1 day 1 h 1 min 1 s 7 ms. The end lies before the start, so
    // each field is negative.
    EXPECT_EQ(fields(getCountDownByDay(90'061'007, 0)), std::tuple(-1, -1, -1, -1, -7));
}

TEST_F(Words, TellTimes)
{
    const TimeZone zone(TimeZone::berlin);
    // Berlin is one hour ahead of UTC in March, so the cases that pass `true` for UTC give 23:05
    // and 1 March.
    const Date date = localTime(2013, 3, 2, 0, 5, 9) + 456;
    // `ss.s` shows the milliseconds divided by ten, 456 as 45.6. Formats with 秒 drop a zero hour
    // or minute but keep zero seconds. `hh:mm` of a duration gives decimal hours. fillZeros() adds
    // the whole filler until the length is reached: 7, ab7, abab7. toChinese() stops after two
    // units by default, and a unit that is switched off is lost: 86'461 s without minutes is
    // 1d0h1s.
    const std::pair<std::string, const char*> cases[] = {
        {convertToStr(3725.9), "01:02:05"},
        {convertToStr(400'000), "111:06:40"},
        {convertToStr(-3), "00:00:00"},
        {toTimeString(date), "00:05:09"},
        {toTimeString(date, "hh:mm", true), "23:05"},
        {toTimeString(date, "h:m"), "0:5"},
        {toTimeString(date, "h:m:s:ss.s"), "0:5:9:45.6"},
        {toTimeString(date, "h点m分s秒"), "5分9秒"},
        {toTimeString(localTime(2013, 3, 2, 7), "h点m分s秒"), "7点0秒"},
        {toTimeString(date, "?"), "2013-03-02 00:05:09"},
        {toDurTimeString(3'723'456, "hh:mm:ss:ss.s"), "01:02:03:45.6"},
        {toDurTimeString(93'723'456, "h:m:s"), "26:2:3"},
        {toDurTimeString(3'603'000, "h时m分s秒"), "1时3秒"},
        {toDurTimeString(123'000, "h时m分"), "0时2分"},
        {toDurTimeString(5'400'000, "hh:mm"), "1.5"},
        {toDateString(date), "2013-03-02"},
        {toDateString(date, "mm-dd", true), "03-01"},
        {toDateString(date, "yyyy-m-d"), "2013-3-2"},
        {toDateString(date, "yyyy年m月d日"), "2013年3月2日"},
        {fillZeros("7", 4, "ab"), "abab7"},
        {fillZeros("7", 4, ""), "7"},
        {TimeToString::toChinese(3725), "1h2m"},
        {TimeToString::toChinese(86'461), "1d0h"},
        {TimeToString::toChinese(86'461, false, true, 4), "1d0h1s"},
        {TimeToString::toChinese(0), "0s"},
        {TimeToString::toChinese(45, true, false), ""},
    };
    for (const auto& [text, expected] : cases) EXPECT_EQ(text, expected);
}

TEST_F(Words, TellNumbers)
{
    // Zero gives no text, skipped digits give a single 零, and decimals are read digit by digit.
    // The negative number and 1e12 stay in Arabic digits.
    const std::pair<double, const char*> numerals[] = {{0, ""},
                                                       {15, "十五"},
                                                       {20, "二十"},
                                                       {101, "一百零一"},
                                                       {110, "一百十"},
                                                       {1010, "一千零十"},
                                                       {10'001, "一万零一"},
                                                       {1e8, "一亿"},
                                                       {100'000'001, "一亿零一"},
                                                       {0.5, "零点五"},
                                                       {3.14, "三点一四"},
                                                       {-4, "-4"},
                                                       {1e12, "1000000000000"}};
    for (const auto& [number, text] : numerals) EXPECT_EQ(NumberUtil::arabicToChinese(number), text);
    // Characters are converted one by one, and the x counts as 0.
    EXPECT_EQ(NumberUtil::arabicToChineseSimple("2x14"), "二零一四");

    // The amount is cut to whole ten-thousands, not rounded.
    EXPECT_EQ(MoneyFormatter::format(129'999), "12W");
    EXPECT_EQ(MoneyFormatter::format(99'999), "99999");
    // With 0 as the second argument even a zero amount is shortened.
    EXPECT_EQ(MoneyFormatter::format(0, 0), "0W");
}

TEST_F(Words, AreMaskedInTheChat)
{
    EXPECT_EQ(WordFilterUtils::filterWords(" So  BAD "), " So  BAD ");
    // The empty entry between the two commas must not match anything.
    WordFilterUtils::setup({"", "Bad,,坏蛋,a b,😈,ação"});
    // The search ignores case and spaces, and spaces before or inside a match vanish. Stars count
    // UTF-16 units, so 😈 gives two. İ can grow in lower case, which must not shift the stars.
    const std::pair<const char*, const char*> cases[] = {{"You are BAD", "You are***"}, {"b a d guy ", "*** guy "},
                                                         {"badminton", "***minton"},    {"你是 坏 蛋!", "你是**!"},
                                                         {"a b * c", "a b * c"},        {"😀😈 AÇÃO", "😀******"},
                                                         {"İİ bad x", "İİ*** x"},       {"$bad", "$***"}};
    for (const auto& [text, masked] : cases) EXPECT_EQ(WordFilterUtils::filterWords(text), masked);
    config().ISDEBUG = true;
    EXPECT_EQ(WordFilterUtils::filterWords("$bad"), "$bad");
}

TEST_F(Words, AreNotMaskedInTheNumbersOfTokens)
{
    WordFilterUtils::setup({"", "64,bad"});
    // A closed {I…} token keeps its numbers. In a closed {N…} token the name is masked but the
    // number after the dash stays. Without the closing brace or the letter, the text is masked as
    // usual.
    const std::pair<const char*, const char*> cases[] = {{"{I64-7-1640-0}64", "{I64-7-1640-0}**"},
                                                         {"{Nbad-bad64-64-40", "{N***-*****-**-40"},
                                                         {"6 {N64bad-64}", "6 {N*****-64}"},
                                                         {"{64-64} 4}", "{**-**} 4}"}};
    for (const auto& [text, masked] : cases) EXPECT_EQ(WordFilterUtils::filterWords(text), masked);
}

TEST_F(Words, AreRefusedInNames)
{
    // The first list counts only for creating a role, the second for both checks. The trailing
    // commas must not refuse every name.
    WordFilterUtils::setup({"king,", "bad,坏蛋,"});
    // Renaming looks past - and ·, creating doesn't. Unlike the chat, both checks respect case,
    // and both refuse [GM] at the start but not at the end.
    const struct {
        const char* name;
        bool rename;
        bool create;
    } cases[] = {{"Lin", true, true},     {"xbadx", false, false},     {"b-a-d", false, true}, {"坏·蛋", false, true},
                 {"BAD", true, true},     {"viking", true, false},     {"a@b", true, false},   {"a\\b", true, false},
                 {"[GM]a", false, false}, {"[指导员]a", false, false}, {"a[GM]", true, true},  {"{F1}", false, false}};
    for (const auto& c : cases) {
        EXPECT_EQ(WordFilterUtils::checkNameAllow(c.name), c.rename) << c.name;
        EXPECT_EQ(WordFilterUtils::checkCreateRoleNameAllow(c.name), c.create) << c.name;
    }
    // A Chinese character counts as 2, and the character that crosses the limit is kept: 11 + 2 =
    // 13 for a limit of 12.
    EXPECT_EQ(WordFilterUtils::getLenString("abcdefghijk中x", 12), "abcdefghijk中");
    EXPECT_EQ(WordFilterUtils::getLenString("中文字", 4), "中文");
    EXPECT_EQ(WordFilterUtils::getLenString("ab", 4), "ab");
}
