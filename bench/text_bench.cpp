#include "runtime/display/Stage.h"
#include "runtime/text/TextField.h"

#include <benchmark/benchmark.h>

using namespace rt;

namespace {

std::vector<Ref<TextField>> captions(Stage& stage)
{
    std::vector<Ref<TextField>> fields;
    for (int i = 0; i < 200; ++i) {
        auto field = create<TextField>();
        const int row = i / 20;
        field->move(i % 20 * 60, row * 20);
        field->setAutoSize(TextField::AutoSize::centre);
        stage.add(field);
        fields.push_back(field);
    }
    return fields;
}

} // namespace

// One frame in which that many of 200 countdown captions really change.
static void countdowns(benchmark::State& state)
{
    const auto stage = create<Stage>(1200, 675);
    const auto fields = captions(*stage);
    int frame = 0;
    for (auto _ : state) {
        ++frame;
        for (size_t i = 0; i < fields.size(); ++i) {
            const int seconds = static_cast<int>(i) < state.range(0) ? frame % 60 : 0;
            fields[i]->setText("剩余 00:" + std::to_string(10 + seconds));
        }
        benchmark::DoNotOptimize(fields.back()->width());
        if (state.range(1)) stage->draw();
    }
}
BENCHMARK(countdowns)->ArgNames({"changing", "drawn"})->Args({0, 0})->Args({200, 0})->Args({200, 1});

static void wrappedMegabyte(benchmark::State& state)
{
    std::string text;
    while (text.size() < 1'000'000) text += "O jogador ganhou 300 moedas. 恭喜玩家獲得了一把武器！ ";
    const auto field = create<TextField>();
    field->setWordWrap(true);
    field->setText(text);
    int width = 200;
    for (auto _ : state) {
        field->setWidth(width ^= 1);
        benchmark::DoNotOptimize(field->textHeight());
    }
}
BENCHMARK(wrappedMegabyte)->Unit(benchmark::kMillisecond);

static void newField(benchmark::State& state)
{
    for (auto _ : state) benchmark::DoNotOptimize(create<TextField>());
}
BENCHMARK(newField);
