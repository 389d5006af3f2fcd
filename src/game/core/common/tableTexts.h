#pragma once

#include "game/core/common/game.h"
#include "runtime/base/text.h"

// Lists and dates that tables write as texts.

// "a,b". The empty text is no list.
Texts listedTexts(std::string_view text, std::string_view separator = ",");
std::vector<int> listedInts(std::string_view text, std::string_view separator = ",");

// "[a,b]", between any two delimiters. A text too short to have them is no list; "[]" has one empty field.
Texts enclosedTexts(std::string_view text);
// The same as numbers: "[]" is one 0.
std::vector<int> enclosedInts(std::string_view text);

// The six fields of "{2014,1,31},{20,0,0}" as they stand, with or without braces around both; none when one is missing.
Texts bracedDateFields(std::string_view text);
// In local time; no date when a field is missing.
Date bracedDate(std::string_view text);
