/*
 * Provides the opening levels in force, kept per game, and the date that divides the servers.
 */
#include "game/features/beast/EnumSaintBeast.h"

#include "game/core/common/PerGame.h"
#include "runtime/base/dates.h"

EnumSaintBeast::PerBeast& EnumSaintBeast::SAINT_BEAST_OPEN_LEVELS()
{
    struct InForce {
        // A copy, so assignments leave the constant list untouched.
        PerBeast levels = SAINT_BEAST_OPEN_LEVELS1;
    };
    static PerGame<InForce> inForce;
    return inForce->levels;
}

double EnumSaintBeast::OPEN_SERVER_DISTINCT()
{
    return localTime(2013, 12, 14).milliseconds;
}
