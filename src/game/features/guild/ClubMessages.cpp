/*
 * Decodes the server's packets about guilds and applies them to the model of the player's guild,
 * or opens a panel with the details of a guild. Shared readers take the fields off a packet in
 * wire order, so the order of their statements is the format itself. The model is created by
 * takeOwnClub() on the first reply that brings a guild; until then updates of money, members, log
 * and altar are dropped. Events on bus::club() follow the change to the model, so listeners find
 * the new state.
 */
#include "game/features/guild/ClubMessages.h"

#include "game/core/bus/bus.h"
#include "game/core/common/Registrar.h"
#include "game/core/common/notice.h"
#include "game/core/module/SetModuleUtils.h"
#include "game/core/net/readList.h"
#include "game/features/guild/ClubEconomyMessages.h"
#include "game/features/guild/ClubEvents.h"
#include "game/features/guild/ClubMainInfo.h"
#include "game/features/guild/membership/ClubJoinMessages.h"
#include "game/features/guild/membership/ClubListInfo.h"
#include "game/features/guild/membership/ClubMemberMessages.h"
#include "game/features/guild/task/ClubTaskInfo.h"
#include "game/features/guild/task/ClubTaskMessages.h"
#include "game/features/guild/war/ClubBattleInfo.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/world/effect/NavigationEffect.h"
#include "game/world/scene/MapTemplateList.h"

namespace {

// --- Records on the wire ---

// Reads the fields with which the record of every guild begins.
void readClubHead(PackageIn& in, ClubRecord& guild)
{
    // Each read moves the packet forward, so a line moved or left out here shifts the fields after
    // it, in the own guild's reply as well as in the detail reply.
    guild.clubID = in.readNumber();
    guild.clubName = in.readString();
    guild.masterName = in.readString();
    guild.hallLevel = in.readByte();
    guild.collegeLevel = in.readByte();
    guild.treasuryLevel = in.readByte();
    guild.alterLevel = in.readByte();
    guild.clubMoney = in.readInt();
    guild.totalMembersNum = in.readByte();
    guild.currMembersNum = in.readByte();
    guild.totalFighting = in.readShort();
    guild.clubRank = in.readShort();
}

void readSkillLevels(PackageIn& in, ClubSkillLevels& skills)
{
    skills.strLevel = in.readByte();
    skills.intLevel = in.readByte();
    skills.armorLevel = in.readByte();
    skills.hpLevel = in.readByte();
}

// Both kinds of members have these fields and those of readMemberStanding(). Their sex stands in different places.
void readMemberHead(PackageIn& in, ClubDetailMemberInfo& member)
{
    member.name = in.readString();
    member.position = in.readByte();
    member.level = in.readByte();
    member.career = in.readByte();
}

void readMemberStanding(PackageIn& in, ClubDetailMemberInfo& member)
{
    member.vipType = in.readByte();
    member.totalFighting = in.readInt();
    member.totalContribute = in.readInt();
    member.offlineTime = in.readInt();
    member.userID = in.readNumber();
}

Ref<ClubDetailMemberInfo> readDetailMember(PackageIn& in)
{
    auto member = create<ClubDetailMemberInfo>();
    readMemberHead(in, *member);
    // The sex stands between the two shared blocks here; in readMainMember() it follows the
    // contribution. This is why the blocks are two functions.
    member->sex = in.readByte();
    readMemberStanding(in, *member);
    return member;
}

Ref<ClubMainMemberInfo> readMainMember(PackageIn& in)
{
    auto member = create<ClubMainMemberInfo>();
    readMemberHead(in, *member);
    readMemberStanding(in, *member);
    member->contribute = in.readInt();
    member->sex = in.readByte();
    readSkillLevels(in, *member);
    return member;
}

struct OwnClubReply {
    explicit OwnClubReply(PackageIn& in)
    {
        readClubHead(in, guild);
        guild.clubContact = in.readString();
        guild.clubAd = in.readString();
        affairs.viceLimit = in.readByte();
        affairs.repairFee = in.readShort();
        affairs.moneyUsed = in.readInt();
        readSkillLevels(in, guild);
        // The start isn't read from the packet, only the length. Counting from the moment of
        // decoding makes that length the time still left: 600 decoded at 10000 ends at 10600.
        affairs.buildingUpgradeStartTime = GameTime::currServerTime();
        affairs.buildingUpgradeTimeLen = in.readInt();
        affairs.clubNextRepairTime = in.readInt();
        affairs.advertiseNum = in.readByte();
        huntOpen = in.readInt();
        huntClose = in.readInt();
        pearlOpen = in.readInt();
        pearlClose = in.readInt();
        members = readList(in, readMainMember);
    }

    ClubRecord guild;
    ClubAffairs affairs;
    int huntOpen = 0;
    int huntClose = 0;
    int pearlOpen = 0;
    int pearlClose = 0;
    ClubMainInfo::OwnMembers members;
};

ClubLogItemInfo readLogItem(PackageIn& in)
{
    ClubLogItemInfo item;
    item.logType = in.readByte();
    item.param1 = in.readString();
    item.param2 = in.readInt();
    item.param3 = in.readByte();
    item.time = in.readInt();
    return item;
}

ClubSacrificeRecord readSacrifice(PackageIn& in)
{
    ClubSacrificeRecord sacrifice;
    sacrifice.sacrificeType = in.readByte();
    sacrifice.name = in.readString();
    sacrifice.reputation = in.readInt();
    // The byte still has to be taken off the packet, or the time would be read from the wrong
    // position.
    in.readByte(); // unused
    sacrifice.time = in.readInt();
    return sacrifice;
}

// --- The own guild ---

void askForDonation()
{
    AlertOptions box;
    box.text = LanguageManager::getWord("tarne.club.freezeTip");
    box.title = LanguageManager::getWord("qorv.bag.component.BagPanel.lan4");
    box.flags = MAlertFlag::OK | MAlertFlag::NO;
    box.close = [](CloseResult answer) {
        if (answer.detail == MAlertFlag::OK) SetModuleUtils::addClub({.panelType = ToClubData::PT_DONATE_PANEL});
    };
    const auto shown = alert(std::move(box));
    bus::club().once(ClubModuleEvent::EXIT_CLUB, [weak = Weak(shown.get())] {
        const auto debt = weak.lock();
        if (auto* open = cast<IDispose>(debt)) open->dispose();
    });
}

void takeOwnClub(const OwnClubReply& reply)
{
    // An existing model is kept and refilled, so listeners and panels that hold it stay attached.
    // The request of ExchangeClubItemLimiteHandler goes out only with a new model.
    if (!game().clubInfo) {
        game().clubInfo = create<ClubMainInfo>();
        ExchangeClubItemLimiteHandler::sendRequest();
    }
    const Ref<ClubMainInfo> guild = game().clubInfo;
    // Assigning to the base parts replaces just the plain guild data; the log, the altar records
    // and the timers stay. These assignments announce nothing; listeners learn of them from the
    // RETURN_CLUB_MAIN_DATA that the handler emits afterwards.
    static_cast<ClubRecord&>(*guild) = reply.guild;
    static_cast<ClubAffairs&>(*guild) = reply.affairs;
    guild->memberListInfo.assign(reply.members.begin(), reply.members.end());
    // Open comes before close, as the close setter compares the two and tests whether the opening
    // was today. These calls emit events, so they wait until the guild data and the members are in
    // place.
    guild->changeClubHuntOpenTime(reply.huntOpen);
    guild->changeClubHuntCloseTime(reply.huntClose);
    guild->changeClubPearlOpenTime(reply.pearlOpen);
    guild->changeClubPearlCloseTime(reply.pearlClose);

    // The close setters above may just have set these marks to −1. A player who is on the map gets
    // the current time even then, so the order matters.
    if (MapTemplateList::isInClubHuntBattleMap()) guild->clubHuntTipTime = GameTime::currServerTime();
    if (MapTemplateList::isInClubPearlMap(game().currentMapId())) guild->clubPearlTipTime = GameTime::currServerTime();
    // The first reply sets the flag whatever the money is, so the question comes at most once per
    // game, and only if that first reply shows a negative amount.
    if (!std::exchange(ClubMainInfo::hasInit(), true) && guild->clubMoney < 0) askForDonation();

    const auto* self = guild->selfMemberInfo();
    selfPlayer().updateClubInfo(guild->clubID, guild->clubName, guild->hallLevel,
                                self ? self->position : selfPlayer().clubPosition);
    game().selfClubRequestInfo->cleanRequest();
}

// Tells the player about gained contribution. Call it before `member` replaces the held record.
void noteOwnRecord(const ClubMainInfo& guild, const ClubMainMemberInfo& member)
{
    // With 120 held and 150 received the line tells of 30. Without a held record there is no line,
    // but the post is updated all the same.
    if (const auto* held = guild.selfMemberInfo())
        clubGainLine("qorv.core.socketHandlers.club.base.UpdateClubMemberInfoHandler.lan0",
                     "qorv.core.socketHandlers.club.base.UpdateClubMemberInfoHandler.lan1", held->contribute,
                     member.contribute);
    auto& player = selfPlayer();
    player.updateClubInfo(player.clubId, player.clubName, player.clubLevel, member.position);
}

// Tells a player's guild and post.
struct BaseClubInfoHandler : Handler<ProtocolType::PP_GUILD_PLAYER_BASE_INFO> {
    void handlePackage(PackageIn& in) override
    {
        const int64_t userID = in.readNumber();
        const int64_t clubID = in.readNumber();
        const std::string clubName = in.readString();
        const int clubLevel = in.readByte();
        const int position = in.readByte();

        auto& player = selfPlayer();
        if (userID != player.userId) return;
        // An ID of 0 ends a membership only if there is one. Without one the handler goes on and
        // stores the values received.
        if (clubID == 0 && player.hasJoinClub()) return endMembership(ClubExit::left);
        const bool renamed = clubName != player.clubName;
        player.updateClubInfo(clubID, clubName, clubLevel, position);
        if (renamed) game().clubBattleInfo->changeMyClubName(clubName);
    }
};

struct UpdateClubMoneyHandler : Handler<ProtocolType::PP_GUILD_UPDATE_MONEY> {
    void handlePackage(PackageIn& in) override
    {
        if (const Ref<ClubMainInfo> guild = game().clubInfo) guild->changeClubMoney(in.readInt());
    }
};

} // namespace

void GetClubMainHandler::handlePackage(PackageIn& in)
{
    const int result = in.readByte();
    const OwnClubReply reply(in);
    const bool hasClub = reply.guild.clubID > 0;
    if (hasClub)
        takeOwnClub(reply);
    else
        endMembership(ClubExit::left); // it may have ended while the line was down
    // Sent with or without a guild, and after the state has been brought up to date, so whoever
    // waits for the reply gets an answer in both cases.
    bus::club().emit(ClubModuleEvent::RETURN_CLUB_MAIN_DATA, record({{"retCode", result}}));
    if (hasClub && game().clubTaskInfo->list.empty()) GetClubTaskInfoHandler::send();
}

// The guild's panel shows whether the player has applied there, so the applications are needed too.
void GetClubDetailHandler::send(int64_t clubID)
{
    GetClubSelfApplyListHandler::sendIfUnknown();
    sendPacket(code, clubID);
}

void GetClubDetailHandler::handlePackage(PackageIn& in)
{
    // Each reply fills an object of its own, so looking at a guild, even the player's, doesn't
    // touch game().clubInfo. It is sorted before the panel gets it.
    const auto guild = create<ClubDetailInfo>();
    readClubHead(in, *guild);
    guild->clubAd = in.readString();
    readSkillLevels(in, *guild);
    guild->memberListInfo = readList(in, readDetailMember);
    guild->sortMemberInfo();
    SetModuleUtils::addClub(
        {.panelType = ToClubData::PT_DETAIL_PANEL, .opt = ToClubData::OPEN, .data = guild, .clubID = guild->clubID});
}

void UpdateClubMemberInfoHandler::send()
{
    auto* guild = game().clubInfo.get();
    // The timer starts only if the packet was sent, so a failed send can be repeated at once
    // instead of after 15 seconds.
    if (guild && guild->checkCanGetMemberInfo() && sendPacket(code)) guild->lastUpdateClubMemberTimer.stamp();
}

void UpdateClubMemberInfoHandler::handlePackage(PackageIn& in)
{
    constexpr int haveLeft = 3;
    if (const Ref<ClubMainInfo> guild = game().clubInfo) {
        const int operation = in.readByte();
        const auto members = readList(in, readMainMember);

        Texts names;
        for (const auto& member : members) {
            names.push_back(member->name);
            if (member->userID == selfPlayer().userId) noteOwnRecord(*guild, *member);
        }
        if (operation == haveLeft)
            guild->removeMembersInfo(names);
        else
            guild->updateMembersInfo(members);
        bus::club().emit(ClubModuleEvent::UPDATE_CLUB_MEMBERS_INFO);
    }
    NavigationEffect::checkCanShowClubEffect();
}

// --- Log and altar ---

void GetClubLogHandler::handlePackage(PackageIn& in)
{
    enum : int { log = 0, sacrifices = 1 };
    auto* guild = game().clubInfo.get();
    if (!guild) return;

    const int kind = in.readByte();
    if (kind == log) {
        auto items = readList(in, readLogItem);
        // The first reply creates the log; later ones replace its entries. The 5 seconds until the
        // next request count from the reply, not from the request.
        auto& held = guild->logInfo ? *guild->logInfo : guild->logInfo.emplace();
        held.logList = std::move(items);
        held.lastUpdateClubLogTimer.stamp();
        bus::club().emit(ClubModuleEvent::RETURN_CLUB_LOG_INFO);
    } else if (kind == sacrifices) {
        // The server's list replaces the held one, including records that SacrificeClubHandler
        // added on its own, so those don't appear twice.
        guild->sacrificeInfo.records = readList(in, readSacrifice);
        bus::club().emit(ClubModuleEvent::RETURN_CLUB_SACRIFICE_INFO);
    }
}

void SacrificeClubHandler::handlePackage(PackageIn& in)
{
    const int kind = in.readByte();
    // Only the kind is read from the reply. The gains come from the configuration, and a kind that
    // isn't found there is ignored without a message.
    const auto* gives = ClubConst::getSacrificeConfig(kind);
    if (!gives || !game().clubInfo) return;

    game().clubInfo->sacrificeInfo.addRecord({.sacrificeType = kind,
                                              .name = selfPlayer().nick,
                                              .reputation = gives->reputation,
                                              .time = GameTime::currServerTime()});
    bus::club().emit(ClubModuleEvent::RETURN_CLUB_SACRIFICE_INFO);
    notice("tarne.club.tips_sacrificeSuccess", gives->buff);
}

// BaseClubInfoHandler and UpdateClubMoneyHandler are local to this source, so other code can reach
// them only through this registration.
void addClubInfoHandlers(Registrar& add)
{
    add.handler<BaseClubInfoHandler>();
    add.handler<GetClubDetailHandler>();
    add.handler<GetClubMainHandler>();
    add.handler<UpdateClubMemberInfoHandler>();
    add.handler<UpdateClubMoneyHandler>();
    add.handler<GetClubLogHandler>();
    add.handler<SacrificeClubHandler>();
}
