#pragma once

#include "game/widgets/skin/Component.h"

namespace skin {

// One row of a list. A feature's row finds its parts in configChildren and fills them when `data` is set.
class ListItemBase : public Container {
public:
    ListItemBase() { solid_ = true; }

    // Always told with "change".
    bool selected() const { return selected_; }
    void setSelected(bool selected);
    virtual Value data() const { return data_; }
    virtual void setData(Value data) { data_ = std::move(data); }
    // False: never the list's selection.
    virtual bool clickCanBeSelect() const { return true; }

    int index = 0; // written by the list

private:
    Value data_;
    bool selected_ = false;
};

// Rows in a grid, each built from the `item` of the list's node when it is added; fill it afterwards. One of them is
// the selection. Emits "change" when a click, handSelectItem or an item's own flag has changed that.
class List : public Collection {
public:
    static constexpr std::string_view ITEM_PREFIX = "item_";
    enum : int {
        ORIENTATION_COLUMN = 0, // fills rows, columnCount items in each
        ORIENTATION_ROW = 1     // fills columns, rowCount items in each
    };

    // Disposes them, while remove() hands an item back as it is. No event.
    void removeAllItem();
    void dispose() override;

    const std::vector<Ref<ListItemBase>>& itemList() const { return items_; }
    int itemsNum() const { return static_cast<int>(items_.size()); }
    void sort(const std::function<double(const ListItemBase&, const ListItemBase&)>& compare);

    // Writing it touches no item, and tells nobody.
    ListItemBase* selection() const { return selection_.get(); }
    void setSelection(ListItemBase* item) { selection_ = item; }
    void handSelectItem(ListItemBase* item, bool dispatch = true);
    void handSelectIndex(int index, bool dispatch = true);
    // Selecting an item leaves the others selected.
    bool isBatchSelectList = false;

    // These count from the next layout on.
    int horizontalGap = 3;
    int verticalGap = 3;
    int marginW = 0;
    int marginH = 0;
    int columnCount = 1;
    int rowCount = INT32_MAX;
    int orientation = ORIENTATION_COLUMN;
    // Lays out anew.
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
