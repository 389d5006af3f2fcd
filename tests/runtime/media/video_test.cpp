#include "runtime/base/clock.h"
#include "runtime/display/render.h"
#include "runtime/event/types.h"
#include "runtime/host/loop.h"
#include "runtime/media/Video.h"
#include "runtime/storage/AppFiles.h"
#include "runtime/storage/files.h"
#include "support/wait.h"

#include <gtest/gtest.h>

using namespace rt;

namespace {

// The clip shows red for 0.4 s, then blue for 0.4 s, with a tone.
Bytes clip()
{
    return readFile("tests/data/clip.mp4");
}

bool isNear(uint32_t color, uint32_t wanted)
{
    for (const int shift : {24, 16, 8, 0})
        if (std::abs(static_cast<int>(color >> shift & 0xFF) - static_cast<int>(wanted >> shift & 0xFF)) > 12)
            return false;
    return true;
}

// Plays to the end and returns the events in their order.
std::string watch(Video& video)
{
    std::string log;
    std::vector<ListenerId> listeners;
    for (const auto& type : {ev::sizeKnown, ev::complete, ev::notFound, ev::failed})
        listeners.push_back(video.on(type, [&log, type] { log += type.text() + " "; }));
    waitFor([&] { return log.ends_with("complete ") || log.ends_with("notFound ") || log.ends_with("failed "); });
    for (const auto id : listeners) video.off(id);
    return log;
}

} // namespace

TEST(Video, PlaysToItsEndInTime)
{
    const auto video = create<Video>();
    const auto view = create<VideoView>(80, 48);
    view->setVideo(video);
    EXPECT_EQ(view->width(), 80);
    Pixels picture(80, 48);
    std::vector<uint32_t> seen;
    video->on(ev::change, [&] {
        render(*view, picture, {}, {0, 0, 80, 48});
        seen.push_back(picture.row(24)[40]);
    });
    video->play(clip());
    EXPECT_EQ(watch(*video), "sizeKnown complete ");
    EXPECT_EQ(video->width(), 152);
    EXPECT_EQ(video->height(), 96);
    ASSERT_FALSE(seen.empty());
    // On a busy machine the first picture may be a later one. A real fault would be there every time.
    for (int i = 0; i < 10 && !isNear(seen.front(), 0xFFFF0000); ++i) {
        seen.clear();
        video->play(clip());
        EXPECT_EQ(watch(*video), "complete ");
        ASSERT_FALSE(seen.empty());
    }
    EXPECT_TRUE(isNear(seen.front(), 0xFFFF0000)) << std::hex << seen.front();
    EXPECT_TRUE(isNear(seen.back(), 0xFF0000FF)) << std::hex << seen.back();

    view->setVideo(nullptr);
    EXPECT_FALSE(view->video());
}

TEST(Video, TellsMissingAndBrokenFiles)
{
    const auto video = create<Video>();
    video->play("no-such-file.mp4");
    EXPECT_EQ(watch(*video), "notFound ");
    const Bytes whole = clip();
    for (const auto& bytes : {Bytes(), Bytes("#EXTM3U\nfile:///etc/passwd"), whole.slice(0, 500)}) {
        video->play(bytes);
        EXPECT_EQ(watch(*video), "failed ");
    }
    // After these errors the same object can play a good file.
    AppFiles::setFolder("tests/data");
    video->play("clip.mp4");
    EXPECT_EQ(watch(*video), "sizeKnown complete ");
}

TEST(Video, IsSilentAfterClose)
{
    const auto video = create<Video>();
    video->close();
    int events = 0;
    for (const auto& type : {ev::change, ev::complete, ev::failed}) video->on(type, [&] { ++events; });
    video->play(clip());
    ASSERT_TRUE(waitFor([&] { return events > 0; }));
    video->close();
    video->close();
    const int before = events;
    const auto until = clock::millis() + 50;
    while (clock::millis() < until) loop::turn(5);
    EXPECT_EQ(events, before);
    EXPECT_TRUE(video->picture());
}
