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

    // Looks at the item anew, also when it is the one that shows.
    void setItemInfo(const Ref<ItemInfo>& item) override;

    // Shows a padlock.
    void setLockCell(bool lock);
    bool isLock() const;
    // Without its buttons it takes no drop either.
    void setFuncBtnsVisible(bool visible);
    // Flashes once: the piece has been combined.
    void showMixEffect();

    void click() override;
    void doubleClick() override;
    // It only answers: the cell of the bag sends the request.
    int dragDrop(DragData& data) override;
    int getSourceType() const override { return CellType::ROLECELL; }
    void dispose() override;

    int place = 0;
    int gemRefine = 0;                    // level, for the tip
    bool isOther = false;                 // of another player: the tip compares with the own piece
    std::vector<Ref<ItemInfo>> equipList; // the owner's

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
