#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace rt {

class Bytes;

using Texts = std::vector<std::string>;
using IntPairs = std::vector<std::pair<int, int>>;
using TextPairs = std::vector<std::pair<std::string, std::string>>;

// Keeps empty fields; an empty text is one empty field.
Texts split(std::string_view text, std::string_view separator);
// split, then one empty first and one empty last field dropped.
Texts splitTrimmed(std::string_view text, std::string_view separator);

// Field i. Past the end: "", 0, not-a-number. An empty field: "", 0, 0.
std::string textAt(const Texts& fields, size_t i);
int intAt(const Texts& fields, size_t i);
double numberAt(const Texts& fields, size_t i);

// An empty text gives one 0: ask text.empty() first where it means "none".
std::vector<int> intList(std::string_view text, std::string_view separator = ",");

// Without that many characters at each end, whatever they are; "" when the text is too short.
std::string_view inner(std::string_view text, int front = 1, int back = 1);

// What to do with "{}".
enum class Empty { keep, skip };
// The insides of all {…} in text order. A run ends at the next "}", and may hold another "{".
Texts braceRuns(std::string_view text, Empty empty = Empty::keep);
// The first two fields of every brace run; a missing one is 0.
IntPairs intPairs(std::string_view text, Empty empty = Empty::keep);

// exact: entries without exactly two fields are skipped. loose: further fields are dropped, an empty key is skipped,
// a key alone has no value.
enum class Pair { exact, loose };
// Entries at ",", key and value at ":".
TextPairs keyValues(std::string_view text, Pair pair);

std::string replaceFirst(std::string_view text, std::string_view what, std::string_view with);
std::string replaceAll(std::string_view text, std::string_view what, std::string_view with);

// A UTF-16 unit below 128 counts 1, any other 2.
int widthUnits(std::string_view text);
// Never wider than the limit.
std::string cutToWidth(std::string_view text, int limit);

// For every text made by a player or sent by an outsider, where it enters a marked-up text.
std::string escapeMarkup(std::string_view text);
// One value of an address, in percent-encoded UTF-8.
std::string encodeComponent(std::string_view text);
// Keeps the escapes of reserved characters (%2F); a malformed escape stays as it stands.
std::string decodeUri(std::string_view text);

// Without blanks and line breaks at its ends.
std::string_view trimmed(std::string_view text);
// Unicode's lower case.
std::string lower(std::string_view text);

// Valid UTF-8 without a byte-order mark; every byte that isn't becomes U+FFFD. For texts that enter from outside.
std::string cleanUtf8(std::string_view bytes);
// From another character set, by its usual name; an unknown one, and none, are read as UTF-8.
std::string decode(const Bytes& bytes, std::string_view charset = {});

std::u16string utf16(std::string_view text);
std::string utf8(std::u16string_view text);
std::string utf8(char32_t character);
size_t utf16Length(std::string_view text);
// Units [from, to); "" outside the text. Half a surrogate pair becomes U+FFFD.
std::string utf16Cut(std::string_view text, size_t from, size_t to = SIZE_MAX);
// Moves `at` past one character and gives it; U+FFFD for a byte that is none.
char32_t nextCharacter(std::string_view text, size_t& at);

} // namespace rt
