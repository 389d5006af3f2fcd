#pragma once

#include "game/widgets/skin/Component.h"

namespace skin {

// One row of a list. A feature's row finds its parts in configChildren and fills them when `data` is set.
class ListItemBase : public Container {
public:
    ListItemBase() { solid_ = true; }

    // setSelected() emits "change" each time, even when nothing changes.
    bool selected() const { return selected_; }
    void setSelected(bool selected);
    virtual Value data() const { return data_; }
    virtual void setData(Value data) { data_ = std::move(data); }
    // Returns false for a row that can never become the list's selection.
    virtual bool clickCanBeSelect() const { return true; }

    int index = 0; // written by the list

private:
    Value data_;
    bool selected_ = false;
};

// Rows in a grid. Each is built from the `item` of the list's node when it is added, so fill it afterwards. One row is
// the selection. Emits "change" when a click, handSelectItem() or a row's own setSelected() has selected another one.
class List : public Collection {
public:
    static constexpr std::string_view ITEM_PREFIX = "item_";
    enum : int {
        ORIENTATION_COLUMN = 0, // fills rows, columnCount items in each
        ORIENTATION_ROW = 1     // fills columns, rowCount items in each
    };

    // Disposes all rows, without an event. To get a row back undisposed, use remove().
    void removeAllItem();
    void dispose() override;

    const std::vector<Ref<ListItemBase>>& itemList() const { return items_; }
    int itemsNum() const { return static_cast<int>(items_.size()); }
    void sort(const std::function<double(const ListItemBase&, const ListItemBase&)>& compare);

    // setSelection() only stores the row: it doesn't call setSelected() and emits no event.
    ListItemBase* selection() const { return selection_.get(); }
    void setSelection(ListItemBase* item) { selection_ = item; }
    void handSelectItem(ListItemBase* item, bool dispatch = true);
    void handSelectIndex(int index, bool dispatch = true);
    // Selecting an item leaves the others selected.
    bool isBatchSelectList = false;

    // Changes to these fields count from the next update() on.
    int horizontalGap = 3;
    int verticalGap = 3;
    int marginW = 0;
    int marginH = 0;
    int columnCount = 1;
    int rowCount = INT32_MAX;
    int orientation = ORIENTATION_COLUMN;
    // Lays out the rows again.
    void update();

protected:
    void buildChildren(const Node& node) override;
    void joined(DisplayObject* child) override;
    void left(DisplayObject* child) override;

private:
    void clicked(Event& event);
    void flagged(Event& event);

    NodeRef itemSkin_;
    std::vector<Ref<ListItemBase>> items_;
    Ref<ListItemBase> selection_;
};

} // namespace skin
