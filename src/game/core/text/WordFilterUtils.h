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

} // namespace WordFilterUtils
