/*
 * Takes the server's answers about founding, running and leaving a guild, shows the notices and
 * passes changes on to the guild's model. Dismissal, departure and removal of the player all end
 * in endMembership(), which clears the guild state and announces the end on the club bus. The
 * handlers show their notices before that call, because some of the texts depend on data that it
 * clears.
 */
#include "game/features/guild/membership/ClubMemberMessages.h"

#include "game/core/app/GlobalData.h"
#include "game/core/bus/bus.h"
#include "game/core/common/Registrar.h"
#include "game/core/common/notice.h"
#include "game/features/deploy/PromptTipUtil.h"
#include "game/features/guild/ClubEvents.h"
#include "game/features/guild/ClubMainInfo.h"
#include "game/features/guild/membership/ClubApplyInfo.h"
#include "game/features/guild/talent/ClubTalents.h"
#include "game/features/guild/task/ClubTaskInfo.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/world/effect/NavigationEffect.h"

namespace {

// Clears the skills while the object can still be reached through game(); the next line lets go of
// it.
void dropModels()
{
    game().clubInfo = nullptr;
    game().clubApplyInfo = nullptr;
    game().clubTalentSkill->clearSkill();
    game().clubTalentSkill = nullptr;
}

// Returns the player's post according to the list of members; 0 without such a list.
int ownPost()
{
    const auto* self = game().clubInfo ? game().clubInfo->selfMemberInfo() : nullptr;
    return self ? self->position : 0;
}

} // namespace

// After a dismissal the listeners find the guild's data gone. In the other two cases it is dropped after the event.
void endMembership(ClubExit how)
{
    // The first call sets clubInfo to null in either branch below, so a repeated one stops here
    // once the player counts as having no guild. One of the two signs is enough to go on, so
    // leftovers of either kind still get cleared.
    if (!selfPlayer().hasJoinClub() && !game().clubInfo) return; // several messages may tell of the same end
    selfPlayer().cleanClubInfo();
    game().applyNum = 0;
    game().clubTaskInfo->clear();
    NavigationEffect::checkCanShowClubEffect();
    // Takes back prompts that may still invite the player to guild events, such as the one that
    // OpenGuildPearlHandler opens for the pearl.
    for (const int prompt : {PromptTipUtil::CLUB_HUNT, PromptTipUtil::CLUB_PEARL})
        PromptTipUtil::waitSceneModule(prompt, PromptTipUtil::cancelOne);

    if (how == ClubExit::dismissed) dropModels();
    bus::club().emit(ClubModuleEvent::EXIT_CLUB, how);
    if (how != ClubExit::dismissed) dropModels();
}

void CreateClubHandler::handlePackage(PackageIn& in)
{
    static constexpr ResultText texts[]{{0, "tarne.club.createClub_createSuccess"},
                                        {1, "tarne.club.createClub_nameHasUsed"},
                                        {2, "tarne.club.createClub_nameNotAllow"}};
    // Success only gives a notice as well; this handler stores nothing about the new guild.
    noticeByResult(in.readByte(), texts);
}

void DismissClubHandler::handlePackage(PackageIn&)
{
    // Has to be found out before endMembership(): that sets clubInfo to null, after which
    // ownPost() gives 0 and the master can't be told from the other members.
    const bool isMaster = ownPost() == ClubConst::POSITION_MAIN_MASTER;
    notice(isMaster ? "tarne.club.tips_dismissClub" : "tarne.club.tips_masterDismissClub");
    endMembership(ClubExit::dismissed);
}

void ExitClubHandler::handlePackage(PackageIn& in)
{
    if (in.readByte() != 0) return;
    const std::string nick = in.readString();
    // The name tells the two cases apart: the player's own means that the membership is over,
    // another one that a member has left.
    if (nick == selfPlayer().nick) {
        notice("tarne.club.tips_exitClub");
        return endMembership(ClubExit::left);
    }

    // The local Ref keeps the guild alive during the call, even if something drops game().clubInfo
    // meanwhile. Without a guild only the notice remains.
    if (const Ref<ClubMainInfo> guild = game().clubInfo) guild->removeMembersInfo({nick});
    notice("tarne.club.tips_playerExitClub", escapeMarkup(nick));
}

// Writes no count: the server works it out from the packet's length.
void KickOutFromClubHandler::batSend(const std::vector<int64_t>& userIDs)
{
    PackageOut out(code);
    // Three ids make three numbers in a row with nothing before them, so any further field in this
    // packet would break the server's count.
    for (const int64_t id : userIDs) out.writeNumber(id);
    sendPacket(out);
}

// Behind the result the packet has a name, which isn't used.
void KickOutFromClubHandler::handlePackage(PackageIn& in)
{
    if (in.readByte() != 0) return;
    // Uses the guild's name before endMembership() cleans the player's guild data.
    notice("tarne.club.tips_beKickoutTip", escapeMarkup(selfPlayer().clubName));
    endMembership(ClubExit::removed);
}

void ViceMasterRightHandler::handlePackage(PackageIn& in)
{
    static constexpr ResultText granted[]{{ClubConst::POSITION_MAIN_MASTER, "tarne.club.tips_authorizationSuccess1"},
                                          {ClubConst::POSITION_VICE_MASTER, "tarne.club.tips_authorizationSuccess2"}};
    static constexpr ResultText withdrawn[]{{ClubConst::POSITION_MAIN_MASTER, "tarne.club.tips_cancelAuthorization1"},
                                            {ClubConst::POSITION_VICE_MASTER, "tarne.club.tips_cancelAuthorization2"}};
    const int viceLimit = in.readByte();
    const Ref<ClubMainInfo> guild = game().clubInfo;
    if (!guild) return;

    // The player's own post picks the text, so the master and the vice master read different ones
    // about the same change. The tables have no text for other posts. Any limit but 1 counts as
    // withdrawn.
    noticeByResult(ownPost(), viceLimit == 1 ? granted : withdrawn);
    guild->changedViceLimit(viceLimit);
}

void ModifyClubAdHandler::handlePackage(PackageIn& in)
{
    const Ref<ClubMainInfo> guild = game().clubInfo;
    if (in.readByte() != 0 || !guild) return;
    const int type = in.readByte();
    const std::string content = in.readString();

    // The type has the numbers that the modify functions send: 1 for the contact, 2 for the
    // advert, 3 for the name. Another number changes nothing. Only a new name shows a notice here.
    if (type == contact) guild->changeClubContact(content);
    if (type == ad) guild->changeClubAd(content);
    if (type == name) {
        guild->changeClubName(content);
        notice("tarne.club.tips_modifyClubNameOK", escapeMarkup(guild->masterName), escapeMarkup(content));
    }
}

void addClubMemberHandlers(Registrar& add)
{
    add.handler<CreateClubHandler>();
    add.handler<DismissClubHandler>();
    add.handler<ExitClubHandler>();
    add.handler<KickOutFromClubHandler>();
    // Has no handlePackage() of its own, as a member's new post arrives through
    // UpdateClubMemberInfoHandler.
    add.handler<SetClubPositionHander>();
    add.handler<ViceMasterRightHandler>();
    add.handler<ModifyClubAdHandler>();
}
