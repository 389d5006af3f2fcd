/*
 * Converts between text and numbers with from_chars and to_chars, which ignore the locale.
 * toNumber() and leadingNumber() share numberAtFront(): the first demands that the number fills
 * the whole text, the second takes what it finds. Reals become whole numbers through toInt32(),
 * which wraps instead of overflowing.
 */
#include "runtime/base/numbers.h"

#include "runtime/base/text.h"

#include <array>
#include <charconv>
#include <cmath>
#include <limits>

namespace rt {

namespace {

constexpr double noNumber = std::numeric_limits<double>::quiet_NaN();

// Returns the number at the beginning of the text, and where it ends: 0 when there is none.
std::pair<double, size_t> numberAtFront(std::string_view text)
{
    // from_chars takes no "+", so the sign is skipped here and applied at the end.
    const size_t sign = !text.empty() && (text[0] == '-' || text[0] == '+') ? 1 : 0;
    const std::string_view digits = text.substr(sign);
    // from_chars would also take "inf" and "nan".
    if (digits.empty() || !(std::isdigit(static_cast<unsigned char>(digits[0])) || digits[0] == '.')) return {0, 0};
    double value = 0;
    const char* end = digits.data() + digits.size();
    const auto result = std::from_chars(digits.data(), end, value);
    if (result.ptr == digits.data()) return {0, 0};
    // The value is left unset here, but the end is known, so the exponent's sign decides: "1e-400"
    // gives 0, "1e400" infinity.
    if (result.ec == std::errc::result_out_of_range) {
        const std::string_view number(digits.data(), result.ptr);
        const bool tiny = number.find("e-") != number.npos || number.find("E-") != number.npos;
        value = tiny ? 0 : std::numeric_limits<double>::infinity();
    }
    return {text[0] == '-' ? -value : value, static_cast<size_t>(result.ptr - text.data())};
}

template <class... Format> std::string written(Format... format)
{
    // The longest result comes from fixedText(): a sign, 309 digits, a point and 20 decimals, 331
    // characters.
    std::array<char, 400> buffer;
    const auto result = std::to_chars(buffer.data(), buffer.data() + buffer.size(), format...);
    return {buffer.data(), result.ptr};
}

} // namespace

double toNumber(std::string_view text)
{
    text = trimmed(text);
    if (text.empty()) return 0;
    if (text.size() > 2 && text[0] == '0' && (text[1] == 'x' || text[1] == 'X')) {
        uint64_t value = 0;
        const auto result = std::from_chars(text.data() + 2, text.data() + text.size(), value, 16);
        // Digits beyond 64 bits, or anything left behind them, make the text not-a-number.
        return result.ec == std::errc() && result.ptr == text.data() + text.size() ? static_cast<double>(value)
                                                                                   : noNumber;
    }
    const auto [value, length] = numberAtFront(text);
    return length == text.size() ? value : noNumber;
}

double leadingNumber(std::string_view text)
{
    const auto [value, length] = numberAtFront(trimmed(text));
    return length > 0 ? value : noNumber;
}

int32_t toInt(std::string_view text)
{
    // Plain digits are read the quick way: nearly all texts are such, and tables hold millions of them.
    int32_t plain = 0;
    // "12.7" stops at the point and "3000000000" overflows, so both take the slow way; the latter
    // wraps to -1294967296.
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), plain);
    return error == std::errc() && end == text.data() + text.size() ? plain : toInt32(toNumber(text));
}

int32_t toInt32(double number)
{
    if (!std::isfinite(number)) return 0;
    // Casting a real beyond the range of int64_t is undefined. Taking off multiples of 2^32 first
    // leaves the low 32 bits as they were.
    return toInt32(static_cast<int64_t>(std::fmod(std::trunc(number), 0x1p32)));
}

int32_t toInt32(int64_t number)
{
    return static_cast<int32_t>(static_cast<uint32_t>(number));
}

int halfDown(double number)
{
    // The shift rounds down where a division by 2 would round toward zero.
    return toInt32(number) >> 1;
}

std::string numberText(double number)
{
    if (std::isnan(number)) return "NaN";
    if (std::isinf(number)) return number > 0 ? "Infinity" : "-Infinity";
    // Negative zero would otherwise be written as "-0".
    if (number == 0) return "0";
    return std::abs(number) < 1e21 ? written(number, std::chars_format::fixed) : written(number);
}

std::string numberText(int64_t number)
{
    return std::to_string(number);
}

std::string fixedText(double number, int decimals)
{
    if (!std::isfinite(number)) return numberText(number);
    return written(number, std::chars_format::fixed, std::min(std::max(decimals, 0), 20));
}

std::string hexText(uint32_t colour)
{
    return written(colour, 16);
}

} // namespace rt
