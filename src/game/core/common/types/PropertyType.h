/*
 * Numbers the attributes from 1 to 34 without gaps, so 0 stands for none of them. The enum is
 * unscoped and based on int, so its values pass straight to getKeyByType().
 */
#pragma once

#include <string_view>

// Attributes of characters.
namespace PropertyType {

enum : int {
    STR = 1,
    INT = 2,
    ARMOR = 3,
    PATK = 4,
    // The two defences don't follow their attacks directly: the order here is PATK, PDEF, MATK,
    // MDEF.
    PDEF = 5,
    MATK = 6,
    MDEF = 7,
    HP = 8,
    CRI = 9,
    CRIV = 10,
    RECRI = 11,
    BLOCK = 12,
    REBLOCK = 13,
    SP_ORGIN = 14,
    SP_SPEED = 15,
    SPEED = 16,
    HURT_FLOAT_PERCENT = 17,
    REDEF = 18,
    HURT_ADD_PERCENT = 19,
    HURT_REDUCE_PERCENT = 20,
    HEAL_ADD_PERCENT = 21,
    TO_HEAL_ADD_PERCENT = 22,
    HURT_ADD_BASE = 23,
    HURT_REDUCE_BASE = 24,
    CRI_DAMAGE_ADD = 25,
    CRI_DAMAGE_REDUCE = 26,
    RECRI_PENETRATE = 27,
    REBLOCK_PENETRATE = 28,
    CRI_PENETRATE = 29,
    BLOCK_PENETRATE = 30,
    RECRI_VALUE = 31,
    DAMAGE_REFLECT = 32,
    PVP_HURT_ADD_PERCENT = 33,
    PVP_HURT_REDUCE_PERCENT = 34,
};

// The attribute's property name in item templates; "" where they have none.
std::string_view getKeyByType(int type);

} // namespace PropertyType
