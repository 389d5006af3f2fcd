#pragma once

#include "game/common/game.h"
#include "runtime/base/text.h"
#include "runtime/display/Container.h"
#include "runtime/text/TextField.h"

namespace launcher {

// The launcher's colours: a lantern festival at night.
namespace look {

inline constexpr uint32_t paper = 0xF4E8D9;
inline constexpr uint32_t gold = 0xD9A441;
inline constexpr uint32_t night = 0x1B100A;

} // namespace look

} // namespace launcher
