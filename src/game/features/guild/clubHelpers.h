#pragma once

#include "game/core/clock/GameTime.h"
#include "runtime/base/numbers.h"

#include <algorithm>
#include <vector>

// What the models and messages of the guild have in common.
namespace club {

// Puts `row` in the place of the row with the same key, or else at the end. Returns true when it replaced one.
template <class Row, class Field> bool store(std::vector<Ref<Row>>& rows, Field key, const Ref<Row>& row)
{
    for (auto& held : rows) {
        if (std::invoke(key, *held) != std::invoke(key, *row)) continue;
        held = row;
        return true;
    }
    rows.push_back(row);
    return false;
}

// Numbers from the server may be of any size: these wrap, where plain arithmetic would be undefined.
inline int sum(int64_t left, int64_t right)
{
    return toInt32(left + right);
}
inline int difference(int64_t left, int64_t right)
{
    return toInt32(left - right);
}

// Returns the seconds left until `length` seconds after the server time `time`, never below 0.
inline int secondsLeft(int64_t time, int64_t length = 0)
{
    return static_cast<int>(std::clamp<int64_t>(time + length - GameTime::currServerTime(), 0, INT32_MAX));
}

inline Date dateOf(int serverSeconds)
{
    return Date(1000.0 * serverSeconds);
}

} // namespace club
