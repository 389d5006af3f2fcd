/*
 * Checks what links a program to its surroundings: the page's script, the opening of addresses,
 * the command line, uncaught errors and the event loop. The tests call these functions directly,
 * without a stage or a window. Much of what they touch belongs to the whole process, such as PATH,
 * the hooks and the frame rate, so a test has to put it back for those that follow.
 */
#include "runtime/base/clock.h"
#include "runtime/event/types.h"
#include "runtime/host/Page.h"
#include "runtime/host/app.h"
#include "runtime/host/errorCount.h"
#include "runtime/host/errors.h"
#include "runtime/host/loop.h"
#include "runtime/storage/files.h"
#include "support/TemporaryFolder.h"
#include "support/wait.h"

#include <gtest/gtest.h>
#include <poll.h>
#include <sys/stat.h>
#include <thread>
#include <unistd.h>

using namespace rt;

TEST(Page, IsAbsentInTheNativeProgram)
{
    EXPECT_FALSE(Page::available());
    // Without a page, a call must return quietly and a location part read as empty, so callers
    // need not ask available() first.
    Page::call("refresh", 1, "a");
    EXPECT_EQ(Page::location("href"), "");

    FakePage page;
    page.location["href"] = "https://game.test/play";
    Page::expose("closeGame", [](const Page::Arguments& arguments) {
        Page::call("closed", arguments.at(0));
        return Value();
    });
    page.exposed["closeGame"]({7});
    EXPECT_TRUE(Page::available());
    EXPECT_EQ(page.calls.at(0).first, "closed");
    EXPECT_EQ(page.calls.at(0).second.at(0).toInt(), 7);
    EXPECT_EQ(Page::location("href"), "https://game.test/play");
    EXPECT_EQ(Page::location("host"), "");
}

TEST(OpenAddress, HandsOneArgumentToTheSystem)
{
    const TemporaryFolder folder;
    const auto program = folder.path / "xdg-open";
    const auto written = folder.path / "arguments";
    // printf repeats its format, so the file holds the number of arguments and then the arguments.
    // It gets its final name by mv once it is complete, so the wait below can't see half of it.
    const std::string script = "#!/bin/sh\nprintf '%s|' \"$#\" \"$@\" > " + written.string() + ".new\nmv "
                               + written.string() + ".new " + written.string() + "\n";
    replaceFile(program, Bytes(script));
    chmod(program.c_str(), 0700);
    const std::string path = getenv("PATH");
    // The folder comes first, so this xdg-open is found before the system's. The old path stays
    // behind it, as the script needs mv.
    setenv("PATH", (folder.path.string() + ':' + path).c_str(), 1);

    // These four must start no program: two other schemes, an address without a host, and one with
    // a line break.
    openAddress("file:///etc/passwd");
    openAddress("javascript:alert(1)");
    openAddress("http:");
    openAddress("http://a.test/\n--help");
    openAddress("https://a.test/$(id)?a=1&b='x y'; \"é\"#end");
    EXPECT_TRUE(waitFor([&] { return std::filesystem::exists(written); }));
    setenv("PATH", path.c_str(), 1);
    // The leading 1 shows that no shell has split the address. A space becomes %20 and é its two
    // bytes C3 A9, while $, & and ; stay.
    EXPECT_EQ(readFile(written).view(), "1|https://a.test/$(id)?a=1&b='x%20y';%20%22%C3%A9%22#end|");
}

TEST(Parameters, ComeFromTheCommandLine)
{
    const char* arguments[] = {"tarne", "port=9000", "--quiet", "sign=a=b", "empty="};
    app::readParameters(5, arguments);
    EXPECT_EQ(app::parameter("port"), "9000");
    // The first = ends the name, so a value may hold more of them.
    EXPECT_EQ(app::parameter("sign"), "a=b");
    EXPECT_EQ(app::parameter("empty"), "");
    EXPECT_EQ(app::parameter("--quiet"), "");
    app::setParameters({});
}

TEST(Errors, AreTracedOnOneLine)
{
    testing::internal::CaptureStderr();
    // Controls and Unicode's line breaks become escapes, é stays, and the byte FF, which can't
    // occur in UTF-8, becomes U+FFFD.
    trace("a\nb\r\x1B[2J\u0085\u2028é\xFF");
    EXPECT_EQ(testing::internal::GetCapturedStderr(), "a\\nb\\u000d\\u001b[2J\\u0085\\u2028é\uFFFD\n");
}

TEST(Errors, AskTheNewestHookFirst)
{
    std::string log;
    const auto first = onUncaught([&](const Uncaught& uncaught) {
        log += "first " + uncaught.text + ' ';
        return true;
    });
    const auto second = onUncaught([&](const Uncaught&) -> bool {
        log += "second ";
        // A hook that throws counts like one that returns false: the next older one is asked. Its
        // own error isn't added to the count.
        throw Error("a hook's own");
    });
    const auto third = onUncaught([&](const Uncaught&) {
        log += "third ";
        return false;
    });
    const uint64_t errors = errorsSoFar();
    EXPECT_FALSE(guarded([] { throw Error("x"); }));
    EXPECT_EQ(log, "third second first x ");
    EXPECT_EQ(errorsSoFar(), errors + 1) << "though a hook has ended it";
    for (const auto hook : {first, second, third}) removeUncaught(hook);
}

TEST(Loop, IgnoresOldEventsOfAReusedDescriptor)
{
    int old[2];
    int fresh[2] = {-1, -1};
    ASSERT_EQ(pipe(old), 0);
    int other[2];
    ASSERT_EQ(pipe(other), 0);
    int calls = 0;
    // Whichever of the two is called first closes the other one. The number of the closed descriptor is then used
    // again, for a pipe that holds nothing.
    const auto replace = [&](int closed, int closedEnd) {
        // The byte in the surviving pipe is never read, so its handler can be called again. By
        // then the swap is done.
        if (fresh[0] >= 0) return;
        loop::watch(closed, 0);
        close(closed);
        close(closedEnd);
        ASSERT_EQ(pipe(fresh), 0);
        loop::watch(fresh[0], POLLIN, [&](short) { ++calls; });
    };
    loop::watch(old[0], POLLIN, [&](short) { replace(other[0], other[1]); });
    loop::watch(other[0], POLLIN, [&](short) { replace(old[0], old[1]); });
    ASSERT_EQ(write(old[1], "x", 1) + write(other[1], "x", 1), 2);
    loop::turn(10);
    // Unless the number was really used again, the check of calls would prove nothing.
    EXPECT_TRUE(fresh[0] == old[0] || fresh[0] == other[0]);
    EXPECT_EQ(calls, 0);
    for (const int end : {old[0], other[0], fresh[0]}) loop::watch(end, 0);
    for (const int end : {fresh[0], fresh[1]}) close(end);
}

TEST(Loop, WaitsForMoreThanADay)
{
    clock::Fake time;
    constexpr int64_t day = 86'400'000;
    int calls = 0;
    after(3 * day, [&] { ++calls; });
    const auto endless = create<Timer>(std::numeric_limits<double>::infinity());
    endless->on(ev::timer, [&] { ++calls; });
    endless->start();
    time.advance(3 * day - 1);
    loop::turn();
    EXPECT_EQ(calls, 0);
    time.advance(1);
    loop::turn();
    EXPECT_EQ(calls, 1);
    endless->stop();
}

TEST(Loop, DoesNotMakeUpLateFrames)
{
    static std::vector<int64_t> frames;
    frames.clear();
    loop::setFrameRate(20);
    loop::hang(loop::Step::frame, [] {
        frames.push_back(clock::millis());
        // The period at 20 frames a second is 50 ms, so two more frames fall due during this
        // sleep. Making them up would bring the second and third together.
        if (frames.size() == 1) std::this_thread::sleep_for(std::chrono::milliseconds(120));
        if (frames.size() == 3) loop::quit();
    });
    loop::run();
    loop::hang(loop::Step::frame, nullptr);
    loop::setFrameRate(25);
    // After the late frame, the second one comes at once, and the third a whole period later.
    EXPECT_GE(frames[2] - frames[1], 25);
}
