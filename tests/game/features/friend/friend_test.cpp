/*
 * Plays the server against a logged-in game: tests feed numbered messages through receive and
 * check what becomes of the contacts, groups, intimacy, wishes and flowers. The fixture loads a
 * starting list, and the shared contacts reference shows the state that later messages change.
 * Reading announced(), noticed(), sent() or asked() also empties it, so a test checks one step at
 * a time and the order of these reads matters. The data member holds what came with the latest
 * watched event. For requests the direction turns round: a static send call is made, and sent() is
 * compared with the exact fields written.
 */
#include "game/core/module/ModuleType.h"
#include "game/core/module/openData.h"
#include "game/core/service/settings.h"
#include "game/features/friend/FriendMessages.h"
#include "game/features/friend/FriendsRecommendInfo.h"
#include "game/features/friend/HoneyAttrTemplate.h"
#include "game/features/friend/ImPlayerList.h"
#include "game/features/friend/flowers.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "support/LoggedInGame.h"
#include "support/socialRecords.h"

using testing::ElementsAre;
using testing::FieldsAre;
using testing::IsEmpty;
using testing::Key;

namespace {

struct Friends : LoggedInGame {
    // Ana is a close friend in the group "Clan", Bia a plain friend, and Rui is on the blacklist.
    Friends()
    {
        // An entry gives id, nick, relation, group and intimacy, and what is left out falls back
        // to the defaults of friendList. Relation 1 makes a friend and 2 puts the contact on the
        // blacklist; Bia gets the default relation and group, which make her a friend in group 0.
        receive(18004, friendList({{1, "Ana", 1, 3, 50}, {2, "Bia."}, {9, "Rui", 2, -1}}, {{i64(3), "Clan"}}));
        // Watching starts only after the list is in, so the events of this first load never show
        // up in a test's announced().
        watch(contacts, {"add friend", "delete friend", "add black", "delete black", "addRecent", "removeRecent",
                         "deleteChatPanel", "firendUpdate", "add group", "group rename", "delete group", "query return",
                         "playerMarryChanged"});
        watch(bus::flower(), {"updateFriend", "sendSuccess"});
        watch(bus::scene(), {"addEventList", "play_flower"});
    }

    // Feeds the message that adds one contact, with relation 1 for a friend or 2 for the
    // blacklist. It also carries online 0, the nick "New", sex, level 55, career 2, marriage state
    // 3, offline time 7 and recall state 1, which tests look for afterwards. It has no group or
    // intimacy.
    void added(int64_t id, int relation)
    {
        receive(18002, id, i8(relation), i8(0), "New", i8(1), 55, i8(2), i8(3), 7, i8(1));
    }

    ImPlayerList& contacts = *game().imPlayList;
};

// Texts appear here as their keys, followed by any arguments, so the tests build expected texts
// from key prefixes such as this one.
const std::string handlers = "qorv.core.socketHandlers.im.";

} // namespace

// --- The lists ---

TEST_F(Friends, AreLoadedAndMergedWithALaterList)
{
    const auto ana = contacts.getFriend(1);
    // Level 40, career 3, online 1 and the values 2, 600 and 5 below are not in the fixture's
    // list; they are the defaults that friendList fills in.
    EXPECT_EQ(std::make_tuple(ana->info->nick, ana->info->sex(), ana->level(), ana->career, ana->online, ana->group),
              std::make_tuple("Ana", false, 40, 3, 1, 3));
    EXPECT_EQ(std::tie(ana->honey, ana->marryState, ana->offLineTime, ana->recallState),
              std::make_tuple(50, 2, 600, 5));
    EXPECT_EQ(contacts.getBlack(9)->group, GroupType::BLACK);

    watch(bus::friends(), {"showIMPannel"});
    // A later list is merged, not swapped in: Ana and Rui are absent from it and stay. Relation 3
    // lands on the blacklist like relation 2. Group 4 is dropped because the name "Clan" is
    // already taken by group 3, while "Team" is new and comes out as an empty third group.
    receive(18004, friendList({{2, "Bea"}, {5, "Foe", 3}}, {{i64(4), "Clan"}, {i64(6), "Team"}}));
    EXPECT_THAT(announced(), ElementsAre("showIMPannel"));
    EXPECT_TRUE(contacts.hasGetData);
    EXPECT_THAT(contacts.blacks, ElementsAre(Key(5), Key(9)));
    EXPECT_EQ(contacts.getFriendByNick("Bea"), contacts.getFriend(2));
    EXPECT_FALSE(contacts.getGroup(4));
    EXPECT_THAT(contacts.getSelfGroup(), ElementsAre(ElementsAre(Key(2)), ElementsAre(Key(1)), IsEmpty()));

    // Announces one group and two contacts but ends after the first contact. Neither group 7 nor
    // contact 8 may exist afterwards, so the message has to be read to its end before anything
    // from it is stored.
    EXPECT_THROW(receive(18004, i16(1), i64(7), "Cut", i16(2), ContactRecord{8, "Half"}.fields()), EndOfData);
    EXPECT_FALSE(contacts.getPlayer(8) || contacts.getGroup(7));
}

TEST_F(Friends, KeepTheirRecordWhenAddedAgain)
{
    const auto ana = contacts.getFriend(1);
    watch(*ana, {"online change"});
    // For a known friend the message refreshes level, online state and offline time, but the nick
    // stays "Ana" rather than "New", and group 3 and intimacy 50 survive. Neither "add friend" nor
    // "online change" is announced, though online goes from 1 to 0.
    added(1, 1);
    EXPECT_THAT(announced(), ElementsAre("firendUpdate", "updateFriend"));
    EXPECT_EQ(data[1].toInt(), 1);
    EXPECT_EQ(contacts.getFriend(1), ana);
    EXPECT_EQ(std::make_tuple(ana->info->nick, ana->group, ana->honey, ana->level(), ana->online, ana->offLineTime),
              std::make_tuple("Ana", 3, 50, 55, 0, 7));
}

TEST_F(Friends, TakeOverTheLinesOfAStranger)
{
    // A chat line from an unknown id creates a recent contact. The events of that step are read
    // and thrown away, so the next check covers only the adding.
    receive(16001, chatLine(8, 5, "hi", selfId));
    announced();
    added(5, 1);
    // The stranger leaves the recent contacts and returns to them as a friend, before the friend
    // itself is announced. The chat line must come along.
    EXPECT_THAT(announced(), ElementsAre("removeRecent", "addRecent", "add friend", "firendUpdate", "updateFriend"));
    const auto contact = contacts.getFriend(5);
    EXPECT_EQ(contacts.getRecent(5), contact);
    EXPECT_EQ(contact->records.at(0)->message, "hi");
    EXPECT_EQ(std::make_tuple(contact->info->sex(), contact->career, contact->marryState, contact->recallState),
              std::make_tuple(true, 2, 3, 1));

    // Marks the line as unread so that the deletion below has something to clear; isRead() must be
    // true again once the contact is gone.
    contact->records.back()->type = ImMessage::UNREAD_TWO;
    EXPECT_FALSE(contact->isRead());
    // The first field is a result code: with 1 nothing is deleted and nothing announced, with 0
    // the listed ids go. Friend 5 and blacklisted 9 can share one message, and 5 also drops out of
    // the recent contacts.
    receive(18012, i8(1), i16(1), i64(5));
    EXPECT_THAT(announced(), IsEmpty());
    receive(18012, i8(0), i16(2), i64(5), i64(9));
    EXPECT_THAT(announced(),
                ElementsAre("deleteChatPanel", "delete friend", "removeRecent", "deleteChatPanel", "delete black"));
    EXPECT_TRUE(contact->isRead());
    EXPECT_FALSE(contacts.getPlayer(5) || contacts.getPlayer(9));
}

// An open chat window holds a contact's record, so the record has to stay the same object.
TEST_F(Friends, KeepTheirConversationWhenTheListComes)
{
    receive(16001, chatLine(8, 5, "hi", selfId));
    receive(16001, chatLine(8, 1, "hello", selfId));
    const auto stranger = contacts.getRecent(5);
    const auto ana = contacts.getFriend(1);
    // Unlike the message that adds one contact, a full list does overwrite nick, group and
    // intimacy: Ana becomes "Anna" in group 0 with 60. Both records must still be updated in
    // place.
    receive(18004, friendList({{5, "Eva", 1, 3, 20}, {1, "Anna", 1, 0, 60}}));
    EXPECT_EQ(contacts.getFriend(5), stranger);
    EXPECT_EQ(contacts.getFriend(1), ana);
    EXPECT_EQ(ana->records.size() + stranger->records.size(), 2U);
    EXPECT_EQ(std::make_tuple(stranger->info->nick, stranger->isFriend, stranger->level(), stranger->info->sex()),
              std::make_tuple("Eva", true, 40, false));
    EXPECT_EQ(std::tie(stranger->online, stranger->career, stranger->group, stranger->honey, stranger->marryState,
                       stranger->offLineTime, stranger->recallState),
              std::make_tuple(1, 3, 3, 20, 2, 600, 5));
    EXPECT_EQ(std::tie(ana->info->nick, ana->group, ana->honey), std::make_tuple("Anna", 0, 60));
}

TEST_F(Friends, AreNeverOnBothLists)
{
    // Blacklisting a friend announces the removal first and the addition second; the way back,
    // below, adds the friend before the blacklist entry is deleted. Listeners see these orders, so
    // a change to either is visible to them.
    added(1, 2);
    EXPECT_THAT(announced(),
                ElementsAre("deleteChatPanel", "delete friend", "add black", "firendUpdate", "updateFriend"));
    EXPECT_EQ(data[1].toInt(), 0);
    added(9, 1);
    EXPECT_THAT(announced(),
                ElementsAre("add friend", "deleteChatPanel", "delete black", "firendUpdate", "updateFriend"));
    EXPECT_THAT(contacts.friends, ElementsAre(Key(2), Key(9)));
    EXPECT_THAT(contacts.blacks, ElementsAre(Key(1)));
    // Moving to the blacklist also replaces the old group, here 3, with -1, the value of
    // GroupType::BLACK.
    EXPECT_EQ(contacts.getBlack(1)->group, -1);
    // A full list moves contacts across as well: Ana returns to the friends and Bia goes to the
    // blacklist, while 9 is not mentioned and remains a friend.
    receive(18004, friendList({{1, "Ana"}, {2, "Bia.", 2, -1}}));
    EXPECT_THAT(contacts.friends, ElementsAre(Key(1), Key(9)));
    EXPECT_THAT(contacts.blacks, ElementsAre(Key(2)));
}

TEST_F(Friends, OnTheBlacklistAreWrittenToButNotHeard)
{
    const auto rui = contacts.getBlack(9);
    watch(*rui, {"newRecent", "chatinfo update"});
    const auto line = create<ImMessage>();
    // An incoming line from a blacklisted contact still announces "newRecent" but is not stored.
    // Once the same line counts as the player's own, it is stored and "chatinfo update" follows,
    // which leaves exactly one record.
    rui->addChatItem(line);
    EXPECT_THAT(announced(), ElementsAre("newRecent"));
    line->isSelf = true;
    rui->addChatItem(line);
    EXPECT_THAT(announced(), ElementsAre("newRecent", "chatinfo update"));
    EXPECT_EQ(rui->records.size(), 1U);
}

TEST_F(Friends, AreSearchedByTheFirstCharacterAsItStands)
{
    receive(18004, friendList({{4, "Zoë"}, {5, "José"}}));
    // Only the first character counts, so "axx" finds Ana and Bia. It is matched literally: "."
    // finds only "Bia." and "(" is no broken pattern. "R" finds nobody, since Rui is blacklisted.
    // A character may span several bytes: ë and é share their first byte in UTF-8, so comparing
    // bytes would wrongly add José to the result for "ëa".
    const std::pair<const char*, std::vector<int64_t>> cases[]{{"", {1, 2, 4, 5}}, {"axx", {1, 2}}, {".", {2}},
                                                               {"(", {}},          {"R", {}},       {"ëa", {4}}};
    for (const auto& [text, ids] : cases) EXPECT_EQ(contacts.search(text), ids) << text;
}

TEST_F(Friends, FollowRenamesAndChangesOfSex)
{
    receive(16001, chatLine(8, 5, "hi", selfId));
    // The three ids stand for a friend, a recent stranger and a blacklisted contact, so getPlayer
    // has to search all three places.
    for (const int64_t id : {1, 5, 9}) {
        bus::common().emit("roleRename", record({{"playerID", id}, {"newName", "Other"}}));
        bus::common().emit("sexUpdate", record({{"playerID", id}, {"sex", id != 5}}));
        EXPECT_EQ(contacts.getPlayer(id)->info->nick, "Other");
        EXPECT_EQ(contacts.getPlayer(id)->info->sex(), id != 5);
    }
    EXPECT_EQ(contacts.getFriend(2)->info->nick, "Bia.");
}

// --- Groups ---

TEST_F(Friends, MoveBetweenGroups)
{
    // An unknown id adds a group and a known one renames it. Group 5 is ignored because "Team"
    // exists by then, and the message for 6 reports failure and carries no name. That leaves two
    // events for four messages.
    receive(18003, i64(4), true, "Team");
    receive(18003, i64(3), true, "Kin");
    receive(18003, i64(5), true, "Team");
    receive(18003, i64(6), false);
    EXPECT_THAT(announced(), ElementsAre("add group", "group rename"));
    EXPECT_TRUE(contacts.hasGroup("Kin") && contacts.hasGroup("qorv.common.recentLinkman"));
    EXPECT_FALSE(contacts.hasGroup("Clan"));

    // The target group arrives as 64 bits but only the low 32 count: 4294967299 becomes 3, so Bia
    // lands in "Kin". A move is announced as a deletion followed by an addition. The next message
    // names blacklisted 9 and has no effect.
    receive(18019, i64(0), (int64_t{1} << 32) + 3, i64(2));
    receive(18019, i64(0), i64(3), i64(9));
    EXPECT_THAT(announced(), ElementsAre("delete friend", "add friend"));
    EXPECT_THAT(noticed(), ElementsAre("qorv.common.friendToGroupSuccess(Bia.,Kin)"));
    EXPECT_FALSE(contacts.canDeleteGroup(3));

    // Deleting the group on the server's word first moves its two members back to group 0, one
    // pair of events per friend, and only then announces the group's end.
    receive(18018, i64(3));
    EXPECT_THAT(announced(), ElementsAre("delete friend", "add friend", "delete friend", "add friend", "delete group"));
    EXPECT_EQ(contacts.getSelfGroup().at(0).size(), 2U);

    // A group that is not known is still stored on the friend, but there is no name to report, so
    // no notice appears.
    receive(18019, i64(0), i64(404), i64(2));
    EXPECT_EQ(contacts.getFriend(2)->group, 404);
    EXPECT_THAT(noticed(), IsEmpty());
}

// --- Requests ---

TEST_F(Friends, RequestsHaveTheRightCodesAndFields)
{
    FriendGetListSocketHandler::send();
    // Only a leading number in brackets is cut from the name: "[12]Z]é" is sent as "Z]é", while
    // "a]Ana" has no such prefix and stays whole. The flag becomes 1 for a friend and 2 for the
    // blacklist.
    FriendUpdateSocketHandler::sendAddFriend(12, "[12]Z]é", true);
    FriendUpdateSocketHandler::sendAddFriend(0, "a]Ana", false);
    // Lists of ids are written with a 16-bit count in front, which is why the expected message
    // starts with i16(2).
    FriendDeleteSocketHandler::sendDelete({1, 2});
    FriendAcceptSocketHandler::sendAccept(5, true);
    FriendGroupUpdateSocketHandler::sendUpate(3, "Kin");
    FriendGroupDeleteSocketHandler::sendDelete(3);
    FriendGroupMoveSocketHandler::sendMove(GroupType::BLACK, 3, 5);
    QueryFriendInfoSocketHandler::sendQuery(12, "Zé");
    FriendSendWishSocketHandler::sendWish("Ana", "Luck", 40);
    FriendGetWishSocketHandler::sendGetReceiveWish("Ana", 40);
    EXPECT_THAT(sent(), ElementsAre(written(18004), written(18002, "Z]é", i8(1)), written(18002, "a]Ana", i8(2)),
                                    written(18012, i16(2), i64(1), i64(2)), written(18016, i64(5), true),
                                    written(18003, i64(3), "Kin"), written(18018, i64(3)),
                                    written(18019, i64(-1), i64(3), i64(5)), written(18021, i16(12), "Zé"),
                                    written(18032, "Ana", "Luck", 40), written(18033, "Ana", 40)));
}

TEST_F(Friends, AreNotAddedToAFullListNorFromTheBlacklist)
{
    // The prefix is removed before the blacklist is searched, so "[3]Rui" is recognised as Rui and
    // refused with a notice; nothing is sent.
    FriendUpdateSocketHandler::sendAddFriend(0, "[3]Rui", true);
    EXPECT_THAT(noticed(), ElementsAre("qorv.friends.addFriendSock_inBlackList"));
    for (const bool asFriend : {true, false}) {
        auto& list = asFriend ? contacts.friends : contacts.blacks;
        // Fills the list to one below its limit, 199 friends or 499 blacklisted. "Last" may still
        // be sent; id 99, which the loop never uses, then brings the size to 200 or 500 and "More"
        // is refused.
        for (int64_t id = 100; list.size() < (asFriend ? 199U : 499U); ++id) list[id] = create<ImPlayerInfo>();
        FriendUpdateSocketHandler::sendAddFriend(0, "Last", asFriend);
        list[99] = create<ImPlayerInfo>();
        FriendUpdateSocketHandler::sendAddFriend(0, "More", asFriend);
    }
    EXPECT_THAT(sent(), ElementsAre(written(18002, "Last", i8(1)), written(18002, "Last", i8(2))));
    EXPECT_THAT(noticed(), ElementsAre("qorv.friends.addFriendSock_numLimit(200)",
                                       "qorv.friends.addFriendSock_blackListNumLimit(500)"));
}

TEST_F(Friends, AreBlacklistedAfterQuestionsOfWhichTheFirstCanBeSilenced)
{
    FriendBlackListSocketHandler::addBlackList("Bia.");
    // The second argument silences the question for later calls. It is false here, so Ana's first
    // question still appears; it is true in her answer, and takes effect even though the button
    // was CANCEL.
    alerts->answer(MAlertFlag::OK, false);
    EXPECT_THAT(sent(), ElementsAre(written(18002, "Bia.", i8(2))));
    FriendBlackListSocketHandler::addBlackList("Ana");
    alerts->answer(MAlertFlag::CANCEL, true);
    EXPECT_THAT(asked(), ElementsAre("qorv.friend.playerTips_blackListFriend(Bia.)",
                                     "qorv.friend.playerTips_blackListFriend(Ana)"));

    // With the first question silenced, Ana goes straight to a second one that Bia never met. It
    // comes back in the second round although the answer passed true, so it cannot be silenced.
    // Only the OK round sends a request.
    for (const int button : {MAlertFlag::CANCEL, MAlertFlag::OK}) {
        FriendBlackListSocketHandler::addBlackList("[12]Ana");
        EXPECT_THAT(asked(), ElementsAre("qorv.friend.playerTips_blackListFriendMore([12]Ana)"));
        alerts->answer(button, true);
    }
    EXPECT_THAT(sent(), ElementsAre(written(18002, "Ana", i8(2))));

    // Removal has its own question, which can be silenced too: after this OK the request for 8
    // goes out unasked.
    FriendBlackListSocketHandler::removeBlackList("Rui", 9);
    alerts->answer(MAlertFlag::OK, true);
    FriendBlackListSocketHandler::removeBlackList("Foe", 8);
    EXPECT_THAT(asked(), ElementsAre("qorv.friend.playerTips_removeBlackListFriend(Rui)"));
    EXPECT_THAT(sent(), ElementsAre(written(18012, i16(1), i64(9)), written(18012, i16(1), i64(8))));
}

// --- News ---

TEST_F(Friends, TellOfTheirStateAndIntimacy)
{
    const auto ana = contacts.getFriend(1);
    watch(*ana, {"online change", "player_honey_changed"});
    const std::string state = handlers + "FriendStateSocketHandler.lan";
    receive(18015, i64(1), false);
    EXPECT_THAT(announced(), ElementsAre("updateFriend", "online change", "addEventList"));
    EXPECT_EQ(data.text(), state + "0<font color='#00A1FE'> Ana <font color='#00A1FE'>" + state + "2");
    // Repeating the same state adds another line to the event list, but "updateFriend" and "online
    // change" come only with a real change.
    receive(18015, i64(1), false);
    EXPECT_THAT(announced(), ElementsAre("addEventList"));

    const std::string honey = handlers + "FriendUpdateHoneyHandler.lan";
    const std::string line = honey + "0Ana</font> " + honey + "1" + honey + "2<font color='#FFFFFF'>";
    // The change is the new value minus the old: 50 to 80 gives "+30", and an equal value is
    // written as "-0". From 80 down to INT32_MIN the result is -2147483728, which does not fit in
    // 32 bits, so the subtraction needs a wider type.
    for (const auto& [value, change] : {std::pair{80, "+30"}, {80, "-0"}, {INT32_MIN, "-2147483728"}}) {
        receive(18005, i64(1), value);
        EXPECT_THAT(announced(), ElementsAre("player_honey_changed", "addEventList"));
        EXPECT_EQ(data.text(), line + change + "</font>");
    }

    receive(18006, i64(1), i8(3));
    EXPECT_EQ(ana->marryState, 3);
    // Messages about an unknown id are ignored; the one event below belongs to the marriage change
    // just before.
    for (const int code : {18005, 18006, 18015}) receive(code, i64(404), 1);
    EXPECT_THAT(announced(), ElementsAre("playerMarryChanged"));
}

TEST_F(Friends, AreLookedUpAndRecommended)
{
    receive(18021, true, i16(12), i64(5), "Zé", true, i8(31), i8(4), i8(2), "Guild");
    for (const auto& [key, value] : TextPairs{{"id", "5"},
                                              {"nick", "[12]Zé"},
                                              {"sex", "true"},
                                              {"level", "31"},
                                              {"camp", "4"},
                                              {"career", "2"},
                                              {"clubName", "Guild"}})
        EXPECT_EQ(data[key].text(), value) << key;
    // A failed lookup is announced under the same event but without data, so listeners must check
    // for that. In the successful one, the number 12 and the name were joined into "[12]Zé".
    receive(18021, false);
    EXPECT_THAT(announced(), ElementsAre("query return", "query return"));
    EXPECT_TRUE(data.isNothing());

    auto& proposed = *game().friendsRecommendInfo;
    watch(proposed, {"FriendsRecommendDataEvent_updateList"});
    receive(18030, i16(2), i64(5), "Zé", i8(1), i8(31), i64(6), "Eva", i8(2), i8(32));
    // Removing an entry, known or not, announces nothing: the two events counted at the end come
    // from the two lists received.
    proposed.removeItem(5);
    proposed.removeItem(404);
    EXPECT_THAT(proposed.list, ElementsAre(FieldsAre(6, "Eva", 32, 2)));
    receive(18030, i16(0));
    EXPECT_THAT(proposed.list, IsEmpty());
    EXPECT_EQ(announced().size(), 2U);
}

TEST_F(Friends, WishesAreReportedInNotices)
{
    const std::string text = handlers + "FriendSendWishSocketHandler.lan";
    receive(18032, 0, "Ana", 150);
    receive(18033, 70);
    EXPECT_THAT(noticed(), ElementsAre(text + "0Ana" + text + "1150" + text + "2",
                                       handlers + "FriendGetWishSocketHandler.lan070"));
    // Failures carry only the result, which is mapped to a text number instead of being used
    // directly; 5 and the unexpected -1 share text 8.
    for (const auto& [result, number] : IntPairs{{1, 3}, {4, 6}, {5, 8}, {6, 7}, {-1, 8}}) {
        receive(18032, result);
        EXPECT_THAT(noticed(), ElementsAre(text + std::to_string(number)));
    }
}

TEST_F(Friends, IntimacyHasLevels)
{
    // Rows hold the intimacy at which a level starts, and the level is the row's position counted
    // from 1. So 99 is still level 1 and 100 is level 2, values past the last row stay at level 3,
    // and -1 lies below the first row and finds none.
    table("HoneyAttrTemplateList.txt", {{0, ""}, {100, "[{3,120,'+'}, {5,80,'+'}]"}, {500, "[]"}});
    for (const auto& [honey, level] : IntPairs{{-1, 0}, {99, 1}, {100, 2}, {499, 2}, {500, 3}, {INT32_MAX, 3}}) {
        const auto* row = HoneyAttrTemplate::getInfoByIntimacy(honey);
        EXPECT_EQ(row ? row->level : 0, level) << honey;
    }
    EXPECT_EQ(HoneyAttrTemplate::getInfoByLevel(2)->attributesList.at(1).attriValue, 80);
    EXPECT_FALSE(HoneyAttrTemplate::getInfoByLevel(0) || HoneyAttrTemplate::getInfoByLevel(4));
}

// --- Flowers ---

TEST_F(Friends, FlowersAreAnsweredByTheLastRequest)
{
    const std::string text = "qorv.core.socketHandlers.flower.FlowerSendSocketHandler.lan";
    const struct {
        int item;
        int level;
        // The same item can differ by the player's own level: 441003 has effect 1 at level 24 and
        // none at 25.
        int effect; // −1 for no effect
    } cases[]{{441001, 24, -1}, {441002, 60, 0}, {441003, 24, 1}, {441003, 25, -1}};
    for (const auto& [item, level, effect] : cases) {
        selfPlayer().setLevel(level);
        FlowerSendSocketHandler::send({.userId = 1, .name = "Ana", .templateId = item, .num = 9, .sendType = 2});
        EXPECT_THAT(sent(), ElementsAre(written(16101, i64(1), "Ana", item, 9, i8(2), i8(0))));
        // The answer holds just a result, so the item for the effect comes from the remembered
        // request. Result 1 leaves no trace, and only the 0 that follows gives the notice.
        receive(16101, i8(1));
        receive(16101, i8(0));
        EXPECT_THAT(noticed(), ElementsAre(text + "1"));
        EXPECT_EQ(announced().empty() ? -1 : data.toInt(), effect) << item;

        receive(16102, i64(1), "Ana", i8(40), i8(2), i8(3), item, 9);
        noticed();
        EXPECT_EQ(announced().empty() ? -1 : data.toInt(), effect) << item;
    }
    receive(16103);
    EXPECT_THAT(announced(), ElementsAre("play_flower"));
    EXPECT_EQ(data.toInt(), 1);

    FlowerSendSocketHandler::send({.name = "Ana", .buyType = 1});
    GiftSendSocketHandler::send({.userId = 2, .name = "Bia", .templateId = 441002, .num = 1, .buyType = 1});
    EXPECT_EQ(sent().back(), written(16104, i64(2), "Bia", 441002, 1, i8(0), i8(1)));
    // Flowers and gifts share one memory of the last request, so the gift for Bia has replaced the
    // name "Ana".
    EXPECT_EQ(FlowerStatic::lastSendName(), "Bia");
    receive(16101, i8(0));
    receive(16104, i8(0));
    EXPECT_THAT(noticed(), ElementsAre(text + "0", text + "1", text + "1"));
    EXPECT_THAT(announced(), ElementsAre("sendSuccess"));
    EXPECT_EQ(data.toInt(), 2);
}

TEST_F(Friends, FlowersAndGiftsThatComeOpenTheirModule)
{
    for (const auto& [code, showType] : {std::pair{16102, 1}, {16105, 2}}) {
        // The loop's second number is used twice: as the byte after the level, read back as true
        // for 1 and false for 2, and as the expected showType.
        receive(code, i64(5), "Eva", i8(40), i8(showType), i8(3), 441002, 9);
        // Takes the opened modules and leaves the list empty, so the second round sees only its
        // own.
        const auto opened = std::exchange(modules->opened, {});
        ASSERT_THAT(opened, ElementsAre(Key(85)));
        const auto* told = readOpenData<FlowerData>(opened[0].second);
        ASSERT_TRUE(told);
        EXPECT_THAT(*told, FieldsAre(2, showType, "", 0,
                                     testing::Optional(FieldsAre(5, "Eva", 40, showType == 1, 3, 441002, 9))));
    }
    EXPECT_THAT(announced(), ElementsAre("play_flower")) << "a gift has no effect";
}
