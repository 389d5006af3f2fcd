/*
 * Fills a player's menu from guild records and carries out the row that is clicked. The show
 * methods go through openOn(), which holds the records until the delayed opening and then sets
 * target_ before commonRows() reads it; management rows are added when a manager's record came
 * along. clickHandler() deals with posts and expulsion itself and leaves the other rows to act().
 * Which rows show is settled at the opening, so changePost() looks the member up again.
 */
#include "game/features/tips/menus/ClubTip.h"

#include "game/core/app/GlobalData.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/characters.h"
#include "game/core/common/notice.h"
#include "game/features/friend/ImPlayerList.h"
#include "game/features/guild/ClubMainInfo.h"
#include "game/features/guild/membership/ClubApplyInfo.h"
#include "game/features/guild/membership/ClubMemberMessages.h"
#include "game/features/tips/tipTexts.h"

using namespace ClubConst;

namespace {

// Returns the next higher or lower post that can be given, or 0 when there is none.
int nextPost(int post, bool up)
{
    constexpr std::pair<int, int> steps[]{{POSITION_MEMBER, POSITION_OFFICER},
                                          {POSITION_OFFICER, POSITION_ELDER},
                                          {POSITION_ELDER, POSITION_VICE_MASTER}};
    // Each pair is read both ways: going up from POSITION_OFFICER matches the second pair and
    // gives POSITION_ELDER, going down matches the first and gives POSITION_MEMBER.
    for (const auto& [below, above] : steps)
        if (post == (up ? below : above)) return up ? above : below;
    return 0;
}

} // namespace

ClubTip& ClubTip::inst()
{
    static PerGame<ClubTip> menu;
    return menu();
}

template <class Member> void ClubTip::openOn(const Member& info, Point pos, const ClubDetailMemberInfo* manager)
{
    // The lambda runs after the caller has returned, so it keeps its own references to both
    // records. The blank target passed here is replaced as soon as it runs.
    openFor({}, pos, [this, member = Ref(&info), manager = Ref(manager)] {
        target_ = {{}, member->userID, member->name, member->level, member->career, member->sex == CareerType::MALE};
        Rows rows = commonRows();
        if (const auto* managed = cast<const ClubDetailMemberInfo>(member); manager && managed)
            std::ranges::move(managementRows(*manager, *managed), std::back_inserter(rows));
        return rows;
    });
}

void ClubTip::showClubApplyMenu(const ClubApplyPlayerInfo& info, Point pos)
{
    openOn(info, pos);
}

void ClubTip::showClubDetailMemberMenu(const ClubDetailMemberInfo& info, Point pos)
{
    openOn(info, pos);
}

void ClubTip::showClubChatMemberMenu(const ClubDetailMemberInfo& selfInfo, const ClubDetailMemberInfo& info, Point pos)
{
    // Compares addresses, not user ids, so the caller must pass the very same object twice for the
    // player's own entry.
    if (&info != &selfInfo) openOn(info, pos);
}

void ClubTip::showClulMainMemberMenu(const ClubDetailMemberInfo& selfInfo, const ClubDetailMemberInfo& info, Point pos)
{
    if (&info != &selfInfo) openOn(info, pos, &selfInfo);
}

ClubTip::Rows ClubTip::commonRows() const
{
    // Goes by nick, while isFriend() goes by id, so target_ needs both by now. Of the two
    // blacklist rows exactly one is shown.
    const bool black = game().imPlayList->getBlackByNick(target_.nick) != nullptr;
    return {{CHAT, "tarne.club.menu_sendMsg", !black},       {ADD_FRIEND, "tarne.club.menu_addFriend", !isFriend()},
            {VIEW_INFO, "tarne.club.menu_lookInfo"},         {FLOWERS, "qorv.common.giveFlowers"},
            {COPY_NAME, "tarne.club.menu_copyName"},         {UNBLACKLIST, "tarne.club.menu_removeblackList", black},
            {BLACKLIST, "tarne.club.menu_blackList", !black}};
}

// Returns the rows for managing a member. Only posts below the manager's own can be given or taken away.
ClubTip::Rows ClubTip::managementRows(const ClubDetailMemberInfo& manager, const ClubDetailMemberInfo& member)
{
    // The test for 0 turns a missing step from nextPost() into a refusal, as when a vice master
    // would go up. Promotion tests the post to be given, demotion and expulsion the one held now.
    const auto isBelow = [&](int post) { return post != 0 && getClubPostionRank(post) < manager.position4Sort(); };
    const int post = member.position;
    return {
        {PROMOTE, "tarne.club.menu_upPosition", manager.isMaster() && isBelow(nextPost(post, true))},
        {DEMOTE, "tarne.club.menu_downPosition", manager.isMaster() && isBelow(post) && nextPost(post, false) != 0},
        {KICK, "tarne.club.menu_kickout", manager.isMaster(true) || (manager.hasMemberManageRight() && isBelow(post))}};
}

void ClubTip::clickHandler(int id)
{
    if (id == PROMOTE || id == DEMOTE) return changePost(id == PROMOTE);
    if (id == KICK) return KickOutFromClubHandler::send(target_.id);
    act(id, {.chat = CHAT,
             .addFriend = ADD_FRIEND,
             .viewInfo = VIEW_INFO,
             .flowers = FLOWERS,
             .copyName = COPY_NAME,
             .blacklist = BLACKLIST,
             .unblacklist = UNBLACKLIST});
}

// Starts from the post that the member holds now, which may have changed since the menu opened.
void ClubTip::changePost(bool up) const
{
    const auto& club = game().clubInfo;
    const auto* member = club ? club->getMemberInfo(target_.id) : nullptr;
    // Without a guild, or once the member has left it, this ends as 0 and nothing is sent.
    const int post = member ? nextPost(member->position, up) : 0;
    if (post == 0) return;
    if (club->checkPositionNum(post)) return SetClubPositionHander::send(target_.id, post);
    noticeText(getClubPostionName(post) + tipWord(up ? "ClubTip.lan0" : "ClubTip.lan1"));
}
