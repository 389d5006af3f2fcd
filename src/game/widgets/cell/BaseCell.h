#pragma once

#include "game/core/common/contracts.h"
#include "game/core/common/types/DragActionType.h"
#include "game/core/loader/PictureRef.h"
#include "game/widgets/cell/CellType.h"
#include "game/widgets/cell/drag.h"
#include "game/widgets/ui/MSprite.h"
#include "runtime/display/Bitmap.h"
#include "runtime/input/events.h"

namespace ui {
class MAssetLabel;
}

class BaseSceneLoadEffect;
class CellTouchLayer;

// How feature views see a cell.
struct ICell : IDragable {
    // A row of a table, or none.
    virtual const ILayerInfo* info() const = 0;
    virtual void setInfo(const ILayerInfo* info) = 0;
};

// The icon of an item, a skill, a buff or a weapon: fitted into its figure area, in the glow of its quality, grey while
// it is locked. Sends "cellChange" when it shows something else.
//
// A subclass builds its parts in initChildren(): a picture may arrive before init() has ended.
class BaseCell : public ui::MSprite, public ICell {
public:
    static constexpr Rect DEFAULT_FIGURE{2, 2, 40, 40};
    static constexpr int LOADING_SIZE = 39; // of the animation that shows while a picture is awaited

    // `fillBg` is the colour behind the picture, −1 for none.
    explicit BaseCell(const ILayerInfo* info = nullptr, bool showLoading = true, bool autoDisposeLoader = true,
                      int fillBg = -1, const Rect& figureBound = DEFAULT_FIGURE);
    ~BaseCell() override;
    void init() override;

    const ILayerInfo* info() const override { return info_; }
    // Unlocks. For a record of the same class, id and icon the shown one stays.
    void setInfo(const ILayerInfo* info) override;
    bool locked() const { return locked_; }
    void setLocked(bool locked);
    BitmapView& pic() const { return *pic_; }

    void dragStart();
    int getSourceType() const override { return CellType::NONE; }
    Ref<DisplayObject> getDragImage() override;
    void dragStop(DragData&) override {}
    Value getSourceData() const override { return infoValue_; }
    // For subclasses that are an IAcceptDrag.
    virtual int dragDrop(DragData&) { return DragActionType::NONE; }

    void dispose() override;

protected:
    // --- In the order in which they run ---
    virtual void initFigureBound() {}
    virtual void initChildren();
    virtual void initEvent();
    // There is a record: asks for its picture.
    virtual void createContent();
    virtual void createPicComplete(const Ref<Bitmap>& data);
    // Each axis by itself: what is too large is narrowed, what isn't is centred.
    virtual void updateSize(DisplayObject& obj) const;
    virtual void updatePicGrayFilters();
    virtual int getQuality() const;
    virtual void updateLbLabel();
    // A tap brings no event.
    virtual void showTipHandler(const PointerEvent*) {}
    virtual void hideTipHandler(const PointerEvent*) {}
    virtual void removeEvent();
    void draw() override;
    void configUI() override;

    void loadPicture(const std::string& path);
    // The record as tips and drags carry it.
    const Value& infoValue() const { return infoValue_; }
    Rect figureOnStage() const { return stageMatrix().apply(figureBound_); }
    // Beside the figure area. Nothing shows for nothing.
    void showTip(const Value& about) const;
    static void hideTip();
    // Before another thing takes the place of the one that it holds, or none: ends its drag, its menu and its tip.
    void contentLeaves();
    // Yellow digits, at the bottom left of a cell that high.
    static Ref<ui::MAssetLabel> makeLevelLabel(double cellHeight);

    Rect figureBound_;
    bool showLoading_;
    bool autoDisposeLoader_;     // for subclasses
    bool hasLoading_ = false;    // a picture is awaited, with the animation
    Ref<Container> boundSprite_; // takes the pointer for the cell, in its first figure area
    Ref<BitmapView> pic_;
    Ref<BitmapView> levelPic_; // subclasses fill and show it
    Ref<ui::MAssetLabel> lbLabel_;

private:
    friend class CellTouchLayer;

    void clearPic();
    void createLoading();
    void clearLoading();
    void drawFill();
    void pointerCame(PointerEvent& event);
    void pointerWent(PointerEvent& event);
    void leftStage();
    void hideOwnTip() const;

    const ILayerInfo* info_;
    Value infoValue_ = nullptr;
    PictureRef picture_;
    Ref<BaseSceneLoadEffect> loadingAsset_;
    Ref<Shape> bgShape_;
    Ref<CellTouchLayer> touch_;
    int fillBg_;
    bool locked_ = false;
    bool hovered_ = false;
    bool disposed_ = false;
};
