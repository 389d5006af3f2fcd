#pragma once

#include "game/core/common/game.h"

// Prompts that point the player to something that has become possible.
namespace PromptTipUtil {

enum : int { MIX = 10, MIX_EXTRA = 27 };

// Those that belong to reaching that level.
void judgeLv(int level);
// That worn piece can be combined now.
void judgeMix(int64_t itemId, int type = MIX);

} // namespace PromptTipUtil
