/*
 * Splits, replaces, escapes and converts UTF-8 text. split() and intList() share fieldsOf(), and
 * the readers of pairs build on split(). Code that needs whole characters walks the text with
 * nextCharacter(), which moves on by at least one byte even in malformed text, so these loops end.
 * Bytes in another character set come in through decode(), which hands its result to cleanUtf8().
 */
#include "runtime/base/text.h"

#include "runtime/base/Bytes.h"
#include "runtime/base/numbers.h"

#include <algorithm>
#include <glib.h>
#include <iconv.h>
#include <limits>

namespace rt {

namespace {

// Cuts the text into fields, and returns what `read` makes of each.
template <class Read> auto fieldsOf(std::string_view text, std::string_view separator, Read read)
{
    std::vector<decltype(read(text))> fields;
    fields.reserve(4); // most lists are short
    for (size_t from = 0;;) {
        // An empty separator would be found at the same place for ever, so the whole text is then
        // one field.
        const size_t end = separator.empty() ? std::string_view::npos : text.find(separator, from);
        // At the last field `end` is npos; the length is then too large and substr() cuts it to
        // the rest. One field is stored before the loop can end, so the list is never empty, and
        // callers use front() and fields[0] without a test.
        fields.push_back(read(text.substr(from, end - from)));
        if (end == std::string_view::npos) return fields;
        from = end + separator.size();
    }
}

} // namespace

Texts split(std::string_view text, std::string_view separator)
{
    return fieldsOf(text, separator, [](std::string_view field) { return std::string(field); });
}

Texts splitTrimmed(std::string_view text, std::string_view separator)
{
    Texts fields = split(text, separator);
    if (fields.front().empty()) fields.erase(fields.begin());
    // A text of "" has lost its only field by now, hence the test before back(). ",a,," gives "a"
    // and "", since just one field goes at each end.
    if (!fields.empty() && fields.back().empty()) fields.pop_back();
    return fields;
}

std::string textAt(const Texts& fields, size_t i)
{
    return i < fields.size() ? fields[i] : std::string();
}

int intAt(const Texts& fields, size_t i)
{
    return i < fields.size() ? toInt(fields[i]) : 0;
}

double numberAt(const Texts& fields, size_t i)
{
    return i < fields.size() ? toNumber(fields[i]) : std::numeric_limits<double>::quiet_NaN();
}

std::vector<int> intList(std::string_view text, std::string_view separator)
{
    return fieldsOf(text, separator, toInt);
}

std::string_view inner(std::string_view text, int front, int back)
{
    // Bytes of the form 10xxxxxx continue a UTF-8 character, so both loops step over them to count
    // characters, not bytes.
    const auto continues = [&](size_t at) { return (static_cast<unsigned char>(text[at]) & 0xC0) == 0x80; };
    size_t begin = 0;
    for (; front > 0 && begin < text.size(); --front) {
        ++begin;
        while (begin < text.size() && continues(begin)) ++begin;
    }
    size_t end = text.size();
    for (; back > 0 && end > 0; --back) {
        --end;
        while (end > 0 && continues(end)) --end;
    }
    // A count above 0 means that the text ran out. Both ends are measured on the full text and may
    // cross: "[" gives begin 1 and end 0, hence "".
    return front > 0 || back > 0 || begin >= end ? std::string_view() : text.substr(begin, end - begin);
}

Texts braceRuns(std::string_view text, Empty empty)
{
    Texts runs;
    for (size_t from = 0;;) {
        const size_t open = text.find('{', from);
        if (open == std::string_view::npos) return runs;
        const size_t close = text.find('}', open);
        // A brace that is never closed ends the search, and what follows it is dropped.
        if (close == std::string_view::npos) return runs;
        const auto run = text.substr(open + 1, close - open - 1);
        if (!run.empty() || empty == Empty::keep) runs.emplace_back(run);
        from = close + 1;
    }
}

IntPairs intPairs(std::string_view text, Empty empty)
{
    IntPairs pairs;
    for (const auto& run : braceRuns(text, empty)) {
        const auto fields = split(run, ",");
        // "{5}" gives (5, 0), "{1,2,3}" gives (1, 2), and "{}" gives (0, 0) when it is kept.
        pairs.emplace_back(intAt(fields, 0), intAt(fields, 1));
    }
    return pairs;
}

TextPairs keyValues(std::string_view text, Pair pair)
{
    TextPairs pairs;
    for (const auto& entry : split(text, ",")) {
        const auto fields = split(entry, ":");
        // "a:b:c" is skipped by `exact` and gives a and b with `loose`. ":b" passes `exact` with
        // an empty key, but `loose` skips it.
        if (pair == Pair::exact ? fields.size() == 2 : !fields[0].empty())
            pairs.emplace_back(fields[0], textAt(fields, 1));
    }
    return pairs;
}

std::string replaceFirst(std::string_view text, std::string_view what, std::string_view with)
{
    std::string result(text);
    // An empty `what` is found at 0, so `with` is then put in front of the text.
    if (const size_t at = text.find(what); at != std::string_view::npos) result.replace(at, what.size(), with);
    return result;
}

std::string replaceAll(std::string_view text, std::string_view what, std::string_view with)
{
    // An empty `what` would match without moving on, and the loop would never end.
    if (what.empty()) return std::string(text);
    std::string result;
    for (size_t from = 0;;) {
        const size_t at = text.find(what, from);
        result += text.substr(from, at - from);
        if (at == std::string_view::npos) return result;
        result += with;
        // The search goes on behind the match in the source, so inserted text isn't searched
        // again: "aaa" with "aa" replaced by "a" gives "aa".
        from = at + what.size();
    }
}

int widthUnits(std::string_view text)
{
    int units = 0;
    for (const char16_t unit : utf16(text)) units += unit < 128 ? 1 : 2;
    return units;
}

std::string cutToWidth(std::string_view text, int limit)
{
    size_t at = 0;
    for (size_t next = 0; next < text.size(); at = next) {
        const char32_t character = nextCharacter(text, next);
        // These weights must agree with widthUnits(), where a character from 0x10000 on counts as
        // two units of 2 each.
        limit -= character < 128 ? 1 : character < 0x10000 ? 2 : 4;
        // Leaving here skips `at = next`, so `at` stays before the character that didn't fit. "aé"
        // with limit 2 gives "a": the é would need 3.
        if (limit < 0) break;
    }
    return std::string(text.substr(0, at));
}

std::string escapeMarkup(std::string_view text)
{
    std::string escaped;
    escaped.reserve(text.size());
    // One pass over the source keeps the inserted ampersands from being escaped, but a second call
    // on the result would escape them.
    for (const char c : text) {
        switch (c) {
        case '&':
            escaped += "&amp;";
            break;
        case '<':
            escaped += "&lt;";
            break;
        case '>':
            escaped += "&gt;";
            break;
        case '"':
            escaped += "&quot;";
            break;
        case '\'':
            escaped += "&apos;";
            break;
        default:
            escaped += c;
        }
    }
    return escaped;
}

std::string encodeComponent(std::string_view text)
{
    constexpr std::string_view plain = "-_.!~*'()";
    constexpr std::string_view digits = "0123456789ABCDEF";
    std::string encoded;
    for (const char c : text) {
        const auto byte = static_cast<unsigned char>(c);
        // g_ascii_isalnum() is false for bytes from 128 on, so each byte of a longer character is
        // encoded by itself: "é" gives "%C3%A9".
        if (g_ascii_isalnum(c) || plain.find(c) != std::string_view::npos) {
            encoded += c;
        } else {
            encoded += '%';
            encoded += digits[byte >> 4];
            encoded += digits[byte & 15];
        }
    }
    return encoded;
}

std::string decodeUri(std::string_view text)
{
    constexpr std::string_view reserved = ";/?:@&=+$,#";
    std::string decoded;
    for (size_t i = 0; i < text.size(); ++i) {
        const int high = text[i] == '%' && i + 2 < text.size() ? g_ascii_xdigit_value(text[i + 1]) : -1;
        const int low = high >= 0 ? g_ascii_xdigit_value(text[i + 2]) : -1;
        const char byte = static_cast<char>(high * 16 + low);
        // Without two hex digits `low` is negative and `byte` means nothing. In both cases just
        // the "%" is copied, and the digits behind it follow as plain characters in the next
        // rounds. "%252F" gives "%2F", which then looks like an escape that was kept.
        if (low < 0 || reserved.find(byte) != std::string_view::npos) {
            decoded += text[i];
        } else {
            decoded += byte;
            i += 2;
        }
    }
    // Escapes can spell any bytes, also malformed UTF-8.
    return cleanUtf8(decoded);
}

std::string_view trimmed(std::string_view text)
{
    constexpr std::string_view blanks = " \t\r\n\f\v";
    // In a text of blanks alone nothing is found: min() removes all of it, and npos + 1 below
    // wraps to 0. The result is a view into the caller's text and mustn't outlive it.
    text.remove_prefix(std::min(text.find_first_not_of(blanks), text.size()));
    return text.substr(0, text.find_last_not_of(blanks) + 1);
}

std::string lower(std::string_view text)
{
    std::string result;
    for (size_t at = 0; at < text.size();)
        result += utf8(static_cast<char32_t>(g_unichar_tolower(nextCharacter(text, at))));
    return result;
}

std::string cleanUtf8(std::string_view bytes)
{
    constexpr std::string_view mark = "\xEF\xBB\xBF";
    if (bytes.starts_with(mark)) bytes.remove_prefix(mark.size());
    if (bytes.empty() || g_utf8_validate_len(bytes.data(), bytes.size(), nullptr)) return std::string(bytes);

    // The text may still be valid: GLib counts a NUL as a fault, but here it is a character like any other.
    std::string clean;
    for (size_t at = 0; at < bytes.size();) {
        const size_t from = at;
        const char32_t character = nextCharacter(bytes, at);
        // A genuine U+FFFD also comes here and is replaced by itself. A malformed byte moves `at`
        // by one, so each gets its own mark.
        if (character == 0xFFFD)
            clean += "\uFFFD";
        else
            clean += bytes.substr(from, at - from);
    }
    return clean;
}

std::string decode(const Bytes& bytes, std::string_view charset)
{
    const std::string name(charset);
    // The value iconv_open() returns on failure also stands for a missing name, so both cases
    // share the way out below.
    const iconv_t converter = name.empty() ? iconv_t(-1) : iconv_open("UTF-8", name.c_str());
    if (converter == iconv_t(-1)) return cleanUtf8(bytes.view());

    std::string result;
    char* from = const_cast<char*>(bytes.view().data());
    size_t left = bytes.size();
    char buffer[4096];
    while (left > 0) {
        char* to = buffer;
        size_t room = sizeof buffer;
        const size_t outcome = iconv(converter, &from, &left, &to, &room);
        result.append(buffer, to);
        // E2BIG means just that the buffer is full; the next round goes on with an empty one.
        if (outcome != size_t(-1) || errno == E2BIG) continue;
        // The input is malformed or ends within a character. Stepping over one byte keeps the loop
        // moving, and conversion resumes behind it.
        result += "\uFFFD";
        ++from;
        --left;
    }
    iconv_close(converter);
    return cleanUtf8(result);
}

// `at` must be below text.size(). On failure it ends just one byte further, so that the bytes
// after a broken beginning are read afresh.
char32_t nextCharacter(std::string_view text, size_t& at)
{
    constexpr char32_t bad = 0xFFFD;
    const auto byte = [&](size_t i) { return static_cast<unsigned char>(text[i]); };
    const unsigned first = byte(at++);
    if (first < 0x80) return first;

    // The number of bytes that must follow. 0xC0 and 0xC1 could begin only overlong forms, and
    // 0xF5 and above only values beyond Unicode.
    const int more = first >= 0xF0 && first < 0xF5   ? 3
                     : first >= 0xE0 && first < 0xF0 ? 2
                     : first >= 0xC2 && first < 0xE0 ? 1
                                                     : 0;
    if (more == 0 || at + static_cast<size_t>(more) > text.size()) return bad;
    // The mask keeps the payload of the first byte: 5, 4 or 3 bits for 1, 2 or 3 further bytes. C3
    // A9 gives 3, then 3 << 6 | 0x29 = 0xE9.
    char32_t character = first & (0x3F >> more);
    for (int i = 0; i < more; ++i) {
        const unsigned next = byte(at + static_cast<size_t>(i));
        if ((next & 0xC0) != 0x80) return bad;
        character = character << 6 | (next & 0x3F);
    }
    constexpr char32_t smallest[] = {0, 0x80, 0x800, 0x10000};
    // Refuses overlong forms, such as E0 80 80 for 0, values above the last character, and
    // surrogates.
    if (character < smallest[more] || character > 0x10FFFF || (character >= 0xD800 && character < 0xE000)) return bad;
    at += static_cast<size_t>(more);
    return character;
}

std::string utf8(char32_t c)
{
    if (c > 0x10FFFF || (c >= 0xD800 && c < 0xE000)) c = 0xFFFD;
    char buffer[6];
    const int length = g_unichar_to_utf8(c, buffer);
    return {buffer, static_cast<size_t>(length)};
}

std::u16string utf16(std::string_view text)
{
    std::u16string units;
    units.reserve(text.size());
    for (size_t at = 0; at < text.size();) {
        const char32_t c = nextCharacter(text, at);
        if (c < 0x10000) {
            units += static_cast<char16_t>(c);
        } else {
            // 0xD7C0 is 0xD800 less 0x10000 >> 10, which saves a subtraction: U+1F600 gives D83D
            // and DE00.
            units += static_cast<char16_t>(0xD7C0 + (c >> 10));
            units += static_cast<char16_t>(0xDC00 + (c & 0x3FF));
        }
    }
    return units;
}

std::string utf8(std::u16string_view text)
{
    std::string result;
    for (size_t i = 0; i < text.size(); ++i) {
        const char16_t unit = text[i];
        const bool pair =
            unit >= 0xD800 && unit < 0xDC00 && i + 1 < text.size() && text[i + 1] >= 0xDC00 && text[i + 1] < 0xE000;
        // Undoes the sum of utf16(), and ++i consumes the second half. A lone half goes to
        // utf8(char32_t), which turns it into U+FFFD.
        result += pair ? utf8(static_cast<char32_t>(((unit - 0xD7C0) << 10) + (text[++i] - 0xDC00)))
                       : utf8(static_cast<char32_t>(unit));
    }
    return result;
}

size_t utf16Length(std::string_view text)
{
    size_t length = 0;
    for (size_t at = 0; at < text.size();) length += nextCharacter(text, at) < 0x10000 ? 1 : 2;
    return length;
}

std::string utf16Cut(std::string_view text, size_t from, size_t to)
{
    const auto units = utf16(text);
    // This lets the default of `to` mean the end; a `from` beyond the text then fails the test
    // below.
    to = std::min(to, units.size());
    return from < to ? utf8(std::u16string_view(units).substr(from, to - from)) : std::string();
}

} // namespace rt
