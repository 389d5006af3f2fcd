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

// The piece that a feature view puts beneath a cell. An earlier one stays where it is.
class CellBackground {
public:
    CellBackground();
    ~CellBackground();

    // Gives the figure area that goes with it.
    Rect set(Container& cell, std::string_view bgClass, const Rect& rect, const Ref<DisplayObject>& display);
    void takeOff() const;
    void clear();

private:
    Ref<BaseMovieWrapper> piece_;
};

class BaseBgItemInfoCell : public BaseItemInfoCell {
public:
    using BaseItemInfoCell::BaseItemInfoCell;

    // `bgClass` is a BackgroundType. The picture is fitted anew; the pointer's area stays.
    void setBg(std::string_view bgClass, const Rect& rect, const Ref<DisplayObject>& display = nullptr,
               const std::optional<Rect>& figureBound = {});
    void dispose() override;

private:
    CellBackground background_;
};

// With a background, a lock picture and a drop-down button of its owner's.
class BaseBgCell : public BaseCell {
public:
    using BaseCell::BaseCell;

    // `bgClass` is a BackgroundType. The figure area counts from the next picture on; the pointer's area stays.
    void setBg(std::string_view bgClass, const Rect& rect, const Ref<DisplayObject>& display = nullptr,
               const std::optional<Rect>& figureBound = {});
    void clearBgPic() { background_.takeOff(); }

    // In the middle, over the picture, for which it waits.
    void setLock(const Ref<DisplayObject>& picture);
    void clearLockPic();

    // Beneath the figure area. A click calls with the cell's record.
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

// A kind of item on the cell frame, for rewards and drops. Its count and level show once the picture is in.
class ItemTemplateCell : public BaseCell {
public:
    ItemTemplateCell(int place, int count, bool addBg = true, int width = 41, int height = 41);
    ~ItemTemplateCell() override;

    int count() const { return count_; }
    // Shows from 2 on.
    void setCount(int count);
    // Until the next count.
    void setCountVisible(bool visible);
    // Shows the level of the record that it has now, or none.
    void setJinJie(bool on);

    void dispose() override;

    // The owner's.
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

// The same with more of the frame around the picture.
class ItemBgCell : public ItemTemplateCell {
public:
    // Every `bgType` has the cell frame.
    ItemBgCell(int place, int count, bool addBg = true, int width = 41, int height = 41, int /*bgType*/ = 1)
        : ItemTemplateCell(place, count, addBg, width, height)
    {
    }

protected:
    void initFigureBound() override { figureBound_ = {3, 3, area_.width - 5, area_.height - 5}; }
};
