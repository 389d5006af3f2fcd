/*
 * Compares the cost of advancing 500 movies by a frame with that of copying 500 frames of the same
 * size. Both take their sheet from factory(), which builds it from a clip of 12 frames.
 */
#include "game/core/art/MovieManager.h"
#include "runtime/package/Clip.h"

#include <benchmark/benchmark.h>

// Plays many movies from one sheet without drawing them. For comparison, the same frames are also copied.
namespace {

constexpr int movies = 500;
constexpr int frames = 12;

Ref<BDMovieWrapperFactory> factory()
{
    auto content = std::make_shared<ClipFrames>();
    content->frames = frames;
    const Ref<IMovieManager> manager = create<MovieManager>();
    return manager->getBDMovieWrapperFactory(manager->getRemanceParam(create<Clip>(content), 1, 100, 100));
}

void play(benchmark::State& state)
{
    const auto sheet = factory();
    std::vector<Ref<BaseMovieWrapper>> playing;
    for (int i = 0; i < movies; ++i) {
        playing.push_back(sheet->getMovie());
        // Staggers the movies over the sheet: numbers 0 and 12 start at frame 1, number 13 at
        // frame 2.
        playing.back()->gotoAndPlay(i % frames + 1);
    }
    for (auto _ : state) loop::frame();
}

void copy(benchmark::State& state)
{
    const auto sheet = factory()->getBitmapData();
    std::vector<Ref<Bitmap>> pictures(movies);
    for (auto& picture : pictures) picture = Bitmap::make(100, 100);
    int frame = 0;
    // Frames lie below each other in the sheet, 100 pixels apart. A round moves the counter on by
    // 500, which is 8 more than a multiple of 12, so each picture gets a different frame next
    // time.
    for (auto _ : state)
        for (const auto& picture : pictures) picture->copy(*sheet, {0, 100.0 * (frame++ % frames), 100, 100}, {0, 0});
}

} // namespace

BENCHMARK(play)->Unit(benchmark::kMicrosecond);
BENCHMARK(copy)->Unit(benchmark::kMicrosecond);
