#pragma once

#include "game/core/common/types/EffectType.h"
#include "game/core/loader/loadedFiles.h"
#include "runtime/host/TestStage.h"
#include "support/LoggedInGame.h"

// Loads frame packages only when the test delivers them, and counts and frees them as the real loaders do. Paths are
// given without the site's address.
class FramePackages : public FakeLoaders {
public:
    struct File {
        std::string className;
        int priority = 0;
        int holds = 0;
        bool wasIn = false;
        bool isForBattles = false; // stays loaded when nobody holds it
        Ref<PackageData> data;
        std::vector<Package> waiting;
    };
    using Table = std::map<int, std::vector<int>>;

    std::map<std::string, File> files;
    Texts requested; // in the order of the requests

    // Makes a package of `count` frames, each 10 × 10 pixels of that colour. Frame i lies at (100 + i, 200).
    static Ref<PackageData> frames(int count, std::optional<Table> table = {}, uint32_t color = 0xFFFFFFFF)
    {
        auto data = create<PackageData>("");
        for (int i = 0; i < count; ++i)
            data->datas.push_back(create<PacckageFileData>(Bitmap::make(10, 10, {.fill = color}), 100 + i, 200));
        data->frameDic = std::move(table);
        return data;
    }
    void deliver(const std::string& path, const Ref<PackageData>& data)
    {
        auto& file = files[path];
        file.data = data;
        file.wasIn = true;
        for (const auto& request : std::exchange(file.waiting, {})) request.done(data);
    }
    void fail(const std::string& path)
    {
        files[path].holds = 0;
        for (const auto& request : std::exchange(files[path].waiting, {})) request.failed();
    }
    int holds() const
    {
        int sum = 0;
        for (const auto& [path, file] : files) sum += file.holds;
        return sum;
    }

    void getPackageFile(const std::string& path, const std::string& className, PackageDone done, int priority,
                        int clearType, Callback<> failed, Callback<> immediate) override
    {
        auto& file = files[requested.emplace_back(behindSite(path))];
        file.className = className;
        file.priority = priority;
        file.isForBattles |= clearType == EffectClearType::BATTLE_EFFECT;
        if (immediate && !file.wasIn) return immediate();
        ++file.holds;
        if (file.data) return done(file.data);
        file.waiting.push_back({path, className, std::move(done), std::move(failed)});
    }
    void removePackageAQuote(const std::string& path, const PackageDone& done, const Callback<>&) override
    {
        auto& file = files[behindSite(path)];
        std::erase_if(file.waiting, [&](const Package& request) { return request.done == done; });
        EXPECT_GT(file.holds, 0) << path << " was given back by somebody who didn't hold it";
        if (--file.holds <= 0 && !file.isForBattles) removeBattleEffectQuote(path);
    }
    void removeBattleEffectQuote(const std::string& path) override
    {
        auto& file = files[behindSite(path)];
        file.holds = 0;
        if (const auto data = std::exchange(file.data, nullptr))
            for (const auto& frame : data->datas)
                if (frame) frame->dispose();
    }

private:
    static std::string behindSite(const std::string& path) { return path.substr(std::size("http://site/") - 1); }
};

// A game on a stage, whose loaders are FramePackages.
struct StagedGame : LoggedInGame {
    StagedGame() { api().loaderAPI = loaders = site; }

    // Passes frames of the stage and of the game's clock.
    void tick(int count = 1)
    {
        for (; count > 0; --count) {
            stage.frame();
            ticks->pass();
        }
    }

    TestStage stage{1000, 600};
    Ref<FramePackages> site = create<FramePackages>();
};
