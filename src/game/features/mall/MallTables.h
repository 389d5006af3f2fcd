#pragma once

#include "game/core/common/tables.h"

class ItemTemplateInfo;

// An item at a price.
struct ShopGoods {
    int id = 0;    // id that a purchase sends
    int state = 0; // 1 to 3 show a mark
    int templateId = 0;
    int payType = 0; // MoneyType
    int price = 0;   // of one piece
    int originalPrice = 0;

    ItemTemplateInfo* getTemplate() const;
    // These return the item's values, or 0 when its template is unknown.
    int categoryId() const;
    int needSex() const;
    int needCareer() const;

    // Returns "" when the player can pay for that many, else the text that tells what is short.
    std::string priceEnough(int count) const;
    // Tells whether the bag has room for that many. Only free places count, not stacks that could take more.
    bool bagHasEmpty(int count) const;
};

// Goods of the mall. Goods that are sold on several tabs have one row for each tab.
struct ShopTemplateInfo : ShopGoods {
    // Goods on this tab are for sale only while a discount runs for them.
    static constexpr int discountTab = 6;

    int type = 0;  // the tab
    int index = 0; // position in the tab
    int maxNumOnce = 0;

    std::string getPriceTypeString() const;
    bool canBuy() const;
};

// Goods of the modules' own shops.
struct ShopItemInfo : ShopGoods {
    void parseData(ByteReader& in);
    // Reads `payType` by a numbering of its own, while priceEnough() takes it for a MoneyType.
    std::string getPriceTypeString() const;
};

// The goods of the mall. Pointers to them stay valid for the whole game. Tabs are searched by ascending number; pages
// count from 0.
namespace ShopTemplateList {

using Goods = std::vector<const ShopTemplateInfo*>;

void parseData(ByteReader& in);
// Returns the goods by tab. A tab is in file order until getItems() or getItemsFit() has sorted it by `index`.
const std::map<int, Goods>& shopList();

Goods getItems(int pageSize, int page, int type);
// Leaves out goods for other careers or for the other sex. With both values 0 nothing is left out; a single 0 keeps
// only goods that need no career, or no sex.
Goods getItemsFit(int pageSize, int page, int type, int needCareer = 0, int needSex = 0);
// Counts the goods that getItemsFit() lists on all pages. With both values 0, however, only goods without needs count.
int getLenghFit(int type, int needCareer = 0, int needSex = 0);

const ShopTemplateInfo* getItemById(int id);
// Returns the goods with that item: the first that cost ingots, else the last; nullptr if the mall doesn't sell it.
const ShopTemplateInfo* getItem(int templateId);

// Finds goods by a part of the item's name. The result stays valid until the next search.
const Goods& search(std::string_view str);
Goods searchOnePage(int pageSize, int page);

} // namespace ShopTemplateList

namespace ShopType {

// Always returns "": shops have no names.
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

// Rows are found by item id. Of two rows for one item the later one counts.
namespace GroupBuyTemplateList {

void parseData(ByteReader& in);
const GroupBuyTemplateInfo* getTemplate(int id);

} // namespace GroupBuyTemplateList
