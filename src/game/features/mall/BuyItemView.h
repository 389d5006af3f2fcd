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

// A row of the quick-buy panel: an item, its price and a count. It shows the discounted price while a discount runs.
class BuyItemView : public Container, public virtual IDispose {
public:
    static constexpr int WIDTH = 280;
    static constexpr int HEIGHT = 78; // without a tip

    static bool canBuy(const ShopTemplateInfo* shopItem) { return shopItem && shopItem->canBuy(); }

    // An item that isn't for sale gives an empty row. The row grows beyond `height` when its tip is long.
    BuyItemView(int templateId, int storeType, std::string tip, int height = HEIGHT);
    ~BuyItemView() override;
    void init() override;
    void dispose() override;

    // Returns the count that the player has entered; 0 in an empty row.
    int value() const;
    // Returns the goods that are shown, or nullptr in an empty row.
    const ShopTemplateInfo* shopItem() const { return cheapItem_ ? &cheapItem_->shopInfo : mallItem_; }
    // Returns the discount that is shown, or nullptr.
    CheapItem* cheapItem() const { return cheapItem_.get(); }
    // Returns the mall's tab for the goods, or −1 in an empty row.
    int type() const { return shopItem() ? shopItem()->type : -1; }
    using Container::type; // the inherited type() is for keyboard input
    int rowHeight() const { return height_; }
    static int getSourceType() { return CellType::STORECELL; }

    const int storeType;
    int maxValue = -1; // highest count while no discount is shown; −1: no limit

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
