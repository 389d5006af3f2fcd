#pragma once

#include "game/core/net/Handler.h"

// Reads one piece of news in the layout of its code, and appends it to its feed in game().personalInfo.
void readPersonalNews(int code, PackageIn& in);

template <int Code> struct PersonalNewsHandler : Handler<Code> {
    static void send() { sendPacket(Code); }
    void handlePackage(PackageIn& in) override { readPersonalNews(Code, in); }
};

struct PersonalFriendUpgradeSocketHandler : PersonalNewsHandler<ProtocolType::PERSONAL_FRIEND_UPGRADE> {};
struct PersonalFriendTaskShareSocketHandler : PersonalNewsHandler<ProtocolType::PERSONAL_FRIEND_TASK_SHARE> {};
struct PersonalClubUpgradeSocketHandler : PersonalNewsHandler<ProtocolType::PERSONAL_CLUB_UPGRADE> {};
struct PersonalClubMateUpgradeSocketHandler : PersonalNewsHandler<ProtocolType::PERSONAL_CLUBMATE_UPGRADE> {};
struct PersonalClubMateDeadSocketHandler : PersonalNewsHandler<ProtocolType::PERSONAL_CLUBMATE_DEAD> {};
struct PersonalClubTaskShareSocketHandler : PersonalNewsHandler<ProtocolType::PERSONAL_CLUBTASK_SHARE> {};
