#pragma once

#include "runtime/base/text.h"

#include <set>

namespace WordFilterUtils {

// The words that the launcher brings: those banned in names, and those banned in the chat, each with commas between.
// Without any, nothing changes.
void setup(const rt::Texts& lists);

// Words banned in the names of new roles.
rt::Texts& nameFilterWords();
// Words banned in the chat, in lower case and in the order in which they are looked for.
rt::Texts& chatFilterWords();
// Those that the server has added while the game runs. They stand at the end of the list.
std::set<std::string>& dynChatFilterWords();

// Banned in the names of new roles.
inline constexpr std::string_view filterChars = "#@%:/\\,'<>";
// Special in what is typed into the chat.
inline constexpr std::string_view chatFilters = "&<>'\"\r\n";

// Stars in place of the banned chat words, whatever their case and the blanks in them. Numbers in markup tokens stay.
std::string filterWords(std::string_view text);

// For renaming: no chat word among its digits, Latin letters and ideographs. Like the next, it minds the case, and
// refuses what would pass for a game master's name or act as message markup.
bool checkNameAllow(std::string_view name);
// For a new role: no word of either list, and none of `filterChars`.
bool checkCreateRoleNameAllow(std::string_view name);

inline int checkLen(std::string_view text)
{
    return rt::widthUnits(text);
}
// A wide character is still taken when one unit is left, so the result may be wider than `len`; cutToWidth's never is.
std::string getLenString(std::string_view text, int len);

} // namespace WordFilterUtils
