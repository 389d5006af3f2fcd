/*
 * Holds the goods of the mall and of group buying, and answers what a tab lists, what fits a
 * player and whether goods can be bought, paid for and stored. ShopTemplateList::parseData() puts
 * the goods into `rows`, while the tabs and the latest search result only point to them, so rows
 * must not be moved or erased while those pointers exist. Names, needs and stack sizes aren't
 * copied into the goods but looked up in the item templates at each call. searchOnePage() pages
 * through whatever the last search() found.
 */
#include "game/features/mall/MallTables.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalData.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"
#include "game/core/common/types/MoneyType.h"
#include "game/core/service/LanguageManager.h"
#include "game/features/item/BagInfo.h"
#include "game/features/mall/CheapInfo.h"
#include "game/features/mall/MoneyChecker.h"
#include "runtime/base/lists.h"

#include <deque>

// --- Goods ---

ItemTemplateInfo* ShopGoods::getTemplate() const
{
    return ItemTemplateList::getTemplate(templateId);
}

int ShopGoods::categoryId() const
{
    const auto* item = getTemplate();
    return item ? item->categoryId : 0;
}

// An unknown template gives the same 0 as an item for both sexes. Code that must tell them apart
// has to check getTemplate(), as fits() does.
int ShopGoods::needSex() const
{
    const auto* item = getTemplate();
    return item ? item->needSex : 0;
}

int ShopGoods::needCareer() const
{
    const auto* item = getTemplate();
    return item ? item->needCareer : 0;
}

std::string ShopGoods::priceEnough(int count) const
{
    return MoneyChecker::priceEnough(count, price, payType);
}

bool ShopGoods::bagHasEmpty(int count) const
{
    // The places are held in 64 bits so that the product can't overflow an int. Two free places
    // and stacks of 99 have room for 198 pieces. An unknown template or a stack size below 1
    // counts as one piece for each place. A full bag fails even for a count of 0.
    const int64_t places = game().bagInfo->getRestNum();
    const auto* item = getTemplate();
    const int stack = item ? std::max(item->maxCount, 1) : 1;
    return places > 0 && places * stack >= count;
}

std::string ShopTemplateInfo::getPriceTypeString() const
{
    switch (payType) {
    case MoneyType::USER_COPPER:
        return LanguageManager::getWord("tarne.elementInfo.copper");
    case MoneyType::USER_YB:
        return LanguageManager::getWord("qorv.common.yuanBao2");
    case MoneyType::USER_LJ:
        return LanguageManager::getWord("tarne.elementInfo.giftMoney");
    default:
        return {};
    }
}

bool ShopTemplateInfo::canBuy() const
{
    // Goods on other tabs pass without a look at the discounts. On the discount tab a discount
    // must exist for the item, and its maxCount must be at least 1.
    if (type != discountTab) return true;
    const auto* discount = game().cheapInfo->getItemShopId(templateId);
    return discount && discount->maxCount >= 1;
}

void ShopItemInfo::parseData(ByteReader& in)
{
    // The reads follow the order of the columns. Here the price comes before the original price;
    // in the mall's table it is the other way round.
    id = in.i32();
    state = in.i8();
    templateId = in.i32();
    payType = in.i8();
    price = in.i32();
    originalPrice = in.i32();
}

std::string ShopItemInfo::getPriceTypeString() const
{
    // The position in this list is the payType, from 0 to 8, so the order matters. Values outside
    // it, such as -1 or 9, give an empty text.
    constexpr std::string_view words[]{"qorv.common.copper2",    "qorv.common.yuanBao2",    "qorv.common.bindYuanBao2",
                                       "qorv.common.copper2",    "qorv.common.bindCopper2", "qorv.common.liftExp3",
                                       "qorv.common.honorValue", "qorv.common.credit",      "qorv.common.contribute"};
    return payType >= 0 && payType < std::ssize(words) ? LanguageManager::getWord(words[payType]) : "";
}

// --- The mall ---

namespace {

struct Mall {
    std::deque<ShopTemplateInfo> rows; // a deque, because the tabs point to the rows
    std::map<int, ShopTemplateList::Goods> tabs;
    // The result of the latest search, kept because search() returns a reference to it.
    ShopTemplateList::Goods found;
};
PerGame<Mall> mall;

bool fits(const ShopTemplateInfo& goods, int career, int sex)
{
    // Goods whose item is unknown never fit. A need of 0 fits everybody; a need of 2 fits only the
    // value 2, so a caller who passes 0 gets only goods without that need.
    const auto* item = goods.getTemplate();
    return item && (item->needCareer == 0 || item->needCareer == career)
           && (item->needSex == 0 || item->needSex == sex);
}

bool isSearched(int tab)
{
    // Tabs 0 and 50 are never searched, and the discount tab only when the configuration switches
    // it on.
    return tab != 0 && tab != 50 && (tab != ShopTemplateInfo::discountTab || CommonConfig::SHOP_TEMP_BTN);
}

} // namespace

void ShopTemplateList::parseData(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        ShopTemplateInfo goods;
        goods.id = row.i32();
        // The tabs stand between the two ids in the row, so they must be read here although they
        // are used only at the end.
        const auto tabs = intList(row.text());
        goods.templateId = row.i32();
        goods.state = row.i8();
        goods.payType = row.i8();
        goods.originalPrice = row.i32();
        goods.price = row.i32();
        goods.index = row.i32();
        goods.maxNumOnce = row.i32();
        // A row with the tabs 1 and 3 becomes two goods that differ only in `type`; a row without
        // tabs isn't stored. A deque leaves its elements in place when it grows at the end, so the
        // stored pointers stay valid.
        for (const int tab : tabs) {
            goods.type = tab;
            mall->tabs[tab].push_back(&mall->rows.emplace_back(goods));
        }
    });
}

const std::map<int, ShopTemplateList::Goods>& ShopTemplateList::shopList()
{
    return mall->tabs;
}

ShopTemplateList::Goods ShopTemplateList::getItems(int pageSize, int page, int type)
{
    // Without needs nothing is filtered, so goods whose item is unknown are listed too.
    return getItemsFit(pageSize, page, type);
}

ShopTemplateList::Goods ShopTemplateList::getItemsFit(int pageSize, int page, int type, int needCareer, int needSex)
{
    // Looks the tab up with find(), because operator[] would add an empty tab for an unknown type.
    const auto tab = mall->tabs.find(type);
    if (tab == mall->tabs.end()) return {};
    // Sorts the stored tab itself, then filters a copy, so that the tab loses no goods. Filtering
    // comes before paging: with a page size of 8, page 1 holds the ninth to sixteenth goods that
    // fit.
    sortBy(tab->second, asc(&ShopTemplateInfo::index));
    Goods listed = tab->second;
    if (needCareer != 0 || needSex != 0)
        std::erase_if(listed, [&](const auto* goods) { return !fits(*goods, needCareer, needSex); });
    return pageOf(listed, pageSize, page);
}

int ShopTemplateList::getLenghFit(int type, int needCareer, int needSex)
{
    return static_cast<int>(std::ranges::count_if(
        mall->rows, [&](const auto& goods) { return goods.type == type && fits(goods, needCareer, needSex); }));
}

const ShopTemplateInfo* ShopTemplateList::getItemById(int id)
{
    // Goods on several tabs share one id. The first row is found, so its `type` is the first tab
    // of that row.
    return firstWith(mall->rows, &ShopTemplateInfo::id, id);
}

const ShopTemplateInfo* ShopTemplateList::getItem(int templateId)
{
    // Goods for copper on tab 1 and for ingots on tab 3 give those on tab 3 at once. Without a
    // price in ingots, each match replaces the one before, so the highest tab wins.
    const ShopTemplateInfo* last = nullptr;
    for (const auto& [type, tab] : mall->tabs)
        for (const auto* goods : tab) {
            if (goods->templateId != templateId) continue;
            if (goods->payType == MoneyType::USER_YB) return goods;
            last = goods;
        }
    return last;
}

const ShopTemplateList::Goods& ShopTemplateList::search(std::string_view str)
{
    // Reuses the same list, so a result returned earlier changes here. The comparison is
    // case-sensitive, an empty text matches every known item, and goods on two searched tabs are
    // found twice.
    mall->found.clear();
    for (const auto& [type, tab] : mall->tabs) {
        if (!isSearched(type)) continue;
        for (const auto* goods : tab)
            if (const auto* item = goods->getTemplate(); item && item->name().find(str) != std::string::npos)
                mall->found.push_back(goods);
    }
    return mall->found;
}

ShopTemplateList::Goods ShopTemplateList::searchOnePage(int pageSize, int page)
{
    return pageOf(mall->found, pageSize, page);
}

// --- Buying in groups ---

void GroupBuyTemplateInfo::loadData(ByteReader& row)
{
    itemID = row.i32();
    price = row.i32();
    maxCount = row.i32();
    // If a number of people occurs twice, the later discount replaces the earlier one.
    for (const auto& [people, discount] : intPairs(row.text())) saleOff[people] = discount;
}

std::vector<GroupBuyTemplateInfo::Tier> GroupBuyTemplateInfo::saleOffAfterSort() const
{
    // Needs no sorting of its own, since a map runs through its keys in ascending order: tiers for
    // 50 and 10 people come out as 10, 50.
    std::vector<Tier> tiers;
    tiers.reserve(saleOff.size());
    for (const auto& [people, discount] : saleOff) tiers.push_back({.needPeople = people, .discount = discount});
    return tiers;
}

namespace {

PerGame<Table<int, GroupBuyTemplateInfo>> groupBuys;

} // namespace

void GroupBuyTemplateList::parseData(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        GroupBuyTemplateInfo goods;
        goods.loadData(row);
        groupBuys->add(goods.itemID, goods);
    });
}

const GroupBuyTemplateInfo* GroupBuyTemplateList::getTemplate(int id)
{
    return groupBuys->find(id);
}
