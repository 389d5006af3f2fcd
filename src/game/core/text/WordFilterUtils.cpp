#include "game/core/text/WordFilterUtils.h"

#include "game/core/common/PerGame.h"

void WordFilterUtils::setup(const Texts& lists)
{
    if (lists.empty()) return;
    nameFilterWords() = split(lists[0], ",");
    chatFilterWords() = lists.size() > 1 ? split(lower(lists[1]), ",") : Texts();
}

Texts& WordFilterUtils::nameFilterWords()
{
    static PerGame<Texts> words;
    return words();
}

Texts& WordFilterUtils::chatFilterWords()
{
    static PerGame<Texts> words;
    return words();
}

std::set<std::string>& WordFilterUtils::dynChatFilterWords()
{
    static PerGame<std::set<std::string>> words;
    return words();
}
