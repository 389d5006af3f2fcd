#pragma once

#include "support/Fields.h"

// Whole records as the server sends them. Their numbers count up, to reveal fields that are read out of turn.

// The record of Lin, a man of career 2.
inline Fields detailRecord(int level = 30)
{
    return {Fields("Lin", i8(1), i8(level), i8(2)),
            counting(11, 16),                          // look
            Fields(i8(7), i8(8), i8(99)),              // strengthened, god-cast, unused
            Fields(i8(1), i8(6), i8(3), i8(4)),        // seat, direction, sweep, team
            Fields(i8(5), true, false),                // escort
            Fields(false, i8(2), true),                // battlefield
            Fields(true, false, false, true),          // world boss, dream lake
            Fields(99, i8(9), i8(3), i64(500), "Mei"), // unused, saint beast, marriage
            counting(28, 43)};                         // from strength to fight power
}

inline Fields partnerRecord(int id, int level = 8, bool inTeam = true)
{
    return {id, i64(4294967298), counting(3, 6), inTeam, level, counting(9, 20), i8(21), 22, i8(23), counting(24, 26)};
}

// The last part of the login reply. It begins with the player's record.
inline Fields selfRecord(const std::vector<Fields>& partners = {}, int level = 30)
{
    return {Fields(detailRecord(level), counting(44, 48), "account", i64(4294967346)),
            Fields(counting(51, 54), i16(55), i16(56), counting(57, 61)),
            Fields(i64(4294967358), 63, i8(1), counted(partners))};
}
