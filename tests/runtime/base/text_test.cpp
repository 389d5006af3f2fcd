/*
 * Pins down how texts become numbers and back, how they are split into fields, and how they are
 * cut, escaped and decoded. Most cases are edges: empty input, missing fields, broken UTF-8, and
 * characters that take more than one byte, column or UTF-16 unit.
 */
#include "runtime/base/Bytes.h"
#include "runtime/base/numbers.h"
#include "runtime/base/text.h"

#include <cmath>
#include <gtest/gtest.h>

using namespace rt;

TEST(Numbers, ReadsWholeTextsOnly)
{
    // Empty text counts as 0, while text with anything left over after the number is NaN.
    EXPECT_EQ(toNumber(""), 0);
    EXPECT_EQ(toNumber(" \n12.5 "), 12.5);
    EXPECT_EQ(toNumber("0xFF"), 255);
    EXPECT_EQ(toNumber("-.5e1"), -5);
    EXPECT_EQ(toNumber("1E-400"), 0);
    EXPECT_EQ(toNumber("1e400"), INFINITY);
    for (const auto* text : {"12a", "1 2", "inf", "nan", "0x", "0xZZ", "-", "--1", "1e"})
        EXPECT_TRUE(std::isnan(toNumber(text))) << text;
    EXPECT_EQ(leadingNumber("5/10"), 5);
    EXPECT_TRUE(std::isnan(leadingNumber("a5")));
}

TEST(Numbers, CutAndWrapTo32Bits)
{
    EXPECT_EQ(toInt("12.7"), 12);
    EXPECT_EQ(toInt("abc"), 0);
    // Wraps modulo 2^32: 10,000,000,000 less twice 4,294,967,296 leaves 1,410,065,408.
    EXPECT_EQ(toInt("10000000000"), 1410065408);
    EXPECT_EQ(toInt32(-1.9), -1);
    EXPECT_EQ(toInt32(2147483648.0), INT32_MIN);
    // This is -2^32 - 1, and the whole turn falls away.
    EXPECT_EQ(toInt32(-4294967297.0), -1);
    EXPECT_EQ(toInt32(1e300), toInt32(std::fmod(1e300, 4294967296.0)));
    EXPECT_EQ(toInt32(INFINITY), 0);
    EXPECT_EQ(halfDown(7), 3);
    // Rounds towards minus infinity, so -1.5 becomes -2, where a plain integer division would give
    // -1.
    EXPECT_EQ(halfDown(-3), -2);
}

TEST(Numbers, AreWrittenShort)
{
    EXPECT_EQ(numberText(3000.0), "3000");
    EXPECT_EQ(numberText(499.5), "499.5");
    EXPECT_EQ(numberText(0.1 + 0.2), "0.30000000000000004");
    EXPECT_EQ(numberText(123456789012345678.0), "123456789012345680");
    EXPECT_EQ(numberText(-0.0), "0");
    EXPECT_EQ(fixedText(2.5, 2), "2.50");
    EXPECT_EQ(hexText(0x00E900), "e900");
}

TEST(Text, SplitsIntoFields)
{
    EXPECT_EQ(split("", ","), Texts{""});
    EXPECT_EQ(split("a||b|c||", "||"), (Texts{"a", "b|c", ""}));
    // Drops empty fields at both ends but keeps those between others.
    EXPECT_EQ(splitTrimmed(",a,,b,", ","), (Texts{"a", "", "b"}));
    EXPECT_EQ(splitTrimmed("", ","), Texts{});
    EXPECT_EQ(splitTrimmed(",", ","), Texts{});
    EXPECT_EQ(intList(""), std::vector<int>{0});
    EXPECT_TRUE(std::isnan(numberAt({"1"}, 1)));
    EXPECT_EQ(numberAt({""}, 0), 0);
}

TEST(Text, ReadsBraces)
{
    // A run goes from an opening brace to the next closing one, so the second "{" is plain text
    // within the first run. The "{e" is never closed and gives nothing.
    EXPECT_EQ(braceRuns("x{a,{b}c{}d{e"), (Texts{"a,{b", ""}));
    EXPECT_EQ(braceRuns("{}{1}", Empty::skip), Texts{"1"});
    // A third number is ignored and a missing second one is 0.
    EXPECT_EQ(intPairs("{1,2,3},{4}"), (IntPairs{{1, 2}, {4, 0}}));
    // Takes off one character at each end, not one byte: these brackets have three bytes each.
    EXPECT_EQ(inner("【12】"), "12");
    EXPECT_EQ(inner("a"), "");
    EXPECT_EQ(inner("ab"), "");
    // Exact wants just one colon and so drops "b" and "c:2:3". Loose takes both, with an empty
    // value and without the rest, but drops the empty key.
    EXPECT_EQ(keyValues("a:1,b,c:2:3,:4", Pair::exact), (TextPairs{{"a", "1"}, {"", "4"}}));
    EXPECT_EQ(keyValues("a:1,b,c:2:3,:4", Pair::loose), (TextPairs{{"a", "1"}, {"b", ""}, {"c", "2"}}));
}

TEST(Text, CutsByWidth)
{
    EXPECT_EQ(widthUnits("ab中"), 4);
    // The wide character counts 2 and would end at 4, so it is left out whole.
    EXPECT_EQ(cutToWidth("ab中c", 3), "ab");
    EXPECT_EQ(cutToWidth("ab中c", 4), "ab中");
}

TEST(Text, EscapesAndEncodes)
{
    EXPECT_EQ(escapeMarkup("<a href='x'>&\""), "&lt;a href=&apos;x&apos;&gt;&amp;&quot;");
    EXPECT_EQ(encodeComponent("a b/é"), "a%20b%2F%C3%A9");
    // An escaped slash stays escaped, since it would change the structure of the address; broken
    // escapes stay as they are.
    EXPECT_EQ(decodeUri("a%20b%2Fc%zz%"), "a b%2Fc%zz%");
}

TEST(Text, EntersAsValidUtf8)
{
    EXPECT_EQ(cleanUtf8("\xEF\xBB\xBFok"), "ok");
    // The last three bytes spell a surrogate, which UTF-8 forbids, and each is replaced on its
    // own.
    EXPECT_EQ(cleanUtf8("a\xFF\xC3(\xED\xA0\x80"), "a\uFFFD\uFFFD(\uFFFD\uFFFD\uFFFD");
    EXPECT_EQ(cleanUtf8(std::string_view("a\0b", 3)), std::string("a\0b", 3));
    EXPECT_EQ(decode(Bytes(std::string_view("\xC4\xE3")), "GBK"), "你");
    EXPECT_EQ(decode(Bytes(std::string_view("\xE9")), "no such set"), "\uFFFD");
}

TEST(Text, CountsUtf16Units)
{
    EXPECT_EQ(utf16Length("a😀b"), 4U);
    EXPECT_EQ(utf16Cut("a😀b", 1, 3), "😀");
    EXPECT_EQ(utf16Cut("abc", 5, 9), "");
    EXPECT_EQ(utf16Cut("abc", 2, 1), "");
    // Cuts through the surrogate pair, and the half that is left becomes a replacement character.
    EXPECT_EQ(utf16Cut("a😀b", 0, 2), "a\uFFFD");
    EXPECT_EQ(utf8(utf16("中😀")), "中😀");
    EXPECT_EQ(lower("ÀÉÎ ŞABC"), "àéî şabc");
}
