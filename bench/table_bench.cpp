// Measures the loading of the table archive, with made-up rows in every table.
#include "measures.h"

#include "game/core/app/ParseData.h"
#include "game/core/app/ParseTemplate.h"
#include "game/hostile/MadeUpTables.h"
#include "support/FakeLoaders.h"

#include <benchmark/benchmark.h>

namespace {

// --- Making up rows ---

// How many rows a table gets, and what the text fields of a row hold. Each letter stands for a kind of text: see
// textOf().
struct Filling {
    int rows;
    std::string_view texts;
};

// The tables that have many rows, or much to parse in each. The first two are parsed as soon as the archive arrives.
const std::map<std::string_view, Filling> heavyTables{
    {"PreloaderTemplateList.txt", {500, "pllllplppllllllll"}},
    {"SkillTemplateList.txt", {5000, "nnlsnnnna"}},
    {"ItemTemplateList.txt", {20'000, "nslllll"}},
    {"ItemEquipList.txt", {10'000, "a"}},
    {"ItemPropsList.txt", {8000, "lls"}},
    {"TaskTemplateList.txt", {3000, "nsseeeeseesseeelresee"}},
};
// In all other tables the kinds of text take turns, so that every field also gets the kind that it parses.
constexpr Filling otherTables{300, "nlbsp"};

std::string textOf(char kind, int id)
{
    const std::string number = std::to_string(id);
    switch (kind) {
    case 'n':
        return "Espada do dragão " + number;
    case 's':
        return "Forjada nas montanhas do norte, é a arma " + number + " de quem já não teme o frio nem a noite.";
    case 'l':
        return "101,102," + number;
    case 'p':
        return "1,2,3|2,3," + number;
    case 'b':
        return "[{1,300},{2,40},{3," + number + "}]";
    case 'a':
        return "[{life,300},{rate," + number + "}]";
    case 'r':
        return "{1,1001," + number + ",5,[Vença os javalis],[Javali],[]}";
    default:
        return "";
    }
}

// Whether the numbers of all rows differ, or only few different ones occur. The first finds loaders that search all
// earlier rows, the second those that search all rows of one kind.
enum class Numbers { distinct, fewKinds };

// In these rows each skill has ten levels.
Bytes skillLevels(int rows)
{
    constexpr int levels = 10;
    ByteWriter out;
    out.i32(rows / levels);
    for (int id = 1; id <= rows / levels; ++id) {
        out.i32(id);
        out.i32(levels);
        for (int level = 1; level <= levels; ++level) {
            out.i8(level);
            for (const char kind : {'s', 'n'}) out.text(textOf(kind, id));
        }
    }
    return out.take();
}

// Each row begins with its id, and ids count from 1. So rows of different tables refer to each other.
Bytes madeUpTable(const std::string& file, int rows, Numbers numbers)
{
    static const MadeUpTables tables;
    if (file == MadeUpTables::skillLevels) return skillLevels(rows);
    const auto heavy = heavyTables.find(file);
    const std::string_view texts = heavy == heavyTables.end() ? otherTables.texts : heavy->second.texts;

    ByteWriter body;
    for (int id = 1; id <= rows; ++id) {
        size_t text = heavy == heavyTables.end() ? id : 0;
        int number = id;
        for (const char letter : tables.shapeOf(file)) {
            const auto kind = static_cast<Payload::Kind>(letter);
            if (kind == Payload::text) {
                body.text(textOf(texts[text++ % texts.size()], id));
                continue;
            }
            body.raw(Payload::number(kind, number).bytes);
            if (numbers == Numbers::fewKinds) number = 1 + id % 5;
        }
    }
    ByteWriter out;
    out.raw(MadeUpTables::head(file, rows, body.view().size()).bytes());
    out.raw(body.view());
    return out.take();
}

int usualRows(const std::string& file)
{
    const auto heavy = heavyTables.find(file);
    return heavy == heavyTables.end() ? otherTables.rows : heavy->second.rows;
}

// --- Loading ---

// Collects what is traced during its life. A loader that gives up reports that only in the traces.
class Traces {
public:
    Traces() = default;
    ~Traces()
    {
        std::fclose(std::exchange(stderr, before_));
        std::free(text_);
    }
    Traces(const Traces&) = delete;
    Traces& operator=(const Traces&) = delete;

    std::string text() const
    {
        std::fflush(stderr);
        return {text_, size_};
    }

private:
    char* text_ = nullptr;
    size_t size_ = 0;
    FILE* before_ = std::exchange(stderr, open_memstream(&text_, &size_));
};

// Drops all tables and sets up what loaders need: some read the configuration, and the settings ask for sounds.
void newGame()
{
    pergame::end();
    api().pathManager = create<PathManager>(Xml::read("<data><config/></data>"));
    api().loaderAPI = create<FakeLoaders>();
}

// Loads a table and returns what went wrong, or "" when all rows were taken.
std::string complaintOf(const Zip::Entry& file)
{
    const Traces traces;
    ByteReader in(file.bytes());
    guarded([&] { features().tables().at(file.name).load(in); });
    const std::string complaint = traces.text() + (in.available() > 0 ? "rows are left over" : "");
    return complaint.empty() ? "" : file.name + ": " + complaint.substr(0, 200);
}

// Returns an archive of all tables in the order of their slots, with some 100,000 rows.
const Bytes& archive()
{
    static const Bytes bytes = [] {
        ZipWriter writer;
        for (const auto& file : HostileGame::tableFiles())
            writer.add(file, madeUpTable(file, usualRows(file), Numbers::distinct));
        return writer.take();
    }();
    return bytes;
}

// --- What is measured ---

// No frame may take 40 ms: neither the one in which the archive arrives ("at once") nor a later one. The best of all
// rounds counts, because other programs have disturbed it least.
void wholeArchive(benchmark::State& state)
{
    const Zip zip(archive());
    newGame();
    std::string complaints;
    int rows = 0;
    for (const auto& file : zip) {
        complaints += complaintOf(file);
        rows += usualRows(file.name);
    }
    newGame();
    if (!complaints.empty()) return state.SkipWithError(complaints.c_str());

    const Traces unread;
    const auto frames = create<Container>();
    double atOnce = 1e9;
    double longest = 1e9;
    for (auto _ : state) {
        ParseData::start(*frames);
        atOnce = std::min(atOnce, seconds([&] {
                              for (const auto& file : Zip(archive())) ParseTemplate::parse(file);
                          }));
        std::vector<double> times;
        while (!ParseData::over()) times.push_back(seconds([&] { frames->emit(ev::frame); }));
        longest = std::min(longest, std::ranges::max(times));
        state.PauseTiming();
        state.counters["frames"] = static_cast<double>(times.size());
        newGame();
        state.ResumeTiming();
    }
    state.counters["rows"] = rows;
    state.counters["tables"] = static_cast<double>(zip.entries().size());
    state.counters["at once ms"] = 1000 * atOnce;
    state.counters["longest frame ms"] = 1000 * longest;
}
BENCHMARK(wholeArchive)->Iterations(10)->Unit(benchmark::kMillisecond);

// Returns the best of three times for unpacking and loading a table. The items are loaded before tables that add to
// them.
double secondsFor(benchmark::State& state, const std::string& file, int rows, Numbers numbers)
{
    static const Zip::Entry items = *Zip(archive()).find("ItemTemplateList.txt");
    const auto slotOf = [](const std::string& name) { return features().tables().at(name).slot; };
    ZipWriter writer;
    writer.add(file, madeUpTable(file, rows, numbers));
    const Zip zip(writer.take());
    double best = 1e9;
    for (int round = 0; round < 3; ++round) {
        newGame();
        if (slotOf(file) > slotOf(items.name)) complaintOf(items);
        std::string complaint;
        best = std::min(best, seconds([&] { complaint = complaintOf(zip.entries().front()); }));
        // With few kinds of numbers, a table may reject rows as duplicates.
        if (numbers == Numbers::distinct && !complaint.empty()) state.SkipWithError(complaint.c_str());
    }
    return best;
}

// A table is loaded in one frame, so 20,000 rows have to fit into it too. "growth" compares the time for each row with
// that in a table of a quarter of the size: it is about 1, and near 4 for a loader that takes quadratic time.
void largeTable(benchmark::State& state, const std::string& file)
{
    constexpr int rows = 20'000;
    for (auto _ : state) {
        const double distinct = secondsFor(state, file, rows, Numbers::distinct);
        const double fewKinds = secondsFor(state, file, rows, Numbers::fewKinds);
        const Numbers slower = distinct > fewKinds ? Numbers::distinct : Numbers::fewKinds;
        const double spent = std::max(distinct, fewKinds);
        state.counters["growth"] = spent / secondsFor(state, file, rows / 4, slower) / 4;
        state.SetIterationTime(spent);
    }
}

} // namespace

int main(int count, char** arguments)
{
    for (const auto& file : HostileGame::tableFiles())
        benchmark::RegisterBenchmark(("largeTable/" + file).c_str(), largeTable, file)
            ->Iterations(1)
            ->Unit(benchmark::kMillisecond)
            ->UseManualTime();
    benchmark::Initialize(&count, arguments);
    benchmark::RunSpecifiedBenchmarks();
    pergame::end();
}
