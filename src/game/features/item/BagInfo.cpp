/*
 * Keeps the items of the bag, the storage and the worn equipment by place, and answers questions
 * about them. updateItems() and the two arrange methods write their records into the lists, free
 * named places that are no longer needed, and only then emit their events. The searches read the
 * same lists and hand out plain pointers, which the lists own, so a caller shouldn't keep them
 * across a change. Two further records steer behaviour: places named for moves under way, and ids
 * already offered for combining.
 */
#include "game/features/item/BagInfo.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalData.h"
#include "game/core/common/notice.h"
#include "game/core/common/rows.h"
#include "game/core/common/types/CategoryType.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/SystemOpenTemplateList.h"
#include "game/features/deploy/PromptTipUtil.h"
#include "game/features/equip/GodcastTables.h"
#include "game/features/equip/HonourTables.h"
#include "game/features/equip/RecipeTables.h"
#include "game/features/mount/RideSkillInfo.h"
#include "game/features/partner/PartnerInfo.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "runtime/base/lists.h"

using namespace CommonBagType;

namespace {

// --- Places ---

// Returns how many places a container may have. The capacity comes from the server too, so it has a ceiling of its own.
int placesOf(int bagType)
{
    constexpr int ceiling = 4096;
    switch (bagType) {
    case BAG_TYPE:
        // The default size is the floor: a count of 100 gives 144 places, 200 stays 200, and 9999
        // gives 4096.
        return std::clamp(selfPlayer().bagMaxCount, BagInfo::BAG_MAX_SIZE, ceiling);
    case BAG_TYPE_STORE:
        return std::clamp(selfPlayer().wareHouseMaxCount, BagInfo::STORAGE_MAX_SIZE, ceiling);
    case BAG_TYPE_EQUIP:
    case BAG_TYPE_EQUIP_PARTNER:
        return BagInfo::EQUIP_PLACES;
    default:
        // With no places at all, every record for an unknown container fails hasPlace() and is
        // dropped.
        return 0;
    }
}

bool hasPlace(const ItemInfo& record)
{
    // Callers of put() must check this first: there a negative place would turn into a huge index,
    // and a very high one would grow the list to match.
    return record.place >= 0 && record.place < placesOf(record.bagType);
}

// An item that enters the bag or the storage emits its update event.
void put(ItemList& items, const Ref<ItemInfo>& record)
{
    const auto place = static_cast<size_t>(record->place);
    // The list grows just far enough: place 5 in a list of 3 makes it 6 long. A record that no
    // longer exists empties its place, but the list doesn't shrink.
    if (place >= items.size()) items.resize(place + 1);
    items[place] = record->isExist ? record : nullptr;
    if (record->isExist && (record->bagType == BAG_TYPE || record->bagType == BAG_TYPE_STORE)) record->updateInfo();
}

void refill(ItemList& items, int bagType, const ItemList& records)
{
    // Held apart: the records may be the very list that is emptied.
    const ItemList held = records;
    // Emptying the list first makes it end at the highest place used. Records for places 0, 1 and
    // 4 give a list of five, with 2 and 3 empty.
    items.clear();
    for (const auto& record : held)
        if (record && record->isExist && record->bagType == bagType && hasPlace(*record)) put(items, record);
}

ItemInfo* itemAt(const ItemList& items, int place)
{
    // A place beyond the end reads as empty, so a list may be shorter than the capacity.
    return place >= 0 && static_cast<size_t>(place) < items.size() ? items[static_cast<size_t>(place)].get() : nullptr;
}

int emptyPlace(const ItemList& items, int capacity)
{
    // The search runs to the capacity, not to the end of the list: three items in a list of 3 with
    // a capacity of 144 give place 3.
    for (int place = 0; place < capacity; ++place)
        if (!itemAt(items, place)) return place;
    return -1;
}

int occupied(const ItemList& items)
{
    return static_cast<int>(std::ranges::count_if(items, [](const auto& item) { return static_cast<bool>(item); }));
}

// --- Searching ---

template <class Test> ItemList allOf(const ItemList& items, Test wanted)
{
    // Empty places are left out, so the result has no gaps and an index in it is no longer a
    // place.
    ItemList found;
    for (const auto& item : items)
        if (item && wanted(*item)) found.push_back(item);
    return found;
}

template <class Test> ItemInfo* firstWorn(const BagInfo& bag, Test wanted)
{
    for (const auto& wearer : bag.wearers())
        if (auto* equip = firstWhere(*wearer.equips, wanted)) return equip;
    return nullptr;
}

template <class Field, class T> auto with(Field field, T value)
{
    return [=](const ItemInfo& item) { return item.*field == value; };
}

// An item without a template passes no such test.
template <class Test> auto withTemplate(Test wanted)
{
    return [=](const ItemInfo& item) {
        const auto* kind = item.getTemplate();
        return kind && wanted(*kind);
    };
}

int stacked(const ItemList& items)
{
    // Each entry is dereferenced, so the list must come from allOf() or otherwise hold no empty
    // places. The 64-bit sum is clamped: two stacks of 2,000,000,000 give 2,147,483,647 and not a
    // negative count.
    int64_t sum = 0;
    for (const auto& item : items) sum += item->count;
    return static_cast<int>(std::clamp<int64_t>(sum, INT32_MIN, INT32_MAX));
}

void append(ItemList& items, const ItemList& more)
{
    items.insert(items.end(), more.begin(), more.end());
}

ItemList view(const ItemList& items, std::span<const unsigned> categories, int pageIndex, bool hasPage, int pageSize)
{
    const auto listed = withTemplate(
        [&](const ItemTemplateInfo& kind) { return holds(categories, static_cast<unsigned>(kind.categoryId)); });
    // This compares the address and the length, not the values. A copy of ALL_TYPES with equal
    // contents would go through the filter and lose the empty places.
    const bool byPlace =
        categories.data() == CategoryType::ALL_TYPES.data() && categories.size() == CategoryType::ALL_TYPES.size();
    const ItemList all = byPlace ? items : allOf(items, listed);
    return hasPage ? pageOf(all, pageSize, pageIndex) : all;
}

bool hasGodcastLeft(const ItemInfo& equip)
{
    const auto* kind = equip.getTemplate();
    // Two limits apply: the template must reach the lowest level for this, and the piece must
    // still be below its template's own maximum.
    return kind && kind->needLevel >= EquipGodcastTemplateList::MIN_LV && equip.godcastLevel < kind->max_godcast_level;
}

// The owner of the first piece in that place whose row in the table allows an upgrade.
template <class Find> int64_t upgradeOwner(std::span<const BagInfo::Wearer> wearers, int place, Find rowOf, int can)
{
    for (const auto& wearer : wearers) {
        const auto* equip = wearer.at(place);
        const auto* row = equip ? rowOf(equip->templateId) : nullptr;
        if (row && row->canUp == can) return equip->owner_id;
    }
    return -1;
}

} // namespace

BagInfo::BagInfo()
    : itemList(BAG_MAX_SIZE), bagX(config().GAME_WIDTH - 550), bagY(config().GAME_HEIGHT - 50),
      storage_(STORAGE_MAX_SIZE)
{
}

// --- Changes ---

// Sets all places before it emits anything. The events keep their order, whatever the order of the records.
void BagInfo::updateItems(const ItemList& records)
{
    // A listener may release the bag while the events go out, and more members are used after
    // that.
    const Ref<BagInfo> alive = this;
    const auto bag = list(), worn = list(), stored = list();
    const auto partners = record();
    for (const auto& item : records) {
        if (!item || !hasPlace(*item)) continue;
        const auto change = [&](ItemList& items, List& places) {
            put(items, item);
            // The place is noted for a removal too, so listeners also hear of places that became
            // empty. When two records name one place, the last wins and the place is listed twice.
            places.items.emplace_back(item->place);
        };
        if (item->bagType == BAG_TYPE) {
            change(itemList, *bag);
        } else if (item->bagType == BAG_TYPE_STORE) {
            change(storage_, *stored);
        } else if (item->bagType == BAG_TYPE_EQUIP) {
            change(playerEquipList, *worn);
        } else {
            // hasPlace() lets only four container types through, so this branch is left with
            // partners' equipment. The event's record has text keys, while the map uses the number
            // itself.
            const std::string partner = std::to_string(item->owner_id);
            if (!partners->has(partner)) partners->set(partner, list());
            change(partnerEquipList[item->owner_id], *partners->get(partner).list());
        }
    }
    // This comes before the events, so a listener that calls namePlace() already finds the names
    // brought up to date.
    freeNamedPlaces();
    if (bag->size() > 0) emit(BagInfoUpdateEvent::ITEM_UPDATE, bag);
    if (worn->size() > 0) emit(SelfPlayerInfoUpdateEvent::EQUIP_UPDATE, worn);
    if (partners->size() > 0) emit(PartnerModuleEvent::EQUIP_UPDATE, partners);
    if (stored->size() > 0) emit(EVENT_STORAGE_UPDATE, stored);
    // Runs after every batch, whatever changed, as a new reel, material or piece can each complete
    // a combination. The ids in prompted_ keep it from repeating itself.
    promptMix();
}

// The records are the whole new content here, not changes as in updateItems(): a place that none
// of them names ends up empty.
void BagInfo::arrangeItems(const ItemList& records)
{
    refill(itemList, BAG_TYPE, records);
    freeNamedPlaces();
    emit(BagInfoUpdateEvent::BAG_ARRANGE);
}

void BagInfo::arrangeStorage(const ItemList& records)
{
    refill(storage_, BAG_TYPE_STORE, records);
    freeNamedPlaces();
    emit(EVENT_STORAGE_ARRANGE);
}

void BagInfo::extendBagErr(std::string_view text)
{
    noticeText(text);
}

// --- Places ---

ItemInfo* BagInfo::getItem(int place) const
{
    return itemAt(itemList, place);
}

ItemInfo* BagInfo::getStorageItem(int place) const
{
    return itemAt(storage_, place);
}

int BagInfo::getEmptyPlace() const
{
    return emptyPlace(itemList, selfPlayer().bagMaxCount);
}

int BagInfo::getEmptyStoragePlace() const
{
    return emptyPlace(storage_, selfPlayer().wareHouseMaxCount);
}

int BagInfo::namePlace(int bagType, int64_t itemId)
{
    const bool bag = bagType == BAG_TYPE;
    const ItemList& items = bag ? itemList : storage_;
    const int capacity = bag ? selfPlayer().bagMaxCount : selfPlayer().wareHouseMaxCount;
    auto& named = named_[bagType];
    // try_emplace() keeps an earlier name, so a place named for another item is passed over, and
    // the same item gets its place again. With 3 and 4 empty, item A gets 3, item B gets 4, and A
    // asking once more still gets 3.
    for (int place = 0; place < capacity; ++place)
        if (!itemAt(items, place) && named.try_emplace(place, itemId).first->second == itemId) return place;
    if (named.empty()) return -1;
    // Every empty place is named for some other item, or none is empty. After the names are
    // dropped, the second call either takes the first empty place or finds none and returns -1, so
    // it can't go round again.
    named.clear();
    return namePlace(bagType, itemId);
}

void BagInfo::freeNamedPlaces()
{
    for (auto& [bagType, places] : named_) {
        const bool bag = bagType == BAG_TYPE;
        std::erase_if(places, [&](const auto& named) {
            // An item on its way is still in the other container, so a name in the bag is checked
            // against the storage and the reverse.
            const auto& [place, itemId] = named;
            return itemAt(bag ? itemList : storage_, place)
                   || !firstWith(bag ? storage_ : itemList, &ItemInfo::itemId, itemId);
        });
    }
}

int BagInfo::currentSize() const
{
    return occupied(itemList);
}

int BagInfo::currentStorageSize() const
{
    return occupied(storage_);
}

int BagInfo::getRestNum() const
{
    // The result is below zero when the bag holds more than the capacity: 52 items with 50 places
    // give -2, and getHasPos(1) is false.
    return std::max(selfPlayer().bagMaxCount, 0) - currentSize();
}

// --- Single items ---

ItemInfo* BagInfo::getItemByItemId(int64_t itemId) const
{
    return firstWith(itemList, &ItemInfo::itemId, itemId);
}

ItemInfo* BagInfo::getPlayerEquip(int place) const
{
    return firstWith(playerEquipList, &ItemInfo::place, place);
}

ItemInfo* BagInfo::getPlayerEquipByItemId(int64_t itemId) const
{
    return firstWith(playerEquipList, &ItemInfo::itemId, itemId);
}

ItemInfo* BagInfo::getPartnerEquip(int64_t partnerId, int place) const
{
    // A partner for whom no equipment has come has no list, which gives the same null as an empty
    // place.
    const auto* worn = rowAt(partnerEquipList, partnerId);
    return worn ? firstWith(*worn, &ItemInfo::place, place) : nullptr;
}

ItemInfo* BagInfo::getPartnerEquipByItemId(int64_t itemId) const
{
    for (const auto& [partner, worn] : partnerEquipList)
        if (auto* equip = firstWith(worn, &ItemInfo::itemId, itemId)) return equip;
    return nullptr;
}

ItemInfo* BagInfo::searchItemByItemId(int64_t itemId) const
{
    if (auto* item = getItemByItemId(itemId)) return item;
    if (auto* equip = getPlayerEquipByItemId(itemId)) return equip;
    return getPartnerEquipByItemId(itemId);
}

ItemInfo* BagInfo::getTipContrastEquip(int place) const
{
    // Both -1 and the player's own id stand for the player; any other id is looked up among the
    // partners.
    const int64_t owner = game().ownerId;
    return owner == -1 || owner == selfPlayer().userId ? getPlayerEquip(place) : getPartnerEquip(owner, place);
}

// --- Lists ---

ItemList BagInfo::getItemById(int templateId) const
{
    return allOf(itemList, with(&ItemInfo::templateId, templateId));
}

ItemList BagInfo::getStorageItemById(int templateId) const
{
    return allOf(storage_, with(&ItemInfo::templateId, templateId));
}

ItemList BagInfo::getTotalItemById(int templateId) const
{
    ItemList items = getStorageItemById(templateId);
    append(items, getItemById(templateId));
    return items;
}

ItemList BagInfo::getItemsByCategroy(int category, int subCategory) const
{
    return allOf(itemList, withTemplate([&](const ItemTemplateInfo& kind) {
                     return kind.categoryId == category && kind.sub_category_id == subCategory;
                 }));
}

ItemList BagInfo::getItemsByCategorys(int category, std::span<const int> subCategories) const
{
    ItemList items;
    // The groups follow the order of `subCategories`, with place order only inside each. A
    // sub-category given twice brings its items twice.
    for (const int subCategory : subCategories) append(items, getItemsByCategroy(category, subCategory));
    return items;
}

ItemList BagInfo::getItemsByMainCategroy(int category) const
{
    return allOf(itemList, withTemplate([&](const ItemTemplateInfo& kind) { return kind.categoryId == category; }));
}

ItemList BagInfo::getListByType(std::span<const unsigned> categories, int pageIndex, bool hasPage) const
{
    return view(itemList, categories, pageIndex, hasPage, pageSize);
}

ItemList BagInfo::getStorageListByType(std::span<const unsigned> categories, int pageIndex, bool hasPage) const
{
    return view(storage_, categories, pageIndex, hasPage, storagePageSize);
}

ItemList BagInfo::getCanStudySkill() const
{
    return allOf(getItemsByCategroy(CategoryType::OTHERS_TYPE, CategoryType::MOUNT_SKILL_BOOK),
                 [](const ItemInfo& book) {
                     const auto skill = book.rideSkillInfo ? book.rideSkillInfo->awakeSkillInfo : nullptr;
                     // A book may carry a skill record that is blank: an id or level of 0 counts
                     // as no skill.
                     return skill && skill->templateId != 0 && skill->level != 0;
                 });
}

int BagInfo::getItemCountById(int templateId) const
{
    return stacked(getItemById(templateId));
}

int BagInfo::getTotalItemCountById(int templateId) const
{
    return stacked(getTotalItemById(templateId));
}

int BagInfo::getCategoryCount(int category) const
{
    return stacked(allOf(getItemsByMainCategroy(category), std::mem_fn(&ItemInfo::canOperate)));
}

// --- Worn equipment that can be improved ---

ItemInfo* BagInfo::Wearer::at(int place) const
{
    return firstWith(*equips, &ItemInfo::place, place);
}

std::vector<BagInfo::Wearer> BagInfo::wearers() const
{
    // The player must stay first, as getRuYiRole() skips the first wearer. Partners without an
    // equipment list are left out, and the pointers lead into this object's own lists.
    std::vector<Wearer> all{{selfPlayer().level(), &playerEquipList}};
    for (const auto& partner : game().partnerList->sortAndGetInTeamList())
        if (const auto worn = partnerEquipList.find(partner->partnerId); worn != partnerEquipList.end())
            all.push_back({partner->level, &worn->second});
    return all;
}

// The checks note what they offer in prompted_, so each id found must be prompted here at once: a
// later check may not return it again.
void BagInfo::promptMix()
{
    if (const int64_t equip = checkMix()) PromptTipUtil::judgeMix(equip, PromptTipUtil::MIX);
    if (const int64_t equip = checkMixExtra()) PromptTipUtil::judgeMix(equip, PromptTipUtil::MIX_EXTRA);
}

int64_t BagInfo::checkMix(Offer offer)
{
    // While the system is closed nothing is searched and nothing is noted, so the offers are still
    // to come once it opens.
    return SystemOpenTemplateList::isOpen(ModuleType::TOWER) ? findMix(MIX_PLACES, false, offer) : 0;
}

int64_t BagInfo::checkMixExtra()
{
    constexpr std::array<int, 2> places{CategoryType::EQUIP_PLACE_COMMAND, CategoryType::EQUIP_PLACE_MARK};
    return SystemOpenTemplateList::isOpen(ModuleType::FURNACE_HONOR_COMBINE) ? findMix(places, true) : 0;
}

// The second material isn't needed for an offer. Neither is an id without a template, as some rows have no reel.
int64_t BagInfo::findMix(std::span<const int> places, bool honour, Offer offer)
{
    const auto has = [this](int templateId, int count) {
        return !ItemTemplateList::getTemplate(templateId) || getItemCountById(templateId) >= count;
    };
    for (const auto& wearer : wearers()) {
        for (const int place : places) {
            const auto* equip = wearer.at(place);
            const auto* row = equip ? EquipCombineTemplateList::getTemplate(equip->templateId) : nullptr;
            // The row is judged by the level of whoever wears the piece, so the same piece may fit
            // one wearer and not another.
            if (!row || !row->fitsLevel(wearer.level)) continue;
            if (!has(row->reelId, 1) || !has(row->meterial1, row->meterialCount1)) continue;
            // The first time, an honour piece is offered by its own id, whichever reels are there.
            // After that it depends on its reels, as ordinary equipment does.
            if (honour && prompted_.insert(equip->itemId).second) return equip->itemId;
            // Each stack of reels allows one offer: with stacks 501 and 502 in the bag, the first
            // call notes 501, the second 502, and the third moves on to the next piece.
            // Offer::always returns before the insert, so it uses up no offer. With no such reel
            // in the bag, the loop offers nothing.
            for (const auto& reel : getItemById(row->reelId))
                if (offer == Offer::always || prompted_.insert(reel->itemId).second) return equip->itemId;
        }
    }
    return 0;
}

ItemInfo* BagInfo::getMixEquip(int templateId) const
{
    return firstWorn(*this, with(&ItemInfo::templateId, templateId));
}

ItemInfo* BagInfo::getGodcastEquip(int godcastLevel) const
{
    return firstWorn(
        *this, [&](const ItemInfo& equip) { return equip.godcastLevel == godcastLevel && hasGodcastLeft(equip); });
}

ItemInfo* BagInfo::getGodcastByMaterial(bool enough) const
{
    return firstWorn(*this, [&](const ItemInfo& equip) {
        if (equip.godcastLevel >= EquipGodcastTemplateList::MAX_GODCAST_LV() || !hasGodcastLeft(equip)) return false;
        if (!enough) return true;
        // The materials are those of the next level: a piece at level 4 is checked against the row
        // for 5. Without that row the piece counts as lacking them.
        const auto* step = EquipGodcastTemplateList::getTemplate(equip.godcastLevel + 1);
        return step && getItemCountById(step->godcastId) >= 1
               && getItemCountById(step->meterial1) >= step->meterialCount1;
    });
}

int64_t BagInfo::getRingUpRole() const
{
    return upgradeOwner(wearers(), CategoryType::EQUIP_PLACE_RING, RingLevelUpTemplateList::getInfoById,
                        RingLevelUpTemplateList::CAN_UP);
}

int64_t BagInfo::getRuYiRole() const
{
    // The span only borrows the wearers, so they need a name that outlives the call. With no
    // partners the rest is empty, and the result is -1.
    const auto all = wearers();
    return upgradeOwner(std::span(all).subspan(1), CategoryType::EQUIP_PLACE_RUYI, RuyiLevelUpTemplateList::getInfoById,
                        RuyiLevelUpTemplateInfo::CAN);
}
