#pragma once

// Asks whether to open the top-up page, in its turn among the message boxes.
void askTopUp();
