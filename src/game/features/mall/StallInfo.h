#pragma once

#include "game/core/bus/DataEvent.h"

class ItemTemplateInfo;

// StallInfo emits these events and those of StallGoodsPanelEvents.
struct StallDealPanelEvents {
    // Carries the new entry of a log, or nothing when the description has changed.
    static constexpr std::string_view STALL_CONTENT_UPDATE = "stallContentUpdate";
    static constexpr std::string_view STALL_CLEAR_CONTENT = "stallClearContent";
    static constexpr std::string_view STALL_NAME_UPDATE = "stallNameUpdate";
};

struct StallGoodsPanelEvents {
    static constexpr std::string_view STALL_BUY_GOODS_UPDATE = "stallBuyGoodsUpdate"; // carries the template id
    static constexpr std::string_view STALL_DATA_COMPLETE = "stallDataComplete";      // used by the module only
};

// An item that the stall's owner wants to buy.
class StallBuyCellInfo : public Model {
public:
    StallBuyCellInfo(int templateId, int price, int num) : templateId(templateId), price(price), num(num) {}
    ItemTemplateInfo* getTemplateById() const;

    int templateId;
    int price;
    int num; // pieces still wanted
};

// The visitor whom an entry of a stall's logs is about.
struct StallVisitor {
    int serverId = 0;
    int64_t userId = 0;
    std::string nick;
};

class StallDealItemInfo : public Object, public StallVisitor {
public:
    Date dealTime;
    int isBuyOrSaleTag = 0;
    std::string itemName;
    int itemCount = 0;
};

class StallMessageItemInfo : public Object, public StallVisitor {
public:
    Date messageTime;
    std::string messageContent;
};

// A player's own shop. The module that shows it makes and fills it.
class StallInfo : public Model {
public:
    static constexpr int PAGE_SIZE = 18;
    static constexpr int STALL_PAGE_SIZE = 18;

    // The setters emit an event at every call.
    const std::string& stallName() const { return name_; }
    void setStallName(std::string name);
    const std::string& stallContent() const { return content_; }
    void setStallContent(std::string content);

    // --- Wanted items. A template id stands for the first item that has it. ---
    void addToBegBuyVector(const Ref<StallBuyCellInfo>& cell);
    StallBuyCellInfo* getBuyItemFromBegBuyVector(int templateId) const;
    // Emits an event also when there is no such item.
    void removeFromBegBuyVector(int templateId);
    // Sets how many pieces are still wanted; 0 removes the item. Tells the player when the stall doesn't want such an
    // item.
    void updateBegBuyVector(int templateId, int remainCount);
    // Removes the items from the last to the first and emits an event for each.
    void clearBegBuyVector();

    // --- Logs ---
    void addToDealItemVector(const Ref<StallDealItemInfo>& line);
    void addToMessageItemVector(const Ref<StallMessageItemInfo>& line);
    void ClearDealItemVector() { dealItemVector.clear(); }
    void ClearMessageItemVector() { messageItemVector.clear(); }
    // Clears both logs and emits STALL_CLEAR_CONTENT.
    void clearContentVector();
    // Does nothing. Modules call it and rely on the lists being kept.
    void clearAllVector() {}

    // The lists are in the order in which their entries were added.
    std::vector<Ref<StallBuyCellInfo>> begBuyInfoVector;
    std::vector<Ref<StallDealItemInfo>> dealItemVector;
    std::vector<Ref<StallMessageItemInfo>> messageItemVector;

private:
    std::string name_;
    std::string content_;
};
