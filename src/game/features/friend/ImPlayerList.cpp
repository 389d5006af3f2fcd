/*
 * Holds the player's contacts in three maps by user id, `friends`, `blacks` and `recents`, and the
 * groups that the player has made. Server messages arrive through loadData(), updatePlayer(),
 * removePlayer() and the group methods, which change the maps and emit events for the panels.
 * Friends and blacklist exclude each other, so whatever enters one through loadData() or
 * updatePlayer() leaves the other; a recent contact may be in either as well. A contact's `group`
 * is only an id, so lists by group are worked out on request.
 */
#include "game/features/friend/ImPlayerList.h"

#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/common/notice.h"
#include "game/core/common/rows.h"
#include "game/core/net/readList.h"
#include "game/features/friend/flowers.h"
#include "game/features/hud/contacts/FriendIconList.h"

using LanguageManager::getWord;

namespace {

using Contact = ImPlayerList::Contact;
using Contacts = ImPlayerList::Contacts;

// The names of the fixed groups; the first is that of the default group.
constexpr std::string_view fixedGroups[]{"qorv.common.myFriends", "qorv.common.blackList", "qorv.common.enemy",
                                         "qorv.common.stranger", "qorv.common.recentLinkman"};

Ref<GroupItemInfo> readGroup(PackageIn& in)
{
    const int64_t id = in.readNumber();
    return create<GroupItemInfo>(id, in.readString());
}

Contact byNick(const Contacts& contacts, std::string_view nick)
{
    // Compares the whole name, so a caller must take off a server prefix first.
    return firstWhere(contacts, [&](const auto& contact) { return contact.info->nick == nick; });
}

// Works on a copy of the map, so the caller can change contacts, and listeners can change the
// lists, while it loops over the result.
Contacts inGroup(Contacts contacts, int64_t groupId)
{
    std::erase_if(contacts, [&](const auto& entry) { return entry.second->group != groupId; });
    return contacts;
}

} // namespace

void ImPlayerList::init()
{
    bus::common().on(CommonModuleEvent::ROLE_RENAME, this, &ImPlayerList::renamed);
    bus::common().on(CommonModuleEvent::SEX_UPDATE, this, &ImPlayerList::sexChanged);
}

void ImPlayerList::loadData(PackageIn& in)
{
    const auto newGroups = readList(in, readGroup);
    const auto contacts = readObjects(in, &ImPlayerInfo::parseData);

    // Added without events, since the handler announces the whole list once loading is done.
    for (const auto& group : newGroups) addGroup(group, false);
    for (const auto& told : contacts) {
        const Contact known = getPlayer(told->userId());
        // A known contact keeps its object, and with it the chat lines and listeners. getPlayer()
        // searches the recent contacts too, so a stranger's record can become a friend's. Contacts
        // that the message doesn't name stay as they are.
        if (known) known->takeOver(*told);
        (told->isFriend ? friends : blacks)[told->userId()] = known ? known : told;
        (told->isFriend ? blacks : friends).erase(told->userId());
    }
}

// --- Changing the lists ---

void ImPlayerList::updatePlayer(const Contact& contact)
{
    const int isAdd = contact->isFriend ? 1 : 0;
    if (contact->isFriend) {
        addFriend(contact);
        removeBlack(contact->userId());
    } else {
        // Also closes the chat panel and takes away the friend's icon before the contact appears
        // on the blacklist.
        removeFriend(contact->userId());
        addBlack(contact);
    }
    emit(FriendEvent::FRIEND_UPDATE, record({{"player", contact}, {"isAdd", isAdd}}));
    bus::flower().emit(FlowerModuleEvent::UPDATE_FRIEND, list({contact, isAdd}));
}

void ImPlayerList::addFriend(const Contact& contact)
{
    const int64_t id = contact->userId();
    // The update message tells neither intimacy nor the player's own group, so `contact` has only
    // defaults there. Copying it whole would reset a known friend to 0 and to the default group.
    // No ADD_FRIEND is sent in this case.
    if (const Contact known = getFriend(id)) {
        known->friendState = contact->friendState;
        known->setState();
        known->recallState = contact->recallState;
        known->offLineTime = contact->offLineTime;
        known->online = contact->online;
        known->info->setLevel(contact->level());
        return;
    }
    if (const Contact recent = getRecent(id)) {
        // The chat moves to the new record before the old one goes. removeRecent() calls
        // setRead(), which would otherwise mark the last line as read; with the records emptied it
        // finds none. Afterwards both lists share one object.
        contact->records = std::exchange(recent->records, {});
        removeRecent(id);
        addRecent(contact);
    }
    friends[id] = contact;
    emit(FriendEvent::ADD_FRIEND, contact);
}

void ImPlayerList::addBlack(const Contact& contact)
{
    // For somebody already blacklisted only the state is refreshed, and ADD_BLACK isn't sent
    // again.
    if (const Contact known = getBlack(contact->userId())) {
        known->friendState = contact->friendState;
        return known->setState();
    }
    blacks[contact->userId()] = contact;
    emit(FriendEvent::ADD_BLACK, contact);
}

void ImPlayerList::addRecent(const Contact& contact)
{
    recents[contact->userId()] = contact;
    emit(FriendEvent::ADD_RECENR, contact);
}

void ImPlayerList::removeFriend(int64_t userId)
{
    if (const Contact contact = getFriend(userId)) {
        contact->setRead();
        // The panel is closed while the friend is still listed; DELETE_FRIEND follows when the
        // entry is gone. `contact` was fetched beforehand, as the map no longer has it then.
        emit(FriendEvent::DELETE_CHATPANEL, contact);
        friends.erase(userId);
        emit(FriendEvent::DELETE_FRIEND, userId);
    }
    // Outside the condition, so the icon goes even when the id isn't among the friends.
    if (const auto& icons = game().friendIconList) icons->removeIcon(FlashIcon::FRIEND, userId);
}

void ImPlayerList::removeBlack(int64_t userId)
{
    const Contact contact = getBlack(userId);
    if (!contact) return;
    emit(FriendEvent::DELETE_CHATPANEL, contact);
    blacks.erase(userId);
    emit(FriendEvent::DELETE_BLACK, userId);
}

void ImPlayerList::removeRecent(int64_t userId)
{
    const Contact contact = getRecent(userId);
    if (!contact) return;
    contact->setRead();
    recents.erase(userId);
    emit(FriendEvent::REMOVE_RECENT, userId);
}

// Each of the three ignores an id that its list doesn't have, so this can be called for anybody.
void ImPlayerList::removePlayer(int64_t userId)
{
    removeFriend(userId);
    removeBlack(userId);
    removeRecent(userId);
}

// --- Looking up ---

Contact ImPlayerList::getFriend(int64_t userId) const
{
    return rowAt(friends, userId);
}

Contact ImPlayerList::getBlack(int64_t userId) const
{
    return rowAt(blacks, userId);
}

Contact ImPlayerList::getRecent(int64_t userId) const
{
    return rowAt(recents, userId);
}

Contact ImPlayerList::getFriendAndBlack(int64_t userId) const
{
    return rowAt(friends.contains(userId) ? friends : blacks, userId);
}

Contact ImPlayerList::getPlayer(int64_t userId) const
{
    // Friends come first, then the blacklist, then recent contacts. Somebody in two lists is thus
    // found by the friend or blacklist record.
    const Contact listed = getFriendAndBlack(userId);
    return listed ? listed : getRecent(userId);
}

Contact ImPlayerList::getFriendByNick(std::string_view nick) const
{
    return byNick(friends, nick);
}

Contact ImPlayerList::getBlackByNick(std::string_view nick) const
{
    return byNick(blacks, nick);
}

std::vector<int64_t> ImPlayerList::search(std::string_view text) const
{
    size_t firstLength = 0;
    // Only the first character of `text` counts: "Ann" finds each friend with an "A" anywhere in
    // the name. Its length is measured because a character may take several bytes. An empty text
    // matches all friends.
    if (!text.empty()) nextCharacter(text, firstLength);
    std::vector<int64_t> found;
    for (const auto& [id, contact] : friends)
        if (contact->info->nick.find(text.substr(0, firstLength)) != std::string::npos) found.push_back(id);
    return found;
}

// --- Groups ---

void ImPlayerList::addGroup(const Ref<GroupItemInfo>& group, bool announce)
{
    // Duplicates are told by name, not by id, so loading the list again doesn't double the groups.
    if (firstWith(groups, &GroupItemInfo::gName, group->gName)) return;
    groups.push_back(group);
    if (announce) emit(FriendEvent::ADD_GROUP, group);
}

void ImPlayerList::reNameGroup(int64_t groupId, std::string name)
{
    const auto group = getGroup(groupId);
    if (!group) return;
    group->gName = std::move(name);
    emit(FriendEvent::GROUP_RENAME, group);
}

// Leaves the friends' `group` as it is; dissolveGroup() is the one that moves them out first.
void ImPlayerList::removeGroup(int64_t groupId)
{
    if (const auto group = getGroup(groupId)) {
        std::erase(groups, group);
        emit(FriendEvent::DELETE_GROUP, groupId);
    }
}

void ImPlayerList::dissolveGroup(int64_t groupId)
{
    // Friends go back to the default group before the group disappears, so none is left with an id
    // that no group has.
    for (const auto& [id, contact] : inGroup(friends, groupId)) regroup(contact, GroupType::FRIEND);
    removeGroup(groupId);
}

// The old group isn't needed, as the friend's record is found by user id. Only friends can be
// moved; for others nothing happens.
void ImPlayerList::move(int64_t, int64_t toGroupId, int64_t userId)
{
    const Contact contact = getFriend(userId);
    if (!contact) return;
    regroup(contact, toGroupId);

    const auto group = getGroup(toGroupId);
    // The default group isn't looked for among the player's own, so a null `group` is fine there.
    // For any other id it means an unknown group: the friend has been moved, but there is no name
    // for the notice.
    if (!group && toGroupId != GroupType::FRIEND) return;
    notice("qorv.common.friendToGroupSuccess", escapeMarkup(contact->info->nick),
           toGroupId == GroupType::FRIEND ? getWord(fixedGroups[0]) : escapeMarkup(group->gName));
}

// Tells the panels that the friend has gone and come anew, as they know no change of group.
void ImPlayerList::regroup(const Contact& contact, int64_t groupId)
{
    // The removal goes out while the contact still has its old group, and the addition once it has
    // the new one.
    emit(FriendEvent::DELETE_FRIEND, contact->userId());
    contact->group = groupId;
    emit(FriendEvent::ADD_FRIEND, contact);
}

Ref<GroupItemInfo> ImPlayerList::getGroup(int64_t groupId) const
{
    return firstWith(groups, &GroupItemInfo::gId, groupId);
}

bool ImPlayerList::hasGroup(std::string_view name) const
{
    // The fixed groups aren't stored in `groups`, so their names are compared as they read in the
    // current language.
    return firstWith(groups, &GroupItemInfo::gName, name)
           || std::ranges::any_of(fixedGroups, [&](auto key) { return getWord(key) == name; });
}

bool ImPlayerList::canDeleteGroup(int64_t groupId) const
{
    // Blacklisted contacts count as well as friends; recent ones don't.
    return inGroup(friends, groupId).empty() && inGroup(blacks, groupId).empty();
}

std::vector<Contacts> ImPlayerList::getSelfGroup() const
{
    // The default group is at index 0, and groups[i] is at i + 1. Empty groups keep their place,
    // so the indexes stay in step.
    std::vector<Contacts> byGroup{inGroup(friends, GroupType::FRIEND)};
    for (const auto& group : groups) byGroup.push_back(inGroup(friends, group->gId));
    return byGroup;
}

// --- News from the bus, to which the panels listen too ---

// A player may have another record in each list.
std::vector<Contact> ImPlayerList::recordsOf(const Value& userId) const
{
    std::vector<Contact> found;
    if (userId.isNothing()) return found;
    // A friend who is also a recent contact may be the same object twice. That does no harm, as
    // the callers only set a value.
    for (const Contacts* contacts : {&friends, &blacks, &recents})
        if (auto* contact = rowAt(*contacts, userId.toInt64())) found.emplace_back(contact);
    return found;
}

void ImPlayerList::renamed(const DataEvent& event)
{
    // Changes the records without an event of its own, since the panels hear the same news from
    // the bus.
    for (const auto& contact : recordsOf(event.data["playerID"])) contact->info->nick = event.data["newName"].text();
}

void ImPlayerList::sexChanged(const DataEvent& event)
{
    for (const auto& contact : recordsOf(event.data["playerID"])) contact->info->setSex(event.data["sex"].truth());
}
