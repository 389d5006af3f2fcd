#pragma once

// Where a drag, a double click or a menu comes from.
namespace CellType {

enum : int {
    NONE = 0,
    BAGCELL = 1,
    ROLECELL = 2, // an equipped place of the role sheet
    RECYCLE = 4,
    SPLIT = 5,
    NPCSTORECELL = 6,
    REPAIR = 7,
    STORECELL = 8, // the quick buy
    MAILCELL = 9,
    SKILLBARCELL = 10,
    SKILLCELL = 11,
    CLUBSTORECELL = 20,
    LOCKCELL = 22,
    HANGUPSKILLCELL = 23, // a skill for automatic fighting
    GEMREMOVE = 28,
    SOULCELL = 29,
    GEMCELL = 30,
    MATRIX = 31, // a place in the formation
    MATRIX_PARTNER = 32,
    EXERCISE = 33,
    IMMORTALS_BAG = 34,
    IMMORTALS_EQUIP = 35,
    RIDE_BEAD_BAG = 36,
    RIDE_BEAD_EQUIP = 37,
    STORAGE = 38,
    FAIRY_ITEM = 39,
    FAIRY_MATRIX = 40
};

} // namespace CellType
