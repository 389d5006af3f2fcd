/*
 * Checks how chat lines travel from packet 16001 or a direct append into the history, its channels
 * and the contacts. The history sorts a line into channels by its type and drops old lines by two
 * limits, 30 for a channel and 120 for all. announced(), noticed() and sent() hand out what has
 * come since they were last asked, so each check covers just the steps before it. The last test
 * follows one awkward name through event lines, notices and questions.
 */
#include "game/core/app/SystemDateInfo.h"
#include "game/features/chat/ChatInfoII.h"
#include "game/features/chat/ChatMessages.h"
#include "game/features/friend/FriendMessages.h"
#include "game/features/friend/ImPlayerList.h"
#include "game/features/guild/ClubLogInfo.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "runtime/base/dates.h"
#include "support/LoggedInGame.h"
#include "support/socialRecords.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct Chat : LoggedInGame {
    Chat()
    {
        // At level 25 a line with a token such as {A5-0} is shown, at 24 it is not; tests about
        // that limit set the level themselves.
        selfPlayer().setLevel(25);
        watch(history, {"addMessage", "speakerPanelUpdate", "channelChange"});
        watch(bus::chat(), {"SHOW_COLD_TIME", "SHOW_EFFECT"});
    }

    Ref<ChatItemInfo> append(int type, int times = 1)
    {
        for (; times > 0; --times) historyLine(type, "text");
        return history.itemList().back();
    }
    // Reads the latest event, so ask right after the append in question; it is empty when that
    // append dropped no line.
    Ref<ChatItemInfo> removed() const { return data["remove"].as<ChatItemInfo>(); }

    ChatInfoII& history = *game().chatInfo;
    ImPlayerList& contacts = *game().imPlayList;
};

} // namespace

// --- The history ---

TEST_F(Chat, RoutesEachKindIntoItsChannels)
{
    const std::vector<int> everywhere{0, 1, 2, 3, 4, 100};
    const std::tuple<int, std::vector<int>, bool> kinds[]{
        {0, {0}, true},          {1, {0, 1}, true},       {2, {0, 2}, true},       {3, {0, 3}, true},
        {4, {0, 4}, true},       {5, {0, 5}, true},       {8, {}, true},           {9, {0, 1}, false},
        {10, everywhere, false}, {11, everywhere, false}, {12, everywhere, false}, {13, {0, 1}, false},
        {14, {}, true},          {15, everywhere, false}, {16, {}, true},          {100, {0, 100}, true},
        {-1, {}, true}};
    for (const auto& [type, channels, showsNick] : kinds) {
        EXPECT_EQ(append(type)->requoteChannels, channels) << type;
        EXPECT_EQ(MessageType::getShowNick(type), showsNick) << type;
    }
    // The reverse of the table above, except that type 0 is missing here although it goes into
    // channel 0.
    EXPECT_THAT(ChannelType::getMessageType(0), ElementsAre(1, 2, 3, 4, 100, 5, 9, 10, 11, 12, 13, 15));
    EXPECT_THAT(ChannelType::getMessageType(100), ElementsAre(100, 10, 11, 12, 15));
    EXPECT_THAT(ChannelType::getMessageType(8), IsEmpty());
    EXPECT_EQ(ChannelType::getAllChannel().at(3), "qorv.core.data.chat.ChannelType.lan3");
    EXPECT_EQ(ChannelType::getChannelName(100), "qorv.common.privateChat");
    EXPECT_EQ(MessageType::getMessageName(5), "qorv.common.spark");
    EXPECT_EQ(MessageType::getMessageName(100), "");
}

TEST_F(Chat, TakesALineOnceAndNumbersIt)
{
    const auto first = append(1);
    EXPECT_EQ(data["add"].as<ChatItemInfo>(), first);
    // Neither the same line again nor null is announced or uses up a number, so the next line gets
    // 2.
    history.appendMessage(first);
    history.appendMessage(nullptr);
    EXPECT_THAT(announced(), ElementsAre("addMessage"));
    EXPECT_EQ(first->clientId, 1);
    EXPECT_EQ(append(1)->clientId, 2);
}

TEST_F(Chat, KeepsALineUntilItsLastChannelDropsIt)
{
    const auto ofGuild = append(2);
    const auto ofWorld = append(1);
    // These 29 fill channel 1 to its 30, but channel 0 also holds the guild line and so drops it;
    // channel 2 still keeps it alive.
    append(1, 29);
    EXPECT_THAT(ofGuild->requoteChannels, ElementsAre(2));
    EXPECT_FALSE(removed());

    // Now both channels of the first world line overflow, and with none left it is removed: 32
    // lines appended, 31 remain.
    append(1);
    EXPECT_EQ(removed(), ofWorld);
    EXPECT_EQ(history.itemList().size(), 31U);
    EXPECT_EQ(history.getListByChannel(0).size(), 30U);
    EXPECT_THAT(history.getListByChannel(2), ElementsAre(ofGuild));
}

TEST_F(Chat, ReportsOfTwoDroppedLinesThatOfTheEarlierChannel)
{
    // Type 1 no longer enters channel 0, so each of the two channels can be filled with 30 lines
    // of its own.
    history.allShowList[1] = false;
    const auto ofWorldAlone = append(1);
    append(1, 29);
    EXPECT_THAT(ofWorldAlone->requoteChannels, ElementsAre(1));
    const auto ofAllAlone = append(0);
    append(0, 29);

    // Type 9 enters both full channels and pushes the oldest line out of each. The event names one
    // of them, that of channel 0, but the count shows that both are gone: 30 + 30 + 1 - 2 = 59.
    append(9);
    EXPECT_EQ(removed(), ofAllAlone);
    EXPECT_EQ(history.itemList().size(), 59U);
}

TEST_F(Chat, GivesTheRoomOfTheOldestLineBackToItsChannels)
{
    const auto oldest = append(3);
    append(3, 29);
    // Type 8 enters no channel, so these lines count toward the limit for all alone: 30 + 90 = 120
    // is still allowed, and one more pushes the oldest out.
    append(8, 90);
    EXPECT_FALSE(removed());
    append(8);
    EXPECT_EQ(removed(), oldest);

    // The channel has room again. So the line is dropped by the limit for all channels, and still belongs to its own.
    append(3);
    EXPECT_THAT(removed()->requoteChannels, ElementsAre(0, 3));
    EXPECT_EQ(history.itemList().size(), 120U);
}

TEST_F(Chat, HandsOutTheFilterOfTheCurrentChannel)
{
    EXPECT_EQ(history.getShowList(), nullptr);
    history.setCurrentChannel(2);
    history.setCurrentChannel(2);
    EXPECT_THAT(announced(), ElementsAre("channelChange"));
    // The list handed out is the live filter: erasing type 10 keeps such lines out of channel 2
    // from then on.
    history.getShowList()->erase(10);
    EXPECT_THAT(append(10)->requoteChannels, ElementsAre(0, 1, 3, 4, 100));
    history.setCurrentChannel(100);
    EXPECT_EQ(history.getShowList(), nullptr);
}

// --- Lines of players ---

TEST_F(Chat, SendsAllButBlanks)
{
    ChatSockethandler::sendMessage(8, " x ", "Bia", 6);
    // Blank means spaces alone or nothing: a tab is sent, and text goes out untrimmed.
    ChatSockethandler::sendMessage(1, "\t");
    EXPECT_THAT(sent(),
                ElementsAre(written(16001, i8(8), "Bia", i64(6), " x "), written(16001, i8(1), "", i64(0), "\t")));
    for (const char* blank : {"", "   "}) {
        ChatSockethandler::sendMessage(1, blank);
        EXPECT_THAT(noticed(), ElementsAre("qorv.core.socketHandlers.chat.ChatSockethandler.lan1"));
        EXPECT_EQ(history.itemList().back()->type, 11);
        EXPECT_EQ(history.itemList().back()->message, "qorv.core.socketHandlers.chat.ChatSockethandler.lan0");
    }
    EXPECT_THAT(sent(), IsEmpty());
}

TEST_F(Chat, StampsAGuildLineAndKeepsItForTheGuild)
{
    receive(16001, chatLine(2, 5, "early"));
    EXPECT_EQ(history.itemList().back()->time, "");

    game().systemDate->syncSystemDate(localTime(2024, 3, 5, 9, 5, 7));
    receive(16001, chatLine(2, 5, "hello", 6));
    const auto line = history.itemList().back();
    EXPECT_EQ(std::tie(line->fromNick, line->platform, line->fromId, line->serverId, line->vipType, line->fromLv),
              std::make_tuple("Ana", "op", 5, 12, 3, 31));
    EXPECT_EQ(std::tie(line->fromSex, line->fromCareer, line->toNick, line->toId, line->message, line->clubType),
              std::make_tuple(true, 2, "Bia", 6, "hello", 4));
    EXPECT_EQ(line->time, "09:05:07");
    EXPECT_EQ(game().clubChatRecords->recordList.back(), line);

    // A world line gets no time even with the date known, and is not recorded for the guild, which
    // keeps the two lines of type 2.
    receive(16001, chatLine(1, 5, "hello"));
    EXPECT_EQ(history.itemList().back()->clubType, 0);
    EXPECT_EQ(history.itemList().back()->time, "");
    EXPECT_EQ(game().clubChatRecords->recordList.size(), 2U);
}

TEST_F(Chat, ShowsALineByItsKindItsSenderAndThePlayersLevel)
{
    constexpr int64_t blacklisted = 9;
    receive(18004, friendList({{blacklisted, "Rui", 2}}));
    watch(bus::scene(), {"showPaopao"});
    // Own lines start the cooldown, and sender 0 gets no bubble. A blacklisted sender is silenced
    // on types 3 and 8 but not on 5, which reaches the speaker panel at level 10 and not at 9.
    // Below level 25 a text with a token stays out of the history; the last text has just near
    // misses, such as lower case, no dash or no closing brace.
    const struct {
        int level;
        int type;
        int64_t from;
        const char* text;
        Texts events;
    } cases[]{{25, 1, selfId, "hi", {"addMessage", "SHOW_COLD_TIME"}},
              {25, 4, selfId, "hi", {"showPaopao", "addMessage", "SHOW_COLD_TIME", "SHOW_EFFECT"}},
              {25, 4, 0, "hi", {"addMessage", "SHOW_EFFECT"}},
              {25, 3, blacklisted, "hi", {}},
              {25, 8, blacklisted, "hi", {}},
              {10, 5, blacklisted, "hi", {"addMessage", "speakerPanelUpdate", "SHOW_EFFECT"}},
              {9, 5, 5, "hi", {"addMessage", "SHOW_EFFECT"}},
              {25, 3, 5, "{A5-0}", {"addMessage", "SHOW_EFFECT"}},
              {24, 3, 5, "{a}{{A5-0}", {"SHOW_EFFECT"}},
              {24, 3, 5, "{a5}{1A}{B{A5}{A5", {"addMessage", "SHOW_EFFECT"}}};
    for (const auto& [level, type, from, text, events] : cases) {
        selfPlayer().setLevel(level);
        receive(16001, chatLine(type, from, text));
        EXPECT_EQ(announced(), events) << type << ' ' << from << ' ' << text;
    }
    EXPECT_THAT(contacts.recents, IsEmpty());
}

// The server checks nothing: a line of a player may hold any text.
TEST_F(Chat, TakesOneLineOfAPlayerAndNoMore)
{
    std::string said;
    bus::scene().on("showPaopao", [&](DataEvent& event) { said = event.data["message"].text(); });
    const std::string system = "[系统]";
    const std::string letters(1999, 'x');
    const std::string marks = std::string(1998, 'x') + "é" + "é";
    // A player's line is limited to 2000 bytes and cut between characters: 1999 letters and a
    // character of three bytes keep the 1999, while 1998 and two marks of two bytes keep the first
    // mark. Breaks become spaces, a carriage return with its line feed just one. Sender 0 is
    // exempt from both rules.
    const struct {
        int64_t from;
        std::string text;
        std::string taken;
    } cases[]{{5, "hi\n" + system + "\r\nx\ry", "hi " + system + " x y"},
              {5, letters + "中", letters},
              {5, marks, marks.substr(0, 2000)},
              {selfId, std::string(60'000, 'x'), std::string(2000, 'x')},
              {0, letters + "\n中", letters + "\n中"}};
    for (const auto& [from, text, taken] : cases) {
        // Cleared each round, because sender 0 raises no bubble and would otherwise be compared
        // with the text before.
        said.clear();
        receive(16001, chatLine(4, from, text));
        EXPECT_EQ(history.itemList().back()->message, taken);
        EXPECT_EQ(said, from == 0 ? "" : taken);
    }
    // Private lines keep their breaks.
    const std::string verse = "x\r\ny\n" + letters.substr(5);
    // The start holds 5 bytes and the letters 1994, so the three bytes of the last character would
    // exceed 2000 and it is dropped.
    receive(16001, chatLine(8, 5, verse + "中", selfId));
    EXPECT_EQ(contacts.getRecent(5)->records.at(0)->message, verse);

    // The sender's name stands in the line too, so it is cleaned in the same way.
    const int64_t from = 5;
    receive(16001, i8(1), "Eva\n" + system, "op", from, i16(1), i16(0), i8(1), i8(1), i8(1), "", int64_t{0}, "hi",
            i8(0));
    EXPECT_EQ(history.itemList().back()->fromNick, "Eva " + system);
}

TEST_F(Chat, HandsAPrivateLineToItsContact)
{
    receive(18004, friendList({{4, "Eva"}}));
    watch(bus::friends(), {"showChatPanel"});
    // Level 24 keeps tokens out of the history, but a private line is still recorded with its
    // contact in full.
    selfPlayer().setLevel(24);

    receive(16001, chatLine(8, 5, "{A5-0}", selfId));
    EXPECT_THAT(announced(), ElementsAre("showChatPanel"));
    for (const auto& [key, value] : TextPairs{{"serverId", "12"},
                                              {"id", "5"},
                                              {"flag", "0"},
                                              {"nick", "Ana"},
                                              {"lv", "31"},
                                              {"career", "2"},
                                              {"sex", "true"}})
        EXPECT_EQ(data[key].text(), value) << key;
    const auto stranger = contacts.getRecent(5);
    EXPECT_EQ(std::tie(stranger->online, stranger->isFriend, stranger->isBlack), std::make_tuple(1, false, false));
    EXPECT_EQ(stranger->records.at(0)->message, "{A5-0}");

    receive(16001, chatLine(8, selfId, "mine", 6));
    EXPECT_THAT(announced(), ElementsAre("addMessage", "SHOW_COLD_TIME"));
    EXPECT_EQ(contacts.getRecent(6)->info->nick, "Bia");
    // For an own line the contact is the recipient, and the sender's level of 31 must not be taken
    // for theirs.
    EXPECT_EQ(contacts.getRecent(6)->level(), 0);
    EXPECT_TRUE(contacts.getRecent(6)->records.at(0)->isSelf);

    receive(16001, chatLine(8, 4, "hi", selfId));
    // A friend's recent entry is the friend itself, not a second contact with the same id.
    EXPECT_EQ(contacts.getRecent(4), contacts.getFriend(4));
}

// --- Other people's names ---

TEST_F(Chat, NoNameBecomesMarkupOrAToken)
{
    const std::string name = "<b>{J-x}&";
    const std::string inMarkup = "&lt;b&gt;{J-x}&amp;";
    table("MapTemplateList.txt", {townRow()});
    game().setCurrentMapId(1);
    receive(18004, friendList({{5, name, 1, 0, 10}, {6, "Eva"}}, {{i64(3), name}}));

    Texts lines;
    bus::scene().on("addEventList", [&](DataEvent& event) { lines.push_back(event.data.text()); });
    const RoomRecord mine{selfId, {{selfId, "Me", 1}, {5, name, 2}}};
    // The same members under another leader make a change of leader; a room without player 5 makes
    // a departure.
    const RoomRecord theirs{5, mine.members};
    const RoomRecord alone{selfId, {mine.members[0]}};
    // Sends the room before and after a change. In the history the name keeps its markup
    // characters but gets full-width braces, so that it cannot form a token.
    const auto change = [&](int code, const Fields& before, const Fields& after) {
        receive(code, before);
        receive(code, after);
        EXPECT_THAT(history.itemList().back()->message, testing::HasSubstr("<b>｛J-x｝&"));
        receive(17003, code == 12206 ? "multi_dup" : "multi_arena", i8(0));
    };
    // Order matters: the second question comes from answering the one that blacklisting opened,
    // and forgiving follows both.
    const std::pair<const char*, Fn> places[]{
        {"online", [&] { receive(18015, i64(5), false); }},
        {"intimacy", [&] { receive(18005, i64(5), 20); }},
        {"moved friend", [&] { receive(18019, i64(0), i64(0), i64(5)); }},
        {"group", [&] { receive(18019, i64(0), i64(3), i64(6)); }},
        {"wish", [&] { receive(18032, 0, name, 100); }},
        {"blacklisting", [&] { FriendBlackListSocketHandler::addBlackList(name); }},
        {"its second question", [&] { alerts->answer(MAlertFlag::OK, false); }},
        {"forgiving", [&] { FriendBlackListSocketHandler::removeBlackList(name, 5); }},
        {"dungeon leader", [&] { change(12206, mine.ofDungeon(), theirs.ofDungeon()); }},
        {"dungeon departure", [&] { change(12206, mine.ofDungeon(), alone.ofDungeon()); }},
        {"arena leader", [&] { change(35008, mine.ofArena(), theirs.ofArena()); }},
        {"arena departure", [&] { change(35008, mine.ofArena(), alone.ofArena()); }},
        {"thrown out of a dungeon room", [&] { receive(12209, i8(2), name); }},
        {"thrown out of an arena room", [&] { receive(35007, i8(2), name); }},
        {"application", [&] { receive(12225, i64(5), name); }},
        {"dungeon invitation", [&] { receive(12217, i64(5), name, 5, 1001, 0); }},
        {"arena invitation", [&] { receive(35017, i64(5), name, 5, i8(0)); }}};
    for (const auto& [place, show] : places) {
        show();
        // Emptied for the next place, as each must show exactly one text, be it an event line, a
        // notice or a question.
        Texts shown = std::exchange(lines, {});
        for (const Texts& more : {noticed(), asked()}) shown.insert(shown.end(), more.begin(), more.end());
        EXPECT_THAT(shown, ElementsAre(testing::HasSubstr(inMarkup))) << place;
    }
    // The contact keeps the raw name; escaping happens where it is shown.
    EXPECT_EQ(contacts.getFriend(5)->info->nick, name);
}
