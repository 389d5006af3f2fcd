/*
 * Checks the basic readers and writers of bytes, dates, JSON and XML, mostly by round trips and by
 * input that must be refused with an exception. It also replaces clock_gettime() for the whole
 * test program, so that one test can let the machine seem to sleep. The tests share nothing but
 * that pretended sleep, which has to be zero again when its test ends.
 */
#include "runtime/base/Bytes.h"
#include "runtime/base/Date.h"
#include "runtime/base/Json.h"
#include "runtime/base/Xml.h"
#include "runtime/base/clock.h"
#include "runtime/base/dates.h"

#include <ctime>
#include <gtest/gtest.h>
#include <sys/syscall.h>
#include <unistd.h>

using namespace rt;

namespace {

time_t secondsSlept = 0;

} // namespace

// Tells the time on a machine that has slept: one of its clocks stood still.
extern "C" int clock_gettime(clockid_t clock, timespec* time) noexcept
{
    // Asks the kernel directly, since a call by name would come back to this function.
    const auto result = static_cast<int>(syscall(SYS_clock_gettime, clock, time));
    // CLOCK_MONOTONIC alone stands still, so code that reads it misses the sleep.
    if (clock != CLOCK_MONOTONIC) time->tv_sec += secondsSlept;
    return result;
}

TEST(Bytes, ReadWhatWasWritten)
{
    for (const Endian endian : {Endian::big, Endian::little}) {
        ByteWriter out(endian);
        out.i8(-2);
        // Has the top bit set: written as signed, it must come back unchanged as unsigned.
        out.i16(0x8001);
        out.i64(-5000000000);
        out.f32(1.5F);
        out.text("é中");
        ByteReader in(out.take(), endian);
        EXPECT_EQ(in.i8(), -2);
        EXPECT_EQ(in.u16(), 0x8001);
        EXPECT_EQ(in.i64(), -5000000000);
        EXPECT_EQ(in.f32(), 1.5F);
        EXPECT_EQ(in.text(), "é中");
        EXPECT_EQ(in.available(), 0U);
    }
}

TEST(Bytes, ReadNothingPastTheEnd)
{
    // The length 0, 5 promises five bytes of text, but only two follow. The failed read must leave
    // the position at 0, so that i16() can still read the 5.
    ByteReader in(Bytes(std::vector<uint8_t>{0, 5, 'a', 'b'}));
    EXPECT_THROW(in.text(), EndOfData);
    EXPECT_EQ(in.position(), 0U);
    EXPECT_THROW(in.i64(), EndOfData);
    EXPECT_EQ(in.i16(), 5);
    EXPECT_THROW(in.need(3), EndOfData);
    EXPECT_THROW(in.need(-1), EndOfData);
    // Count times size would overflow 64 bits and must not pass as a small number.
    EXPECT_THROW(in.need(INT64_MAX, 8), EndOfData);
    EXPECT_NO_THROW(in.need(1, 2));
    // The length of a text has 16 bits, so 65535 bytes are the most it can tell.
    EXPECT_THROW(ByteWriter().text(std::string(65536, 'x')), Error);
}

TEST(Bytes, InflateOnlySoundDataBelowTheCeiling)
{
    const std::vector<uint8_t> plain(100'000, 7);
    for (const Packing packing : {Packing::zlib, Packing::raw}) {
        const Bytes packed = deflate(plain, packing);
        EXPECT_EQ(inflate(packed, packing), Bytes(plain));
        EXPECT_THROW(inflate(packed.slice(0, packed.size() / 2), packing), BadData);
        // The ceiling is inclusive: 100,000 bytes pass at 100,000 and fail at 99,999.
        EXPECT_THROW(inflate(packed, packing, 99'999), BadData);
        EXPECT_NO_THROW(inflate(packed, packing, 100'000));
    }
    EXPECT_THROW(inflate(Bytes(std::string_view("nonsense"))), BadData);
    EXPECT_THROW(inflate(Bytes()), BadData);
}

TEST(Date, RollsOver)
{
    EXPECT_EQ(localTime(2024, 3, 0).text(), "2024-02-29 00:00:00");
    // Month 13 of 2023 is January 2024, and hour 25 of its first day is one o'clock on the second.
    EXPECT_EQ(localTime(2023, 13, 1, 25, 0, 0).text(), "2024-01-02 01:00:00");
    EXPECT_EQ(localTime(2024, 3, 5, 9, 5, 0).timeText(), "09:05:00");
    EXPECT_EQ(localTime(2024, 3, 3).local().weekday, 0);
    EXPECT_EQ(Date::utc({1969, 12, 31, 23, 59, 59}).milliseconds, -1000);
    // One millisecond before 1970 is the last of a second, so the remainder must not be negative.
    EXPECT_EQ(Date(-1).utc().millisecond, 999);
}

TEST(Date, InvalidComparesWithNothing)
{
    const Date never;
    const Date now(0);
    // As with NaN, an invalid date isn't even equal to itself.
    EXPECT_FALSE(never < now || never > now || never == never);
    EXPECT_FALSE(localTime({2024, 1, 1}).valid());
    EXPECT_FALSE(localTime(INT32_MIN, 1, 1).valid());
    EXPECT_FALSE(localTime(2024, INT32_MIN, 1).valid());
    EXPECT_FALSE(sameDay(never, never));
    EXPECT_EQ(never.text(), "");
    EXPECT_TRUE(sameDay(localTime(2024, 1, 1, 0), localTime(2024, 1, 1, 23)));
}

TEST(Clock, GoesOnWhileTheMachineSleeps)
{
    const int64_t before = clock::millis();
    secondsSlept = 3600;
    EXPECT_GE(clock::millis() - before, 3'600'000);
    secondsSlept = 0;
}

TEST(Json, KeepsKindsAndOrder)
{
    // The id is 2^53 + 1, which a double can't hold, so integers must not pass through one.
    const Value value = json::read(R"({"b":[1,2.5,null,true],"a":{"id":9007199254740993}})");
    EXPECT_EQ(value["b"][0].kind(), Value::Kind::integer);
    EXPECT_EQ(value["b"][2].kind(), Value::Kind::none);
    EXPECT_EQ(value["a"]["id"].toInt64(), 9007199254740993);
    EXPECT_TRUE(value["c"].isMissing());
    EXPECT_EQ(value.record()->begin()->first, "b");
    EXPECT_EQ(json::write(value), R"({"b":[1,2.5,null,true],"a":{"id":9007199254740993}})");
}

TEST(Json, RefusesNonsense)
{
    // The last text nests 100,000 deep and must end in an exception, not in an exhausted stack.
    for (const auto& text : {std::string(), std::string("{"), std::string("[1,]"), std::string(100'000, '[')})
        EXPECT_THROW(json::read(text), BadData);
}

TEST(Xml, IsSharedAndMadeByWriting)
{
    Xml root = Xml::read("<?xml version='1.0'?><!DOCTYPE x [<!ENTITY e SYSTEM 'file:///etc/passwd'>]>"
                         "<config><SITE value='a'/>t&e;<b><![CDATA[<x>]]></b></config>");
    EXPECT_EQ(root.child("SITE").attribute("value"), "a");
    // Missing children can be asked further and give empty texts; reading doesn't create them.
    EXPECT_EQ(root.child("none").child("deeper").attribute("value"), "");
    EXPECT_FALSE(root.child("none").exists());
    // The entity names a file whose lines would bring "root:" into the text if it were loaded.
    EXPECT_EQ(root.text().find("root:"), std::string::npos);

    Xml other = root;
    other.child("LANGUAGE").setAttribute("value", "pt");
    EXPECT_EQ(root.child("LANGUAGE").attribute("value"), "pt");
    // Writing creates both missing levels. The parent's text then includes that of its
    // descendants.
    root.child("new").child("deep").setText("a<b");
    EXPECT_EQ(other.child("new").text(), "a<b");
    const Xml held = root.child("new").children()[0];
    // Replaces the children, yet a handle to a removed one keeps it and its text.
    root.child("new").setText("c");
    EXPECT_EQ(held.text(), "a<b");
    EXPECT_THROW(Xml::read("<a><b></a>"), BadData);
}

TEST(Xml, RefusesWhatIsNestedTooDeep)
{
    const auto nested = [](int depth) {
        std::string text;
        for (int i = 0; i < depth; ++i) text += "<a>";
        for (int i = 0; i < depth; ++i) text += "</a>";
        return text;
    };
    EXPECT_NO_THROW(Xml::read(nested(100)));
    EXPECT_THROW(Xml::read(nested(100'000)), BadData);
}
