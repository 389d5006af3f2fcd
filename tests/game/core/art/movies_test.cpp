/*
 * Films clips made of plain boxes, one colour per frame, and reads pixels back to find out which
 * frame a movie shows. The manager draws the frames of a clip into one sheet, either directly or
 * through a factory, and movies then show cells of that sheet. The test stage supplies frames and
 * time by hand, so playing, scripts, timers and gradual drawing can be followed step by step. The
 * later tests look at the sheet itself: scaling, mirroring, nine slices and refused input.
 */
#include "game/core/art/MovieManager.h"
#include "game/core/common/PerGame.h"
#include "runtime/host/TestStage.h"
#include "runtime/package/Clip.h"
#include "runtime/package/PackageWriter.h"

#include <gtest/gtest.h>

namespace {

uint32_t colour(int frame)
{
    // The frame number sits in the blue byte, 20 apart: frame 7 gives 140. Frame 12 gives 240, the
    // highest that fits, so longer clips cannot be told apart by shown().
    return 0xFF000000 | static_cast<uint32_t>(frame * 20);
}

struct Movies : testing::Test {
    ~Movies() override { pergame::end(); }

    // Makes a clip in which each frame is a box of another colour.
    static Ref<Clip> film(int frames, int width = 10, int height = 8)
    {
        auto content = std::make_shared<ClipFrames>();
        content->frames = frames;
        // Each box lives on a single frame, as its key and its last frame are the same. The values
        // are captured by copy, since make can run after film() has returned.
        for (int frame = 1; frame <= frames; ++frame)
            content->parts.push_back({.make =
                                          [=] {
                                              auto box = create<Shape>();
                                              box->graphics().fill(colour(frame));
                                              box->graphics().rect(0, 0, width, height);
                                              return box;
                                          },
                                      .keys = {{.frame = frame}},
                                      .lastFrame = frame});
        return create<Clip>(std::move(content));
    }
    Ref<BaseMovieWrapper> movie(int frames) { return manager->getMovieWrapper(film(frames), 10, 8, 3); }

    // Returns the frame that a movie shows, or 0 when it shows none.
    static int shown(const Ref<BaseMovieWrapper>& movie)
    {
        const auto picture = Bitmap::make(10, 8);
        // Reads the corner opposite the origin, so a picture that is too small or shifted up or
        // left counts as none. An empty bitmap gives 0, which is why colours start at frame 1.
        picture->draw(*movie);
        return static_cast<int>(picture->pixel(9, 7) & 0xFF) / 20;
    }
    std::vector<int> next(const Ref<BaseMovieWrapper>& movie, int frames)
    {
        std::vector<int> seen;
        for (; frames > 0; --frames) {
            // The stage moves first, so the first entry is what shows after one frame, not what
            // showed before.
            stage.frame();
            seen.push_back(shown(movie));
        }
        return seen;
    }

    TestStage stage;
    Ref<IMovieManager> manager = create<MovieManager>();
};

using Frames = std::vector<int>;

} // namespace

TEST_F(Movies, LayFramesOutInRows)
{
    const auto parent = create<Container>();
    const auto clip = film(7);
    parent->add(clip);
    // A width of 9.5 is rounded up to 10. Seven frames in two columns need four rows, hence 20 ×
    // 32. Frame 6 ends the third row, frame 7 starts the fourth at y = 24, and the cell beside it
    // stays empty.
    const auto factory = manager->getBDMovieWrapperFactory(manager->getRemanceParam(clip, 2, 9.5, 8));
    const auto sheet = factory->getBitmapData();
    EXPECT_EQ(sheet->rect(), (Rect{0, 0, 20, 32}));
    EXPECT_EQ(sheet->pixel(0, 31), colour(7));
    EXPECT_EQ(sheet->pixel(19, 23), colour(6));
    EXPECT_EQ(sheet->pixel(10, 24), 0U);
    // The clip has been taken off the container it was added to.
    EXPECT_EQ(clip->parent(), nullptr);

    const auto first = factory->getMovie();
    const auto second = factory->getMovie();
    // Movies of one factory share the sheet but keep their own position.
    second->gotoAndStop(7);
    EXPECT_EQ(shown(first), 1);
    // A disposed factory hands out no more movies, yet those already made can still change frames,
    // so the sheet has to outlast it.
    factory->dispose();
    EXPECT_FALSE(factory->getMovie());
    first->gotoAndStop(2);
    EXPECT_EQ(shown(first), 2);
    EXPECT_EQ(shown(second), 7);
}

TEST_F(Movies, PlayInALoopUntilTheyAreStopped)
{
    const auto film = movie(3);
    EXPECT_EQ(film->width(), 10);
    film->play();
    // After play() the first stage frame still shows nothing; frame 1 follows on the second.
    EXPECT_EQ(next(film, 6), (Frames{0, 1, 2, 3, 1, 2}));
    film->stop();
    EXPECT_EQ(next(film, 2), (Frames{2, 2}));
    // While playing, the current frame is the one to be shown next, so it is one ahead of the
    // picture, and stopping leaves it there.
    EXPECT_EQ(film->currentFrame(), 3);
    // Frames out of range are clamped: 99 becomes 3 and -5 becomes 1. With true the frame shows at
    // once instead of at the next stage frame.
    film->gotoAndPlay(99, true);
    EXPECT_EQ(shown(film), 3);
    EXPECT_EQ(next(film, 2), (Frames{1, 2}));
    film->gotoAndStop(-5);
    EXPECT_EQ(next(film, 2), (Frames{1, 1}));
}

TEST_F(Movies, StopAtAFrameAndRunScriptsUpToThere)
{
    const auto film = movie(10);
    std::string ran;
    for (const int frame : {3, 4, 5}) film->addFrameScript(frame, [&, frame] { ran += std::to_string(frame); });
    // A second script on the same frame replaces the first, so "4" is not written.
    film->addFrameScript(4, [&] { ran += "four"; });
    film->gotoAndStop(3);
    film->play(false, 5);
    // Frame 5 is the stop frame: it is shown and held, but its own script does not run.
    EXPECT_EQ(next(film, 5), (Frames{3, 4, 5, 5, 5}));
    EXPECT_EQ(ran, "3four");
}

TEST_F(Movies, LetScriptsMoveAndEndThem)
{
    const auto film = movie(5);
    film->addFrameScript(3, [&] { film->gotoAndStop(1); });
    film->gotoAndPlay(2);
    // The script on frame 3 moves the movie before that frame can be seen, so 2 is followed by 1.
    EXPECT_EQ(next(film, 3), (Frames{2, 1, 1}));
    EXPECT_EQ(film->currentFrame(), 2);

    film->addFrameScript(3, [&] { film->dispose(); });
    film->gotoAndPlay(3, true);
    EXPECT_EQ(next(film, 2), (Frames{0, 0}));
    // Calls on a disposed movie do nothing: it has no frames and shows no picture.
    film->play();
    film->gotoAndStop(2);
    EXPECT_EQ(film->totalFrame(), 0);
    EXPECT_EQ(shown(film), 0);

    auto dropped = movie(5);
    // The script runs inside gotoAndPlay() and gives up the reference held here, so the movie must
    // survive until that call is done.
    dropped->addFrameScript(1, [&] { dropped = nullptr; });
    dropped->gotoAndPlay(1, true);
    EXPECT_FALSE(dropped);
}

TEST_F(Movies, StayEmptyAfterClearUntilAnotherFrameShows)
{
    const auto film = movie(3);
    film->gotoAndStop(2);
    film->clear();
    // Going to the frame that was showing before clear() does not bring the picture back; a
    // different frame does. The size is kept meanwhile.
    film->gotoAndStop(2);
    EXPECT_EQ(shown(film), 0);
    EXPECT_EQ(film->width(), 10);
    film->gotoAndStop(3);
    EXPECT_EQ(shown(film), 3);
}

TEST_F(Movies, StepByATimerOfTheirOwn)
{
    const auto film = movie(5);
    film->tick = 100;
    film->gotoAndPlay(1);
    stage.pass(99);
    EXPECT_EQ(film->currentFrame(), 1);
    // 99 + 201 makes 300, which is three steps of 100, from frame 1 to 4.
    stage.pass(201);
    EXPECT_EQ(film->currentFrame(), 4);
    film->tick = 40;
    film->play();
    stage.frame(2);
    // Past frame 5 the count wraps to 1.
    EXPECT_EQ(film->currentFrame(), 1);
}

TEST_F(Movies, AreDrawnOverTime)
{
    // Five frames are drawn every 50: 1 to 5 at 50, 6 to 10 at 100, 11 and 12 at 150. Until then a
    // movie shows nothing for a frame that is not drawn yet.
    const auto factory = manager->getBDMovieWrapperFactory(manager->getRemanceParam(film(12), 4, 10, 8), true, 50, 5);
    const auto film = factory->getMovie();
    const auto shownNow = [&](int frame) {
        film->gotoAndStop(frame);
        return shown(film);
    };
    stage.pass(50);
    EXPECT_EQ(shownNow(5), 5);
    EXPECT_EQ(shownNow(6), 0);
    stage.pass(99);
    EXPECT_EQ(shownNow(12), 0);
    stage.pass(1);
    EXPECT_EQ(shownNow(11), 11);
}

TEST_F(Movies, ScaleAndMirrorInsideTheirFrames)
{
    const auto clip = film(1, 101, 33);
    // The 0.5 is an opacity, seen below as an alpha of about 128, and -1 mirrors horizontally.
    // Mirroring flips the picture to negative x, so it is shifted back by the rounded width of
    // 101.
    const auto param = manager->getRemanceParam(clip, 1, 100.2, 33, 0.5, -1);
    EXPECT_EQ(param->width(), 101);
    EXPECT_EQ(param->matrix().tx, 101);
    const auto sheet = manager->doRemance(param);
    EXPECT_NEAR(sheet->pixel(0, 0) >> 24, 128, 1);
    EXPECT_NEAR(sheet->pixel(100, 32) >> 24, 128, 1);
    param->setScaleX(1);
    EXPECT_EQ(param->matrix().tx, 101);
    // The sign does not count for the size: a quarter of the width is a little over 25 and rounds
    // up to 26.
    param->setScaleXY(-0.25, 2);
    EXPECT_EQ(param->width(), 26);
    EXPECT_EQ(param->height(), 66);
}

TEST_F(Movies, StretchTheMiddleOfNineSlices)
{
    const auto box = create<Container>();
    auto& drawing = box->graphics();
    drawing.fill(0x00FF00);
    drawing.rect(0, 0, 12, 12);
    drawing.fill(0xFF0000);
    for (const double x : {0, 8})
        for (const double y : {0, 8}) drawing.rect(x, y, 4, 4);
    drawing.endFill();

    constexpr uint32_t red = 0xFFFF0000;
    constexpr uint32_t green = 0xFF00FF00;
    // The grid leaves borders of 4. At three times the width the corners stay 4 wide, at 0 to 3
    // and 32 to 35, and the middle grows from 4 to 28.
    const auto sheet = manager->doRemance(manager->getRemanceParam(box, 1, 12, 12, 1, 3, 1, Rect{4, 4, 4, 4}));
    EXPECT_EQ(sheet->rect(), (Rect{0, 0, 36, 12}));
    for (const int x : {0, 3, 32, 35}) EXPECT_EQ(sheet->pixel(x, 11), red) << x;
    for (const int x : {4, 18, 31}) EXPECT_EQ(sheet->pixel(x, 0), green) << x;

    // When the grid touches an edge, some slices have no width.
    const auto edge = manager->doRemance(manager->getRemanceParam(box, 1, 12, 12, 1, 2, 1, Rect{0, 4, 8, 4}));
    // The grid starts at x = 0, so there is no left slice. Of the 24 columns the right slice keeps
    // 20 to 23, and the middle fills 0 to 19.
    EXPECT_EQ(edge->pixel(23, 0), red);
    EXPECT_EQ(edge->pixel(19, 6), green);
}

TEST_F(Movies, RefuseWhatCannotBeDrawn)
{
    EXPECT_THROW(manager->getMovieWrapper(create<Object>(), 10, 10), Error);
    EXPECT_THROW(manager->getMovieWrapper(film(1), 0, 10), Error);
    EXPECT_THROW(manager->getMovieWrapper(film(100), 10, 200), Error);
    // Asking for no movies gives an empty list instead of an error.
    EXPECT_TRUE(manager->createMovies(0, film(1), 10, 10).empty());
    EXPECT_EQ(manager->createMovies(2, film(1), 10, 10).size(), 2U);
}
