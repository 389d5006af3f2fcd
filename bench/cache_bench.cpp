#include "game/core/loader/CacheManager.h"
#include "runtime/base/clock.h"
#include "runtime/storage/files.h"

#include <benchmark/benchmark.h>
#include <cstdlib>

namespace {

// A cache with one file of `size` bytes that has been written to the disk.
struct Written {
    explicit Written(size_t size)
    {
        std::string name = (std::filesystem::temp_directory_path() / "cache-bench-XXXXXX").string();
        folder = mkdtemp(name.data());
        Store::setFolder(folder);
        clock::Fake time;
        cache = create<CacheManager>(std::vector<Xml>(), "http://site/", "http://client/");
        cache->setCanCache(true);
        cache->saveCacheList();
        cache->setFile("file", Bytes(std::string(size, 'x')));
        time.advance(500);
        loop::turn();
    }
    ~Written()
    {
        cache = nullptr;
        std::filesystem::remove_all(folder);
    }

    // Returns the path of the file on the disk. Its name begins with the address of the site.
    std::filesystem::path path() const
    {
        for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
            if (entry.path().string().ends_with("file.store")) return entry.path();
        return {};
    }

    std::filesystem::path folder;
    Ref<CacheManager> cache;
};

} // namespace

// Reads the same file without the cache. cachedFile is measured against it.
static void plainFile(benchmark::State& state)
{
    const Written written(static_cast<size_t>(state.range(0)));
    const auto path = written.path();
    for (auto _ : state) benchmark::DoNotOptimize(readFile(path));
}
BENCHMARK(plainFile)->Arg(16 << 10)->Arg(1 << 20);

static void cachedFile(benchmark::State& state)
{
    const Written written(static_cast<size_t>(state.range(0)));
    for (auto _ : state)
        if (written.cache->getFile("file").empty()) state.SkipWithError("not found");
}
BENCHMARK(cachedFile)->Arg(16 << 10)->Arg(1 << 20);

// Reads a file that the cache hasn't written yet. The size shouldn't matter, since nothing is copied.
static void waitingFile(benchmark::State& state)
{
    const Written written(100);
    written.cache->setFile("waiting", Bytes(std::string(static_cast<size_t>(state.range(0)), 'x')));
    for (auto _ : state) benchmark::DoNotOptimize(written.cache->getFile("waiting"));
}
BENCHMARK(waitingFile)->Arg(16 << 10)->Arg(1 << 20);

static void versionList(benchmark::State& state)
{
    std::string text = "<root><update><version value='7'>";
    for (int i = 0; i < state.range(0); ++i) text += "<path value='art/icon/' file='" + std::to_string(i) + ".png'/>";
    text += "</version></update></root>";
    const Written written(100);
    for (auto _ : state) written.cache->updateFileVersion(versionsOf(Xml::read(text)));
}
BENCHMARK(versionList)->Arg(20'000)->Unit(benchmark::kMillisecond);
