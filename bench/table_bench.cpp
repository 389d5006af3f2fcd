#include "game/core/app/ParseData.h"
#include "game/core/app/ParseTemplate.h"
#include "game/core/common/PerGame.h"
#include "game/features/item/ItemTemplateInfo.h"
#include "runtime/display/Container.h"
#include "runtime/event/types.h"

#include <benchmark/benchmark.h>
#include <chrono>

namespace {

// A letter for each field: `i` the id, `I` the id in 64 bits, `1` `2` `4` `8` a number of so many bytes, else a text.
struct Layout {
    std::string_view file;
    int rows;
    std::string_view fields;
    bool versioned = false;
};

// The tables with many rows, or with much to take apart in each. The first two are parsed at once.
constexpr Layout heavyTables[]{
    {"PreloaderTemplateList.txt", 500, "ip2llllplppllllllll", true},
    {"SkillTemplateList.txt", 5000, "ii4nn444lsnnnna444"},
    {"ItemTemplateList.txt", 20'000, "in44s4444444444411111eeee4e"},
    {"ItemEquipList.txt", 10'000, "i44444444444a4444"},
    {"ItemPropsList.txt", 8000, "i411els"},
    {"TaskTemplateList.txt", 3000, "I4nss44e4448488eee8s4ee48s4eeel411res4e", true},
};

std::string textFor(char field, int id)
{
    const std::string number = std::to_string(id);
    switch (field) {
    case 'n':
        return "Espada do dragão " + number;
    case 's':
        return "Forjada nas montanhas do norte, é a arma " + number + " de quem já não teme o frio nem a noite.";
    case 'l':
        return "101,102," + number;
    case 'p':
        return "1,2,3|2,3," + number;
    case 'a':
        return "[{life,300},{rate," + number + "}]";
    case 'r':
        return "{1,1001," + number + ",5,[Vença os javalis],[Javali],[]}";
    default:
        return "";
    }
}

Bytes table(int count, const Bytes& rows, bool versioned = false)
{
    ByteWriter out;
    out.flag(true);
    out.text("");
    out.i32(count);
    if (versioned) out.i32(static_cast<int>(rows.size()));
    out.raw(rows);
    return out.take();
}

Bytes heavyTable(const Layout& layout)
{
    ByteWriter out;
    for (int id = 100'000; id < 100'000 + layout.rows; ++id)
        for (const char field : layout.fields) switch (field) {
            case 'i':
                out.i32(id);
                break;
            case 'I':
                out.i64(id);
                break;
            case '1':
                out.i8(1);
                break;
            case '2':
                out.i16(1);
                break;
            case '4':
                out.i32(id % 50);
                break;
            case '8':
                out.i64(id % 50);
                break;
            default:
                out.text(textFor(field, id));
            }
    return table(layout.rows, out.take(), layout.versioned);
}

// Rows of that length, which begin with their number and are zero otherwise.
Bytes blankTable(int count, size_t length)
{
    ByteWriter out;
    for (int id = 1; id <= count; ++id) {
        out.i32(id);
        for (size_t at = 4; at < length; ++at) out.i8(0);
    }
    return table(count, out.take());
}

// 0 when the loader refuses the file.
size_t bytesRead(const Registrar::Table& loader, const Bytes& file)
{
    ByteReader in(file);
    try {
        loader.load(in);
    } catch (const Error&) {
        in.setPosition(0);
    }
    pergame::end();
    return in.position();
}

// The heavy tables, and blank rows in every other table that takes them: some 100,000 rows in all.
struct Archive {
    Archive()
    {
        constexpr int rowsOfOthers = 330;
        ZipWriter writer;
        const auto add = [&](std::string_view name, const Bytes& file, int count) {
            writer.add(name, file);
            rows += count;
        };
        for (const auto& layout : heavyTables) add(layout.file, heavyTable(layout), layout.rows);
        for (const auto& [name, loader] : features().tables()) {
            if (std::ranges::count(heavyTables, name, &Layout::file) > 0) continue;
            const size_t head = blankTable(0, 0).size();
            const size_t headAndRow = bytesRead(loader, blankTable(1, 2000));
            if (headAndRow <= head) continue;
            const Bytes file = blankTable(rowsOfOthers, headAndRow - head);
            if (bytesRead(loader, file) == file.size()) add(name, file, rowsOfOthers);
        }
        bytes = writer.take();
    }

    Bytes bytes;
    int rows = 0;
};

template <class Work> double milliseconds(Work work)
{
    const auto begin = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - begin).count();
}

// No frame may take 40 ms: neither the one in which the archive arrives ("at once"), nor a later one. Of all rounds the
// best counts, as the one that other programs have disturbed least.
void wholeArchive(benchmark::State& state)
{
    const Archive archive;
    const auto frames = create<Container>();
    double atOnce = 1e9;
    double longest = 1e9;
    for (auto _ : state) {
        ParseData::start(*frames);
        atOnce = std::min(atOnce, milliseconds([&] {
                              for (const auto& file : Zip(archive.bytes)) ParseTemplate::parse(file);
                          }));
        std::vector<double> times;
        while (!ParseData::over()) times.push_back(milliseconds([&] { frames->emit(ev::frame); }));
        longest = std::min(longest, std::ranges::max(times));
        state.PauseTiming();
        state.counters["frames"] = static_cast<double>(times.size());
        if (ItemTemplateList::templateList().size() < 20'000) state.SkipWithError("items are missing");
        pergame::end();
        state.ResumeTiming();
    }
    state.counters["rows"] = archive.rows;
    state.counters["tables"] = static_cast<double>(Zip(archive.bytes).entries().size());
    state.counters["at once ms"] = atOnce;
    state.counters["longest frame ms"] = longest;
}
BENCHMARK(wholeArchive)->Iterations(10)->Unit(benchmark::kMillisecond);

// A table is never split, so each has to fit into a frame, its unpacking included.
void oneTable(benchmark::State& state)
{
    const Layout& layout = heavyTables[state.range(0)];
    const auto& loader = features().tables().find(layout.file)->second;
    ZipWriter writer;
    writer.add(layout.file, heavyTable(layout));
    const Zip zip(writer.take());
    for (auto _ : state) {
        ByteReader in(zip.entries().front().bytes());
        loader.load(in);
        state.PauseTiming();
        if (in.available() > 0) state.SkipWithError("the rows don't fit their table");
        pergame::end();
        state.ResumeTiming();
    }
    state.SetLabel(std::string(layout.file));
}
BENCHMARK(oneTable)->DenseRange(0, std::size(heavyTables) - 1)->Unit(benchmark::kMillisecond);

} // namespace
