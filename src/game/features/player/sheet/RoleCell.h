#pragma once

#include "game/core/service/input/DoubleClickManager.h"
#include "game/widgets/cell/itemCells.h"

namespace ui {
class LabelStyle;
}
class EquipStepButton;

// One place of equipment on the role sheet: the piece with its levels, a highlight at its highest strengthening, and
// a small button for each way to improve it. Equipment from the bag may be dropped on it.
class RoleCell : public BaseItemInfoCell, public IDoubleClick, public IAcceptDrag {
public:
    using ClickHandler = Callback<RoleCell&>;

    static const ui::LabelStyle& LABELTYPE();

    RoleCell(ClickHandler clickHandler, ClickHandler doubleClickHandler, const Rect& figureBound = DEFAULT_FIGURE);
    ~RoleCell() override;

    // Refreshes the cell, even when it already shows this item.
    void setItemInfo(const Ref<ItemInfo>& item) override;

    // Shows or hides a padlock.
    void setLockCell(bool lock);
    bool isLock() const;
    // While its buttons are hidden, the cell accepts no drop either.
    void setFuncBtnsVisible(bool visible);
    // Flashes once, which shows that the piece has been combined.
    void showMixEffect();

    void click() override;
    void doubleClick() override;
    // Only tells whether the cell accepts the drop: the cell of the bag sends the request.
    int dragDrop(DragData& data) override;
    int getSourceType() const override { return CellType::ROLECELL; }
    void dispose() override;

    int place = 0;
    int gemRefine = 0;                    // level, for the tip
    bool isOther = false;                 // belongs to another player: the tip compares with the own piece
    std::vector<Ref<ItemInfo>> equipList; // all that the owner wears

protected:
    void initChildren() override;
    void initEvent() override;
    void removeEvent() override;
    void showTipHandler(const PointerEvent* event) override;

private:
    void refresh();
    void addButtons();
    void removeButtons();
    void showHighlight(bool show);
    void highlightEnded();
    bool leadsToFurnace() const;
    std::string emptyTip() const;

    ClickHandler clickHandler_;
    ClickHandler doubleClickHandler_;
    Ref<ui::MAssetLabel> countLabel_; // none once disposed
    Ref<ui::MAssetLabel> levelLabel_;
    Ref<BaseSceneLoadEffect> highlight_;
    Ref<BitmapView> lockPic_;
    std::vector<Ref<EquipStepButton>> buttons_;
    bool funcBtnsVisible_ = true;
};
