/*
 * Holds the setters that announce changed role values, and works out the vigour a player has and
 * may have.
 */
#include "game/features/player/DetailPlayerInfo.h"

#include "game/features/vip/VipTemplateList.h"
#include "runtime/base/lists.h"
#include "runtime/base/numbers.h"

void DetailPlayerInfo::updateTotalLifeExperiense(int value)
{
    if (changed(totalLifeExperiences, value)) emit(SelfPlayerInfoUpdateEvent::TOTAL_LIFE_EXP_UPDATE);
}

int DetailPlayerInfo::physicalValue() const
{
    return wrappedSum(currentPhysical, extraPhysical);
}

int DetailPlayerInfo::getMaxPhysical() const
{
    // The limit comes from the current VIP state at each call; the field maxPhysical isn't used.
    return VipTemplateList::rightsOf(vipPlayerInfo).max_vigourint;
}

void DetailPlayerInfo::setFreePropertys(std::vector<PropertyInfo> properties)
{
    // Replaces the whole list and emits even if the new one is equal.
    freePropertys = std::move(properties);
    emit(SelfPlayerInfoUpdateEvent::FREE_PROPERTY_UPDATE);
}
