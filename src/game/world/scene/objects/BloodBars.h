#pragma once

#include "game/widgets/ui/bar/ProgressBar.h"

#include <deque>

// Life bars for the scene and battle modules. Bars are used again; such a bar keeps the pictures that it was made with.
namespace BloodBars {

Ref<ui::ProgressBar> getBloodBar(Bitmap* forData, Bitmap* bgData, int currentHp, int totalHp);
// The bar empties only when `direct` is DirectType's LEFT or RIGHT. With the default it stays full.
Ref<ui::ProgressBarII> getBloodBarII(Bitmap* forData, Bitmap* bgData, int currentHp, int totalHp, int direct = 8,
                                     bool isFade = false);
// Takes a bar off the display and keeps it to be used again. At most a hundred are kept.
void collectBloodBar(const Ref<ui::ProgressBar>& bar);

// The bars that wait to be used again, the oldest first. Only modules fill barIIList().
std::deque<Ref<ui::ProgressBar>>& barList();
std::deque<Ref<ui::ProgressBarII>>& barIIList();

} // namespace BloodBars
