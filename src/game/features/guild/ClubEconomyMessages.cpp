/*
 * Applies the server's answers about the guild's buildings, skills, donations, adverts and shop to
 * the guild held in the game data. A handler first reads its packet, then looks up the guild or
 * the member and stops if there is none, and then changes the guild through its change methods.
 * Some answers carry a new balance that replaces the old one, others an amount to add, so check
 * which it is before touching the sums. The shop's purchase counts are kept in the shop templates,
 * not in the guild.
 */
#include "game/features/guild/ClubEconomyMessages.h"

#include "game/core/app/GlobalData.h"
#include "game/core/clock/units.h"
#include "game/core/common/Registrar.h"
#include "game/core/common/notice.h"
#include "game/core/net/readList.h"
#include "game/features/chat/ChatItemInfo.h"
#include "game/features/guild/ClubMainInfo.h"
#include "game/features/guild/ClubTables.h"
#include "game/features/guild/clubHelpers.h"
#include "game/features/player/SelfPlayerInfo.h"

namespace {

bool isSelf(const ClubMainMemberInfo& member)
{
    return member.userID == selfPlayer().userId;
}

// Adds what a member has given to the guild to the contribution that can be spent, and to the total.
void credit(ClubMainInfo& guild, ClubMainMemberInfo& member, int amount)
{
    const int contribute = club::sum(member.contribute, amount);
    const int total = club::sum(member.totalContribute, amount);
    // The player's own record is left to changeSelfContribute, and the return keeps it from being
    // written a second time below. Other members are changed directly and then passed to
    // updateMembersInfo.
    if (isSelf(member)) return guild.changeSelfContribute(contribute, total);
    member.contribute = contribute;
    member.totalContribute = total;
    guild.updateMembersInfo({&member});
}

// All buildings share the cooldown; its change is announced as a change of the hall.
void shortenCooldown(ClubMainInfo& guild, int seconds)
{
    // Moving the start back brings the end forward: a cooldown of 600 that began at 1000 ends at
    // 1600, and after shortening by 200 it counts from 800 and ends at 1400. The new start must be
    // stored before the remaining time is asked for. Once nothing remains, start and length are
    // both passed as 0.
    guild.buildingUpgradeStartTime = club::difference(guild.buildingUpgradeStartTime, seconds);
    const bool runs = guild.buildingUpgradeRestTime() > 0;
    guild.changeBuildingInfo(ClubConst::BUILDING_ID_HALL, guild.hallLevel, runs ? guild.buildingUpgradeStartTime : 0,
                             runs ? guild.buildingUpgradeTimeLen : 0);
}

struct Bought {
    static Bought read(PackageIn& in)
    {
        Bought bought;
        bought.mallID = in.readInt();
        bought.count = in.readShort();
        return bought;
    }
    void store() const
    {
        // The count replaces the stored one and isn't added to it. An id that the shop's table
        // lacks is skipped.
        if (auto* goods = ClubShopTemplateList::getMallProp(mallID)) goods->setHasBuyNum(count);
    }

    int mallID = 0;
    int count = 0;
};

} // namespace

// --- Buildings ---

void UpgradeClubBuildingHandler::handlePackage(PackageIn& in)
{
    const int buildingID = in.readByte();
    const int level = in.readByte();
    const int money = in.readInt();
    const int cooldown = in.readInt();
    const Ref<ClubMainInfo> guild = game().clubInfo;
    if (!guild) return;

    // Only the hall decides how many members the guild may have. The limit is set before
    // changeBuildingInfo announces the new level, so listeners find both in step. If the table has
    // no entry for the level, the old limit stays.
    const auto* hall = buildingID == ClubConst::BUILDING_ID_HALL ? ClubTemplateList::getClubProp(level) : nullptr;
    if (hall) guild->totalMembersNum = hall->maxMembersNum;
    guild->changeBuildingInfo(buildingID, level, GameTime::currServerTime(), cooldown);
    guild->changeClubMoney(money);
}

void SpeedUpClubBuildingCDHandler::handlePackage(PackageIn& in)
{
    const int64_t userID = in.readNumber();
    const int spent = in.readShort();
    const int seconds = in.readInt();
    const Ref<ClubMainInfo> guild = game().clubInfo;
    // A missing guild and an unknown member both end up as null, so one test covers them.
    const Ref<ClubMainMemberInfo> member = guild ? guild->getMemberInfo(userID) : nullptr;
    if (!member) return;

    shortenCooldown(*guild, seconds);
    for (const auto* key : {"tarne.club.clearUpgradeCdChatTip", "tarne.club.clearUpgradeCdAwardTip"})
        historyLine(MessageType::CLUB, LanguageManager::getWord(key, escapeTokens(member->name), spent));
    credit(*guild, *member, spent);
    // The packet brings the amount spent, not a balance, so it is added here. The same amount has
    // just been credited to the member.
    guild->changeClubMoney(club::sum(guild->clubMoney, spent));
}

// --- Skills ---

void LearnClubSkillHandler::handlePackage(PackageIn& in)
{
    const int skillID = in.readByte();
    const int level = in.readByte();
    const int contribute = in.readInt();
    const Ref<ClubMainInfo> guild = game().clubInfo;
    if (!guild) return;

    guild->changeSelfSkillInfo(skillID, level);
    // The packet holds the contribution left after learning, so it is set as it stands.
    guild->changeSelfContribute(contribute);
    notice("tarne.club.tips_learnSkillSuccess", ClubConst::getSkillName(skillID), level);
}

void UpgradeClubSkillHandler::handlePackage(PackageIn& in)
{
    const int skillID = in.readByte();
    const int level = in.readByte();
    const int money = in.readInt();
    const Ref<ClubMainInfo> guild = game().clubInfo;
    if (!guild) return;

    guild->changeSkillInfo(skillID, level);
    guild->changeClubMoney(money);
}

// --- Donations and adverts ---

void ClubDonateHandler::handlePackage(PackageIn& in)
{
    constexpr int repairPeriod = 7 * secondsPerDay;
    const int64_t userID = in.readNumber();
    const int contribution = in.readInt();
    const int donated = in.readInt();
    const Ref<ClubMainInfo> guild = game().clubInfo;
    const Ref<ClubMainMemberInfo> donor = guild ? guild->getMemberInfo(userID) : nullptr;
    if (!donor) return;

    credit(*guild, *donor, contribution);
    // The answer reaches the other members too, but only the donor gets the notice.
    if (isSelf(*donor)) notice("tarne.club.tips_donateSuccess");
    const int money = club::sum(guild->clubMoney, donated);
    // A guild at -500 that receives 500 reaches 0 and thaws, so its next repair falls due seven
    // days from now; with 300 it stays at -200 and the repair time is left alone. This has to be
    // worked out before changeClubMoney replaces the old balance.
    const bool thaws = guild->clubMoney < 0 && money >= 0;
    if (thaws) guild->clubNextRepairTime = club::sum(GameTime::currServerTime(), repairPeriod);
    guild->changeClubMoney(money);
}

void SendClubRecruitAdHandler::handlePackage(PackageIn& in)
{
    const int used = in.readByte();
    const int money = in.readInt();
    const Ref<ClubMainInfo> guild = game().clubInfo;
    if (!guild) return;

    // The time of the advert is taken from the server clock when the answer arrives, as the packet
    // carries none.
    guild->lastUseAdvertiesTime = GameTime::currServerTime();
    guild->advertiseNum = used;
    guild->changeClubMoney(money);
}

// --- Shop ---

void ExchangeClubItemHandler::handlePackage(PackageIn& in)
{
    // The result decides what follows in the packet: the number still allowed after `overLimit`,
    // the contribution and the purchase after `success`. So nothing more may be read before the
    // result is known.
    enum : int { success = 0, overLimit = 2, bagFull = 3 };
    const int result = in.readByte();
    if (result == bagFull) return notice("qorv.common.bagSizeNotEnough");
    if (result == overLimit) {
        const int allowed = in.readInt();
        return allowed > 0 ? notice("tarne.club.tips_exchangeRestNum", allowed)
                           : notice("tarne.club.tips_exchangeUpTolimiteNum");
    }
    const Ref<ClubMainInfo> guild = game().clubInfo;
    // Other results end without a notice. The two refusals above are shown even to a player
    // without a guild.
    if (result != success || !guild) return;

    const int contribute = in.readInt();
    const auto bought = Bought::read(in);
    guild->changeSelfContribute(contribute);
    bought.store();
    notice("qorv.common.buySuccess");
}

void ExchangeClubItemLimiteHandler::handlePackage(PackageIn& in)
{
    const auto counts = readList(in, Bought::read);
    // Clearing must come before storing, or it would undo the counts just received. The list is
    // read in full before the old counts go.
    ClubShopTemplateList::clearBuyTime();
    for (const auto& bought : counts) bought.store();
}

void addClubEconomyHandlers(Registrar& add)
{
    add.handler<ClubDonateHandler>();
    add.handler<ExchangeClubItemHandler>();
    add.handler<ExchangeClubItemLimiteHandler>();
    add.handler<LearnClubSkillHandler>();
    add.handler<SendClubRecruitAdHandler>();
    add.handler<UpgradeClubBuildingHandler>();
    add.handler<UpgradeClubSkillHandler>();
    add.handler<SpeedUpClubBuildingCDHandler>();
}
