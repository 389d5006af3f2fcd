#pragma once

#include "game/features/mall/CheapInfo.h"
#include "game/widgets/cell/CellType.h"
#include "runtime/display/Container.h"

namespace rt {
class BitmapView;
}
namespace ui {
class MAssetLabel;
class NumberBar;
} // namespace ui

class ItemTemplateCell;

// A row of the quick-buy panel: an item, its price and a count. While a discount runs for the item it shows that.
class BuyItemView : public Container, public virtual IDispose {
public:
    static constexpr int WIDTH = 280;
    static constexpr int HEIGHT = 78; // without a tip

    static bool canBuy(const ShopTemplateInfo* shopItem) { return shopItem && shopItem->canBuy(); }

    // It stays empty for an item that isn't for sale. A long tip makes it higher than asked for.
    BuyItemView(int templateId, int storeType, std::string tip, int height = HEIGHT);
    ~BuyItemView() override;
    void init() override;
    void dispose() override;

    // The count.
    int value() const;
    // The goods shown; none in an empty row.
    const ShopTemplateInfo* shopItem() const { return cheapItem_ ? &cheapItem_->shopInfo : mallItem_; }
    // The discount shown, or none.
    CheapItem* cheapItem() const { return cheapItem_.get(); }
    // The tab of the goods, −1 without them.
    int type() const { return shopItem() ? shopItem()->type : -1; }
    using Container::type; // keyboard input, which only shares the name
    int rowHeight() const { return height_; }
    static int getSourceType() { return CellType::STORECELL; }

    const int storeType;
    int maxValue = -1; // of the count, while no discount is shown; −1 is none

private:
    void build(const ItemTemplateInfo& item);
    void addTip();
    void refreshDiscount();
    void showGoods();
    void limitCount();

    int templateId_;
    std::string tip_;
    int height_;
    const ShopTemplateInfo* mallItem_ = nullptr;
    Ref<CheapItem> cheapItem_;

    Ref<ItemTemplateCell> cell_;
    Ref<ui::MAssetLabel> price_;
    Ref<BitmapView> currency_;
    Ref<BitmapView> stateMark_;
    Ref<ui::NumberBar> count_;
};
