/*
 * Turns the server's messages about the player's contacts into calls on the list that contacts()
 * returns, and sends the player's own requests. The senders leave that list as it is; it changes
 * when a handler reads the server's message. A handler takes the fields in the order in which they
 * were sent, finds or builds the contact or group, and passes it on to the list, a notice, the
 * scene's lines or the icon bar. The questions about blacklisting and forgiving go through ask(),
 * which keeps the ticked boxes in `silenced`.
 */
#include "game/features/friend/FriendMessages.h"

#include "game/core/app/GlobalData.h"
#include "game/core/bus/bus.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/numberedNotices.h"
#include "game/core/net/readList.h"
#include "game/core/net/writeList.h"
#include "game/core/service/settings.h"
#include "game/features/friend/FriendModuleEvent.h"
#include "game/features/friend/FriendsRecommendInfo.h"
#include "game/features/friend/ImPlayerList.h"
#include "game/features/hud/SetIconBar.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "runtime/base/numbers.h"

using LanguageManager::getWord;

namespace {

constexpr int mostFriends = 200;
constexpr int mostBlacklisted = 500;

ImPlayerList& contacts()
{
    return *game().imPlayList;
}

// The questions that aren't asked again in this game.
struct Silenced {
    // Belongs to the first question of addBlackList(). The second one passes no flag, so it can't
    // be silenced.
    bool blacklisting = false;
    bool forgiving = false;
};
PerGame<Silenced> silenced;

// Asks a question that has a box for not asking again. The state of the box goes into `silence`, if given, whichever
// button is pressed. Once it is set, `onOk` runs without a question.
void ask(std::string_view key, std::string_view nick, bool Silenced::*silence, Fn onOk)
{
    if (silence && silenced().*silence) return onOk();
    alert({.text = getWord(key, escapeMarkup(nick)),
           .title = LanguageManager::getAlertTitle(),
           .flags = MAlertFlag::OK | MAlertFlag::CANCEL,
           .close =
               [silence, onOk = std::move(onOk)](CloseResult answer) {
                   if (answer.detail == MAlertFlag::OK) onOk();
                   if (silence) silenced().*silence = answer.noShowAngin == 1;
               },
           .showTip = true});
}

// Names from other servers begin with "[12]".
std::string_view withoutServer(std::string_view nick)
{
    // Without a ']', find() gives npos, and npos + 1 wraps to 0, so the name stays whole:
    // "[12]Ann" becomes "Ann", but "[Ann" stays "[Ann".
    return nick.starts_with('[') ? nick.substr(nick.find(']') + 1) : nick;
}

// In the replies on moving and deleting, only the low 32 bits of a group's id count.
int64_t readGroupId(PackageIn& in)
{
    // The result is signed, as the ids of the fixed groups are negative: 4294967295 becomes -1,
    // which is GroupType::BLACK.
    return toInt32(in.readNumber());
}

// The message has the sex before the level, while the struct declares them the other way round.
// One statement for each read keeps the order of the message.
FriendsRecommendInfoItem readRecommended(PackageIn& in)
{
    FriendsRecommendInfoItem player;
    player.userID = in.readNumber();
    player.nick = in.readString();
    player.sex = in.readByte();
    player.level = in.readByte();
    return player;
}

} // namespace

// --- The lists ---

void FriendGetListSocketHandler::handlePackage(PackageIn& in)
{
    contacts().loadData(in);
    // Set after loading and before the event, so that whoever answers the event finds the lists
    // filled and the flag raised.
    contacts().hasGetData = true;
    bus::friends().emit(FriendModuleEvent::SHOW_IMPANEL);
}

void FriendUpdateSocketHandler::sendAddFriend(int, std::string_view nick, bool isFriend)
{
    nick = withoutServer(nick);
    if (isFriend) {
        // With 199 friends one more may be requested; with 200 the request ends here and nothing
        // is sent.
        if (contacts().checkFriendCount() >= mostFriends)
            return notice("qorv.friends.addFriendSock_numLimit", mostFriends);
        // Somebody on the blacklist has to be taken off it first. The other way round there is no
        // such check: a friend can be blacklisted directly, and updatePlayer() then takes them out
        // of the friends.
        if (contacts().getBlackByNick(nick)) return notice("qorv.friends.addFriendSock_inBlackList");
    } else if (contacts().checkBlackCount() >= mostBlacklisted) {
        return notice("qorv.friends.addFriendSock_blackListNumLimit", mostBlacklisted);
    }
    sendPacket(code, nick, i8(isFriend ? ImPlayerType::FRIEND : ImPlayerType::BLACK));
}

void FriendUpdateSocketHandler::handlePackage(PackageIn& in)
{
    const auto contact = create<ImPlayerInfo>();
    contact->info->userId = in.readNumber();
    contact->friendState = in.readByte();
    contact->online = in.readByte();
    contact->info->nick = in.readString();
    contact->info->setSex(in.readByte() == 1);
    contact->info->setLevel(in.readInt());
    contact->career = in.readByte();
    contact->marryState = in.readByte();
    contact->offLineTime = in.readInt();
    contact->recallState = in.readByte();
    contact->setState();
    // Has to follow setState(), because `isFriend` is false until then. The message names no
    // group, so a new friend starts in the default one.
    contact->group = contact->isFriend ? GroupType::FRIEND : GroupType::BLACK;
    contacts().updatePlayer(contact);
}

void FriendDeleteSocketHandler::sendDelete(const std::vector<int64_t>& userIds)
{
    sendPacket(code, std::span(userIds));
}

void FriendDeleteSocketHandler::handlePackage(PackageIn& in)
{
    // Any result but 0 leaves the ids unread and the lists untouched.
    if (in.readByte() != 0) return;
    for (const int64_t userId : readList(in, &PackageIn::readNumber)) contacts().removePlayer(userId);
}

void FriendBlackListSocketHandler::addBlackList(const std::string& nick)
{
    // The player may answer long after this method has returned, so the callbacks hold their own
    // copies of `nick`.
    ask("qorv.friend.playerTips_blackListFriend", nick, &Silenced::blacklisting, [nick] {
        const auto send = [nick] { FriendUpdateSocketHandler::sendAddFriend(0, nick, false); };
        // Looked up once the first question is settled, so the intimacy is the current one.
        // Somebody who is no friend, or a friend with an intimacy of 0, is blacklisted without the
        // second question.
        const auto contact = contacts().getFriendByNick(withoutServer(nick));
        if (!contact || contact->honey <= 0) return send();
        ask("qorv.friend.playerTips_blackListFriendMore", nick, nullptr, send);
    });
}

void FriendBlackListSocketHandler::removeBlackList(std::string_view nick, int64_t userId)
{
    // The callback keeps the id alone. `nick` is only a view, and its text may be gone when the
    // player answers.
    ask("qorv.friend.playerTips_removeBlackListFriend", nick, &Silenced::forgiving,
        [userId] { FriendDeleteSocketHandler::sendDelete({userId}); });
}

void FriendResponseSocketHandler::handlePackage(PackageIn& in)
{
    // At 1 the request is dropped before anything is read, and no icon appears.
    if (game().setting->getById(SettingType::REJUEST_FRIEND)->param() == 1) return;
    // Thrown away, but it must be read to get to the requester's id behind it.
    in.readNumber(); // who is asked
    // Each field gets its own variable, since C++ doesn't fix the order in which the arguments of
    // one call are evaluated, and the reads must follow the message.
    const int64_t userId = in.readNumber();
    const std::string nick = in.readString();
    const int sex = in.readByte();
    const int level = in.readByte();
    const int career = in.readByte();
    if (contacts().getBlackByNick(nick) || userId == selfPlayer().userId) return;
    SetIconBar::addFriendIcon(create<FriendData>(userId, nick, sex, level, career));
}

void QueryFriendInfoSocketHandler::handlePackage(PackageIn& in)
{
    // A null result tells the list that nobody was found; no further fields are read then.
    if (!in.readBoolean()) return contacts().queryResult(nullptr);
    const int server = in.readShort();
    const auto found = record();
    found->set("id", in.readNumber());
    // Server 12 and the name Ann give "[12]Ann", the form from which withoutServer() gets the
    // plain name back.
    found->set("nick", '[' + std::to_string(server) + ']' + in.readString());
    found->set("sex", in.readBoolean());
    found->set("level", in.readByte());
    found->set("camp", in.readByte());
    found->set("career", in.readByte());
    found->set("clubName", in.readString());
    contacts().queryResult(found);
}

// --- News of a contact ---

void FriendStateSocketHandler::handlePackage(PackageIn& in)
{
    constexpr Words word{"qorv.core.socketHandlers.im.FriendStateSocketHandler."};
    // Looks at friends and blacklisted players only, so somebody who is just a recent contact
    // causes no line.
    const auto contact = contacts().getFriendAndBlack(in.readNumber());
    if (!contact) return;
    const bool online = in.readBoolean();
    // Does nothing when the state is the same as before, but the line below is written all the
    // same.
    contact->changeState(online ? 1 : 0);
    sceneLine(word(0) + "<font color='#00A1FE'> " + escapeMarkup(contact->info->nick) + " <font color='#00A1FE'>"
              + word(online ? 1 : 2));
}

void FriendUpdateHoneyHandler::handlePackage(PackageIn& in)
{
    constexpr Words word{"qorv.core.socketHandlers.im.FriendUpdateHoneyHandler."};
    const auto contact = contacts().getPlayer(in.readNumber());
    if (!contact) return;
    const int honey = in.readInt();
    // Worked out before changeHoney() overwrites the old value. 64 bits hold the difference of any
    // two ints. From 100 to 120 the line shows +20, from 100 to 80 it shows -20; abs() is there
    // because the sign is written separately.
    const int64_t gain = int64_t{honey} - contact->honey;
    contact->changeHoney(honey);
    sceneLine(word(0) + escapeMarkup(contact->info->nick) + "</font> " + word(1) + word(2) + "<font color='#FFFFFF'>"
              + (gain > 0 ? '+' : '-') + std::to_string(std::abs(gain)) + "</font>");
}

void FriendUpdateMarryStateHandler::handlePackage(PackageIn& in)
{
    const auto contact = contacts().getPlayer(in.readNumber());
    if (!contact) return;
    // This call is silent, so the event has to be sent from here, and it comes from the list
    // rather than from the contact.
    contact->changeMarry(in.readByte());
    contacts().emit(FriendEvent::PLAYER_MARRY_CHANGED);
}

// --- Groups ---

void FriendGroupUpdateSocketHandler::handlePackage(PackageIn& in)
{
    const int64_t groupId = in.readNumber();
    if (!in.readBoolean()) return;
    // One message serves for both cases: a known id means a new name, an unknown id a new group.
    // addGroup() ignores a group whose name is already taken.
    if (contacts().getGroup(groupId))
        contacts().reNameGroup(groupId, in.readString());
    else
        contacts().addGroup(create<GroupItemInfo>(groupId, in.readString()));
}

void FriendGroupDeleteSocketHandler::handlePackage(PackageIn& in)
{
    contacts().dissolveGroup(readGroupId(in));
}

void FriendGroupMoveSocketHandler::handlePackage(PackageIn& in)
{
    // Both ids are read into variables first, so that the call below contains a single read and
    // the order stays that of the message.
    const int64_t from = readGroupId(in);
    const int64_t to = readGroupId(in);
    contacts().move(from, to, in.readNumber());
}

// --- Recommendations and wishes ---

void FriendRecommendSocketHandler::handlePackage(PackageIn& in)
{
    auto players = readList(in, readRecommended);
    // Has to be taken before std::move() gives the list away. An empty list is passed on too, and
    // the icon is then called with false.
    const bool any = !players.empty();
    game().friendsRecommendInfo->changedList(std::move(players));
    SetIconBar::showFriendsRecommendIcon(any);
}

void FriendSendWishSocketHandler::handlePackage(PackageIn& in)
{
    constexpr Words word{"qorv.core.socketHandlers.im.FriendSendWishSocketHandler."};
    const int result = in.readInt();
    if (noticeNumbered(result, word, {.last = 4, .firstText = 3})) return;
    // Only a result of 0 gets past this line, and only then are the name and the experience read.
    // Of the results left over, 6 has a text of its own and the others share text 8.
    if (result != 0) return noticeText(word(result == 6 ? 7 : 8));
    const std::string name = in.readString();
    const int experience = in.readInt();
    noticeText(word(0) + escapeMarkup(name) + word(1) + std::to_string(experience) + word(2));
}

void FriendGetWishSocketHandler::handlePackage(PackageIn& in)
{
    noticeText(getWord("qorv.core.socketHandlers.im.FriendGetWishSocketHandler.lan0") + std::to_string(in.readInt()));
}

// --- Why an addition has failed ---

std::string ImSysMessageType::getMessageByType(int type)
{
    constexpr ResultText reasons[]{{1, "qorv.common.noAddSelf"},         {2, "qorv.common.friendNotExist"},
                                   {3, "qorv.common.beRefused"},         {11, "qorv.common.friendExist"},
                                   {12, "qorv.common.blackListExist"},   {14, "qorv.common.notOnline"},
                                   {21, "qorv.common.friendAchieveMax"}, {22, "qorv.common.blackListAchieveMax"}};
    // The codes have gaps, so they are searched for rather than used as an index: 11 finds
    // "qorv.common.friendExist", while 4 runs to the end and gives "".
    const auto* reason = std::ranges::find(reasons, type, &ResultText::result);
    return reason == std::end(reasons) ? "" : getWord(reason->key);
}

void FriendSysMessageSocketHandler::handlePackage(PackageIn& in)
{
    sceneLine(ImSysMessageType::getMessageByType(in.readByte()));
}
