#pragma once

#include "runtime/display/Container.h"

// Asks whether to open the top-up page, in its turn among the message boxes.
void askTopUp();

namespace GotoChargeAlert {

// The same question at once, past the queue, with a marked-up message above it.
rt::Ref<rt::Container> show(std::string_view message = {}, bool isHtmlMsg = false);

} // namespace GotoChargeAlert
