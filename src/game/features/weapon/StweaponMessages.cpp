/*
 * Decodes the server's messages about immortal weapons and passes the results on. Changes to the
 * own weapons go into the game's ImmortalsBagInfo, while a looked-up weapon or another player's
 * set is only handed to listeners on an event bus. The read helpers are shared, so a change to one
 * alters several messages.
 */
#include "game/features/weapon/StweaponMessages.h"

#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/common/notice.h"
#include "game/core/net/readList.h"
#include "game/features/equip/EquipModuleEvent.h"
#include "game/features/item/placeRecords.h"
#include "game/features/player/PackageUtil.h"
#include "game/features/player/PlayerEvents.h"
#include "game/features/weapon/ImmortalsBagInfo.h"

namespace {

Ref<StweaponItem> readWeapon(PackageIn& in)
{
    auto weapon = create<StweaponItem>();
    weapon->ItemId = in.readNumber();
    weapon->templateId = in.readInt();
    weapon->count = in.readInt();
    weapon->createTime = in.readInt();
    weapon->upgrade_value = in.readInt();
    PackageUtil::readRandomProps(weapon->randomProps, in);
    return weapon;
}

// Reads a place, and the weapon on it if there is one.
Ref<StweaponItem> readPlace(PackageIn& in)
{
    const PlaceHead head = readPlaceHead(in);
    // The weapon's fields follow the head only if the place is filled. Reading them for an empty
    // place would eat into the next record.
    auto weapon = head.isExist ? readWeapon(in) : create<StweaponItem>();
    weapon->ownerId = head.owner_id;
    weapon->bagType = head.bagType;
    weapon->place = head.place;
    weapon->isExist = head.isExist;
    return weapon;
}

std::pair<int64_t, int> readEstimate(PackageIn& in)
{
    const int64_t owner = in.readNumber();
    return {owner, in.readInt()};
}

} // namespace

void ImmortalsStwpUpdateHandler::handlePackage(PackageIn& in)
{
    game().immortalsBagInfo->updateItems(readList(in, readPlace));
}

void ImmortalsPlaceUpdateHandler::handlePackage(PackageIn& in)
{
    // The packet can only open places. The event goes out once after all are marked, even for an
    // empty list.
    for (const int place : readList(in, &PackageIn::readInt)) game().immortalsBagInfo->openList[place] = 1;
    bus::equip().emit(EquipModuleEvent::IMMORTALS_UPDATE_PLACE);
}

void ImmortalsFightUpdateHandler::handlePackage(PackageIn& in)
{
    const auto [owner, fight] = readEstimate(in);
    game().immortalsBagInfo->updateFight(owner, fight);
}

void StReferSocketHandler::handlePackage(PackageIn& in)
{
    constexpr int found = 1;
    // With any other byte no weapon is read, and listeners get an empty Value.
    bus::common().emit(CommonModuleEvent::LOAD_ST_INFO_COMPLETE, in.readByte() == found ? readWeapon(in) : Value());
}

void ImmortalsPlayerInfoHandler::handlePackage(PackageIn& in)
{
    const auto info = create<ImmortalsInfo>();
    // The estimates come before the weapons in the packet, so they must be read first, even though
    // they go unused when the list of weapons is empty.
    for (const auto& [owner, fight] : readList(in, readEstimate)) info->fightDic[owner] = fight;
    const auto records = readList(in, readPlace);
    if (records.empty()) return notice("tarne.immortals.otherNotOpen");
    for (const auto& item : records) {
        auto& worn = info->equipDic[item->ownerId]; // an owner who wears nothing gets places too
        // Weapons in the bag aren't worn and are left out. Those of the player and of the partners
        // are told apart by ownerId alone.
        if (item->bagType != CommonBagType::BAG_TYPE_STWEAPON) worn.put(item->place, item);
    }
    bus::role().emit(RoleModuleEvent::CHECK_IMMORTALS_PANEL, info);
}
