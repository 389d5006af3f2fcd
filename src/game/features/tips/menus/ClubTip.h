#pragma once

#include "game/features/tips/menus/playerMenus.h"

class ClubApplyPlayerInfo;
class ClubDetailMemberInfo;

// The menu of a player in the views of guilds. The records are read when it opens.
class ClubTip : public BasePlayerMenu {
public:
    static ClubTip& inst();

    void showClubApplyMenu(const ClubApplyPlayerInfo& info, Point pos);
    void showClubDetailMemberMenu(const ClubDetailMemberInfo& info, Point pos);
    // These open nothing when both records are the player's own. showClulMainMemberMenu() also has what the player's
    // post may do to the other member.
    void showClubChatMemberMenu(const ClubDetailMemberInfo& selfInfo, const ClubDetailMemberInfo& info, Point pos);
    void showClulMainMemberMenu(const ClubDetailMemberInfo& selfInfo, const ClubDetailMemberInfo& info, Point pos);

private:
    enum : int { CHAT = 10, ADD_FRIEND, VIEW_INFO, COPY_NAME, BLACKLIST, PROMOTE, DEMOTE, KICK, UNBLACKLIST, FLOWERS };

    // Without a manager, the menu has the common rows alone.
    template <class Member> void openOn(const Member& info, Point pos, const ClubDetailMemberInfo* manager = nullptr);
    Rows commonRows() const;
    static Rows managementRows(const ClubDetailMemberInfo& manager, const ClubDetailMemberInfo& member);
    void clickHandler(int id) override;
    void changePost(bool up) const;
};
