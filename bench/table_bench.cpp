#include "game/core/common/PerGame.h"
#include "game/features/item/ItemTemplateInfo.h"

#include <benchmark/benchmark.h>

namespace {

Bytes itemTable(int rows)
{
    ByteWriter out;
    out.flag(true);
    out.text("");
    out.i32(rows);
    for (int row = 0; row < rows; ++row) {
        out.i32(100'000 + row * 7);
        out.text("Espada do dragão " + std::to_string(row));
        for (int picture = 0; picture < 2; ++picture) out.i32(400'000 + row);
        out.text("Forjada nas montanhas do norte, é a arma de quem já não teme o frio nem a escuridão.");
        for (int number = 0; number < 11; ++number) out.i32(number);
        for (int flag = 0; flag < 5; ++flag) out.i8(1);
        for (int text = 0; text < 4; ++text) out.text("[]");
        out.i32(0);
        out.text("");
    }
    return out.take();
}

} // namespace

// The largest table of the archive; it has to fit into one frame.
static void itemTemplates(benchmark::State& state)
{
    const Bytes table = itemTable(static_cast<int>(state.range(0)));
    for (auto _ : state) {
        ByteReader in(table);
        ItemTemplateList::setup(in);
        state.PauseTiming();
        if (std::ssize(ItemTemplateList::templateList()) != state.range(0)) state.SkipWithError("rows are missing");
        pergame::end();
        state.ResumeTiming();
    }
}
BENCHMARK(itemTemplates)->Arg(20'000)->Unit(benchmark::kMillisecond);
