#pragma once

#include "game/core/bus/DataEvent.h"

class ItemTemplateInfo;

// Both on the StallInfo.
struct StallDealPanelEvents {
    // The new line of a log, or nothing for a new description.
    static constexpr std::string_view STALL_CONTENT_UPDATE = "stallContentUpdate";
    static constexpr std::string_view STALL_CLEAR_CONTENT = "stallClearContent";
    static constexpr std::string_view STALL_NAME_UPDATE = "stallNameUpdate";
};

struct StallGoodsPanelEvents {
    static constexpr std::string_view STALL_BUY_GOODS_UPDATE = "stallBuyGoodsUpdate"; // the item's template id
    static constexpr std::string_view STALL_DATA_COMPLETE = "stallDataComplete";      // the module's own
};

// An item that the stall's owner wants to buy.
class StallBuyCellInfo : public Model {
public:
    StallBuyCellInfo(int templateId, int price, int num) : templateId(templateId), price(price), num(num) {}
    ItemTemplateInfo* getTemplateById() const;

    int templateId;
    int price;
    int num; // still wanted
};

// Whom a line of a stall's logs is about.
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

    // The setters announce every write.
    const std::string& stallName() const { return name_; }
    void setStallName(std::string name);
    const std::string& stallContent() const { return content_; }
    void setStallContent(std::string content);

    // --- Wanted items. An id means the first one with it ---
    void addToBegBuyVector(const Ref<StallBuyCellInfo>& cell);
    StallBuyCellInfo* getBuyItemFromBegBuyVector(int templateId) const;
    // Announced also when there is none.
    void removeFromBegBuyVector(int templateId);
    // 0 removes it.
    void updateBegBuyVector(int templateId, int remainCount);
    // From the last to the first, each one announced.
    void clearBegBuyVector();

    // --- Logs ---
    void addToDealItemVector(const Ref<StallDealItemInfo>& line);
    void addToMessageItemVector(const Ref<StallMessageItemInfo>& line);
    void ClearDealItemVector() { dealItemVector.clear(); }
    void ClearMessageItemVector() { messageItemVector.clear(); }
    // Both, and announced.
    void clearContentVector();
    // Modules call it, and count on nothing being lost.
    void clearAllVector() {}

    // In the order of their adding.
    std::vector<Ref<StallBuyCellInfo>> begBuyInfoVector;
    std::vector<Ref<StallDealItemInfo>> dealItemVector;
    std::vector<Ref<StallMessageItemInfo>> messageItemVector;

private:
    std::string name_;
    std::string content_;
};
