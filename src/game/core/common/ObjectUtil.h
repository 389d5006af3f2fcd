#pragma once

#include "game/core/common/game.h"
#include "runtime/base/text.h"

// Untyped values, lists and texts, under the names that the feature modules know.

namespace ObjectUtil {

// Whether a list or record holds that value; 1 and "1" are alike.
bool contains(const Value& object, const Value& value);
// Deep.
inline Value clone(const Value& object)
{
    return object.copy();
}
// A number is empty only when it is not a number; anything else when there is nothing in it, so a flag always is.
bool isEmpty(const Value& value);

} // namespace ObjectUtil

// A call as a value, for the record of an event. None for an empty one.
Value functionOf(Fn call);

namespace ArrayUtil {

// Takes off one empty text at each end.
Texts& trimStringArray(Texts& fields);

} // namespace ArrayUtil

namespace StringUtils {

inline int checkLen(std::string_view text)
{
    return widthUnits(text);
}
inline std::string getLenString(std::string_view text, int limit)
{
    return cutToWidth(text, limit);
}

} // namespace StringUtils
