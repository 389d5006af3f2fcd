/*
 * Times filters on made-up strokes, at the sizes of labels, figures and a panel. applyFilters
 * works in place, so each round filters a fresh copy, and every result includes the cost of that
 * copy.
 */
#include "runtime/display/Filter.h"
#include "runtime/display/Pixels.h"

#include <benchmark/benchmark.h>

using namespace rt;

namespace {

// Draws strokes like those of a line of text, with room around them.
Pixels strokes(int width, int height)
{
    Pixels picture(width, height);
    // Keeps 4 pixels free on each side. In most rows column 5 is white, column 6 half transparent
    // and columns 7 to 9 empty; rows divisible by 7 have no gaps.
    for (int y = 4; y < height - 4; ++y)
        for (int x = 4; x < width - 4; ++x)
            if (x % 5 < 2 || y % 7 == 0) picture.row(y)[x] = x % 5 == 1 ? 0x80808080 : 0xFFFFFFFF;
    return picture;
}

void measure(benchmark::State& state, const Filter& filter, int width, int height)
{
    const Pixels picture = strokes(width, height);
    for (auto _ : state) {
        Pixels copy(picture);
        applyFilters(copy, {filter});
        benchmark::DoNotOptimize(copy.row(0));
    }
    // Counts pixels, so that results for different sizes compare: a label has 104 * 24 = 2496.
    state.SetItemsProcessed(state.iterations() * width * height);
}

} // namespace

// A plain copy, against which the filters are measured.
BENCHMARK_CAPTURE(measure, copy_of_a_label, blur(0, 0), 104, 24);
BENCHMARK_CAPTURE(measure, outline_of_a_label, glow(0, 1, 2, 2, 4), 104, 24);
BENCHMARK_CAPTURE(measure, gradient_of_a_label,
                  gradientGlow(11, 90, {0xFFFFFF, 0xFFFF00}, {1, 1}, {0, 255}, 22, 22, 10, 1, true), 104, 24);
BENCHMARK_CAPTURE(measure, hover_glow_of_a_figure, glow(0xFFFF00, 1, 8, 8, 3), 160, 180);
BENCHMARK_CAPTURE(measure, blurred_figure, blur(8, 8), 160, 180);
BENCHMARK_CAPTURE(measure, grey_panel, colorAdjust(0), 600, 400);
