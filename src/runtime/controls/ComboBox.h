#pragma once

#include "runtime/controls/ListBox.h"

namespace rt {

// A box with the chosen text, and a list that drops down at a click, 100 × 22. The user's choice and typing emit
// "change". Picture: "box".
class ComboBox : public Pressable {
public:
    void addItem(std::string_view label, Value data = {});
    // Removes the items, not the children.
    void removeAll();
    const std::vector<ListItem>& items() const { return list_->items(); }
    int selectedIndex() const { return list_->selectedIndex(); }
    void setSelectedIndex(int index);
    const ListItem* selectedItem() const { return list_->selectedItem(); }

    bool editable() const { return editable_; }
    void setEditable(bool editable);
    void setEnabled(bool enabled) override;
    const std::string& text() const { return field_->text(); }
    TextField& textField() const { return *field_; }

    // The list that drops down. Its margin, row height and row styles may be set.
    ListBox& list() const { return *list_; }
    int rowCount = 5; // rows that show at once
    // Opens the list below the box, or above it where there is more room. Does nothing off the stage and without items.
    void open();
    void close();
    bool isOpen() const { return list_->parent() != nullptr; }

    static ControlClass& classStyles();
    const ControlClass& styleClass() const override { return classStyles(); }

protected:
    void configUI() override;
    void draw() override;
    // The layer on which the open list lies. The list closes when the window changes its size.
    virtual Container* listLayer() const;
    // Formats the text and places it.
    virtual void drawText();
    // Called when the box or its text gets the focus. An editable box passes the focus on to its text.
    virtual void focusGained(FocusEvent& event);
    // Called when the focus goes elsewhere: an open list closes, and its highlighted row is chosen.
    virtual void focusLost(FocusEvent& event);

private:
    void clicked(Event& event);
    void picked(Event& event);
    void pressedElsewhere(Event& event);
    void chosen();
    void typed(Event& event);

    Ref<Skin> box_;
    Ref<TextField> field_;
    Ref<ListBox> list_;
    bool editable_ = false;
};

} // namespace rt
