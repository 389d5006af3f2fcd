// Measures one frame of the game against the time that the bare pixel library needs to draw the same pictures on one
// thread.
#include "bare.h"
#include "measures.h"
#include "runtime/display/Bitmap.h"
#include "runtime/display/Stage.h"
#include "runtime/text/TextField.h"

#include <benchmark/benchmark.h>
#include <random>

using namespace rt;

namespace {

constexpr int width = 1200;
constexpr int height = 675;

// A picture that is solid in the middle and soft at the rim, like a drawn figure.
Ref<Bitmap> figurePicture()
{
    const auto bitmap = Bitmap::make(120, 160);
    for (int y = 0; y < 160; ++y)
        for (int x = 0; x < 120; ++x) {
            // The distance from the middle, scaled so that the ellipse touching the edges of the
            // bitmap lies at 1.
            const double far = std::hypot((x - 60) / 60.0, (y - 80) / 80.0);
            // Up to a distance of 0.8 the figure is solid, from 1 on it is clear. At x = 6, y = 80
            // the distance is 0.9 and the alpha about 0.5.
            const double alpha = std::clamp((1 - far) * 5, 0.0, 1.0);
            bitmap->setPixel(x, y,
                             static_cast<uint32_t>(alpha * 255) << 24 | static_cast<uint32_t>(x * 2) << 16 | 0x40);
        }
    return bitmap;
}

// A stage with 300 figures on tiles that fill it.
struct Scene {
    explicit Scene(int stageWidth = width, int stageHeight = height, double scale = 1, bool smooth = false)
        : stage(create<Stage>(stageWidth, stageHeight))
    {
        // The fixed seed puts the figures in the same places in every run.
        std::mt19937 random(1);
        const auto below = [&](double limit) { return std::floor(std::uniform_real_distribution(0.0, limit)(random)); };
        stage->add(world);
        world->setScaleX(scale);
        world->setScaleY(scale);
        // The world is scaled, so its visible part is measured in unscaled units: 3840 / 1.6 =
        // 2400 across.
        const double right = stageWidth / scale;
        const double bottom = stageHeight / scale;
        const auto ground = Bitmap::make(512, 512, {.fill = 0xFF406020, .opaque = true});
        for (int y = 0; y < bottom; y += 512)
            for (int x = 0; x < right; x += 512) place(ground, x, y, smooth);
        const auto picture = figurePicture();
        // Subtracting the size of the picture, 120 by 160, keeps each figure wholly on the stage.
        // Figures are added after the tiles and so lie above them.
        for (int i = 0; i < 300; ++i) place(picture, below(right - 120), below(bottom - 160), smooth);
        // Gets the first drawing done here, so that the benchmarks don't measure it.
        stage->draw();
    }
    void place(const Ref<Bitmap>& bitmap, double x, double y, bool smooth)
    {
        const auto view = create<BitmapView>(bitmap, smooth);
        view->move(x, y);
        world->add(view);
    }
    void drawAll()
    {
        // A new colour each time leaves the stage no frame that it could show again unchanged.
        stage->setBackground(++background);
        stage->draw();
    }

    Ref<Stage> stage;
    Ref<Container> world = create<Container>();
    uint32_t background = 0;
};

// Draws in the order of the children, so later ones cover earlier ones as on the stage. Expects
// only BitmapViews in the world, which place() ensures, and ignores the world's scale, so it
// matches the stage only at scale 1.
void compositeBare(const Scene& scene, BareCanvas& target)
{
    for (const auto& child : scene.world->children())
        target.draw(*cast<BitmapView>(child)->bitmap()->shown(), child->position());
}

// Both ways of drawing take turns, so that other load on the machine affects them alike.
void wholeFrame(benchmark::State& state)
{
    Scene scene;
    BareCanvas bare(width, height);
    double ours = 0;
    double theirs = 0;
    for (auto _ : state) {
        ours += seconds([&] { scene.drawAll(); });
        theirs += seconds([&] { compositeBare(scene, bare); });
    }
    // The time that the benchmark reports covers both ways of drawing, so the comparison has to be
    // read from these counters.
    state.counters["ratio"] = ours / theirs;
    state.counters["bare ms"] = 1000 * theirs / static_cast<double>(state.iterations());
}
BENCHMARK(wholeFrame)->Unit(benchmark::kMillisecond)->UseRealTime();

void unchangedFrame(benchmark::State& state)
{
    // Declared before the scene so that it outlives the stage, which is given its address.
    Uploads uploads;
    const Scene scene;
    // Set after the scene has drawn itself once, so that the first full picture isn't counted as
    // an upload.
    scene.stage->setScreen(&uploads);
    for (auto _ : state) scene.stage->draw();
    uploads.report(state);
}
BENCHMARK(unchangedFrame)->Unit(benchmark::kMicrosecond);

void oneFigureMoves(benchmark::State& state)
{
    Uploads uploads;
    const Scene scene;
    scene.stage->setScreen(&uploads);
    // The 6 ground tiles come first among the children, so number 150 is a figure, with other
    // figures both below and above it.
    auto* figure = scene.world->child(150);
    for (auto _ : state) {
        // Switches between two places 3 pixels apart, so that every frame has a change and the
        // figure never wanders off.
        figure->setX(figure->x() == 300 ? 303 : 300);
        scene.stage->draw();
    }
    uploads.report(state);
}
BENCHMARK(oneFigureMoves)->Unit(benchmark::kMicrosecond)->UseRealTime();

// Compares 200 outlined texts with bitmaps that show the same.
void outlinedTexts(benchmark::State& state)
{
    const auto texts = create<Stage>(width, height);
    const auto bitmaps = create<Stage>(width, height);
    // Ten columns 110 apart and twenty rows 30 apart: number 25 lies at 550, 60. With 104 by 24
    // pixels each, none overlap and all fit on the stage.
    for (int i = 0; i < 200; ++i) {
        const auto picture = Bitmap::make(104, 24);
        const auto text = create<TextField>();
        text->setText("Guerreiro 勇士 45");
        text->setWidth(picture->width());
        text->setHeight(picture->height());
        text->setFilters({glow(0, 1, 2, 2, 4)});
        picture->draw(*text);
        const auto view = create<BitmapView>(picture);
        for (const auto& object : {Ref<DisplayObject>(text), Ref<DisplayObject>(view)}) {
            object->move(i % 10 * 110, (i - i % 10) * 3);
        }
        texts->add(text);
        bitmaps->add(view);
    }
    // Keeps the first drawing of the texts out of the comparison.
    texts->draw();
    double ours = 0;
    double theirs = 0;
    for (auto _ : state) {
        // Builds on the last background, so the colour changes in every round. Both stages get the
        // same one and have equal reason to draw anew.
        const auto color = static_cast<uint32_t>(state.iterations() + texts->background() + 1);
        texts->setBackground(color);
        bitmaps->setBackground(color);
        ours += seconds([&] { texts->draw(); });
        theirs += seconds([&] { bitmaps->draw(); });
    }
    // Near 1, an outlined text costs no more than a finished bitmap.
    state.counters["ratio"] = ours / theirs;
}
BENCHMARK(outlinedTexts)->Unit(benchmark::kMicrosecond)->UseRealTime();

// Draws a scaled game on a large screen, without smoothing and with it.
void largeFrame(benchmark::State& state)
{
    Scene scene(3840, 2160, 1.6, state.range(0) != 0);
    for (auto _ : state) scene.drawAll();
    // The library divides a rate by the elapsed time, which UseRealTime selects below.
    state.counters["fps"] = benchmark::Counter(static_cast<double>(state.iterations()), benchmark::Counter::kIsRate);
}
BENCHMARK(largeFrame)->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond)->UseRealTime();

} // namespace
