/*
 * Checks how word files are parsed, merged and filled in; the words are shared state, so each test
 * clears them with pergame::end.
 */
#include "game/core/common/PerGame.h"
#include "game/core/service/LanguageManager.h"

#include <gtest/gtest.h>

using LanguageManager::getWord;

TEST(LanguageManager, ReadsItsFile)
{
    // The byte order mark is a literal of its own because the f of "first" would otherwise be read
    // as a hex digit. Lines split at their first colon, so "time " keeps "12:30 ". A later
    // duplicate wins, and the closing \r stays because no \n follows it.
    LanguageManager::setup(
        "\xEF\xBB\xBF"
        "first:1\r\nno colon\n//a:comment\n //b:kept\ntime :12:30 \r\n\n:empty key\nagain:old\nagain:new\r");
    const std::pair<std::string_view, std::string_view> words[] = {
        {"first", "1"}, {"//a", ""}, {" //b", "kept"}, {"time ", "12:30 "}, {"", "empty key"}, {"again", "new\r"}};
    for (const auto& [key, word] : words) EXPECT_EQ(getWord(key), word) << key;

    // A second setup adds to the words and replaces equal keys.
    LanguageManager::setup("again:third");
    EXPECT_EQ(getWord("again") + getWord("first"), "third1");
    pergame::end();
    EXPECT_EQ(getWord("first"), "");
    pergame::end();
}

TEST(LanguageManager, FillsPlaceholdersInOrder)
{
    LanguageManager::setup("twice:{1}{0}{1}{3}\nchain:{1}{2}\n");
    EXPECT_EQ(getWord("twice", 5, 1.5), "5{0}5{3}");
    // Placeholders are filled one number after the other: {1} gives "{2}{2}", then {2} gives "yy".
    // In the next case {1} appears after its turn and stays.
    EXPECT_EQ(getWord("chain", "{2}", std::string("y")), "yy");
    EXPECT_EQ(getWord("chain", "x", "{1}"), "x{1}");
    EXPECT_EQ(getWord("missing", 1), "");
    pergame::end();
}
