/*
 * Holds back a first click until it is clear whether a second follows: addClick() turns a second
 * one on the same object into doubleClick(), and otherwise endAsSingle() delivers click(), from
 * the timer or at a click elsewhere.
 */
#include "game/core/service/input/DoubleClickManager.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/clock/timers.h"
#include "game/core/common/Held.h"
#include "game/core/common/PerGame.h"

namespace {

struct Waiting {
    Held<IDoubleClick> clicker = nullptr;
    TimerId timer = 0;
};
PerGame<Waiting> waiting;

void endAsSingle()
{
    const auto clicker = std::exchange(waiting().clicker, nullptr);
    if (clicker.get()) clicker->click();
}

} // namespace

void DoubleClickManager::addClick(IDoubleClick* clicker)
{
    cancel(std::exchange(waiting().timer, 0));
    if (clicker && waiting().clicker == clicker) {
        // Emptied so that a third click starts a new wait instead of another double click.
        waiting().clicker = nullptr;
        clicker->doubleClick();
        return;
    }
    endAsSingle();
    if (!clicker) return;
    waiting().clicker = clicker;
    waiting().timer = afterInGame(CommonConfig::DOUBLE_CLICK_TIME, endAsSingle);
}
