/*
 * Carries applications between players and guilds in both directions. One half fetches the list of
 * guilds and sends, withdraws and tracks the player's own applications in
 * game().selfClubRequestInfo; the other fetches the applicants to the player's guild into
 * game().clubApplyInfo and accepts or rejects them. The send methods check what the client already
 * knows and show a notice instead of sending, and the handlers store the answer before they
 * announce it. Both lists carry a time stamp that decides when they may be asked for again.
 */
#include "game/features/guild/membership/ClubJoinMessages.h"

#include "game/core/app/GlobalData.h"
#include "game/core/bus/bus.h"
#include "game/core/common/Registrar.h"
#include "game/core/common/notice.h"
#include "game/core/net/readList.h"
#include "game/features/guild/ClubEvents.h"
#include "game/features/guild/ClubMainInfo.h"
#include "game/features/guild/membership/ClubApplyInfo.h"
#include "game/features/guild/membership/ClubListInfo.h"
#include "game/features/hud/SetIconBar.h"
#include "game/features/hud/notices/noticeData.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/world/effect/NavigationEffect.h"

namespace {

constexpr int lowestLevel = 13;
// Used for the check before sending, and again for the notice when the server refuses for the same
// reason.
constexpr int mostRequests = 5;

Ref<ClubListItemInfo> readListItem(PackageIn& in)
{
    auto guild = create<ClubListItemInfo>();
    guild->rank = in.readShort();
    guild->clubID = in.readNumber();
    guild->clubName = in.readString();
    guild->clubLevel = in.readByte();
    guild->masterName = in.readString();
    guild->vipType = in.readByte();
    guild->maxMembersNum = in.readByte();
    guild->currMembersNum = in.readByte();
    guild->levLimiteNum = in.readShort();
    guild->vipLevLimiteNum = in.readByte();
    return guild;
}

Ref<ClubApplyPlayerInfo> readApplicant(PackageIn& in)
{
    auto player = create<ClubApplyPlayerInfo>();
    player->userID = in.readNumber();
    player->name = in.readString();
    player->career = in.readByte();
    player->vipType = in.readByte();
    player->level = in.readByte();
    player->sex = in.readByte();
    player->totalFighting = in.readInt();
    player->requestTime = in.readInt();
    return player;
}

// Both callers make sure that game().clubApplyInfo exists, so listeners get a list, though it may
// be empty.
void announceApplicants()
{
    bus::club().emit(ClubModuleEvent::RETURN_CLUB_APPLY_INFO, game().clubApplyInfo.get());
}

// Removes an applicant by id and by name, as the list may hold another name.
void removeApplicant(int64_t userID, const std::string& name)
{
    const Ref<ClubApplyInfo> applicants = game().clubApplyInfo;
    if (!applicants) return;
    // The two removals emit an event each if they find somebody. When the id already took the
    // entry with this name off the list, the second one stays silent.
    applicants->removePlayersInfoEx({userID});
    applicants->removePlayersInfo({name});
}

// Tells how many applications wait at the player's guild.
struct RequestJoinClubTipHandler : Handler<ProtocolType::PP_GUILD_REQUEST_TIP> {
    void handlePackage(PackageIn& in) override
    {
        // Stored before the effect and the event, so that both come after the new count is in
        // place.
        game().applyNum = in.readByte();
        NavigationEffect::checkCanShowClubEffect();
        bus::club().emit(ClubModuleEvent::APPLY_JOIN_CLUB_TIP, game().applyNum);
    }
};

} // namespace

// --- Getting into a guild ---

void GetClubListHandler::send()
{
    GetClubSelfApplyListHandler::sendIfUnknown();
    // While the held list is still fresh nothing is sent and nothing announced, unlike in
    // GetClubApplyListHandler::send.
    if (game().clubListInfo->checkCanGetInfo()) sendPacket(code);
}

void GetClubListHandler::handlePackage(PackageIn& in)
{
    const int currIndex = in.readByte();
    const int totleIndex = in.readByte();
    const auto guilds = readList(in, readListItem);

    auto& held = *game().clubListInfo;
    // The list comes in pages. With three pages, page 1 clears the old list, 2 and 3 are appended,
    // and only page 3 announces the result.
    if (currIndex == 1) held.listItemsInfo.clear();
    held.listItemsInfo.insert(held.listItemsInfo.end(), guilds.begin(), guilds.end());
    held.sortListItems();
    held.lastGetInfoTime.stamp();
    if (currIndex == totleIndex) bus::club().emit(ClubModuleEvent::RETURN_CLUB_LIST_DATA);
}

void GetClubSelfApplyListHandler::sendIfUnknown()
{
    if (!game().selfClubRequestInfo->hasData()) send();
}

void GetClubSelfApplyListHandler::handlePackage(PackageIn& in)
{
    const auto ids = readList(in, &PackageIn::readNumber);
    const Ref<SelfClubRequestInfo> own = game().selfClubRequestInfo;
    // Starts from an empty set, so that applications which the server no longer lists disappear.
    own->requests.emplace();
    // Only the last id passes true: three ids give false, false, true. An empty list makes no call
    // at all.
    for (size_t i = 0; i < ids.size(); ++i) own->updateSelfRequest(ids[i], true, i + 1 == ids.size());
}

void RequestJoinClubHandler::send(int64_t clubID, bool isApply)
{
    // Withdrawing skips these checks, as a player with five open applications must still be able
    // to take one back.
    if (isApply) {
        if (selfPlayer().hasJoinClub()) return notice("tarne.club.tips_hasJoinClub");
        // Level 12 is refused here, level 13 passes.
        if (selfPlayer().level() < lowestLevel) return notice("tarne.club.tips_levelNotEnoughtJoinClub", lowestLevel);
        if (game().selfClubRequestInfo->getRequestNum() >= mostRequests)
            return notice("tarne.club.tips_requestJoinFull", mostRequests);
    }
    sendPacket(code, clubID, isApply);
}

void RequestJoinClubHandler::handlePackage(PackageIn& in)
{
    enum : int { applied = 0, tooMany = 3, withdrawn = 10 };
    static constexpr ResultText texts[]{{applied, "tarne.club.tips_applySuccess"},
                                        {1, "tarne.club.tips_clubFull"},
                                        {2, "tarne.club.tips_clubApplyListFull"},
                                        {withdrawn, "tarne.club.tips_cancelApplySuccess"}};
    const int result = in.readByte();
    const int64_t clubID = in.readNumber();

    // Handled apart from the table because its text needs the number. It leaves the player's own
    // applications unchanged.
    if (result == tooMany) return notice("tarne.club.tips_requestJoinFull", mostRequests);
    noticeByResult(result, texts);
    // Result 0 marks the guild as applied to and 10 unmarks it. Other results change nothing.
    if (result == applied || result == withdrawn)
        game().selfClubRequestInfo->updateSelfRequest(clubID, result == applied);
}

void ResponesInviteJoinClubHandler::handlePackage(PackageIn& in)
{
    static constexpr ResultText texts[]{{1, "tarne.club.tips_clubFull"}, {4, "tarne.club.tips_clubNotExist"}};
    noticeByResult(in.readByte(), texts);
}

// --- Letting others in ---

void GetClubApplyListHandler::send()
{
    // A list that is still fresh is announced again without asking the server, so the caller gets
    // its event either way.
    if (const auto* held = game().clubApplyInfo.get(); held && !held->checkCanGetInfo()) return announceApplicants();
    sendPacket(code);
}

void GetClubApplyListHandler::handlePackage(PackageIn& in)
{
    auto players = readList(in, readApplicant);
    // The model is made with the first answer and then kept; later answers replace only the list
    // inside it.
    if (!game().clubApplyInfo) game().clubApplyInfo = create<ClubApplyInfo>();
    auto& held = *game().clubApplyInfo;
    held.applyPlayerList = std::move(players);
    held.lastGetInfoTime.stamp();
    held.sortApplyInfo();
    announceApplicants();
}

void AcceptRequestJoinClubHander::send(int64_t userID)
{
    // If the guild's data hasn't come, this check is skipped and the answer's result tells whether
    // there was room.
    if (game().clubInfo && game().clubInfo->isClubMemberFull()) return notice("tarne.club.tips_clubMembersNumFull");
    sendPacket(code, userID);
}

void AcceptRequestJoinClubHander::handlePackage(PackageIn& in)
{
    enum : int { joined = 0, full = 1, offline = 2, taken = 3 };
    const int result = in.readByte();
    const std::string nick = in.readString();
    const int64_t userID = in.readNumber();

    switch (result) {
    case joined:
        removeApplicant(userID, nick);
        // The answer may also name this player as the one let in, who then gets a text of their
        // own. Another player's name is escaped because the notice takes markup.
        return nick == selfPlayer().nick ? notice("tarne.club.tips_joinClub")
                                         : notice("tarne.club.tips_playerJoinClub", escapeMarkup(nick));
    // The applicant stays on the list, since a full guild says nothing against accepting them once
    // a place is free.
    case full:
        return notice("tarne.club.tips_clubFull");
    case offline:
        removeApplicant(userID, nick);
        return notice("tarne.club.tips_playerOffline");
    case taken:
        removeApplicant(userID, nick);
        return notice("tarne.club.tips_playerHasJoinClub");
    default:
        // Any other result also takes the applicant off the list, but by id alone.
        if (const Ref<ClubApplyInfo> applicants = game().clubApplyInfo) applicants->removePlayersInfoEx({userID});
        return notice("tarne.club.tips_playerCannotJoinClub");
    }
}

void RejectRequestJoinClubHander::send(int64_t userID, const std::string& nickName)
{
    if (game().clubInfo && game().clubInfo->getMemberInfo(userID)) return notice("tarne.club.tips_playerHasJoinClub");
    // The applicant goes as soon as the packet is sent, without waiting for an answer. With an
    // empty name the list stays as it is.
    if (sendPacket(code, userID) && !nickName.empty()) removeApplicant(userID, nickName);
}

void RejectRequestJoinClubHander::handlePackage(PackageIn& in)
{
    // This concerns the player's own application: the id is the guild's, and the application there
    // is no longer open.
    game().selfClubRequestInfo->updateSelfRequest(in.readNumber(), false);
}

void InviteJoinClubHandler::handlePackage(PackageIn& in)
{
    const int64_t clubID = in.readNumber();
    const std::string clubName = in.readString();
    const std::string masterName = in.readString();
    // An invitation is dropped without a notice if the player already belongs to a guild.
    if (!selfPlayer().hasJoinClub()) SetIconBar::addClubIcon(create<ClubData>(clubID, clubName, masterName));
}

void ApplyClubLimiteRequestHandler::handlePackage(PackageIn& in)
{
    const int64_t clubID = in.readNumber();
    const int level = in.readShort();
    const int vipLevel = in.readByte();

    // The conditions of the player's guild come even if the list was never asked for.
    auto& guilds = *game().clubListInfo;
    auto* guild = guilds.getClubListItemInfo(clubID);
    // A new entry has only its id and conditions; the other fields keep their defaults. The list's
    // time isn't stamped, so this entry doesn't keep GetClubListHandler::send from asking for the
    // full list.
    if (!guild) guild = guilds.listItemsInfo.emplace_back(create<ClubListItemInfo>()).get();
    guild->clubID = clubID;
    guild->levLimiteNum = level;
    guild->vipLevLimiteNum = vipLevel;
    bus::club().emit(ClubModuleEvent::CHANGE_CLUB_APPLY_LIMITE, clubID);
}

void addClubJoinHandlers(Registrar& add)
{
    // A handler declared elsewhere but left out here would send its requests and never see the
    // answers.
    add.handler<GetClubListHandler>();
    add.handler<GetClubSelfApplyListHandler>();
    add.handler<RequestJoinClubHandler>();
    add.handler<ResponesInviteJoinClubHandler>();
    add.handler<GetClubApplyListHandler>();
    add.handler<AcceptRequestJoinClubHander>();
    add.handler<RejectRequestJoinClubHander>();
    add.handler<InviteJoinClubHandler>();
    add.handler<RequestJoinClubTipHandler>();
    add.handler<ApplyClubLimiteRequestHandler>();
}
