#pragma once

#include "game/core/bus/DataEvent.h"
#include "game/features/mall/MallEvents.h"
#include "game/features/mall/MallTables.h"

class PackageIn;

// An offer that runs for a time, always for ingots.
class CheapItem : public Model {
public:
    void parseData(PackageIn& in);
    // Announces a change.
    void updateCount(int count);
    // Else it is a feedback item.
    bool isDiscount() const { return type == 1; }

    int unique_id = 0;
    ShopTemplateInfo shopInfo; // its id is the item's
    int endTime = 0;
    int maxCount = 0; // pieces left
    int priority = 0;
    int type = 0;
};

// The offers that the server has told of, each list by ascending priority.
class CheapInfo : public Model {
public:
    using Items = std::vector<Ref<CheapItem>>;

    void update(Items items);
    void updateFeedback(Items items);
    // These two announce only what happens to feedback items.
    void removeItem(int uniqueId);
    void updateItem(const Ref<CheapItem>& item);

    // The first discount on that item.
    CheapItem* getItemShopId(int templateId) const;
    // Discounts first.
    CheapItem* getItemByUid(int uniqueId) const;

    Items cheapItems;
    Items feedbackItems;
};
