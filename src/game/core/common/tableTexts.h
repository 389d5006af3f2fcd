#pragma once

#include "game/core/common/game.h"
#include "runtime/base/text.h"

// Lists and dates that tables write as texts.

// Splits "a,b". An empty text gives an empty list.
Texts listedTexts(std::string_view text, std::string_view separator = ",");
std::vector<int> listedInts(std::string_view text, std::string_view separator = ",");

// Splits "[a,b]", whatever the first and the last character are. A text without both gives an empty list; "[]" gives
// one empty field.
Texts enclosedTexts(std::string_view text);
// Reads the same form as numbers; "[]" gives one 0.
std::vector<int> enclosedInts(std::string_view text);

// Returns the six fields of "{2014,1,31},{20,0,0}" as they stand, or an empty list when one is missing. Braces around
// the whole text don't matter.
Texts bracedDateFields(std::string_view text);
// Reads the same form as a date in local time. The date is invalid when a field is missing.
Date bracedDate(std::string_view text);
