#pragma once

#include "game/features/item/ItemInfo.h"

#include <set>

// Pages of the bag; not the categories of items.
namespace BagType {

enum : int { ALLITEM = 0, EQUIPMENT = 1, DRUGS = 2, GEMSTONE = 3 };

} // namespace BagType

struct BagInfoUpdateEvent {
    static constexpr std::string_view ITEM_UPDATE = "itemUpdate";         // list of the changed places
    static constexpr std::string_view BAG_EXTEND_BY_YB = "bagExtendByYB"; // bag type
    static constexpr std::string_view BAG_ARRANGE = "bagArrange";
};

// All that the player owns at a place: bag, storage, and what the player and the partners wear. Changes of equipment
// are announced here too: "selfPlayer_equip_update" with a list of places, "partner_equip_update" with a record of such
// lists by partner id.
class BagInfo : public Model {
public:
    static constexpr int BAG_MAX_SIZE = 144;
    static constexpr int STORAGE_MAX_SIZE = 144;
    static constexpr int EQUIP_PLACES = 11;
    // The order in which ordinary equipment is offered for combining: weapon, necklace, hat, cloth, cuff, shoes.
    static constexpr std::array<int, 6> MIX_PLACES{2, 3, 0, 1, 4, 5};

    static constexpr std::string_view EVENT_STORAGE_UPDATE = "eventStorageUpdate"; // list of the changed places
    static constexpr std::string_view EVENT_STORAGE_ARRANGE = "eventStorageArrange";

    BagInfo();

    // --- Changes. A record for a place outside its container is dropped ---
    void updateItems(const ItemList& records);
    void arrangeItems(const ItemList& records);
    void arrangeStorage(const ItemList& records);
    void initList(ItemList items) { itemList = std::move(items); }
    void extendBagSizeByYB(int bagType) { emit(BagInfoUpdateEvent::BAG_EXTEND_BY_YB, bagType); }
    static void extendBagErr(std::string_view text);

    // --- Places ---
    const ItemList& storageList() const { return storage_; }
    ItemInfo* getItem(int place) const;
    ItemInfo* getStorageItem(int place) const;
    // These return the lowest empty place within the player's capacity, or −1.
    int getEmptyPlace() const;
    int getEmptyStoragePlace() const;
    // Returns an empty place of the bag or the storage, for a request to move an item there from the other, or −1.
    // Places that were named for items still on the way count as taken, unless no other is free: the server may have
    // refused those requests.
    int namePlace(int bagType, int64_t itemId);
    int currentSize() const;
    int currentStorageSize() const;
    int getRestNum() const;
    bool getHasPos(int count) const { return getRestNum() >= count; }

    // --- Single items ---
    ItemInfo* getItemByItemId(int64_t itemId) const;
    ItemInfo* getPlayerEquip(int place) const;
    ItemInfo* getPlayerEquipByItemId(int64_t itemId) const;
    ItemInfo* getPartnerEquip(int64_t partnerId, int place) const;
    ItemInfo* getPartnerEquipByItemId(int64_t itemId) const;
    // Looks everywhere but in the storage.
    ItemInfo* searchItemByItemId(int64_t itemId) const;
    // Returns what the player or partner on the role sheet wears in that place, which categoryToPlace() tells.
    ItemInfo* getTipContrastEquip(int place) const;

    // --- Copies of lists, in place order; of the bag unless the name says more ---
    ItemList getItemById(int templateId) const;
    ItemList getStorageItemById(int templateId) const;
    // The items of the storage come first.
    ItemList getTotalItemById(int templateId) const;
    ItemList getItemsByCategroy(int category, int subCategory) const;
    ItemList getItemsByCategorys(int category, std::span<const int> subCategories) const;
    ItemList getItemsByMainCategroy(int category) const;
    // When `categories` is CategoryType::ALL_TYPES itself, the list is by place, and empty places hold none.
    ItemList getListByType(std::span<const unsigned> categories, int pageIndex = 0, bool hasPage = true) const;
    ItemList getStorageListByType(std::span<const unsigned> categories, int pageIndex = 0, bool hasPage = true) const;
    // Returns the books of mount skills that hold an awakened skill.
    ItemList getCanStudySkill() const;

    // --- Sums of stacks ---
    int getItemCountById(int templateId) const;
    int getTotalItemCountById(int templateId) const;
    // Leaves out items that are locked or on the stall.
    int getCategoryCount(int category) const;

    // --- Worn equipment that can be improved: the player's first, then that of the partners in the team ---
    struct Wearer {
        int level;
        const ItemList* equips;
        ItemInfo* at(int place) const;
    };
    // The result is good until equipment or the team next changes.
    std::vector<Wearer> wearers() const;

    void promptMix();
    // checkMix() and checkMixExtra() return the id of a worn piece that can be combined now, or 0. Each reel is offered
    // only once, unless the caller asks for Offer::always. Honour equipment, which checkMixExtra() looks at, is also
    // offered once by itself.
    enum class Offer { once, always };
    int64_t checkMix(Offer offer = Offer::once);
    int64_t checkMixExtra();
    ItemInfo* getMixEquip(int templateId) const;
    ItemInfo* getGodcastEquip(int godcastLevel) const;
    // `enough`: only returns a piece whose rune and first material are in the bag.
    ItemInfo* getGodcastByMaterial(bool enough) const;
    // These return the id of the player or partner whose ring or talisman can be upgraded, or −1. Only partners wear
    // talismans.
    int64_t getRingUpRole() const;
    int64_t getRuYiRole() const;

    // The index in these lists is the place. After sorting, the bag's list ends with its last item.
    ItemList itemList;
    ItemList playerEquipList;
    std::map<int64_t, ItemList> partnerEquipList;

    int pageSize = 36;
    int storagePageSize = 36;
    Ref<ItemInfo> currentDrag;
    bool isStorageOpen = false;
    // Where flying items land.
    int bagX = 0;
    int bagY = 0;

private:
    // Frees the places where something has arrived, and those of items that have left: they may have joined a stack.
    void freeNamedPlaces();
    int64_t findMix(std::span<const int> places, bool honour, Offer offer = Offer::once);

    ItemList storage_;
    std::map<int, std::map<int, int64_t>> named_; // by bag type and place: item ids
    std::set<int64_t> prompted_;                  // ids of the items offered so far
};
