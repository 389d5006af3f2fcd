#pragma once

#include "runtime/display/Container.h"

// Asks whether to open the top-up page. The question waits its turn among the message boxes.
void askTopUp();

namespace GotoChargeAlert {

// Asks the question of askTopUp() at once, ahead of the waiting message boxes. `message` is marked up and stands above
// it.
rt::Ref<rt::Container> show(std::string_view message = {}, bool isHtmlMsg = false);

} // namespace GotoChargeAlert
