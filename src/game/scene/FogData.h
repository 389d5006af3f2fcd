#pragma once

#include <array>

// One cell of the fog over a map, 128 pixels wide and high.
struct FogData {
    int xIndex = 0;
    int yIndex = 0;
    // Of each corner: 0 while it is hidden, else its own bit.
    std::array<int, 4> fogData{};
};
