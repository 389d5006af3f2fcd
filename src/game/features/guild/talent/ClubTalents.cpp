/*
 * Keeps the talents of a player or a guild and updates them from packets. Both kinds of list share
 * readSkills(), which writes each row of a packet into the held talent with that id. A player's
 * list then sums the effects in force, sets the buff icon if it is the player's own, and announces
 * the change; a guild's list announces its running transports and then the change. Templates are
 * looked up by id at each call, so the tables must be loaded first.
 */
#include "game/features/guild/talent/ClubTalents.h"

#include "game/core/bus/bus.h"
#include "game/core/common/rows.h"
#include "game/core/common/types/CategoryType.h"
#include "game/core/net/readList.h"
#include "game/features/guild/ClubEvents.h"
#include "game/features/guild/clubHelpers.h"
#include "game/features/hud/SetBuffIcon.h"
#include "game/features/player/SelfPlayerInfo.h"

namespace {

// For a talent that the table lacks, this and showsAsBuff() are both false.
bool isTransport(const TalentSkillInfo& skill)
{
    const auto* talent = skill.getTemplate();
    return talent && talent->isTransport();
}

bool showsAsBuff(const Ref<TalentSkillInfo>& skill)
{
    const auto* talent = skill->getTemplate();
    return talent && !talent->isTransport() && skill->isValid();
}

struct TalentState {
    static TalentState read(PackageIn& in)
    {
        TalentState state;
        // One row on the wire: id, then a byte for the level, then the end time. The reads must
        // stay in this order.
        state.id = in.readInt();
        state.level = in.readByte();
        state.validTime = in.readInt();
        return state;
    }

    int id = 0;
    int level = 0;
    int validTime = 0;
};

} // namespace

ClubTalentSkillTemplateInfo* TalentSkillInfo::getTemplate() const
{
    return ClubTalentSkillTemplateList::getSkillTemplate(skillId);
}

const ClubTalentUpgradeTemplateInfo* TalentSkillInfo::levTemplate() const
{
    return ClubTalentUpgradeTemplateList::getUpgradeInfo(skillId, skillLev);
}

const ClubTalentUpgradeTemplateInfo* TalentSkillInfo::nextLevTemplate() const
{
    // At level 0 this is the row of level 1, the first that can be bought.
    return ClubTalentUpgradeTemplateList::getUpgradeInfo(skillId, skillLev + 1);
}

int TalentSkillInfo::leftTime() const
{
    return club::secondsLeft(validTime);
}

// --- Both lists ---

TalentSkillList::TalentSkillList()
{
    // Copies just the ids of the table as it is now. Talents loaded later are not added here, but
    // readSkills() still adds those that a packet names.
    for (const auto& talent : ClubTalentSkillTemplateList::skillList())
        skillList.push_back(create<TalentSkillInfo>(talent->skillId));
}

TalentSkillInfo* TalentSkillList::getSkill(int id) const
{
    return firstWith(skillList, &TalentSkillInfo::skillId, id);
}

std::vector<Ref<TalentSkillInfo>> TalentSkillList::readSkills(PackageIn& in)
{
    std::vector<Ref<TalentSkillInfo>> named;
    for (const auto& state : readList(in, TalentState::read)) {
        auto* skill = getSkill(state.id);
        // An id that the table lacks gets an entry too, so its level and time are kept. The raw
        // pointer stays good when the vector grows, because the entries are held by Ref.
        if (!skill) skill = skillList.emplace_back(create<TalentSkillInfo>(state.id)).get();
        skill->skillLev = state.level;
        skill->validTime = state.validTime;
        named.emplace_back(skill);
    }
    return named;
}

// --- A player's ---

bool PlayerTalentSkillList::isOwn() const
{
    return userId == selfPlayer().userId;
}

void PlayerTalentSkillList::setData(int64_t id, PackageIn& in)
{
    // Must come first, as isOwn() compares this id.
    userId = id;
    for (const auto& skill : readSkills(in)) {
        // Only the player's own talents still in force need a call at their end. It runs refresh()
        // again, so an expired talent leaves the sums and the icon without a new packet.
        if (!isOwn() || !skill->isValid()) continue;
        // Each end is registered once, however often the list is sent.
        const GameTime::Call call(this, &PlayerTalentSkillList::refresh);
        const Date end = club::dateOf(skill->validTime);
        GameTime::unregisterAccurateTime(call, end);
        GameTime::registerAccurateTime(end, call);
    }
    refresh();
}

void PlayerTalentSkillList::refresh()
{
    // The sums must be ready before the event goes out, since its listeners get this list.
    sumEffects();
    if (isOwn()) {
        // The icon stands for all talents together: it stays while at least one that is not for
        // transports is in force.
        if (std::ranges::any_of(skillList, showsAsBuff))
            SetBuffIcon::addClubTalentSkillIcon();
        else
            SetBuffIcon::removeClubTalentSkillIcon();
    }
    bus::club().emit(ClubModuleEvent::CHANGE_PLAYER_CLUB_TALENT_INFO, this);
}

void PlayerTalentSkillList::sumEffects()
{
    // Goes through the whole list and not just the talents of the last packet. A talent counts if
    // its level has a row, the row raises this attribute and its time is not up; at 0 such talents
    // the sum is 0.
    const auto sumOf = [this](int attribute) {
        int sum = 0;
        for (const auto& skill : skillList) {
            const auto* level = skill->levTemplate();
            if (level && level->effType == attribute && skill->isValid()) sum = club::sum(sum, level->effValue);
        }
        return sum;
    };
    cri = sumOf(CategoryType::ATTR_CRI);
    criValue = sumOf(CategoryType::ATTR_CRIVALUE);
    reCri = sumOf(CategoryType::ATTR_RECRI);
    block = sumOf(CategoryType::ATTR_BLOCK);
    reBlock = sumOf(CategoryType::ATTR_REBLOCK);
}

// --- A guild's ---

void ClubTalentSkillList::setData(int64_t id, PackageIn& in)
{
    clubId = id;
    // Sends one event for each transport talent that the packet names and that is in force, with
    // its seconds left. The event for the list follows once, even if there were none.
    for (const auto& skill : readSkills(in))
        if (isTransport(*skill) && skill->isValid())
            bus::club().emit(ClubModuleEvent::CLUB_TRANSPORT_BEGIN, skill->leftTime());
    bus::club().emit(ClubModuleEvent::CHANGE_CLUB_TALENT_INFO, this);
}

double ClubTalentSkillList::transportRatio() const
{
    constexpr int ratioTalent = 1002;
    const auto* skill = getSkill(ratioTalent);
    const auto* level = skill && skill->skillLev > 0 && skill->isValid() ? skill->levTemplate() : nullptr;
    // The value is in ten-thousandths: 1500 gives 1 + 0.15 = 1.15. A talent that is missing, at
    // level 0, out of time or without a row for its level gives 1.
    return level ? 1 + level->effValue / 10000.0 : 1;
}

// The -1 tells listeners that the transport is over, where setData() sends the seconds left. The
// list itself is not changed.
void ClubTalentSkillList::clearSkill() const
{
    for (const auto& skill : skillList)
        if (isTransport(*skill)) bus::club().emit(ClubModuleEvent::CLUB_TRANSPORT_BEGIN, -1);
}
