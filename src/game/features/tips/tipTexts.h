#pragma once

#include "game/core/service/Words.h"

// The language texts that belong to one kind of tip or menu, by the end of their key: "PlayerTip.lan0".
inline constexpr Words tipWord{"qorv.core.view.tips.tipsItems."};
