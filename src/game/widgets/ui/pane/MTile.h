#pragma once

#include "game/core/common/Held.h"
#include "game/widgets/ui/button/MAssetButton.h"
#include "game/widgets/ui/pane/MScrollPanel.h"

namespace ui {

// A scrolling grid of cells of one size, row by row. Items show with the next draw; their own sizes don't count.
class MTile : public ContentPane {
public:
    using Items = std::vector<Ref<DisplayObject>>;

    // A property of the items, compared as a text unless it is numeric.
    struct SortField {
        std::string name;
        bool numeric = false;
        bool descending = false;
        bool caseInsensitive = false;
    };

    // `reverseWidth`: each row fills from the right, and leaves the first column's room empty.
    MTile(double itemWidth, double itemHeight, int columns = 1, bool reverseWidth = false);

    Control& container() const { return *container_; }

    double itemWidth() const { return itemWidth_; }
    void setItemWidth(double width) { setMeasure(itemWidth_, width); }
    double itemHeight() const { return itemHeight_; }
    void setItemHeight(double height) { setMeasure(itemHeight_, height); }
    int columns() const { return columns_; }
    void setColumns(int columns);
    double marginWidth() const { return marginWidth_; }
    void setMarginWidth(double width) { setMeasure(marginWidth_, width); }
    double marginHeight() const { return marginHeight_; }
    void setMarginHeight(double height) { setMeasure(marginHeight_, height); }
    double itemGapW() const { return itemGapW_; }
    void setItemGapW(double gap) { setMeasure(itemGapW_, gap); }
    double itemGapH() const { return itemGapH_; }
    void setItemGapH(double gap) { setMeasure(itemGapH_, gap); }

    // All these sizes include the gap behind the last cell.
    int getRows() const { return (getItemCount() + columns_ - 1) / columns_; }
    double getRowHeight() const { return itemHeight_ + itemGapH_; }
    double getColumnWidth() const { return itemWidth_ + itemGapW_; }
    double getContentHeight() const { return getRows() * getRowHeight(); }
    double getContentWidth() const { return columns_ * getColumnWidth(); }
    double getHeight() const { return getContentHeight() + 2 * marginHeight_; }
    double getWidth() const { return getContentWidth() + 2 * marginWidth_; }

    // A click selects nothing: the owner calls setSelectedItem().
    ISelectable* selectedItem() const { return selected_.get(); }
    void setSelectedItem(ISelectable* item);

    const Items& getItems() const { return items_; }
    int getItemCount() const { return static_cast<int>(items_.size()); }
    DisplayObject* getItemAt(int index) const;
    DisplayObject* getItemByProperty(std::string_view name, const Value& value) const;
    bool containItem(const DisplayObject* item) const;

    // An item that shows already is ignored. A negative index counts from the end.
    void appendItem(const Ref<DisplayObject>& item) { appendItemAt(item, getItemCount()); }
    void appendItemAt(const Ref<DisplayObject>& item, int index);
    void removeItem(DisplayObject* item);
    void removeItemAt(int index) { removeItem(getItemAt(index)); }
    void clearItems();
    void disposeItems();
    // The first field counts most.
    void sortOn(const std::vector<SortField>& fields);
    // Moves the first item whose property `name` has that value. `index` is its place among the other items.
    void moveItemTo(std::string_view name, const Value& value, int index);

protected:
    void draw() override;
    void drawLayout() override;
    virtual void drawChildren();
    virtual void drawMouseWheelOverLay();

private:
    void setMeasure(double& measure, double value);
    void insert(const Ref<DisplayObject>& item, int index);

    double itemWidth_;
    double itemHeight_;
    int columns_;
    bool reversed_;
    double marginWidth_ = 0;
    double marginHeight_ = 0;
    double itemGapW_ = 2;
    double itemGapH_ = 2;
    Items items_;
    Held<ISelectable> selected_;
};

} // namespace ui
