#pragma once

#include "game/core/common/game.h"

// Tells whether a time in server seconds lies in another cycle than the server's present time.
struct CycleTest {
    bool operator()(int32_t stamp) const;

    int32_t begin;
    int32_t length;
};
// Makes a test for cycles of that many seconds. The first one began on 1 February 2012 at the local time of day of
// `timeOfDay`.
CycleTest cycleTest(Date timeOfDay, int seconds = 86400);

// Calls `act` at once when the game login has set the server clock, else right after that login.
void whenClockSet(std::function<void()> act);

// --- Dates in tables. Read them only after the server clock was set. ---

// Reads a date from a table:
//   "3600"                     3,600 seconds after the server opened
//   "[3]"                      midnight at the beginning of the opening day, plus 3 days
//   "{2024,5,17}"              17 May 2024, midnight
//   "{2024,5,17},{20,30,0}"    17 May 2024, 20:30
// A year of 0 means this year. Then a month of 0 means this month, and if both are 0, a day of 0 means today. Any other
// 0 counts backwards: day 0 is the last day of the month before. Any other text gives an invalid date.
Date parseMoment(std::string_view text);

// A span of time for the opening date of a server. `to` itself lies outside. An end with an invalid date is open.
struct OpenWindow {
    bool holds(Date opened) const { return !(opened < from || opened >= to); }

    Date from;
    Date to;
};
// Reads a window such as "{{2024,5,17},{2024,6,1}}". A plain number in place of a date leaves that end open. Any other
// text gives a window that always holds.
OpenWindow parseOpenWindow(std::string_view text);
