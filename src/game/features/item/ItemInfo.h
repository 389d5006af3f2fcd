#pragma once

#include "game/core/app/ModelSlot.h"
#include "game/features/item/ItemTemplateInfo.h"

#include <array>

class RideSkillInfo;

// The containers in which an item can lie.
namespace CommonBagType {

enum : int {
    BAG_TYPE = 1,
    BAG_TYPE_STORE = 21,
    BAG_TYPE_MAIL = 31,
    BAG_TYPE_SALE = 41,
    BAG_TYPE_BOX = 51,
    BAG_TYPE_EQUIP = 61,
    BAG_TYPE_EQUIP_PARTNER = 62,
    BAG_TYPE_STWEAPON = 71,
    BAG_TYPE_STEQUIP = 81,
    BAG_TYPE_TJ_STEQUIP = 91
};

} // namespace CommonBagType

struct ItemInfoUpdateEvent {
    static constexpr std::string_view UPDATE = "update";
};

// Where an item lies.
struct PlaceHead {
    int64_t owner_id = 0; // the player, or a partner
    int bagType = 0;
    int place = 0;
    bool isExist = false; // false: the place is empty
};

// One item that somebody owns: a stack, or a piece of equipment.
class ItemInfo : public Model, public PlaceHead, public BaseAttributes {
public:
    // Makes an item that only serves to show a template.
    static Ref<ItemInfo> createVirtualItem(int templateId);
    // Returns the item as it would be with another template. An unknown template leaves the item's own.
    Ref<ItemInfo> cloneForPreview(int newTemplateId = 0) const;

    ItemTemplateInfo* getTemplate() const { return ItemTemplateList::getTemplate(templateId); }
    void updateInfo() { emit(ItemInfoUpdateEvent::UPDATE); }

    bool isInStall() const { return state == 3; }
    bool isInLock() const { return state == 5; }
    bool canOperate() const { return !isInStall() && !isInLock(); }

    // Without a template, the functions up to canGodCast() return false or 0.
    bool isEquip() const;
    // True for equipment that the player or partner on the role sheet can wear.
    bool isFitToEquip() const;
    // True when the player's career, sex and level fit the item.
    bool getCanUse() const;
    int getSellPrice() const;
    // Returns the highest strengthen level, including what god-casting adds.
    int max_strengthen_level() const;
    bool canGodCast() const;

    // Returns how many sockets hold a gem.
    int enchaseNum() const;
    // Returns the inlaid gems that have a template.
    std::vector<const ItemTemplateInfo*> gems() const;

    int64_t itemId = 0;
    int64_t userId = 0;
    int templateId = 0;
    int level = 0;
    int quality = 0;
    int strengthenLevel = 0;
    int soulLevel = 0;
    int godcastLevel = 0;
    bool is_godcast = false;
    bool isRebuild = false;
    int starLv = 0;
    int dipLv = 0;
    int count = 0;
    int sellCopper = 0;
    int stallSellPrice = 0;
    Date date;
    int state = 0;
    int maxEnchaseNum = 0;
    std::array<int, 7> enchase{}; // the sockets: −1 closed, 0 empty, else the template id of a gem
    int max_addiskill_num = 0;
    std::string AddiSkillBin;
    std::string PropBin;
    // Never none. An item from cloneForPreview() shares them with the original.
    std::shared_ptr<RandomProps> randomProps = std::make_shared<RandomProps>();
    RandomProps randomPropsPre; // of a polishing that isn't accepted yet
    int mapId = 0;
    int mapX = 0;
    int mapY = 0;
    ModelSlot<RideSkillInfo> rideSkillInfo;
};

// In some lists the index is the place, and empty places hold none.
using ItemList = std::vector<Ref<ItemInfo>>;
