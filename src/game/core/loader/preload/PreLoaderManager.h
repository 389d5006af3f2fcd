#pragma once

#include "game/core/loader/IPreLoader.h"
#include "game/core/loader/preload/SpaceLoaderUtils.h"

#include <set>

// Loads what the preload table lists for the moments when the player enters the game, enters a map, or reaches a level.
class PreLoaderManager : public IPreLoader {
public:
    void init() override;
    void enterGameLoader(std::function<void(double, double)> progress, std::function<void()> complete) override;
    void loadMapDataComplete() override;

private:
    void upgraded();
    void run(int conditionType, int value);

    std::set<int> loaded_; // rows that were loaded and won't be loaded again
    Ref<PreLoaderUtils> enterGame_ = create<PreLoaderUtils>();
    Ref<PreLoaderUtils> direct_ = create<PreLoaderUtils>();
    Ref<SpaceLoaderUtils> space_ = create<SpaceLoaderUtils>();
};
