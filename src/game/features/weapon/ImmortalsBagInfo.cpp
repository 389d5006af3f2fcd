/*
 * Keeps the immortal weapons by place for the bag, the player and each partner, and tells
 * listeners which places changed. updateItems() sorts a batch of records into these stores by bag
 * type. Its events go out after the whole batch is stored, so a listener sees no half-updated
 * state.
 */
#include "game/features/weapon/ImmortalsBagInfo.h"

#include "game/core/common/rows.h"
#include "game/features/equip/EquipModuleEvent.h"
#include "game/features/item/ItemInfo.h"

StweaponItem* StweaponPlaces::at(int place) const
{
    return place >= 0 && place < std::ssize(items_) ? items_[place].get() : nullptr;
}

void StweaponPlaces::put(int place, Ref<StweaponItem> item)
{
    if (!isPlace(place)) return;
    // Grows just far enough: place 9 in a list of 7 makes it 10 long, with null in the gap.
    if (place >= std::ssize(items_)) items_.resize(place + 1);
    items_[place] = std::move(item);
}

StweaponItem* ImmortalsBagInfo::getPartnerEquip(int64_t partnerId, int place) const
{
    const auto* worn = rowAt(partnerSTDic, partnerId);
    return worn ? worn->at(place) : nullptr;
}

int ImmortalsBagInfo::getEmptyPlace() const
{
    // Only places 0 to 35 are offered, even if the server has made the list longer.
    for (int place = 0; place < MAX_BAG_SIZE; ++place)
        if (!itemList.at(place)) return place;
    return -1;
}

void ImmortalsBagInfo::updateItems(const StweaponList& records)
{
    const auto ofBag = list();
    const auto ofPlayer = list();
    const auto ofPartners = record();
    for (const auto& item : records) {
        if (!StweaponPlaces::isPlace(item->place)) continue;
        const auto store = [&item](StweaponPlaces& places, List& changes) {
            // A record without a weapon clears its place, and the place still counts as changed.
            places.put(item->place, item->isExist ? item : nullptr);
            changes.items.emplace_back(item->place);
        };
        if (item->bagType == CommonBagType::BAG_TYPE_STWEAPON) {
            store(itemList, *ofBag);
        } else if (item->bagType == CommonBagType::BAG_TYPE_STEQUIP) {
            store(playerSTList, *ofPlayer);
        } else if (item->bagType == CommonBagType::BAG_TYPE_TJ_STEQUIP) {
            // The id becomes text because it is a key of the record that the event carries, while
            // partnerSTDic is keyed by the number.
            const std::string partner = std::to_string(item->ownerId);
            if (!ofPartners->has(partner)) ofPartners->set(partner, list());
            store(partnerSTDic[item->ownerId], *ofPartners->get(partner).list());
        }
    }

    // A listener may drop the last other reference to this object, so this one keeps it alive
    // until the third emit.
    const Ref<ImmortalsBagInfo> held(this);
    if (ofBag->size() > 0) emit(EquipModuleEvent::IMMORTALS_UPDATE_BAG_ST, ofBag);
    if (ofPlayer->size() > 0) emit(EquipModuleEvent::IMMORTALS_UPDATE_PLAYER_ST, ofPlayer);
    if (ofPartners->size() > 0) emit(EquipModuleEvent::IMMORTALS_UPDATE_PARTNER_ST, ofPartners);
}

void ImmortalsBagInfo::updateFight(int64_t id, int fight)
{
    // The event carries only the id, so the value must be stored before it goes out.
    fightDic[id] = fight;
    emit(EquipModuleEvent::IMMORTALS_UPDATE_FIGHT, id);
}
