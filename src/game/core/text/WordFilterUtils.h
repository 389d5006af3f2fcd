#pragma once

#include "runtime/base/text.h"

#include <set>

namespace WordFilterUtils {

// Takes over the two lists of words that the launcher brings: those banned in names, then those banned in the chat.
// Commas separate the words. If `lists` is empty, nothing changes.
void setup(const rt::Texts& lists);

// Words banned in the names of new roles.
rt::Texts& nameFilterWords();
// Words banned in the chat, in lower case and in the order in which they are looked for.
rt::Texts& chatFilterWords();
// Words that the server has added while the game runs. They also stand at the end of chatFilterWords().
std::set<std::string>& dynChatFilterWords();

// Characters that are banned in the names of new roles.
inline constexpr std::string_view filterChars = "#@%:/\\,'<>";
// Characters with a special meaning in what is typed into the chat.
inline constexpr std::string_view chatFilters = "&<>'\"\r\n";

// Puts stars in place of the banned chat words, whatever their case and the blanks in them. Numbers in markup tokens
// stay.
std::string filterWords(std::string_view text);

// Returns whether a player may take this name when renaming: its digits, Latin letters and ideographs hold no banned
// chat word. The case matters here and in checkCreateRoleNameAllow(). Both refuse names that would pass for a game
// master's or act as message markup.
bool checkNameAllow(std::string_view name);
// Returns whether a new role may have this name: it holds no word of either list, and none of `filterChars`.
bool checkCreateRoleNameAllow(std::string_view name);

inline int checkLen(std::string_view text)
{
    return rt::widthUnits(text);
}
// Cuts a text to a width of `len`, where a wide character takes two units. A wide character is kept even if only one
// unit is left for it, so the result may be wider than `len`; that of cutToWidth() never is.
std::string getLenString(std::string_view text, int len);

} // namespace WordFilterUtils
