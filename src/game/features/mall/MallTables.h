#pragma once

#include "game/core/common/tables.h"

class ItemTemplateInfo;

// An item at a price.
struct ShopGoods {
    int id = 0;    // what a purchase names
    int state = 0; // 1 to 3 have a mark
    int templateId = 0;
    int payType = 0; // MoneyType
    int price = 0;   // of one piece
    int originalPrice = 0;

    ItemTemplateInfo* getTemplate() const;
    // Those of the item; 0 without it.
    int categoryId() const;
    int needSex() const;
    int needCareer() const;

    // "" when the player can pay, else what is short.
    std::string priceEnough(int count) const;
    // In free places alone: begun stacks don't count.
    bool bagHasEmpty(int count) const;
};

// A row of the mall, once for each tab that sells it.
struct ShopTemplateInfo : ShopGoods {
    // Its goods are for sale only while a discount runs for them.
    static constexpr int discountTab = 6;

    int type = 0;  // the tab
    int index = 0; // the order within it
    int maxNumOnce = 0;

    std::string getPriceTypeString() const;
    bool canBuy() const;
};

// Goods of the modules' own shops.
struct ShopItemInfo : ShopGoods {
    void parseData(ByteReader& in);
    // It numbers the currencies in its own way, while priceEnough reads MoneyType.
    std::string getPriceTypeString() const;
};

// Every row is kept, and lasts for the game. Tabs are visited by ascending number; pages count from 0.
namespace ShopTemplateList {

using Goods = std::vector<const ShopTemplateInfo*>;

void parseData(ByteReader& in);
// The held lists by tab: in file order until the tab has been listed.
const std::map<int, Goods>& shopList();

Goods getItems(int pageSize, int page, int type);
// With both 0 nothing is left out. Otherwise a 0 keeps only the items that need nothing there.
Goods getItemsFit(int pageSize, int page, int type, int needCareer = 0, int needSex = 0);
// Here two 0s filter too.
int getLenghFit(int type, int needCareer = 0, int needSex = 0);

const ShopTemplateInfo* getItemById(int id);
// What sells that item: the first row for ingots, else the last one.
const ShopTemplateInfo* getItem(int templateId);

// By a part of the item's name. The result is held until the next search.
const Goods& search(std::string_view str);
Goods searchOnePage(int pageSize, int page);

} // namespace ShopTemplateList

namespace ShopType {

// No shop has one.
inline std::string getShopNameByType(int /*type*/)
{
    return {};
}

} // namespace ShopType

// An item that gets cheaper the more players buy it.
struct GroupBuyTemplateInfo {
    struct Tier {
        int needPeople = 0;
        int discount = 0;
    };

    int itemID = 0;
    int price = 0;
    int maxCount = 0;
    std::map<int, int> saleOff; // discount by number of people

    void loadData(ByteReader& row);
    std::vector<Tier> saleOffAfterSort() const;
};

// By item; a later row replaces.
namespace GroupBuyTemplateList {

void parseData(ByteReader& in);
const GroupBuyTemplateInfo* getTemplate(int id);

} // namespace GroupBuyTemplateList
