#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace rt {

// Reads the whole text as a number, decimal or 0x, with blanks allowed at its ends. An empty text is 0, anything else
// that isn't a number is not-a-number.
double toNumber(std::string_view text);
// The same as toInt32(toNumber(text)): "12.7" gives 12, "" and "abc" give 0.
int32_t toInt(std::string_view text);
// Cuts the number toward zero and keeps its low 32 bits, signed. Not-a-number and infinity give 0. Never cast a real to
// a whole number plainly.
int32_t toInt32(double number);
int32_t toInt32(int64_t number);
// Results that don't fit into 32 bits wrap round.
inline int32_t wrappedSum(int32_t one, int32_t other)
{
    return toInt32(int64_t{one} + other);
}
inline int32_t wrappedDifference(int32_t from, int32_t taken)
{
    return toInt32(int64_t{from} - taken);
}
// Converts as toInt32() does, then halves downwards: 7 gives 3, −3 gives −2.
int halfDown(double number);
// Reads the longest number at the beginning: "5/10" gives 5. Without one it returns not-a-number.
double leadingNumber(std::string_view text);

// Writes the shortest decimal that reads back as the same number, without an exponent below 10^21.
std::string numberText(double number);
std::string numberText(int64_t number);
std::string fixedText(double number, int decimals);
// Writes lower-case digits without leading zeros: 0x00E900 gives "e900".
std::string hexText(uint32_t colour);

} // namespace rt
