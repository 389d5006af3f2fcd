#pragma once

#include "game/widgets/skin/bar/ScrollBar.h"
#include "game/widgets/skin/list/List.h"

namespace skin {

// A row in the list of a combo box. It may have the parts "EXPLabel", its text, and "EXPSelectBg", which shows under
// the pointer.
class ComboBoxListItemBase : public ListItemBase {
public:
    // The text is marked up.
    std::string label() const;
    void setLabel(std::string_view label);

protected:
    void configChildren() override;

private:
    Ref<Label> label_;
    Ref<Image> highlight_;
};

// Shows the chosen row's text in "label". A click on "btn" or on the label opens "list", or closes it. The list may
// have a "scrollBar" and a background, "listBg", which becomes as wide as "EXPComboBg". Emits "change" after a choice.
class ComboBox : public Container {
public:
    ComboBox();

    // Sets the class of the rows that setListData() makes.
    template <class T> void setListItemClass()
    {
        makeItem_ = []() -> Ref<ComboBoxListItemBase> { return create<T>(); };
    }
    // Replaces the rows: makes one for each entry.
    void setListData(Ref<rt::List> data);
    const Ref<rt::List>& listData() const { return listData_; }

    Value data; // of the chosen row
    // text() returns the label's text with its markup, label() without.
    std::string text() const { return label_->htmlText(); }
    void setText(std::string_view text) { label_->setHtmlText(text); }
    const std::string& label() const { return label_->text(); }

    void updateSelect(ComboBoxListItemBase* item, bool dispatch = true);
    void updateSelectedIndex(int index, bool dispatch = true);
    List* list() const { return list_.get(); }
    const std::vector<Ref<ListItemBase>>& itemList() const { return list_->itemList(); }
    // Removes the choice and all rows, without an event.
    void clear();

    void setEnabled(bool enabled) override;
    void dispose() override;

protected:
    void configChildren() override;

    Ref<ScaleImage> listBg_;
    Ref<Image> comboBg_;

private:
    void toggle(Event& click);
    void open();
    void close();
    void clickedAnywhere(Event& click);
    void sizeBackground();
    void chosen(Event& event);

    Ref<Button> btn_;
    Ref<Label> label_;
    Ref<List> list_;
    Ref<ScrollBar> scrollBar_;
    Ref<Stage> stage_; // set while the list is open
    int listY_ = 0;
    std::function<Ref<ComboBoxListItemBase>()> makeItem_;
    Ref<rt::List> listData_;
};

} // namespace skin
