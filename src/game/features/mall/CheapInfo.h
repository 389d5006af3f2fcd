#pragma once

#include "game/core/bus/DataEvent.h"
#include "game/features/mall/MallEvents.h"
#include "game/features/mall/MallTables.h"

class PackageIn;

// An offer for a limited time. Its price is always in ingots.
class CheapItem : public Model {
public:
    void parseData(PackageIn& in);
    // Sets `maxCount` and emits COUNT_CHANGE if it has changed.
    void updateCount(int count);
    // Returns true for a discount and false for a feedback item.
    bool isDiscount() const { return type == 1; }

    int unique_id = 0;
    ShopTemplateInfo shopInfo; // `id` is the item's template id here
    int endTime = 0;
    int maxCount = 0; // pieces left
    int priority = 0;
    int type = 0;
};

// The offers that the server has sent. The lists are sorted by priority, the lowest number first.
class CheapInfo : public Model {
public:
    using Items = std::vector<Ref<CheapItem>>;

    void update(Items items);
    void updateFeedback(Items items);
    // removeItem() and updateItem() emit an event only for feedback items.
    void removeItem(int uniqueId);
    void updateItem(const Ref<CheapItem>& item);

    // Returns the first discount on that item, or nullptr.
    CheapItem* getItemShopId(int templateId) const;
    // Searches the discounts first, then the feedback items. Returns nullptr for an unknown id.
    CheapItem* getItemByUid(int uniqueId) const;

    Items cheapItems;
    Items feedbackItems;
};
