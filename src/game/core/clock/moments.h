#pragma once

#include "game/core/common/game.h"

// Whether a stamp in server seconds lies in another cycle than the server's time now.
struct CycleTest {
    bool operator()(int32_t stamp) const;

    int32_t begin;
    int32_t length;
};
// Cycles of that many seconds, counted from 1 February 2012 at that local time of day.
CycleTest cycleTest(Date timeOfDay, int seconds = 86400);

// At once when the game login has set the server clock, else once after it.
void whenClockSet(std::function<void()> act);

// --- Dates in tables; read them when the clock is set ---

// Seconds after the server opened; "[N]": the opening day's midnight and N days; "{y,m,d}" and "{h,m,s}", the time left
// out for midnight. A year of 0 is this one, then a month of 0 this one, then a day of 0 today; any other 0 rolls back.
// Invalid for every other text.
Date parseMoment(std::string_view text);

// The openings of a server for which something holds. An invalid end is open.
struct OpenWindow {
    bool holds(Date opened) const { return !(opened < from || opened >= to); }

    Date from;
    Date to;
};
// "{a,b}", each a number, which is an open end, or "{y,m,d}" as above. Every other text holds always.
OpenWindow parseOpenWindow(std::string_view text);
