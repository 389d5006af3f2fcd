#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace rt {

// The whole text as a number, decimal or 0x, blanks at its ends allowed. Empty is 0, anything else not-a-number.
double toNumber(std::string_view text);
// toInt32(toNumber(text)): "12.7" is 12, "" and "abc" are 0.
int32_t toInt(std::string_view text);
// Cut toward zero, then the low 32 bits, signed; not-a-number and infinity are 0. Never cast a real plainly.
int32_t toInt32(double number);
int32_t toInt32(int64_t number);
// In 32 bits, wrapped round where they don't fit.
inline int32_t wrappedSum(int32_t one, int32_t other)
{
    return toInt32(int64_t{one} + other);
}
inline int32_t wrappedDifference(int32_t from, int32_t taken)
{
    return toInt32(int64_t{from} - taken);
}
// toInt32, then halved downwards: 7 gives 3, −3 gives −2.
int halfDown(double number);
// The longest number at the beginning ("5/10" gives 5), else not-a-number.
double leadingNumber(std::string_view text);

// Shortest decimal that reads back; never an exponent below 10^21.
std::string numberText(double number);
std::string numberText(int64_t number);
std::string fixedText(double number, int decimals);
// Lower case, no leading zeros: 0x00E900 gives "e900".
std::string hexText(uint32_t colour);

} // namespace rt
