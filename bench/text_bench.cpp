#include "measures.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/clock/TickManager.h"
#include "game/core/common/PerGame.h"
#include "game/core/service/FaceManager.h"
#include "game/core/service/LanguageManager.h"
#include "game/core/service/PathManager.h"
#include "game/core/text/RichTextField.h"
#include "runtime/base/Xml.h"
#include "runtime/base/text.h"
#include "runtime/text/TextField.h"
#include "support/FakeLoaders.h"

#include <random>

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

// Measures a frame in which that many of 200 countdown captions change.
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

// --- Texts that strangers write ---

namespace {

// Sets up a game in which links have words and faces have pictures.
void startGame()
{
    // The picture of a long text is large. The heap keeps such memory, because fetching it from the system each time
    // would distort the results.
    for (const int threshold : {M_MMAP_THRESHOLD, M_TRIM_THRESHOLD}) mallopt(threshold, 1 << 30);
    const auto loaders = create<FakeLoaders>();
    api().loaderAPI = loaders;
    api().tickManager = create<TickManager>();
    api().pathManager = create<PathManager>(Xml::read("<data><config/></data>"));
    LanguageManager::onMissing([](std::string_view, const Texts&) { return std::string("Forjar equipamento"); });
    const auto frames = create<PackageData>("faces");
    for (int i = 0; i < 240; ++i)
        frames->datas.push_back(create<PacckageFileData>(Bitmap::make(24, 24, {.fill = 0xFFFFD040}), 0, 0));
    FaceManager::setup();
    loaders->packages.back().done(frames);
}

// "*" is replaced by a letter with accents that no other text has.
constexpr std::pair<const char*, std::string_view> strangers[] = {
    {"faces", "{F1}"},
    {"names", "{Na}b"},
    {"colours", "{C1-a}{Na}{D1}"},
    {"links", "{m}"},
    {"unknown tokens", "{Q}{F1}"},
    {"line breaks", "\n"},
    {"accents", "*"},
    {"words", "ola "},
};

std::string repeated(std::string_view piece, size_t size)
{
    static std::mt19937 chance(1);
    std::string text;
    while (text.size() < size) {
        std::string letter = "e";
        for (int mark = 0; mark < 3; ++mark) letter += utf8(static_cast<char32_t>(0x300 + chance() % 64));
        text += replaceAll(piece, "*", letter);
    }
    return text;
}

// Returns the best of three times for parsing, laying out and drawing a text.
double secondsFor(std::string_view piece, size_t size)
{
    const auto stage = create<Stage>(1200, 675);
    double best = 1e9;
    for (int round = 0; round < 3; ++round) {
        const std::string text = repeated(piece, size);
        const auto view = create<RichTextField>(255);
        best = std::min(best, seconds([&] {
                            RichTextInfo parsed;
                            parsed.parse(text);
                            view->appendMessage(parsed);
                            stage->add(view);
                            stage->draw();
                        }));
        view->dispose();
    }
    return best;
}

} // namespace

// The time is that of the longest possible chat line. Mails and notices may be longer: "growth" tells how much more
// time a text of four times the length takes there. It is about 4, and 16 for code that takes quadratic time.
static void strangersText(benchmark::State& state)
{
    constexpr size_t line = 2000;
    constexpr size_t mail = 16'000;
    const auto& [name, piece] = strangers[state.range(0)];
    state.SetLabel(name);
    startGame();
    for (auto _ : state) {
        state.counters["growth"] = secondsFor(piece, 4 * mail) / secondsFor(piece, mail);
        state.SetIterationTime(secondsFor(piece, line));
    }
    pergame::end();
}
BENCHMARK(strangersText)
    ->DenseRange(0, std::size(strangers) - 1)
    ->Iterations(1)
    ->UseManualTime()
    ->Unit(benchmark::kMillisecond);
