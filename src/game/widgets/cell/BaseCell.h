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

// The part of a cell that feature views use.
struct ICell : IDragable {
    // Returns a row of a table, or nullptr.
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
    // Unlocks the cell and shows `info`. If `info` has the class, id and icon of the present record, that record stays.
    void setInfo(const ILayerInfo* info) override;
    bool locked() const { return locked_; }
    void setLocked(bool locked);
    BitmapView& pic() const { return *pic_; }

    void dragStart();
    int getSourceType() const override { return CellType::NONE; }
    Ref<DisplayObject> getDragImage() override;
    void dragStop(DragData&) override {}
    Value getSourceData() const override { return infoValue_; }
    // Subclasses that implement IAcceptDrag override this.
    virtual int dragDrop(DragData&) { return DragActionType::NONE; }

    void dispose() override;

protected:
    // --- In the order in which they run ---
    virtual void initFigureBound() {}
    virtual void initChildren();
    virtual void initEvent();
    // Loads the record's picture. Called only when there is a record.
    virtual void createContent();
    virtual void createPicComplete(const Ref<Bitmap>& data);
    // Fits `obj` into the figure area, each axis by itself: shrinks it where it is too large, else centres it.
    virtual void updateSize(DisplayObject& obj) const;
    virtual void updatePicGrayFilters();
    virtual int getQuality() const;
    virtual void updateLbLabel();
    // The event is nullptr when the cell was tapped.
    virtual void showTipHandler(const PointerEvent*) {}
    virtual void hideTipHandler(const PointerEvent*) {}
    virtual void removeEvent();
    void draw() override;
    void configUI() override;

    void loadPicture(const std::string& path);
    // Returns the record in the form that tips and drags carry.
    const Value& infoValue() const { return infoValue_; }
    Rect figureOnStage() const { return stageMatrix().apply(figureBound_); }
    // Shows a tip beside the figure area. Does nothing when `about` is empty.
    void showTip(const Value& about) const;
    static void hideTip();
    // Ends the drag, the menu and the tip of the thing that the cell holds. Subclasses call this before they replace or
    // remove it.
    void contentLeaves();
    // Makes a label with yellow digits for the bottom left of a cell of that height.
    static Ref<ui::MAssetLabel> makeLevelLabel(double cellHeight);

    Rect figureBound_;
    bool showLoading_;
    bool autoDisposeLoader_;     // for subclasses
    bool hasLoading_ = false;    // a picture is loading, and the animation may show
    Ref<Container> boundSprite_; // takes the pointer for the cell; keeps the size of the first figure area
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
