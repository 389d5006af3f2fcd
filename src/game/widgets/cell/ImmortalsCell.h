#pragma once

#include "game/core/service/input/DoubleClickManager.h"
#include "game/widgets/cell/BaseCell.h"

class StweaponItem;

// Shows an immortal weapon or the template of one, never in grey. The owner hands the cell's clicks to
// DoubleClickManager, which calls click() or doubleClick().
class ImmortalsCell : public BaseCell, public IDoubleClick {
public:
    using Clicked = Callback<ImmortalsCell&>;

    explicit ImmortalsCell(const Rect& figure = DEFAULT_FIGURE, Clicked click = {}, Clicked doubleClick = {});
    ~ImmortalsCell() override;

    const Ref<StweaponItem>& itemInfo() const { return itemInfo_; }
    void setItemInfo(const Ref<StweaponItem>& item);

    void click() override { clickHandler_(*this); }
    void doubleClick() override { doubleClickHandler_(*this); }
    void dispose() override;

protected:
    void createContent() override;
    void updatePicGrayFilters() override;
    void showTipHandler(const PointerEvent* event) override;
    void hideTipHandler(const PointerEvent*) override { hideTip(); }

    Clicked clickHandler_;
    Clicked doubleClickHandler_;

private:
    Ref<StweaponItem> itemInfo_;
};
