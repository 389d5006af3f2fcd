#pragma once

#include "game/core/common/game.h"
#include "runtime/display/Container.h"

// The shaded, outlined look of texts and pictures. Filters replace those that an object had.
namespace FilterUtil {

inline const Filters FILTER_EMPTY;

// A shade and a white rim. The shade begins where the last addFilters() has put it.
Filters defaultFilters();
// Without filters these two set the default ones.
void addFilterToChildren(Container* target, bool onlyTextField = false, const std::optional<Filters>& filters = {});
// Puts the default shade at half the target's height.
void addFilters(DisplayObject* target, const std::optional<Filters>& filters = {});

} // namespace FilterUtil

namespace CharacterUtils {

// Every digit with the word of its place; a zero is left out only at the units, ten-thousands and hundred-millions.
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
