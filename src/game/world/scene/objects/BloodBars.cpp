/*
 * Hands out life bars and keeps returned ones for reuse, in one pool for plain and one for masked
 * bars. A request takes the bar at the front of its pool, or makes a new one that ignores pointer
 * and tab key when the pool is empty. collectBloodBar() puts plain bars back at the end.
 */
#include "game/world/scene/objects/BloodBars.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/display.h"
#include "runtime/base/lists.h"

namespace BloodBars {

namespace {

constexpr size_t mostKept = 100;

PerGame<std::deque<Ref<ui::ProgressBar>>> plainBars;
PerGame<std::deque<Ref<ui::ProgressBarII>>> maskedBars;

// The pool must not be empty; both callers check that first. Only the values are set anew, with
// the total first, while the constructors take the current life first.
template <class Bar> Ref<Bar> reuse(std::deque<Ref<Bar>>& pool, int currentHp, int totalHp)
{
    auto bar = std::move(pool.front());
    pool.pop_front();
    bar->setValue(totalHp, currentHp);
    return bar;
}

template <class Bar> Ref<Bar> withoutInput(Ref<Bar> bar)
{
    ignorePointer(*bar);
    bar->setTabEnabled(false);
    bar->setTabChildren(false);
    return bar;
}

} // namespace

Ref<ui::ProgressBar> getBloodBar(Bitmap* forData, Bitmap* bgData, int currentHp, int totalHp)
{
    if (!plainBars->empty()) return reuse(plainBars(), currentHp, totalHp);
    // Without a picture for the filling, the bar gets a size of 0 by 0.
    return withoutInput(create<ui::ProgressBar>(create<BitmapView>(forData), currentHp, totalHp,
                                                forData ? forData->width() : 0, forData ? forData->height() : 0,
                                                /*isShowTxt=*/false, /*isShowPercent=*/false,
                                                create<BitmapView>(bgData)));
}

Ref<ui::ProgressBarII> getBloodBarII(Bitmap* forData, Bitmap* bgData, int currentHp, int totalHp, int direct,
                                     bool isFade)
{
    if (!maskedBars->empty()) return reuse(maskedBars(), currentHp, totalHp);
    return withoutInput(create<ui::ProgressBarII>(create<BitmapView>(forData), currentHp, totalHp, /*isShowTxt=*/false,
                                                  /*isShowPercent=*/false, create<BitmapView>(bgData), nullptr,
                                                  /*pieceNum=*/1, ui::ProgressBar::plain, "", direct, isFade));
}

void collectBloodBar(const Ref<ui::ProgressBar>& bar)
{
    // This happens before the limit is checked, so a bar that finds 100 others in the pool leaves
    // the display too.
    bar->removeFromParent();
    // A bar that is kept twice would go to two roles.
    if (plainBars->size() < mostKept && !holds(plainBars(), bar)) plainBars->push_back(bar);
}

std::deque<Ref<ui::ProgressBar>>& barList()
{
    return plainBars();
}

// This is the pool itself, not a copy. What a caller adds here passes neither the limit nor the
// check for duplicates in collectBloodBar().
std::deque<Ref<ui::ProgressBarII>>& barIIList()
{
    return maskedBars();
}

} // namespace BloodBars
