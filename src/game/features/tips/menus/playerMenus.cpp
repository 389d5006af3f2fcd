/*
 * Fills the menus that open on another player and carries out what is picked. Each show method
 * packs what its caller knows into a MenuTarget and passes it to openFor(), which puts it in
 * target_ at the opening, just before the rows are made from it. A click reaches the menu's own
 * clickHandler(), which treats its special rows and hands the rest to act(), with a table that
 * maps the menu's ids to the shared actions. These all read target_, so they concern the player of
 * the latest opening.
 */
#include "game/features/tips/menus/playerMenus.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/bus/bus.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/notice.h"
#include "game/core/module/ModuleOpenUtil.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/SetModuleUtils.h"
#include "game/core/service/ILayerManager.h"
#include "game/features/friend/FriendMessages.h"
#include "game/features/friend/FriendModuleEvent.h"
#include "game/features/friend/ImPlayerList.h"
#include "game/features/friend/flowers.h"
#include "game/features/guild/membership/ClubJoinMessages.h"
#include "game/features/marriage/MarryInfo.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/team/MultiDupMessages.h"
#include "game/features/team/TeamRoom.h"
#include "game/features/tips/tipTexts.h"
#include "runtime/base/lists.h"
#include "runtime/host/clipboard.h"

using LanguageManager::getWord;

// --- What they have in common ---

void BasePlayerMenu::openFor(MenuTarget target, Point pos, std::function<Rows()> rows)
{
    // Target and row maker travel by value, as the opening comes after the caller has returned.
    // target_ is set first because the row makers read it; until then a click on the old rows
    // still needs the old target.
    openAt(pos, [this, target = std::move(target), rows = std::move(rows)] {
        target_ = target;
        return rows();
    });
}

bool BasePlayerMenu::isFriend() const
{
    return game().imPlayList->getFriend(target_.id) != nullptr;
}

bool BasePlayerMenu::mayInvite() const
{
    constexpr int guildLevel = 18;
    // Both sides count: the other player must have reached the level, so 17 fails and 18 passes,
    // and the own player must have the right to invite.
    return target_.level >= guildLevel && selfPlayer().canInviteJoinClub();
}

// Compares the id with the entries one by one, and the first match wins. A menu names just the
// actions it has, and the designated initialisers must follow the order of the fields in Actions
// or they won't compile.
void BasePlayerMenu::act(int id, const Actions& actions) const
{
    if (id == actions.chat) return openChat();
    if (id == actions.addFriend)
        return FriendUpdateSocketHandler::sendAddFriend(target_.serverId.value_or(0), target_.nick, true);
    if (id == actions.viewInfo) return viewInfo();
    if (id == actions.flowers) return giveFlowers();
    if (id == actions.invite) return inviteToClub();
    if (id == actions.copyName) return copyName();
    if (id == actions.blacklist) return blacklist();
    if (id == actions.unblacklist) FriendBlackListSocketHandler::removeBlackList(target_.nick, target_.id);
}

void BasePlayerMenu::openChat() const
{
    const auto partner = record({{"id", target_.id},
                                 {"nick", target_.nick},
                                 {"flag", 1},
                                 {"level", target_.level},
                                 {"career", target_.career},
                                 {"sex", target_.sex}});
    // Left out when unknown instead of being sent as 0. A target built with server 0, as in
    // showCommonTip(), does count as known.
    if (target_.serverId) partner->set("serverId", *target_.serverId);
    bus::friends().emit(FriendModuleEvent::SHOW_CHATPANEL, partner);
}

void BasePlayerMenu::viewInfo(int queryType) const
{
    // A target without a platform is taken to be on the player's own one.
    ModuleOpenUtil::open(ModuleType::ROLE,
                         openData(ToRoleData{.playerId = target_.id,
                                             .platformCode = target_.platform.value_or(game().platform),
                                             .queryType = queryType}));
}

void BasePlayerMenu::giveFlowers() const
{
    FlowerData flowers;
    flowers.setSendData(FlowerStatic::SHOW_TYPE_FLOWER, target_.nick, FlowerStatic::FLOWER1);
    ModuleOpenUtil::open(ModuleType::FLOWER, openData(std::move(flowers)));
}

void BasePlayerMenu::inviteToClub() const
{
    InviteJoinClubHandler::send(target_.nick);
}

void BasePlayerMenu::copyName() const
{
    clipboard::set(target_.nick);
}

void BasePlayerMenu::blacklist() const
{
    FriendBlackListSocketHandler::addBlackList(target_.nick);
}

// --- PlayerTip ---

PlayerTip& PlayerTip::getInstance()
{
    static PerGame<PlayerTip> menu;
    return menu();
}

void PlayerTip::showFriendTip(int serverId, int64_t id, std::string_view nick, int level, int64_t gid, Point pos)
{
    // Career and sex aren't known here, so openChat() passes on the defaults of MenuTarget. gid is
    // needed for the MOVE row.
    openFor({.serverId = serverId, .id = id, .nick = std::string(nick), .level = level, .gid = gid}, pos,
            [this] { return friendRows(); });
}

void PlayerTip::showCommonTip(int64_t userId, std::string_view nick, int career, bool sex, int level, Point pos,
                              const std::vector<int>& exceptList)
{
    // The list is copied into the lambda, since the caller's vector may be gone when the menu
    // opens.
    openFor({0, userId, std::string(nick), level, career, sex}, pos, [this, exceptList] {
        Rows rows = commonRows();
        // Works on row ids and takes out a listed row whether or not its own condition would show
        // it.
        std::erase_if(rows, [&](const Row& row) { return holds(exceptList, row.id); });
        return rows;
    });
}

void PlayerTip::showCrossSeverTip(std::string_view platformCode, int serverId, int64_t userId, Point pos)
{
    // This is the one row on offer, and it has its own id so that clickHandler() can pass a
    // different query type to viewInfo().
    openFor({.serverId = serverId, .id = userId, .platform = std::string(platformCode)}, pos, [] {
        return Rows{{VIEW_ACROSS_SERVERS, "qorv.common.checkInfo"}};
    });
}

PlayerTip::Rows PlayerTip::friendRows() const
{
    const auto contact = game().imPlayList->getFriendAndBlack(target_.id);
    const bool black = contact && contact->isBlack;
    // A friend gets MOVE, DELETE and BLACKLIST. A blacklisted contact gets UNBLACKLIST in place of
    // these three, and a stranger, for whom contact is null, gets only BLACKLIST of the four.
    return {{CHAT, tipWord.key("PlayerTip.lan0")},
            {VIEW_INFO, tipWord.key("PlayerTip.lan1")},
            {FLOWERS, "qorv.common.giveFlowers"},
            {MOVE, tipWord.key("PlayerTip.lan5"), contact && !black},
            {DELETE, tipWord.key("PlayerTip.lan6"), contact && !black},
            {COPY_FRIEND_NAME, tipWord.key("PlayerTip.lan3")},
            {UNBLACKLIST, tipWord.key("PlayerTip.lan4"), black},
            {BLACKLIST, tipWord.key("PlayerTip.lan7"), !black}};
}

PlayerTip::Rows PlayerTip::commonRows() const
{
    // The limit is for the player's own level, not the target's: the mail row is missing at 29 and
    // there at 30.
    constexpr int mailLevel = 30;
    const auto contact = game().imPlayList->getPlayer(target_.id);
    const bool black = contact && contact->isBlack;
    return {{CHAT, "qorv.common.sendChat"},
            {ADD_FRIEND, "qorv.friends.addFriend", !isFriend()},
            {VIEW_INFO, "qorv.common.checkInfo"},
            {FLOWERS, "qorv.common.giveFlowers"},
            {MAIL, tipWord.key("PlayerTip.lan2"), selfPlayer().level() >= mailLevel},
            {INVITE, "qorv.common.inviteClub", mayInvite()},
            {COPY_NAME, "qorv.common.copyName"},
            {UNBLACKLIST, tipWord.key("PlayerTip.lan4"), black},
            {BLACKLIST, tipWord.key("PlayerTip.lan7"), !black}};
}

// Handles the rows that only this menu has, and those that a couple may not use on each other.
// Whatever is left goes to act().
void PlayerTip::clickHandler(int id)
{
    switch (id) {
    case CHAT2:
        return openChat();
    case VIEW_ACROSS_SERVERS:
        return viewInfo(1);
    case MAIL:
        return SetModuleUtils::addMail(openData(ToMailData{true, target_.serverId.value_or(0), target_.nick}));
    case MOVE:
        bus::friends().emit(FriendModuleEvent::SHOW_MOVE_PANEL, record({{"gid", target_.gid}, {"id", target_.id}}));
        return;
    case DELETE:
        // The bond is tested at the click, so the row is offered to a couple too but only brings
        // up a notice.
        return isCouple() ? notice("qorv.friend.playerTips_coupleDelFriend") : deleteFriend();
    case COPY_FRIEND_NAME:
        return copyName();
    case BLACKLIST:
    case BLACKLIST2:
        return isCouple() ? notice("qorv.friend.playerTips_coupleAddBlack") : blacklist();
    default:
        // BLACKLIST is not in this table because the case above has dealt with it, after asking
        // isCouple().
        return act(id, {.chat = CHAT,
                        .addFriend = ADD_FRIEND,
                        .viewInfo = VIEW_INFO,
                        .flowers = FLOWERS,
                        .invite = INVITE,
                        .copyName = COPY_NAME,
                        .unblacklist = UNBLACKLIST});
    }
}

bool PlayerTip::isCouple() const
{
    const auto& own = game().marryInfo->marrySelfInfo;
    // A target with id 0 is never a partner. Without this test it would match engageId or spouseId
    // whenever one of them is 0.
    return target_.id != 0 && (own.engageId == target_.id || own.spouseId == target_.id);
}

// Asks before it deletes a friend, and asks twice for a close friend.
void PlayerTip::deleteFriend() const
{
    static constexpr int closeHoney = 100;
    // The nick is escaped because it goes into a text with markup, where its characters could be
    // read as tags. The id is captured by value: the menu is shared, and target_ may be another
    // player by the time of the answer.
    confirm(getWord("qorv.friend.playerTips_deleteFriend", escapeMarkup(target_.nick)) + tipWord("PlayerTip.lan8"),
            [id = target_.id] {
                const auto send = [id] { FriendDeleteSocketHandler::sendDelete({id}); };
                // Looked up after the first answer, so the current honey counts: 99 deletes at
                // once, 100 brings the second question. A contact that is no longer found is
                // deleted without one.
                const auto contact = game().imPlayList->getPlayer(id);
                if (!contact || contact->honey < closeHoney) return send();
                confirm(getWord("qorv.friend.playerTips_deleteFriend2", closeHoney), send);
            });
}

// --- ChatPlayerTip ---

ChatPlayerTip& ChatPlayerTip::getInstance()
{
    static PerGame<ChatPlayerTip> menu;
    return menu();
}

void ChatPlayerTip::show(int serverId, int64_t id, std::string_view nick, Point pos, int fromLv, bool fromSex,
                         int fromCareer, const Value& paramPar)
{
    // MenuTarget takes level, career, sex, while the parameters come as level, sex, career.
    // Swapping the last two here would still compile in some forms, so keep an eye on the order.
    MenuTarget target{serverId, id, std::string(nick), fromLv, fromCareer, fromSex};
    if (!paramPar.isNothing()) target.platform = paramPar["platform"].text();
    openFor(std::move(target), pos, [this]() -> Rows {
        const Row view{VIEW_INFO, "qorv.common.checkInfo"};
        // A player with a named platform can only be looked at, so the rows that chat, befriend,
        // invite or blacklist are held back.
        if (target_.platform && !target_.platform->empty()) return {view};
        return {{CHAT, "qorv.common.sendChat"},
                {ADD_FRIEND, "qorv.friends.addFriend", !isFriend()},
                view,
                {FLOWERS, "qorv.common.giveFlowers"},
                {INVITE, "qorv.common.inviteClub", mayInvite()},
                {COPY_NAME, "qorv.common.copyName"},
                {BLACKLIST, "qorv.common.addToBlack"}};
    });
}

Container& ChatPlayerTip::layer() const
{
    return api().layerManager->getLayerContainer();
}

void ChatPlayerTip::clickHandler(int id)
{
    // Closes before the action and not after it. act() still reads target_, so dispose() must
    // leave that alone.
    dispose();
    act(id, {.chat = CHAT,
             .addFriend = ADD_FRIEND,
             .viewInfo = VIEW_INFO,
             .flowers = FLOWERS,
             .invite = INVITE,
             .copyName = COPY_NAME,
             .blacklist = BLACKLIST});
}

// --- TeamPlayerTip ---

TeamPlayerTip& TeamPlayerTip::getInstance()
{
    static PerGame<TeamPlayerTip> menu;
    return menu();
}

// The two unnamed flags are accepted but have no effect on the menu.
void TeamPlayerTip::show(int serverId, int64_t id, std::string_view nick, int career, int level, bool sex,
                         bool isFriend, bool isBlack, bool, bool isLeader, bool hasClub, Point pos, bool,
                         std::string_view platformPar)
{
    MenuTarget target{serverId, id, std::string(nick), level, career, sex};
    // An empty name leaves the platform unset, so that viewInfo() falls back to the player's own.
    if (!platformPar.empty()) target.platform = platformPar;
    // The flags are copied and tell how things stood at the call, while mayInvite() is asked at
    // the opening. Inside the lambda, isFriend is the parameter and not the method of the base
    // class.
    openFor(std::move(target), pos, [=, this]() -> Rows {
        return {{CHAT, "qorv.common.sendChat"},
                {ADD_FRIEND, "qorv.friends.addFriend", !isFriend},
                {VIEW_INFO, "qorv.common.checkInfo"},
                {INVITE, "qorv.common.inviteClub", mayInvite() && !hasClub},
                {COPY_NAME, "qorv.common.copyName"},
                {IDLE, tipWord.key("TeamPlayerTip.lan0")},
                {BLACKLIST, "qorv.common.addToBlack", !isBlack},
                {KICK, tipWord.key("TeamPlayerTip.lan1"), isLeader}};
    });
}

void TeamPlayerTip::clickHandler(int id)
{
    // As in ChatPlayerTip, the menu closes first and target_ is used afterwards.
    dispose();
    // Another member may have become the leader since the menu opened.
    if (id == KICK && game().multiDupTeamData->leaderId == selfPlayer().userId)
        return MultiDupKickPlayerSocketHandler::send(target_.id);
    act(id, {.chat = CHAT,
             .addFriend = ADD_FRIEND,
             .viewInfo = VIEW_INFO,
             .invite = INVITE,
             .copyName = COPY_NAME,
             .blacklist = BLACKLIST});
}

// --- TargetMenuTip ---

TargetMenuTip& TargetMenuTip::getInstance()
{
    static PerGame<TargetMenuTip> menu;
    return menu();
}

void TargetMenuTip::show(int serverId, int64_t id, std::string_view nick, int career, int level, bool sex,
                         const std::vector<int>& ids, Point pos)
{
    openFor({serverId, id, std::string(nick), level, career, sex}, pos, [ids] {
        Rows rows;
        // The rows come in the order of the ids, and an id given twice makes two rows. Other ids
        // are dropped before TIP_STRS is indexed, so only these two are used as an index.
        for (const int row : ids)
            if (row == INVITE || row == BLACKLIST)
                rows.push_back({row, std::string(TIP_STRS[static_cast<size_t>(row)])});
        return rows;
    });
}

void TargetMenuTip::clickHandler(int id)
{
    dispose();
    // The menu has just two kinds of row, so what isn't INVITE is taken as BLACKLIST from here on.
    if (id == INVITE) return inviteToClub();
    // Tested at the click: a player who is already on the blacklist brings up a notice, and no
    // second request is sent.
    if (game().imPlayList->getBlack(target_.id)) return notice(tipWord.key("TargetMenuTip.lan0"));
    blacklist();
}
