/*
 * Holds the state of a mount, tells listeners about changes and adds up the attributes that the
 * mount gives. parseData() replaces the state from a packet in silence; later changes go through
 * the other methods, and plain setters such as setLev() emit only when the value differs. Skill
 * ids and skill levels are two lists that belong together by index. getAddValue() only reads the
 * mount and looks up its numbers in the template tables, where an entry without a row adds
 * nothing.
 */
#include "game/features/mount/RideInfo.h"

#include "game/core/common/notice.h"
#include "game/core/common/rows.h"
#include "game/core/net/readList.h"
#include "game/features/mount/MountBeadTables.h"
#include "game/features/mount/RideTables.h"
#include "runtime/base/lists.h"
#include "runtime/base/numbers.h"

namespace {

using Update = RideInfoUpdateEvent;

TrainInfo readTraining(PackageIn& in)
{
    TrainInfo training;
    training.trainType = in.readByte();
    training.growNum = in.readInt();
    training.growStepNum = in.readInt();
    return training;
}

std::pair<int, int> readSkill(PackageIn& in)
{
    const int id = in.readInt();
    return {id, in.readShort()};
}

Ref<RideBeadInfo> readBead(PackageIn& in)
{
    auto bead = create<RideBeadInfo>();
    bead->templateId = in.readInt();
    bead->stageNum = in.readByte();
    bead->levNum = in.readByte();
    // The packet counts bag places from 1, so 3 becomes 2.
    bead->bagIndex = in.readByte() - 1;
    // The bead is new, so this leaves preEquipIndex at 0.
    bead->setEquipIndex(RideBeadInfo::slotOf(in.readByte()));
    return bead;
}

Ref<RidePractiseInfo> readTrack(PackageIn& in)
{
    // Arguments of a call may be evaluated in any order, so the fields are read into locals first.
    // Inside the call, the level could be read before the id.
    const int id = in.readInt();
    const int level = in.readByte();
    const int progress = in.readInt();
    return create<RidePractiseInfo>(id, level, progress);
}

} // namespace

void RideInfo::parseData(PackageIn& in)
{
    // The whole packet is read into locals, in its field order, before a member changes. A read
    // that threw would thus leave the mount as it was.
    const int templateId = in.readInt();
    const int cardId = in.readInt();
    const bool inUse = in.readBoolean();
    const int lev = in.readUnsignedShort();
    const int loyalty = in.readInt();
    const int power = in.readInt();
    const int kind = in.readByte();
    auto training = readList(in, readTraining);
    auto skills = readList(in, readSkill);
    auto cards = readList(in, &PackageIn::readInt);
    auto beads = readList(in, readBead);
    auto tracks = readList(in, readTrack);

    // Members are assigned directly because the setters would emit events while the mount is only
    // half updated.
    templateId_ = templateId;
    cardId_ = cardId;
    inUse_ = inUse;
    lev_ = lev;
    loyaltyNum_ = loyalty;
    battleNum_ = power;
    trainType = kind;
    trainInfoArr = std::move(training);
    // Without min(), resize() would fill a shorter list with skills of id 0. Five skills are cut
    // to the first three, and two stay two.
    skills.resize(std::min(skills.size(), UP_LIMITE_SKILL_NUM));
    skillArr_.clear();
    skillLevArr.clear();
    for (const auto& [id, level] : skills) {
        skillArr_.push_back(id);
        skillLevArr.push_back(level);
    }
    styleCardArr = std::move(cards);
    // The new beads are other objects, so a pointer that getBeadInfo() returned earlier no longer
    // belongs to this mount.
    rideBeadList = std::move(beads);
    practiseList = std::move(tracks);
}

void RideInfo::setTemplateId(int id)
{
    // changed() stores the new value and tells whether it differs from the old one.
    if (changed(templateId_, id)) emit(Update::CHANGE_STYLE);
}

void RideInfo::setCardId(int id)
{
    if (!changed(cardId_, id)) return;
    // A listener of the first event may drop the last other reference to this mount; this one
    // keeps it alive for the second event.
    const Ref<RideInfo> held(this);
    emit(Update::CHANGE_STYLE);
    emit(Update::CHANGE_CARD);
}

void RideInfo::setInUse(bool inUse)
{
    if (changed(inUse_, inUse)) emit(Update::CHANGE_INUSE);
}

void RideInfo::setLev(int lev)
{
    if (changed(lev_, lev)) emit(Update::CHANGE_LV);
}

void RideInfo::setLoyaltyNum(int loyalty)
{
    if (changed(loyaltyNum_, loyalty)) emit(Update::CHANGE_LOYALTYNUM);
}

void RideInfo::setBattleNum(int power)
{
    if (changed(battleNum_, power)) emit(Update::CHANGE_BATTLE_POWER);
}

// --- Looks ---

const RideTemplateInfo* RideInfo::rideTemplate() const
{
    return RideTemplateList::getInfo(templateId_);
}

RideStyleCardTemplateInfo* RideInfo::rideStyleCarTemplate() const
{
    return RideStyleCardTemplateList::getTemplateInfo(cardId_);
}

std::string RideInfo::getRideName() const
{
    // The shown look takes precedence over the mount's template; when neither is found, the name
    // is empty.
    if (const auto* card = rideStyleCarTemplate()) return card->name;
    const auto* mount = rideTemplate();
    return mount ? mount->name : "";
}

void RideInfo::addStyleCard(int id)
{
    // The id must not be in the list yet, since getAddValue() and getCardSpeedAdd() count every
    // entry.
    styleCardArr.push_back(id);
    emit(Update::CHANGE_STYLECARD, record({{"newCardId", id}}));
}

// --- Skills. The module may have set only one of the lists, so each change first makes them equally long. ---

void RideInfo::setSkillArr(std::vector<int> skills)
{
    skillArr_ = std::move(skills);
    emit(Update::CHANGE_SKILLS);
}

void RideInfo::addSkill(int skillId, int skillLv)
{
    if (!holds(skillArr_, skillId)) skillArr_.push_back(skillId);
    // Missing levels become 0. With skills {4, 9} and levels {2}, addSkill(9, 3) first makes the
    // levels {2, 0} and then {2, 3}.
    skillLevArr.resize(skillArr_.size());
    skillLevArr[std::ranges::find(skillArr_, skillId) - skillArr_.begin()] = skillLv;
    notice("ride.learnSkillSuccessTip");
    emit(Update::CHANGE_SKILLS);
}

void RideInfo::removeSkill(int skillId)
{
    const auto skill = std::ranges::find(skillArr_, skillId);
    // An unknown skill causes neither a notice nor an event.
    if (skill == skillArr_.end()) return;
    skillLevArr.resize(skillArr_.size());
    // The level goes first because its position is computed from the iterator, which the erase in
    // skillArr_ makes invalid.
    skillLevArr.erase(skillLevArr.begin() + (skill - skillArr_.begin()));
    skillArr_.erase(skill);
    notice("ride.giveUpSkillSuccessTip");
    emit(Update::CHANGE_SKILLS);
}

// --- Training ---

void RideInfo::addTrainInfo(int type, int curStep, int curNum)
{
    // A known type keeps its place in the list and a new one goes to the end. The place matters,
    // because getAddValue() chooses the attribute by it.
    const auto known = std::ranges::find(trainInfoArr, type, &TrainInfo::trainType);
    auto& training = known == trainInfoArr.end() ? trainInfoArr.emplace_back() : *known;
    training = {.trainType = type, .growNum = curNum, .growStepNum = curStep};
    emit(Update::CHAGGE_TRAIN_INFO, type);
}

const TrainInfo* RideInfo::getTrainInfo(int type, const RideInfo* rideInfo)
{
    return rideInfo ? firstWith(rideInfo->trainInfoArr, &TrainInfo::trainType, type) : nullptr;
}

// --- Beads ---

RideBeadInfo* RideInfo::getBeadInfo(int beadId) const
{
    return firstWith(rideBeadList, &RideBeadInfo::templateId, beadId);
}

void RideInfo::setBeadEquipIndex(int beadId, int index, int changeLen)
{
    auto* bead = getBeadInfo(beadId);
    // Setting the same slot again would also overwrite preEquipIndex with the current slot, so the
    // old position would be lost.
    if (!bead || bead->equipIndex() == index) return;
    bead->setEquipIndex(index);
    emit(Update::CHANGE_BEAD_POS, record({{"info", bead}, {"len", changeLen}}));
}

void RideInfo::setBeadStageNum(int beadId, int num)
{
    auto* bead = getBeadInfo(beadId);
    if (!bead) return;
    // Unlike setBeadEquipIndex(), this emits even when the number stays the same.
    bead->stageNum = num;
    emit(Update::CHANGE_STAGE_NUM, bead);
}

void RideInfo::setBeadLev(int beadId, int value)
{
    auto* bead = getBeadInfo(beadId);
    if (!bead) return;
    bead->levNum = value;
    emit(Update::CHANGE_BEAD_LEV, bead);
}

// --- Practice ---

RidePractiseInfo* RideInfo::getPractiseInfo(int id) const
{
    return firstWith(practiseList, &RidePractiseInfo::id, id);
}

void RideInfo::setPractiseInfo(PackageIn& in)
{
    const auto news = readTrack(in);
    auto* track = getPractiseInfo(news->id);
    // A new track starts at level 0 and progress 0, so the setters below leave 0 as its previous
    // values. A known track keeps its object, and its old values become the previous ones.
    if (!track) track = practiseList.emplace_back(create<RidePractiseInfo>(news->id)).get();
    track->setLevel(news->level());
    track->setProgress(news->progress());
}

// --- What the mount gives ---

RideInfoUtils::Attributes RideInfoUtils::getAddValue(const RideInfo& info)
{
    using namespace RideAttribute;
    Attributes total{};
    const auto add = [&total](int type, int64_t value) {
        // Types count from 1, so type 1 goes to total[0]; a type outside the range is ignored. The
        // sum is made in 64 bits before it is narrowed.
        if (type >= 1 && type <= count) total[type - 1] = toInt32(total[type - 1] + value);
    };

    // A mount of level 20 gets 200, 200, 160, 160 and 1000. The cast keeps the product from
    // overflowing an int.
    for (int type = 1; type <= count; ++type) add(type, int64_t{info.lev()} * LEV_RADIO[type - 1]);

    // All owned looks count, not just the one that the mount shows.
    for (const int id : info.styleCardArr) {
        const auto* card = RideStyleCardTemplateList::getTemplateInfo(id);
        if (!card) continue;
        add(physicalAttack, card->pAttack);
        add(magicAttack, card->mAttack);
        add(physicalDefence, card->pDefence);
        add(magicDefence, card->mDefence);
        add(life, card->life);
    }

    // An entry's position in the list, not its `trainType`, tells which attribute it trains.
    using Growth = RideGrowTemplateInfo;
    constexpr std::array trained{&Growth::pAttack, &Growth::mAttack, &Growth::pDefence, &Growth::mDefence};
    // The first entry adds pAttack from its growth row, the second mAttack, and so on; entries
    // after the fourth add nothing.
    for (size_t i = 0; i < std::min(trained.size(), info.trainInfoArr.size()); ++i)
        if (const auto* growth = RideGrowTemplateList::getInfo(info.trainInfoArr[i].growNum))
            add(static_cast<int>(i) + 1, growth->*trained[i]);

    for (const auto& bead : info.rideBeadList) {
        const auto* level = RideBeadLevTemplateList::getItem(bead->templateId, bead->stageNum, bead->levNum);
        // Only worn beads count, and an unworn one has a negative slot.
        if (!level || bead->equipIndex() < 0) continue;
        for (size_t i = 0; i < level->addAttriTypes.size(); ++i) add(level->addAttriTypes[i], level->addAttriValues[i]);
    }

    int lowest = 51; // one above the highest level of a track
    for (const auto& track : info.practiseList) {
        lowest = std::min(lowest, track->level());
        const auto* kind = RidePractiseTemplateList::getTemplate(track->id);
        const auto* level = RidePractiseLevelTemplateList::getTemplate(track->level());
        if (kind && level) add(kind->attributeType, level->getAttributeByType(kind->attributeType));
    }
    // The weakest track decides the common bonus: levels 12, 8 and 15 give the additions of row 8.
    // Without tracks the value stays 51, beyond the highest level.
    if (const auto* all = RidePractiseLevelTemplateList::getTemplate(lowest))
        for (const auto& [type, value] : all->additionDic) add(type, value);
    return total;
}

int RideInfoUtils::getCardSpeedAdd(const RideInfo* info)
{
    if (!info) return 0;
    // Speeds are added in 64 bits and narrowed once at the end.
    int64_t speed = 0;
    for (const int id : info->styleCardArr)
        if (const auto* card = RideStyleCardTemplateList::getTemplateInfo(id)) speed += card->speed;
    return toInt32(speed);
}
