#pragma once

#include "runtime/controls/ListBox.h"

namespace rt {

// A box with the chosen text, and a list that drops down at a click, 100 × 22. The user's choice and typing emit
// "change". Picture: "box".
class ComboBox : public Pressable {
public:
    void addItem(std::string_view label, Value data = {});
    // Of its items, not of its children.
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

    // Its margin, row height and row styles may be set.
    ListBox& list() const { return *list_; }
    int rowCount = 5; // rows that show at once
    // Below the box, or above it where there is more room. Off the stage and without items it stays closed.
    void open();
    void close();
    bool isOpen() const { return list_->parent() != nullptr; }

    static ControlClass& classStyles();
    const ControlClass& styleClass() const override { return classStyles(); }

protected:
    void configUI() override;
    void draw() override;
    // What the open list lies on. It closes when the window changes its size.
    virtual Container* listLayer() const;
    // Formats and places the text.
    virtual void drawText();
    // The box or its text gets the focus: an editable box passes it on to its text.
    virtual void focusGained(FocusEvent& event);
    // It goes elsewhere: an open list closes, and its highlighted row is taken.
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
