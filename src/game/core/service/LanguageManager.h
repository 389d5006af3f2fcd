#pragma once

#include "game/core/common/game.h"
#include "runtime/base/text.h"

// The texts that the player sees. Look one up when you show it: one kept from before the language file is in stays
// empty.
namespace LanguageManager {

// The whole language file: lines of a key, a colon and the text. A later line replaces.
void setup(std::string_view file);

// "" for a key that isn't there.
std::string fillWord(std::string_view key, const Texts& arguments);
// Fills "{1}", "{2}" … in this order, so an argument may hold the placeholder of a later one.
std::string replaceStrChar(std::string_view text, const Texts& arguments);
template <class... Args> std::string getWord(std::string_view key, const Args&... arguments)
{
    return fillWord(key, {Value(arguments).text()...});
}
// Answers for the keys that aren't there: who tests the game wants to know of them.
void onMissing(std::function<std::string(std::string_view key, const Texts& arguments)> answer);

// The common title of message boxes.
std::string getAlertTitle();

} // namespace LanguageManager
