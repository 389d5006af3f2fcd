#pragma once

#include "game/widgets/skin/bar/ScrollBar.h"
#include "game/widgets/skin/list/List.h"

namespace skin {

// A choice in the list of a combo box. Maybe with "EXPLabel", its text, and "EXPSelectBg", shown under the pointer.
class ComboBoxListItemBase : public ListItemBase {
public:
    // Marked up.
    std::string label() const;
    void setLabel(std::string_view label);

protected:
    void configChildren() override;

private:
    Ref<Label> label_;
    Ref<Image> highlight_;
};

// Shows the choice in "label"; "btn" and the label open "list", maybe with "scrollBar" and "listBg", which is then as
// wide as "EXPComboBg". Emits "change" after a choice.
class ComboBox : public Container {
public:
    ComboBox();

    // What setListData makes the items of.
    template <class T> void setListItemClass()
    {
        makeItem_ = []() -> Ref<ComboBoxListItemBase> { return create<T>(); };
    }
    // An item for each entry, filled after it is built.
    void setListData(Ref<rt::List> data);
    const Ref<rt::List>& listData() const { return listData_; }

    Value data; // of the choice
    // Marked up, and plain.
    std::string text() const { return label_->htmlText(); }
    void setText(std::string_view text) { label_->setHtmlText(text); }
    const std::string& label() const { return label_->text(); }

    void updateSelect(ComboBoxListItemBase* item, bool dispatch = true);
    void updateSelectedIndex(int index, bool dispatch = true);
    List* list() const { return list_.get(); }
    const std::vector<Ref<ListItemBase>>& itemList() const { return list_->itemList(); }
    // No choice and no items. No event.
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
    Ref<Stage> stage_; // while open
    int listY_ = 0;
    std::function<Ref<ComboBoxListItemBase>()> makeItem_;
    Ref<rt::List> listData_;
};

} // namespace skin
