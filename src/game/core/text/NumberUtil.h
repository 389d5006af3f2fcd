#pragma once

#include "game/core/common/game.h"

// Numbers as Chinese numerals, in the words of the language file.
namespace NumberUtil {

// With the words of the places: 110 is "one hundred ten", and 0 is "". What has a sign or more than twelve digits
// before the point stays in figures.
std::string arabicToChinese(double number);
// Digit by digit: 2014 is "two zero one four". Any other character is "zero".
std::string arabicToChineseSimple(const Value& value);

} // namespace NumberUtil

namespace MoneyFormatter {

// From the threshold on in whole ten-thousands, with their word.
std::string format(int64_t amount, int64_t threshold = 100'000);

} // namespace MoneyFormatter
