#pragma once

#include "game/core/common/game.h"
#include "runtime/base/text.h"

// Helpers for untyped values, lists and texts, under the names that the feature modules know.

namespace ObjectUtil {

// Tells whether a list or record holds that value; 1 and "1" are alike.
bool contains(const Value& object, const Value& value);
// Returns a deep copy.
inline Value clone(const Value& object)
{
    return object.copy();
}
// A number is empty only when it is not-a-number; a text, a list or a record when it has no content. Every other value
// counts as empty, even `true`.
bool isEmpty(const Value& value);

} // namespace ObjectUtil

// Wraps a call in a value, for the record of an event. An empty call gives none.
Value functionOf(Fn call);

namespace ArrayUtil {

// Removes one empty text at the beginning and one at the end, if they are there.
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
