/*
 * Holds the state of the player's own guild and tells listeners what has changed in it. The
 * setters store a value before they emit, so a listener may read the model itself. Changes to the
 * guild and its members go out through announce() as one event type with a name, while the
 * activity times use types of their own. The player's contribution and VIP state pass through
 * updateMembersInfo(), which also refreshes the member count and the master's name.
 */
#include "game/features/guild/ClubMainInfo.h"

#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/notice.h"
#include "game/core/common/rows.h"
#include "game/features/deploy/PromptTipUtil.h"
#include "game/features/guild/ClubEvents.h"
#include "game/features/guild/clubHelpers.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "runtime/base/dates.h"

using Member = ClubMainMemberInfo;

void clubGainLine(std::string_view verbKey, std::string_view whatKey, int before, int after)
{
    if (after <= before) return;
    // The subtraction is done in 64 bits, as the gap between two ints may not fit in one: from
    // −2000000000 to 2000000000 it is 4000000000.
    sceneLine(LanguageManager::getWord(verbKey) + LanguageManager::getWord(whatKey) + "<font color='#FFFFFF'>"
              + std::to_string(int64_t{after} - before) + "</font>");
}

bool& ClubMainInfo::hasInit()
{
    struct Flag {
        bool set = false;
    };
    static PerGame<Flag> flag;
    return flag->set;
}

void ClubMainInfo::init()
{
    selfPlayer().on(VipCommonEvent::VIPSTATECHANGE, this, &ClubMainInfo::onVipChange);
    bus::common().on(CommonModuleEvent::ROLE_RENAME, this, &ClubMainInfo::renamed);
}

void ClubMainInfo::announce(std::string_view name, Value data)
{
    emit(ClubDataEvent(ClubDataEvent::CLUB_MAIN_DATA_CHANGED, name, std::move(data)));
}

// --- The guild ---

void ClubMainInfo::changeClubContact(std::string text)
{
    clubContact = std::move(text);
    announce(CHANGED_CONTACT, clubContact);
}

void ClubMainInfo::changeClubAd(std::string text)
{
    clubAd = std::move(text);
    announce(CHANGED_AD, clubAd);
}

void ClubMainInfo::changeBuildingInfo(int buildingID, int level, int startTime, int timeLen)
{
    // An ID that matches none of the four leaves the levels alone, but the cooldown and the event
    // still follow. The cooldown is overwritten whichever building the call names.
    if (buildingID == ClubConst::BUILDING_ID_HALL) hallLevel = level;
    if (buildingID == ClubConst::BUILDING_ID_COLLEGE) collegeLevel = level;
    if (buildingID == ClubConst::BUILDING_ID_TREASURY) treasuryLevel = level;
    if (buildingID == ClubConst::BUILDING_ID_ALTER) alterLevel = level;
    buildingUpgradeStartTime = startTime;
    buildingUpgradeTimeLen = timeLen;
    announce(CHANGED_BUILDING_INFO, record({{"buildingID", buildingID}}));
}

void ClubMainInfo::changeSkillInfo(int skillID, int level)
{
    setSkillLevel(skillID, level);
    announce(CHANGED_SKILL_INFO, record({{"skillID", skillID}, {"level", level}}));
}

void ClubMainInfo::changedViceLimit(int value)
{
    // changed() stores the value and tells whether it differs from the old one, so this condition
    // is also the assignment.
    if (changed(viceLimit, value)) announce(CHANGED_VICE_LIMIT, value);
}

void ClubMainInfo::changeClubName(std::string name)
{
    if (changed(clubName, std::move(name))) announce(CHANGED_CLUB_NAME, clubName);
}

void ClubMainInfo::changeClubMoney(int value)
{
    // The old amount is needed after it has been overwritten, for the event and for the gain line.
    // From 500 to 800 the line tells of 300; from 800 to 500 the event goes out alone.
    const int before = std::exchange(clubMoney, value);
    if (before == value) return;
    announce(CHANGED_CLUB_MONEY, record({{"oldVal", before}, {"newVal", value}}));
    clubGainLine("qorv.core.data.club.clubMain.ClubMainInfo.lan2", "qorv.core.data.club.clubMain.ClubMainInfo.lan3",
                 before, value);
}

int ClubMainInfo::resetUseAdvertiesTime() const
{
    return club::secondsLeft(lastUseAdvertiesTime, ClubConst::USE_ADVERTIES_TIME_LEN);
}

int ClubMainInfo::buildingUpgradeRestTime() const
{
    return club::secondsLeft(buildingUpgradeStartTime, buildingUpgradeTimeLen);
}

// --- Members ---

Member* ClubMainInfo::selfMemberInfo() const
{
    return getMemberInfo(selfPlayer().userId);
}

Member* ClubMainInfo::getMemberInfo(int64_t userID) const
{
    // The cast is valid only while the list holds nothing but ClubMainMemberInfo. The list's type
    // would also accept a plain ClubDetailMemberInfo, and using one of those through this cast is
    // undefined behaviour.
    return static_cast<Member*>(firstWith(memberListInfo, &Member::userID, userID));
}

Member* ClubMainInfo::getMasterMemberInfo() const
{
    return static_cast<Member*>(firstWith(memberListInfo, &Member::position, ClubConst::POSITION_MAIN_MASTER));
}

int ClubMainInfo::getPositionNum(int position) const
{
    return static_cast<int>(std::ranges::count(memberListInfo, position, &Member::position));
}

bool ClubMainInfo::checkPositionNum(int position) const
{
    using namespace ClubConst;
    // A limited post is free while it has fewer holders than the limit; at the limit the answer is
    // no. The master's post can't be given, and posts not named here have no limit.
    if (position == POSITION_VICE_MASTER) return getPositionNum(position) < POSITION_VICE_MASTER_NUM;
    if (position == POSITION_ELDER) return getPositionNum(position) < POSITION_ELDER_NUM;
    return position != POSITION_MAIN_MASTER;
}

const ClubDetailInfo::Members& ClubMainInfo::sortMemberInfoBy(int type, bool isDesc, bool isSelfTop)
{
    using Key = std::function<int(const ClubDetailMemberInfo&)>;
    const Key rank = &Member::position4Sort;
    const Key fighting = &Member::totalFighting;
    // The clock must stand still while the list is sorted.
    const Key offline = [now = GameTime::currServerTime()](const auto& member) {
        return member.offlineIntervalAt(now);
    };
    const Key contribute = [](const auto& member) { return static_cast<const Member&>(member).contribute; };
    const std::map<int, std::vector<Key>> keysOfType{
        {SORT_TYPE_POSITION, {rank, fighting}},
        {SORT_TYPE_CAREE, {&Member::career, rank, fighting}},
        {SORT_TYPE_LEVEL, {&Member::level, rank, fighting}},
        {SORT_TYPE_FIGHTING, {fighting, rank}},
        {SORT_TYPE_TOTLE_CONTRIBUTION, {&Member::totalContribute, rank, fighting}},
        {SORT_TYPE_OFFLINE, {offline, rank, &Member::level, fighting}},
        {SORT_TYPE_CONTRIBUTION, {contribute, rank, fighting}}};

    if (const auto found = keysOfType.find(type); found != keysOfType.end()) {
        // Sorting is stable, so the key that counts most comes last.
        const auto& keys = found->second;
        // Works from the last key to the first. For SORT_TYPE_LEVEL with isDesc false it sorts by
        // fighting strength descending, then by rank descending, then by level ascending. The
        // index is compared before it is decremented, so the loop ends after 0 and a wrapped index
        // is never used.
        for (size_t i = keys.size(); i-- > 0;) sortBy(memberListInfo, i == 0 && !isDesc ? asc(keys[i]) : desc(keys[i]));
    }
    if (isSelfTop) {
        const auto self = std::ranges::find(memberListInfo, selfPlayer().userId, &Member::userID);
        // Rotating rather than swapping keeps the order of the others: A, B, self, C becomes self,
        // A, B, C.
        if (self != memberListInfo.end()) std::rotate(memberListInfo.begin(), self, std::next(self));
    }
    return memberListInfo;
}

void ClubMainInfo::updateMembersInfo(const OwnMembers& members)
{
    if (members.empty()) return;
    bool hasMe = false;
    for (const auto& member : members) {
        if (club::store<ClubDetailMemberInfo>(memberListInfo, &Member::userID, member)
            && member->userID == selfPlayer().userId)
            hasMe = true;
        if (member->isMaster(true)) masterName = member->name;
    }
    currMembersNum = static_cast<int>(memberListInfo.size());
    announce(CHANGED_MEMBER_INFO, record({{"hasMe", hasMe}}));
}

void ClubMainInfo::removeMembersInfo(const Texts& names)
{
    // Members are found by name here, not by ID, so this relies on renamed() keeping the held
    // names up to date.
    const size_t gone = std::erase_if(memberListInfo, [&](const auto& member) { return holds(names, member->name); });
    currMembersNum = static_cast<int>(memberListInfo.size());
    if (gone > 0) announce(CHANGED_MEMBER_INFO, record({{"hasMe", false}}));
}

void ClubMainInfo::changeSelfContribute(int contribute, int total)
{
    auto* self = selfMemberInfo();
    if (!self) return;
    const int before = std::exchange(self->contribute, contribute);
    if (total > 0) self->totalContribute = total;
    // The record passed in is the one already held, so the list stays as it is; the call serves to
    // announce the amounts just written.
    updateMembersInfo({self});
    clubGainLine("qorv.core.data.club.clubMain.ClubMainInfo.lan0", "qorv.core.data.club.clubMain.ClubMainInfo.lan1",
                 before, contribute);
}

void ClubMainInfo::changeSelfSkillInfo(int skillID, int level)
{
    auto* self = selfMemberInfo();
    if (!self) return;
    self->setSkillLevel(skillID, level);
    announce(CHANGED_SELF_SKILL_INFO, record({{"skillID", skillID}, {"level", level}}));
}

void ClubMainInfo::onVipChange()
{
    auto* self = selfMemberInfo();
    // A panel may still hold the guild that the player has left.
    if (!self || game().clubInfo.get() != this) return;
    const auto& vip = selfPlayer().vipPlayerInfo;
    self->vipType = vip.isVip ? vip.type : 0;
    updateMembersInfo({self});
}

// Announces nothing, as the panels listen to the bus too.
void ClubMainInfo::renamed(const DataEvent& event)
{
    auto* member = getMemberInfo(event.data["playerID"].toInt64());
    if (!member) return;
    member->name = event.data["newName"].text();
    if (member->isMaster(true)) masterName = member->name;
}

// --- Hunt and pearl ---

bool ClubMainInfo::Activity::openedToday() const
{
    return sameDay(club::dateOf(open), GameTime::currServerDate());
}

void ClubMainInfo::changeActivityTime(int& field, int time, std::string_view type)
{
    field = time;
    emit(type);
    dispatchAcitityTipEvt();
}

void ClubMainInfo::changeClubHuntOpenTime(int time)
{
    changeActivityTime(hunt_.open, time, CHANGED_CLUB_HUNT_OPEN_TIME);
}

void ClubMainInfo::changeClubHuntCloseTime(int time)
{
    changeActivityTime(hunt_.close, time, CHANGED_CLUB_HUNT_CLOSE_TIME);
    // The hunt counts as closed only if it opened today and its close time lies after the open
    // time, so a new open time has to be set before this call. Opened today at 1000, it isn't
    // closed with a close time of 1000, but it is with 1001.
    if (!getClubHuntHadClose()) return;
    clubHuntTipTime = -1;
    PromptTipUtil::waitSceneModule(PromptTipUtil::CLUB_HUNT, PromptTipUtil::cancelOne);
}

void ClubMainInfo::changeClubPearlOpenTime(int time)
{
    changeActivityTime(pearl_.open, time, CHANGED_CLUB_PEARL_OPEN_TIME);
}

void ClubMainInfo::changeClubPearlCloseTime(int time)
{
    changeActivityTime(pearl_.close, time, CHANGED_CLUB_PEARL_CLOSE_TIME);
    if (!getClubPearlHadClose()) return;
    clubPearlTipTime = -1;
    PromptTipUtil::waitSceneModule(PromptTipUtil::CLUB_PEARL, PromptTipUtil::cancelOne);
}

int ClubMainInfo::getClubPearlLeftTime() const
{
    // Uses the open time alone and ignores the close time. Opened at 5000, the pearl has 300
    // seconds left at 5900 and −100 at 6300. The length is 64 bits wide so that the sum can't
    // overflow an int.
    constexpr int64_t length = 1200;
    return club::difference(pearl_.open + length, GameTime::currServerTime());
}
