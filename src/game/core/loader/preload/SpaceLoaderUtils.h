#pragma once

#include "game/core/clock/ITick.h"
#include "game/core/loader/preload/PreLoaderUtils.h"

#include <deque>

// Loads rows little by little, and only where no other file is waiting. Each list is loaded from its end.
class SpaceLoaderUtils : public PreLoaderUtils, public ITick {
public:
    void add(const PreLoaderTempalte& row);
    void update(int times, double dt) override;

private:
    struct Waiting {
        Texts ui;
        std::vector<int> modules;
        PreloadArt::Packages effects; // these stay loaded, the others only wait in the cache
        PreloadArt::Packages scene;
        PreloadArt::Packages battle;
        Texts tiles;

        bool empty() const;
    };

    void loadSome(Waiting& row);

    std::deque<Waiting> rows_;
    int frame_ = 0;
};
