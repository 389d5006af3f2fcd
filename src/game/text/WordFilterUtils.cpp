/*
 * Keeps the banned words for each game. Callers get references and so change the stored
 * collections themselves.
 */
#include "game/text/WordFilterUtils.h"

#include "game/common/PerGame.h"

std::vector<std::string>& WordFilterUtils::chatFilterWords()
{
    static PerGame<std::vector<std::string>> words;
    return words();
}

std::set<std::string>& WordFilterUtils::dynChatFilterWords()
{
    static PerGame<std::set<std::string>> words;
    return words();
}
