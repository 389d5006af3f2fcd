#pragma once

#include "game/core/common/game.h"

#include <array>

// One cell of the fog over a map, 128 pixels wide and high.
class FogData : public Object {
public:
    int xIndex = 0;
    int yIndex = 0;
    // The corners top left, bottom left, top right and bottom right. Each is 0 while fog covers it; uncovered, they are
    // 2, 8, 1 and 4.
    std::array<int, 4> fogData{};

    Value property(std::string_view name) const override
    {
        return record({{"xIndex", xIndex},
                       {"yIndex", yIndex},
                       {"fogData", list({fogData[0], fogData[1], fogData[2], fogData[3]})}})
            ->get(name);
    }
};
