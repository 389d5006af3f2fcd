#include "game/features/player/RoleInfo.h"

#include "game/features/item/ItemInfo.h"
#include "game/features/partner/PartnerInfo.h"

namespace {

ItemInfo* wornAt(const RoleInfo::Items& items, int place)
{
    for (const auto& item : items)
        if (item && item->place == place) return item.get();
    return nullptr;
}

} // namespace

RoleInfo::RoleInfo() = default;
RoleInfo::~RoleInfo() = default;

ItemInfo* RoleInfo::getPlayerItem(int place) const
{
    return wornAt(playerEquipList, place);
}

ItemInfo* RoleInfo::getParnerItem(int64_t partnerId, int place) const
{
    const auto found = partnerEquipList.find(partnerId);
    return found == partnerEquipList.end() ? nullptr : wornAt(found->second, place);
}
