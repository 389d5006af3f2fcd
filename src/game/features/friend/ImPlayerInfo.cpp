/*
 * Fills a contact from the server's data and announces what happens to it. The contact's own
 * listeners hear of chat lines, state and intimacy; new lines and online changes also go out on
 * the friends and flower buses. Whatever sets `friendState` here calls setState() afterwards, as
 * the two flags depend on it.
 */
#include "game/features/friend/ImPlayerInfo.h"

#include "game/core/app/GlobalData.h"
#include "game/core/bus/bus.h"
#include "game/features/friend/FriendModuleEvent.h"
#include "game/features/friend/flowers.h"
#include "game/features/hud/contacts/FriendIconList.h"
#include "game/features/player/FigurePlayerInfo.h"
#include "runtime/base/lists.h"

void ImPlayerInfo::parseData(PackageIn& in)
{
    info->userId = in.readNumber();
    info->setSex(in.readByte() == 1);
    friendState = in.readByte();
    info->nick = in.readString();
    info->setLevel(in.readInt());
    career = in.readByte();
    online = in.readByte();
    group = in.readNumber();
    honey = in.readInt();
    marryState = in.readByte();
    offLineTime = in.readInt();
    recallState = in.readByte();
    setState();
}

// The id isn't copied: loadData() has found this contact by it.
void ImPlayerInfo::takeOver(const ImPlayerInfo& told)
{
    info->nick = told.info->nick;
    info->setSex(told.info->sex());
    info->setLevel(told.level());
    friendState = told.friendState;
    career = told.career;
    online = told.online;
    group = told.group;
    honey = told.honey;
    marryState = told.marryState;
    offLineTime = told.offLineTime;
    recallState = told.recallState;
    setState();
}

void ImPlayerInfo::setState()
{
    isFriend = friendState == ImPlayerType::FRIEND;
    isBlack = !isFriend;
}

std::string ImPlayerInfo::careerName() const
{
    return ::careerName(career);
}

void ImPlayerInfo::addChatItem(const Ref<ImMessage>& line)
{
    // Sent before the check below, so even a line that is then dropped announces a recent contact.
    emit(FriendEvent::NEW_RECENT, userId());
    if (isBlack && !line->isSelf) return;
    records.push_back(line);
    if (!line->isSelf)
        bus::friends().emit(FriendModuleEvent::SHOW_CHATPANEL, record({{"serverId", info->serverId()},
                                                                       {"id", userId()},
                                                                       {"flag", 0},
                                                                       {"nick", info->nick},
                                                                       {"lv", level()},
                                                                       {"career", career},
                                                                       {"sex", info->sex()}}));
    // Comes after the line is stored, so listeners find it at the end of `records`.
    emit(FriendEvent::CHATINFO_UPDATE, line);
}

void ImPlayerInfo::setRead()
{
    // Marking the last line is enough, because isRead() looks at no other.
    if (!records.empty()) records.back()->type = ImMessage::READ;
    emit(FriendEvent::SET_READ);
}

void ImPlayerInfo::changeState(int state)
{
    // A repeated state ends here, so icon and listeners are told of real changes only.
    if (!changed(online, state)) return;
    if (const auto& icons = game().friendIconList) icons->setIconGray(userId(), state != 1);
    bus::flower().emit(FlowerModuleEvent::UPDATE_FRIEND, list({this, state}));
    emit(FriendEvent::ONLINE_CHANGE, state == 1);
}

void ImPlayerInfo::changeHoney(int value)
{
    honey = value;
    emit(FriendEvent::PLAYER_HONEY_CHANGED, value);
}
