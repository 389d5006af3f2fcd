#pragma once

#include "game/widgets/cell/BaseCell.h"

namespace rt {
class TextField;
}

class BaseMovieWrapper;
class ItemInfo;
class ItemTemplateInfo;

// An item that somebody owns, with its own quality and tip.
class BaseItemInfoCell : public BaseCell {
public:
    explicit BaseItemInfoCell(const ILayerInfo* info = nullptr, bool showLoading = true, bool autoDisposeLoader = true,
                              int fillBg = -1, const Rect& figureBound = DEFAULT_FIGURE);
    ~BaseItemInfoCell() override;

    const Ref<ItemInfo>& itemInfo() const { return itemInfo_; }
    // Ends the drag and the menu of an item that leaves the cell. So don't empty the cell before an update of its item.
    virtual void setItemInfo(const Ref<ItemInfo>& item);

    Value getSourceData() const override;
    void dispose() override;

protected:
    int getQuality() const override;
    void showTipHandler(const PointerEvent* event) override;
    void hideTipHandler(const PointerEvent*) override { hideTip(); }

private:
    Ref<ItemInfo> itemInfo_;
};

using BaseCompareCell = BaseCell;
using BaseCompareItemInfoCell = BaseItemInfoCell;

// A background that a feature view puts beneath a cell's picture. set() doesn't remove an earlier background.
class CellBackground {
public:
    CellBackground();
    ~CellBackground();

    // Returns the figure area that fits the background.
    Rect set(Container& cell, std::string_view bgClass, const Rect& rect, const Ref<DisplayObject>& display);
    void takeOff() const;
    void clear();

private:
    Ref<BaseMovieWrapper> piece_;
};

class BaseBgItemInfoCell : public BaseItemInfoCell {
public:
    using BaseItemInfoCell::BaseItemInfoCell;

    // `bgClass` is a BackgroundType. Fits the present picture into the new figure area. The area that takes the pointer
    // stays as it was.
    void setBg(std::string_view bgClass, const Rect& rect, const Ref<DisplayObject>& display = nullptr,
               const std::optional<Rect>& figureBound = {});
    void dispose() override;

private:
    CellBackground background_;
};

// A cell to which its owner can add a background, a lock picture and a drop-down button.
class BaseBgCell : public BaseCell {
public:
    using BaseCell::BaseCell;

    // `bgClass` is a BackgroundType. The new figure area counts from the next picture on. The area that takes the
    // pointer stays as it was.
    void setBg(std::string_view bgClass, const Rect& rect, const Ref<DisplayObject>& display = nullptr,
               const std::optional<Rect>& figureBound = {});
    void clearBgPic() { background_.takeOff(); }

    // Shows `picture` in the middle of the cell, above the icon. While the icon is loading, the lock waits for it.
    void setLock(const Ref<DisplayObject>& picture);
    void clearLockPic();

    // Puts the button below the figure area. A click on it calls `callBack` with the cell's record.
    void addDropDownBtn(const Ref<DisplayObject>& btn, std::function<void(const ILayerInfo*)> callBack);
    void removeDropDownBtn();

    void dispose() override;

protected:
    void createPicComplete(const Ref<Bitmap>& data) override;

private:
    void dropDownClicked();

    CellBackground background_;
    Ref<DisplayObject> lock_;
    Ref<DisplayObject> dropDownBtn_;
    std::function<void(const ILayerInfo*)> callBack_;
};

// Shows an item template on the cell frame, for rewards and drops. The count and the level appear once the picture has
// loaded.
class ItemTemplateCell : public BaseCell {
public:
    ItemTemplateCell(int place, int count, bool addBg = true, int width = 41, int height = 41);
    ~ItemTemplateCell() override;

    int count() const { return count_; }
    // The count is visible from 2 on.
    void setCount(int count);
    // Lasts until the next setCount().
    void setCountVisible(bool visible);
    // Shows the level of the present item, or no level. A later setInfo() doesn't change the text.
    void setJinJie(bool on);

    void dispose() override;

    // These are for the owner. The cell doesn't use them.
    int place;
    int dropId = 0;
    const ItemTemplateInfo* itemTemplate = nullptr;

protected:
    void initChildren() override;
    virtual void initBackground();
    void createPicComplete(const Ref<Bitmap>& data) override;
    void showTipHandler(const PointerEvent*) override { showTip(infoValue()); }
    void hideTipHandler(const PointerEvent* event) override;

    const Rect area_;

private:
    int count_;
    bool addBg_;
    Ref<BaseMovieWrapper> bg_;
    Ref<TextField> countLabel_;
    Ref<ui::MAssetLabel> jinJieLabel_;
};

// An ItemTemplateCell that shows more of the frame around the picture.
class ItemBgCell : public ItemTemplateCell {
public:
    // `bgType` has no effect.
    ItemBgCell(int place, int count, bool addBg = true, int width = 41, int height = 41, int /*bgType*/ = 1)
        : ItemTemplateCell(place, count, addBg, width, height)
    {
    }

protected:
    void initFigureBound() override { figureBound_ = {3, 3, area_.width - 5, area_.height - 5}; }
};
