/*
 * Keeps whole language files and an index of views into them, and answers lookups by filling
 * arguments into the text found. setup() can run several times: each file adds to the index, and
 * its texts replace earlier ones of the same key. A key that isn't in the index goes to the
 * function from onMissing(), if one is set.
 */
#include "game/core/service/LanguageManager.h"

#include "game/core/common/PerGame.h"

#include <list>
#include <unordered_map>

namespace {

struct Words {
    // A list, because its strings don't move when another file is added; the views in `byKey` rely
    // on that.
    std::list<std::string> files;
    // Keys and texts point into `files`.
    std::unordered_map<std::string_view, std::string_view> byKey;
    std::function<std::string(std::string_view, const Texts&)> missing;
};
PerGame<Words> words;

} // namespace

void LanguageManager::setup(std::string_view file)
{
    std::string_view rest = words().files.emplace_back(cleanUtf8(file));
    while (!rest.empty()) {
        const size_t end = rest.find('\n');
        std::string_view line = rest.substr(0, end);
        // The last line may lack a line break: for "b:2" min(4, 3) removes 3 characters and ends
        // the loop.
        rest.remove_prefix(std::min(line.size() + 1, rest.size()));
        if (end != std::string_view::npos && line.ends_with('\r')) line.remove_suffix(1);

        const size_t colon = line.find(':');
        if (colon == std::string_view::npos || line.starts_with("//")) continue;
        words().byKey[line.substr(0, colon)] = line.substr(colon + 1);
    }
}

std::string LanguageManager::fillWord(std::string_view key, const Texts& arguments)
{
    const auto& byKey = words().byKey;
    const auto found = byKey.find(key);
    if (found != byKey.end()) return replaceStrChar(found->second, arguments);
    return words().missing ? words().missing(key, arguments) : std::string();
}

void LanguageManager::onMissing(std::function<std::string(std::string_view, const Texts&)> answer)
{
    words().missing = std::move(answer);
}

std::string LanguageManager::replaceStrChar(std::string_view text, const Texts& arguments)
{
    std::string filled(text);
    // Placeholders without an argument stay: "{1} of {2}" with the one argument "3" becomes "3 of
    // {2}".
    for (size_t i = 0; i < arguments.size(); ++i)
        filled = replaceAll(filled, "{" + std::to_string(i + 1) + "}", arguments[i]);
    return filled;
}

std::string LanguageManager::getAlertTitle()
{
    return getWord("qorv.common.alertTitle");
}
