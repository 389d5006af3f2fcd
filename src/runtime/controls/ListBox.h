#pragma once

#include "runtime/base/Value.h"
#include "runtime/controls/ScrollPane.h"

namespace rt {

struct ListItem {
    std::string label;
    Value data;
};

// One line of a list. Pictures: "row", "selectedRow".
class RowView : public Pressable {
public:
    // The place of the row's item in the list; −1 while the row shows none.
    int index() const { return index_; }
    virtual void show(int index, const ListItem& item, bool selected);
    void clear();
    TextField& textField() const { return *field_; }

    static ControlClass& classStyles();
    const ControlClass& styleClass() const override { return classStyles(); }

protected:
    void configUI() override;
    void draw() override;

private:
    Ref<Skin> background_;
    Ref<TextField> field_;
    int index_ = -1;
    bool selected_ = false;
};

// Lines of text, one of which can be selected. The user's choice emits "change". The list has only as many rows as fit
// into its view.
class ListBox : public ScrollPane {
public:
    void addItem(std::string_view label, Value data = {});
    void removeItem(int index);
    // Removes the items, not the children.
    void removeAll();
    const std::vector<ListItem>& items() const { return items_; }

    // −1 when nothing is selected.
    int selectedIndex() const { return selected_; }
    void setSelectedIndex(int index);
    const ListItem* selectedItem() const;
    // The index of the row under the pointer, else −1.
    int highlighted() const;
    void scrollTo(int index);

    double rowHeight() const { return rowHeight_; }
    void setRowHeight(double height);
    // Sets a style for all rows, also for those that come later.
    void setRowStyle(std::string_view name, const Style& style);

    static ControlClass& classStyles();
    const ControlClass& styleClass() const override { return classStyles(); }

protected:
    virtual Ref<RowView> createRow() { return create<RowView>(); }
    void configUI() override;
    void drawLayout() override;
    void scrollVertically(double position) override;

private:
    void itemsChanged();
    void clicked(Event& event);
    void showRows();

    std::vector<ListItem> items_;
    std::vector<Ref<RowView>> rows_;
    Ref<Container> content_;
    Styles rowStyles_;
    double rowHeight_ = 20;
    int selected_ = -1;
};

} // namespace rt
