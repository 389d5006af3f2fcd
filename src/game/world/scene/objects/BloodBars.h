#pragma once

#include "game/widgets/ui/bar/ProgressBar.h"

#include <deque>

// Bars of life for the scene and battle modules. One that is used again keeps the pictures that it was made with.
namespace BloodBars {

Ref<ui::ProgressBar> getBloodBar(Bitmap* forData, Bitmap* bgData, int currentHp, int totalHp);
// Empties only with DirectType's LEFT or RIGHT: with the default it stays full.
Ref<ui::ProgressBarII> getBloodBarII(Bitmap* forData, Bitmap* bgData, int currentHp, int totalHp, int direct = 8,
                                     bool isFade = false);
// Takes it off the display, and keeps up to a hundred.
void collectBloodBar(const Ref<ui::ProgressBar>& bar);

// What waits to be used again, the oldest first. Only modules fill the second.
std::deque<Ref<ui::ProgressBar>>& barList();
std::deque<Ref<ui::ProgressBarII>>& barIIList();

} // namespace BloodBars
