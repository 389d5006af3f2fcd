#pragma once

#include "game/core/common/game.h"
#include "runtime/display/Container.h"

// Gives texts and pictures a shaded, outlined look. Filters that an object had are replaced.
namespace FilterUtil {

inline const Filters FILTER_EMPTY;

// Returns a shade and a white rim. The shade begins at the height that the last addFilters() has set.
Filters defaultFilters();
// addFilterToChildren() and addFilters() set the default filters when none are given.
void addFilterToChildren(Container* target, bool onlyTextField = false, const std::optional<Filters>& filters = {});
// Also makes the default shade begin at half the target's height.
void addFilters(DisplayObject* target, const std::optional<Filters>& filters = {});

} // namespace FilterUtil

namespace CharacterUtils {

// Writes a number digit by digit, each followed by the word of its place: 102 becomes the words for 1, hundred, 0, ten,
// 2, unit. A zero is left out only at the units, ten-thousands and hundred-millions.
std::string digitToChinese(uint32_t digi);

} // namespace CharacterUtils

namespace ColorCommon {

enum : uint32_t {
    PINK_FF = 0xFF6A6A,
    CRIMSON_96 = 0x961500,
    YELLOW_E0 = 0xE06604,
    YELLOW_FF = 0xFFE84B,
    BROWN_74 = 0x743100
};

} // namespace ColorCommon
