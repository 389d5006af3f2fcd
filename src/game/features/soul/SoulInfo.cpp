/*
 * Holds the rules of the soul models: the hunt with its wait for a reply, the bag, and the souls
 * that players and partners wear. Slots lie in maps keyed by position, so an empty position is a
 * missing key, and the searches for a free place rest on that. For queries that take an owner
 * type, slotsOf picks the player's own map or a partner's. Templates are looked up by soul id when
 * they are needed, and a soul without one counts for nothing.
 */
#include "game/features/soul/SoulInfo.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/clock/moments.h"
#include "game/core/common/characters.h"
#include "game/core/common/rows.h"
#include "game/core/common/types/PropertyType.h"
#include "game/features/partner/PartnerInfo.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/soul/SoulTables.h"
#include "game/features/vip/VipTemplateList.h"
#include "runtime/base/lists.h"
#include "runtime/base/numbers.h"

namespace {

void change(Model& model, std::string_view type, std::string_view name, int& field, int value)
{
    // The old value is copied before changed() can overwrite the field, because the event carries
    // both.
    const int old = field;
    if (changed(field, value)) model.emit(SoulDataEvent(type, name, old, value));
}

template <class Slots> int firstEmpty(const Slots& slots, int openCount)
{
    // With positions 1, 2 and 4 taken and five open this gives 3. With 1 to 3 taken and three open
    // the search ends at 4, which isn't open, so the result is 0.
    int pos = 1;
    while (slots.contains(pos)) ++pos;
    return pos <= openCount ? pos : 0;
}

} // namespace

SoulTemplateInfo* SoulSlotInfo::templateInfo() const
{
    return SoulTemplateList::getSoulProp(soulID);
}

int SoulSlotInfo::totleExp() const
{
    const auto* soul = templateInfo();
    return soul ? wrappedSum(soul->baseExp, feedExp) : 0;
}

void SoulInfo::changeSoulFragment(int val)
{
    change(*this, SoulDataEvent::SOUL_INFO_CHANGED, CHANGED_SOUL_FRAGMENT, soulFragment, val);
}

// --- Hunting ---

void SoulCatchInfo::init()
{
    bus::common().on(CommonModuleEvent::RECONNECT_SUCCESS, this, &SoulCatchInfo::reconnected);
}

void SoulCatchInfo::addImmortal(int immortalID)
{
    // An immortal may be reported again while it is still listed, so a duplicate is left out here.
    if (!holds(immortals, immortalID)) immortals.push_back(immortalID);
}

void SoulCatchInfo::removeImmortal(int immortalID)
{
    std::erase(immortals, immortalID);
}

int SoulCatchInfo::conjureNum() const
{
    // The difference isn't clamped: with 3 granted and 5 used the result is -2, so callers should
    // test for more than 0.
    const int64_t granted = VipTemplateList::getVipTemplateInfo(selfPlayer().vipPlayerInfo.type).num_conjureint;
    return toInt32(granted - restConjureNum);
}

bool SoulCatchInfo::checkCanReset() const
{
    return cycleTest(CommonConfig::REFRESH_TIME_3())(toInt32(conjureResetTime));
}

bool SoulCatchInfo::optUnfinish() const
{
    // A wait that has run out stays stored but reads as false. One begun at 5,000 ms holds until
    // 14,999 ms and is over at 15,000 ms.
    return waitEnd_ && clock::millis() < *waitEnd_;
}

void SoulCatchInfo::setOptUnfinish(bool waiting)
{
    constexpr int64_t longestWait = 10'000;
    // Calling this with true during a wait starts the ten seconds anew.
    waitEnd_ = waiting ? std::optional(clock::millis() + longestWait) : std::nullopt;
}

// --- Bag ---

void SoulBagInfo::changeOpenNum(int val)
{
    change(*this, SoulDataEvent::SOUL_BAG_INFO_CHANGED, CHANGED_OPEN_NUM, openNum, val);
}

SoulBagSlotInfo* SoulBagInfo::getSoulBagInfo(int pos) const
{
    return rowAt(slotsInfo, pos);
}

SoulBagSlotInfo* SoulBagInfo::getMaxQualitySoul(bool includeLock) const
{
    constexpr int searched = 15;
    SoulBagSlotInfo* best = nullptr;
    int bestQuality = 0;
    for (int pos = 1; pos <= searched; ++pos) {
        auto* slot = getSoulBagInfo(pos);
        const auto* soul = slot && (includeLock || !slot->isLock) ? slot->templateInfo() : nullptr;
        // The comparison is strict and starts from 0. With qualities 2, 4 and 4 in the first three
        // positions, position 2 wins and position 3 doesn't replace it.
        if (!soul || soul->quality <= bestQuality) continue;
        best = slot;
        bestQuality = soul->quality;
    }
    return best;
}

int SoulBagInfo::getTotleSoulExp(bool includeLock) const
{
    // The sum is kept in 64 bits and narrowed once at the end, so adding many souls can't overflow
    // an int on the way.
    int64_t total = 0;
    for (const auto& [pos, slot] : slotsInfo)
        if (includeLock || !slot->isLock) total += slot->totleExp();
    return toInt32(total);
}

int SoulBagInfo::findEmptySlotPos() const
{
    return firstEmpty(slotsInfo, openNum);
}

// --- Equipped souls ---

void SoulEquipInfo::updateEquipInfo(const Ref<SoulEquipSlotInfo>& info)
{
    (info->ownerType == SoulEquipSlotInfo::player ? own_ : partners_[info->ownerID])[info->pos] = info;
}

// The owner's id is ignored for the player. An unknown partner or an empty position changes
// nothing, and a partner's map stays even when its last soul is gone.
void SoulEquipInfo::removeEquipInfo(int posType, int64_t ownerID, int pos)
{
    if (posType == SoulEquipSlotInfo::player)
        own_.erase(pos);
    else if (const auto partner = partners_.find(ownerID); partner != partners_.end())
        partner->second.erase(pos);
}

const SoulEquipInfo::Slots& SoulEquipInfo::getPartnerEquipInfo(int64_t ownerID) const
{
    // The shared empty map lets this return a reference for an unknown partner without adding an
    // entry, as operator[] in updateEquipInfo does.
    static const Slots none;
    const auto partner = partners_.find(ownerID);
    return partner == partners_.end() ? none : partner->second;
}

const SoulEquipInfo::Slots& SoulEquipInfo::slotsOf(int ownerType, int64_t ownerID) const
{
    return ownerType == SoulEquipSlotInfo::player ? own_ : getPartnerEquipInfo(ownerID);
}

SoulEquipSlotInfo* SoulEquipInfo::getEquipInfo(int ownerType, int64_t ownerID, int pos) const
{
    return rowAt(slotsOf(ownerType, ownerID), pos);
}

SoulEquipInfo::SlotList SoulEquipInfo::getEquipInfoList(int ownerType, int64_t ownerID) const
{
    SlotList worn;
    for (const auto& [pos, slot] : slotsOf(ownerType, ownerID)) worn.push_back(slot);
    sortBy(worn, desc(&SoulSlotInfo::soulLevel));
    return worn;
}

bool SoulEquipInfo::checkSameTypeSoul(int ownerType, int64_t ownerID, int findSoulID) const
{
    const auto* wanted = SoulTemplateList::getSoulProp(findSoulID);
    if (!wanted) return false;
    for (const auto& [pos, slot] : slotsOf(ownerType, ownerID)) {
        const auto* worn = slot->templateInfo();
        // One common attribute is enough: a worn soul with attributes A and B matches a wanted one
        // with B and C.
        if (worn && std::ranges::find_first_of(worn->attrTypes, wanted->attrTypes) != worn->attrTypes.end())
            return true;
    }
    return false;
}

int SoulEquipInfo::findEmptySlotPos(int ownerType, int64_t ownerID) const
{
    return firstEmpty(slotsOf(ownerType, ownerID), getSlotOpenNum(ownerType, ownerID));
}

int SoulEquipInfo::getSlotOpenNum(int ownerType, int64_t ownerID)
{
    // The division drops the remainder: level 9 opens none, level 25 opens two, and level 95 gives
    // 9, which is cut to 8.
    const auto openAt = [](int level) { return std::clamp(level / 10, 0, 8); };
    if (ownerType == SoulEquipSlotInfo::player) return openAt(selfPlayer().level());
    const auto* partner = game().partnerList->getPartnerById(ownerID);
    // A partner who isn't in the list has no open position, so findEmptySlotPos returns 0 for him.
    return partner ? openAt(partner->level) : 0;
}

int SoulEquipInfo::getSoulPower(int career, int ownerType, int64_t ownerID) const
{
    // Values of the same attribute are summed over all worn souls first, and the weights are
    // applied to the sums.
    std::map<int, int64_t> totals;
    for (const auto& [pos, slot] : slotsOf(ownerType, ownerID))
        if (const auto* soul = slot->templateInfo())
            for (size_t i = 0; i < soul->attrTypes.size(); ++i)
                totals[intAt(soul->attrTypes, i)] += soul->valueAt(i, slot->soulLevel);

    using namespace PropertyType;
    // An attribute that no soul has is inserted as 0 and so adds nothing. The double keeps the
    // fraction when HP is divided by 5.
    const auto of = [&totals](int type) -> double { return toInt32(totals[type]); };
    const int attack = toInt32(1.2 * of(career == CareerType::TIANSHI ? MATK : PATK));
    // With an attack sum of 100, HP 500 and CRI 3, and all else 0, the power is 120 + 100 + 30 =
    // 250. The attack part is narrowed to an int before the rest is added.
    return toInt32(attack + of(HP) / 5 + of(PDEF) + of(MDEF) + 2 * of(SPEED) + 10 * of(SP_ORGIN)
                   + 10 * (of(CRI) + of(RECRI) + of(BLOCK) + of(REBLOCK)));
}

SoulEquipInfo* PlayerEquipSoulsList::getSoulInfo(int64_t userID) const
{
    // The own souls come from the live model, which the updates keep current, and not from a
    // stored reply. Before that model exists the lookup falls through to the dictionary.
    if (userID == selfPlayer().userId && game().soulInfo) return game().soulInfo->soulEquipInfo.get();
    return rowAt(playerSoulDict, userID);
}

bool PlayerEquipSoulsList::checkCanGetSoulInfo(int64_t userID)
{
    // try_emplace creates the timer at the first request for a player and finds the same one
    // later, so the pause is counted for each player separately.
    return playerGetSoulTimer.try_emplace(userID, 30'000, Edge::after, First::ready).first->second.pass();
}
