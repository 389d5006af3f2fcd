#pragma once

#include <array>
#include <cstdint>

namespace EnumSaintBeast {

enum : int { BEAST_TYPE_DRAGON = 1, BEAST_TYPE_TIGER, BEAST_TYPE_PHINIX, BEAST_TYPE_TORTOISE };
enum : uint32_t {
    FLAG_FINAL_NEED_UPDATE = 1, // an update has filled a level of awakening; whoever reads the flag clears it
    FLAG_AWAKE_UPDATE = 2,      // the latest update has changed the awakening
    FLAG_MASK = 0xFFFFFFFF
};

// One number for each beast, the dragon's first.
using PerBeast = std::array<int, 4>;

// The player's levels at which the beasts open: the first list is for servers opened before OPEN_SERVER_DISTINCT, the
// second for later ones.
inline constexpr PerBeast SAINT_BEAST_OPEN_LEVELS1{35, 40, 45, 50};
inline constexpr PerBeast SAINT_BEAST_OPEN_LEVELS2{38, 42, 45, 50};
// Returns the levels in force. They are those of the first list until somebody assigns others.
PerBeast& SAINT_BEAST_OPEN_LEVELS();
// Returns the opening date that decides between the two lists, in milliseconds since 1970.
double OPEN_SERVER_DISTINCT();

// The items that awaken the beasts.
inline constexpr PerBeast SAINT_MATERIALS{321201, 321202, 321203, 321204};

} // namespace EnumSaintBeast
