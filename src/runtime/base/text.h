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

// Empty fields are kept. An empty text gives one empty field.
Texts split(std::string_view text, std::string_view separator);
// Splits like split(), then drops one empty field at the beginning and one at the end.
Texts splitTrimmed(std::string_view text, std::string_view separator);

// Each reads field `i`. A missing field gives "", 0 or not-a-number, an empty one "", 0 or 0.
std::string textAt(const Texts& fields, size_t i);
int intAt(const Texts& fields, size_t i);
double numberAt(const Texts& fields, size_t i);

// An empty text gives a list with one 0. Test text.empty() first where it means "none".
std::vector<int> intList(std::string_view text, std::string_view separator = ",");

// Cuts off that many characters at each end, whatever they are. Returns "" when the text is too short.
std::string_view inner(std::string_view text, int front = 1, int back = 1);

// What happens to "{}".
enum class Empty { keep, skip };
// Returns what stands between the braces of each {…}, in the text's order. Each run ends at the next "}" and may hold
// another "{".
Texts braceRuns(std::string_view text, Empty empty = Empty::keep);
// Reads the first two fields of every {…}. A missing one is 0.
IntPairs intPairs(std::string_view text, Empty empty = Empty::keep);

// `exact` skips entries that don't have exactly two fields. `loose` drops further fields, skips an empty key, and gives
// a key without a value an empty one.
enum class Pair { exact, loose };
// Entries are separated by ",", key and value by ":".
TextPairs keyValues(std::string_view text, Pair pair);

std::string replaceFirst(std::string_view text, std::string_view what, std::string_view with);
std::string replaceAll(std::string_view text, std::string_view what, std::string_view with);

// Counts each UTF-16 unit below 128 as 1, any other as 2.
int widthUnits(std::string_view text);
// Cuts the text so that its widthUnits() don't exceed the limit.
std::string cutToWidth(std::string_view text, int limit);

// Call this for every text of a player or an outsider before it enters a marked-up text.
std::string escapeMarkup(std::string_view text);
// Encodes one value of an address, in percent-encoded UTF-8.
std::string encodeComponent(std::string_view text);
// Decodes an address but for the escapes of reserved characters (%2F). A malformed escape stays as it stands.
std::string decodeUri(std::string_view text);

// The text without blanks and line breaks at its ends.
std::string_view trimmed(std::string_view text);
// Converts to lower case by Unicode's rules.
std::string lower(std::string_view text);

// Returns valid UTF-8 without a byte-order mark: every byte that doesn't belong becomes U+FFFD. For texts from outside.
std::string cleanUtf8(std::string_view bytes);
// Converts from a character set, known by its usual name. Without a name, or with an unknown one, the bytes are read as
// UTF-8.
std::string decode(const Bytes& bytes, std::string_view charset = {});

std::u16string utf16(std::string_view text);
std::string utf8(std::u16string_view text);
std::string utf8(char32_t character);
size_t utf16Length(std::string_view text);
// Returns the UTF-16 units from `from` to before `to`; "" outside the text. Half a surrogate pair becomes U+FFFD.
std::string utf16Cut(std::string_view text, size_t from, size_t to = SIZE_MAX);
// Returns the character at `at` and moves `at` behind it. A byte that begins none gives U+FFFD.
char32_t nextCharacter(std::string_view text, size_t& at);

} // namespace rt
