#pragma once

#include <set>
#include <string>
#include <vector>

namespace WordFilterUtils {

// Words banned in the chat, in lower case and in the order in which they are looked for.
std::vector<std::string>& chatFilterWords();
// Those that the server has added while the game runs. They stand at the end of the list.
std::set<std::string>& dynChatFilterWords();

} // namespace WordFilterUtils
