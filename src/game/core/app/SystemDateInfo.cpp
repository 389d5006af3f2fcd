/*
 * Keeps the server's date running between synchronisations by adding the time the machine's clock
 * has counted since. Ticks begin with the first syncSystemDate().
 */
#include "game/core/app/SystemDateInfo.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "runtime/base/clock.h"

SystemDateInfo::SystemDateInfo() : serverDate_(Date::now()), synchronised_(clock::millis()) {}

void SystemDateInfo::syncSystemDate(Date date)
{
    serverDate_ = date;
    known_ = true;
    synchronised_ = clock::millis();
    api().tickManager->addTick(this);
}

Date SystemDateInfo::getSystemDate() const
{
    // Synchronised at 5000 and read at 7500, this gives the server's date plus 2500 milliseconds.
    return serverDate_ + static_cast<double>(clock::millis() - synchronised_);
}

void SystemDateInfo::update(int times, double dt)
{
    passed_ += dt * times;
    if (passed_ < 1) return;
    passed_ = 0;

    const auto now = getSystemDate().local();
    // This runs in every frame of that second.
    if (now.hour == 18 && now.minute == 0 && now.second == 0) selfPlayer().clearClubEnemyList();
    const int before = std::exchange(weekday_, now.weekday);
    // The first check finds −1 and only stores the weekday, so starting the game doesn't count as
    // a new day.
    if (before != -1 && before != now.weekday) bus::common().emit(CommonModuleEvent::DATETIME_UPDATE);
}
