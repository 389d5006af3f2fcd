/*
 * Carries out the changes to a partner and to a player's list of partners. Values from the server
 * arrive as a PartnerRecord, while those of the template are looked up by id at each call and fall
 * back to defaults without a row. Setters store the value before they emit, so listeners can read
 * the new state from the partner. Battle values are kept apart from the record and survive its
 * updates.
 */
#include "game/features/partner/PartnerInfo.h"

#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/common/characters.h"
#include "game/core/common/rows.h"
#include "game/features/partner/PartnerTables.h"
#include "game/features/skill/SkillTemplateList.h"
#include "runtime/base/lists.h"
#include "runtime/base/numbers.h"

// The reads follow the packet field by field, and readBaseValues() and readBattleValues() take
// their own stretches in between, so no line can move. The caller must have read the partner's id
// already.
PartnerRecord PartnerRecord::read(PackageIn& in)
{
    PartnerRecord partner;
    partner.exp = in.readNumber();
    partner.fight = in.readInt();
    partner.readBaseValues(in);
    partner.isInTeam = in.readBoolean();
    partner.level = in.readInt();
    partner.readBattleValues(in);
    partner.giftLv1 = in.readByte();
    partner.giftExp1 = in.readInt();
    partner.giftLv2 = in.readByte();
    partner.giftExp2 = in.readInt();
    partner.hasInherit = in.readInt();
    partner.beInherit = in.readInt();
    return partner;
}

void PartnerInfo::updatePartnerInfo(PackageIn& in)
{
    // Assigns only the record part. The ids, the template, the place in the formation and the
    // battle values stay as they are, but every field of the record is overwritten.
    static_cast<PartnerRecord&>(*this) = PartnerRecord::read(in);
    bus::partner().emit(PartnerModuleEvent::PROPERTY_UPDATE, this);
}

void PartnerInfo::updateLevel(int value)
{
    // Goes out on the common bus, while the three setters below emit on the partner itself.
    if (changed(level, value)) bus::common().emit(CommonModuleEvent::UPGRADE_PARTNER, this);
}

void PartnerInfo::updateHP(int value)
{
    if (changed(currentHP, value)) emit(PartnerInfoUpdateEvent::HP_UPDATE);
}

void PartnerInfo::updateExp(int64_t value)
{
    if (changed(exp, value)) emit(PartnerInfoUpdateEvent::EXP_UPDATE);
}

void PartnerInfo::updateTotalHP(int value)
{
    if (changed(totalHP, value)) emit(PartnerInfoUpdateEvent::TOTALHP_UPDATE);
}

// --- From the template ---

void PartnerInfo::setTemplateId(int id)
{
    templateId_ = id;
    const auto* row = templateInfo();
    // A copy made at this moment; battleSkill() asks the template anew each time.
    skill = row ? row->partnerSkillID : 0;
}

PartnerTemplateInfo* PartnerInfo::templateInfo() const
{
    return PartnerTemplateList::getTemplate(templateId_);
}

const SkillTemplateInfo* PartnerInfo::battleSkill() const
{
    const auto* row = templateInfo();
    return row ? SkillTemplateList::getSkillById(row->partnerSkillID) : nullptr;
}

int PartnerInfo::battleCastFury() const
{
    const auto* cast = battleSkill();
    return cast ? cast->needAnger : 0;
}

int PartnerInfo::getSex() const
{
    const auto* row = templateInfo();
    // Any `partnerSex` other than zero means male, and so does a missing template.
    return !row || row->partnerSex ? CareerType::MALE : CareerType::FEMALE;
}

int PartnerInfo::getCareer() const
{
    const auto* row = templateInfo();
    return row ? row->partnerCareer : CareerType::WUSHENG;
}

int PartnerInfo::needReputation() const
{
    const auto* row = templateInfo();
    return row ? row->needHonor : 0;
}

std::string PartnerInfo::partnerName() const
{
    const auto* row = templateInfo();
    return row ? row->partnerName : "";
}

int PartnerInfo::modelId() const
{
    const auto* row = templateInfo();
    return row ? row->Source : 0;
}

// --- In a battle ---

void PartnerInfo::setBattleTotalHp(int64_t value)
{
    battleTotalHp_ = value;
    emit(PartnerInfoUpdateEvent::UPDATE_BATTLE_INFO);
}

void PartnerInfo::setBattleCurrentHp(int64_t value)
{
    // Without a total, value_or(value) compares the value with itself and so sets no upper limit:
    // 620 stays 620. With a total of 500 it becomes 500, and -20 becomes 0 either way. The limit
    // is applied only here, so set the total first.
    battleCurrentHp_ = value < 0 ? 0 : std::min(value, battleTotalHp_.value_or(value));
    emit(PartnerInfoUpdateEvent::UPDATE_BATTLE_INFO);
}

void PartnerInfo::setBattleTotalFury(int value)
{
    battleTotalFury_ = value;
    emit(PartnerInfoUpdateEvent::UPDATE_BATTLE_INFO);
}

void PartnerInfo::setBattleCurrentFury(int value)
{
    // The total starts at 0 and is a real limit from the beginning, unlike that of the hit points.
    // Fury that is set before its total ends up as 0.
    battleCurrentFury_ = value < 0 ? 0 : std::min(value, battleTotalFury_);
    emit(PartnerInfoUpdateEvent::UPDATE_BATTLE_INFO);
}

// --- The list ---

namespace {

bool canTrainFirstTalent(const PartnerInfo& partner)
{
    const auto* row = partner.templateInfo();
    return row && partner.giftLv1 < row->giftMaxLv1;
}

} // namespace

int PartnerList::partnerInTeamCount() const
{
    return static_cast<int>(getInTeamList().size());
}

PartnerList::Partners PartnerList::getInTeamList() const
{
    // Copies the list but not the partners: erasing here leaves `list_` whole, while a change to a
    // returned partner shows everywhere.
    Partners team = list_;
    std::erase_if(team, [](const auto& partner) { return !partner->isInTeam; });
    return team;
}

PartnerList::Partners PartnerList::sortAndGetInTeamList() const
{
    Partners team = getInTeamList();
    // The id comes last so that partners who are equal in all else still have a fixed order.
    sortBy(team, desc(&PartnerInfo::isInMatrix), desc(&PartnerInfo::level), desc(&PartnerInfo::exp),
           desc(&PartnerInfo::partnerId));
    return team;
}

PartnerInfo* PartnerList::getPartnerById(int64_t id) const
{
    return firstWith(list_, &PartnerInfo::partnerId, id);
}

PartnerInfo* PartnerList::getPartnerByTempId(int id) const
{
    return firstWith(list_, &PartnerInfo::templateId, id);
}

int PartnerList::getPartnerByTianfu() const
{
    // Prefers partners who can still train their first talent: those in the formation, then the highest level. When
    // nobody can, takes the last partner in the formation, or else the last in the list.
    const auto rank = [](const PartnerInfo& partner) { return std::pair(partner.isInMatrix, partner.level); };
    const PartnerInfo* best = nullptr;
    const PartnerInfo* last = list_.empty() ? nullptr : list_.back().get();
    for (const auto& partner : list_) {
        // Partners without a level are passed over, both as the best choice and as the last one in
        // the formation.
        if (partner->level <= 0) continue;
        if (partner->isInMatrix) last = partner.get();
        // Pairs compare the formation first, so a partner in it at level 5 beats one outside at
        // level 40. As the comparison is strict, the earlier of two equals stays.
        if (canTrainFirstTalent(*partner) && (!best || rank(*partner) > rank(*best))) best = partner.get();
    }
    const auto* chosen = best ? best : last;
    return chosen ? toInt32(chosen->partnerId) : 0;
}

void PartnerList::setPartnerById(Ref<PartnerInfo> partner)
{
    const auto found = std::ranges::find(list_, partner->partnerId, &PartnerInfo::partnerId);
    // The new partner takes the old one's place, so the order of the list is kept. No event is
    // emitted.
    if (found != list_.end()) *found = std::move(partner);
}

void PartnerList::removeParnterById(int64_t id)
{
    const auto found = std::ranges::find(list_, id, &PartnerInfo::partnerId);
    if (found == list_.end()) return;
    list_.erase(found);
    // Sent after the erasure, so listeners find the list without the partner. It carries the id,
    // and an unknown id sends nothing.
    bus::partner().emit(PartnerModuleEvent::PARTNER_DEL, id);
}

void PartnerList::setIsInMatrix(int64_t id, bool inMatrix)
{
    // Emits nothing, so the caller has to tell the views. An unknown id changes nothing.
    for (const auto& partner : list_)
        if (partner->partnerId == id) partner->isInMatrix = inMatrix;
}

// Sets only the place; whether the partner counts as standing in the formation is up to
// setIsInMatrix().
void PartnerList::setMatrixPos(int64_t id, int place)
{
    for (const auto& partner : list_)
        if (partner->partnerId == id) partner->matrixPos = place;
}
