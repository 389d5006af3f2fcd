#pragma once

#include "game/core/common/game.h"
#include "runtime/base/text.h"

// The texts that the player sees. Look a text up each time you show it: one that was looked up before the language file
// was loaded stays empty.
namespace LanguageManager {

// Reads a whole language file. Each line holds a key, a colon and the text; of two lines with one key the later one
// counts.
void setup(std::string_view file);

// Returns the text with its placeholders filled, or "" for a key that isn't there.
std::string fillWord(std::string_view key, const Texts& arguments);
// Fills "{1}", "{2}" … in this order, so an argument may hold the placeholder of a later one.
std::string replaceStrChar(std::string_view text, const Texts& arguments);
template <class... Args> std::string getWord(std::string_view key, const Args&... arguments)
{
    return fillWord(key, {Value(arguments).text()...});
}
// Sets a function that gives the texts for missing keys, so that testers notice them.
void onMissing(std::function<std::string(std::string_view key, const Texts& arguments)> answer);

std::string getAlertTitle();

} // namespace LanguageManager
