#pragma once

#include "game/core/service/Words.h"

namespace rt {
class Container;
}

inline constexpr Words iconWord{"qorv.core.view.activityIcon.component.OneActivityIcon."};

// Changes the caption of a message box's button. Does nothing when the box has no button for `flag`.
void relabelButton(const Ref<Container>& box, int flag, std::string_view caption);
