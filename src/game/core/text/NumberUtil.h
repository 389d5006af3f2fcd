#pragma once

#include "game/core/common/game.h"

// Numbers as Chinese numerals, in the words of the language file.
namespace NumberUtil {

// Writes a number with the words of the places: 110 is "one hundred ten", and 0 is "". A number with a sign, or with
// more than twelve digits before the point, stays in figures.
std::string arabicToChinese(double number);
// Writes a number digit by digit: 2014 is "two zero one four". Any other character becomes "zero".
std::string arabicToChineseSimple(const Value& value);

} // namespace NumberUtil

namespace MoneyFormatter {

// Returns the amount in figures. From `threshold` on it is given in whole ten-thousands, with the word for them.
std::string format(int64_t amount, int64_t threshold = 100'000);

} // namespace MoneyFormatter
