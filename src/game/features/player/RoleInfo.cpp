/*
 * Searches the worn items of a player's sheet by their place.
 */
#include "game/features/player/RoleInfo.h"

#include "game/core/common/rows.h"
#include "game/features/item/ItemInfo.h"
#include "game/features/partner/PartnerInfo.h"

// Defined here, where `ItemInfo` and `PartnerList` are complete types; the header only declares
// them.
RoleInfo::RoleInfo() = default;
RoleInfo::~RoleInfo() = default;

ItemInfo* RoleInfo::getPlayerItem(int place) const
{
    return firstWith(playerEquipList, &ItemInfo::place, place);
}

ItemInfo* RoleInfo::getParnerItem(int64_t partnerId, int place) const
{
    const auto* worn = rowAt(partnerEquipList, partnerId);
    // A partner without equipment has no entry.
    return worn ? firstWith(*worn, &ItemInfo::place, place) : nullptr;
}
