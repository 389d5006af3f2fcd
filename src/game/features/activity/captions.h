#pragma once

#include "game/core/service/Words.h"

namespace rt {
class Container;
}

inline constexpr Words iconWord{"qorv.core.view.activityIcon.component.OneActivityIcon."};

// Another caption for a button of a message box, if it has that one.
void relabelButton(const Ref<Container>& box, int flag, std::string_view caption);
