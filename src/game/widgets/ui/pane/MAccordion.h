#pragma once

#include "game/widgets/ui/button/buttons.h"
#include "game/widgets/ui/label/MAssetLabel.h"
#include "game/widgets/ui/pane/MTile.h"
#include "game/widgets/ui/pane/accordionData.h"

namespace ui {

// The title of a group. It is selected while the group is open, and emits "select" after a change.
class AccordionGroupTitleView : public Container, public virtual IDispose {
public:
    AccordionGroupTitleView(std::string_view title, int width, bool showBg = true);
    void init() override;

    bool selected() const { return selected_; }
    void setSelected(bool selected);
    void dispose() override { removeFromParent(); }

protected:
    // Subclasses override this to choose openStyle_ and closedStyle_.
    virtual void setSelectedStyle() {}

    LabelStyle openStyle_ = MAssetLabel::LABELTYPE_12;
    LabelStyle closedStyle_ = MAssetLabel::LABELTYPE_11;

private:
    std::string text_;
    Ref<MCacheSelect1Btn> button_;
    Ref<MAssetLabel> title_;
    bool selected_ = false;
};

class AccordionGroupItemView : public Container, public ISelectable, public virtual IDispose {
public:
    AccordionGroupItemView(Held<IAccordionItemData> info, int width, bool showItemSelectedBg = true);
    void init() override;

    bool selected() const override { return selected_; }
    void setSelected(bool selected) override;
    // Returns nullptr after dispose().
    IAccordionItemData* itemData() const { return data_.get(); }
    void dispose() override { data_ = nullptr; }

protected:
    virtual Ref<DisplayObject> createSelectBg();

    int rowWidth_;

private:
    Held<IAccordionItemData> data_;
    Ref<DisplayObject> selectBg_;
    bool showSelectBg_;
    bool selected_ = false;
};

// A title and, while it is selected, its items.
class AccordionGroup : public Container, public virtual IDispose {
public:
    static constexpr std::string_view SELECT_CHANGE = "selectChange";          // the title was clicked
    static constexpr std::string_view ITEM_SELECT_CHANGE = "itemSelectChange"; // an item was clicked
    using ItemViews = std::vector<Ref<AccordionGroupItemView>>;

    // A group with more than `showItemCount` items scrolls; −1 shows all items.
    AccordionGroup(Held<IAccordionGroupData> groupData, int width, double itemHeight, int showItemCount,
                   bool showTitleBg = true, bool showItemSelectedBg = true);
    void init() override;

    const ItemViews& itemList() const { return items_; }
    void appendItem(const Held<IAccordionItemData>& data);
    void removeItem(AccordionGroupItemView* item);
    void clearItems();

    bool selected() const { return selected_; }
    void setSelected(bool open);
    AccordionGroupItemView* selectedItem() const { return current_.get(); }
    void setSelectedItem(AccordionGroupItemView* item);
    IAccordionItemData* selectedItemData() const { return current_ ? current_->itemData() : nullptr; }
    // selectedItemIndex() returns −1 when no item is selected.
    // setSelectedItemByIndex() does nothing for an index without an item.
    int selectedItemIndex() const;
    void setSelectedItemByIndex(int index);
    // Changes only the highlight of the selected item: the item stays selected.
    void setCurrentItemSelected(bool highlighted);

    double height() const override;
    void dispose() override;

    Held<IAccordionGroupData> groupData;

protected:
    virtual Ref<AccordionGroupTitleView> createTitleView(std::string_view title, int width, bool showBg);
    virtual Ref<AccordionGroupItemView> createItemView(const Held<IAccordionItemData>& info, int width);

private:
    void fitTile();
    void titleClicked() { emit(SELECT_CHANGE); }
    void itemClicked(Event& event);

    int width_;
    double itemHeight_;
    int showItemCount_;
    bool showTitleBg_;
    bool showItemSelectedBg_;
    Ref<AccordionGroupTitleView> title_;
    Ref<MTile> tile_;
    ItemViews items_;
    Ref<AccordionGroupItemView> current_;
    bool selected_ = false;
};

// A scrolling list of groups that fold, with one highlighted item among all.
class MAccordion : public MScrollPanel {
public:
    static constexpr std::string_view ITEM_SELECT = "itemSelect";
    static constexpr std::string_view GROUP_SELECT = "groupSelect";
    using Groups = std::vector<Held<IAccordionGroupData>>;

    // `width` is the width of the rows. Unless `showMutil` is true, a group that opens closes the one that was open.
    MAccordion(Groups data, int width, double itemHeight, int showItemCount = 5, bool showMutil = false,
               bool showTitleBg = true, bool showItemSelectedBg = true);

    const std::vector<Ref<AccordionGroup>>& groups() const { return groups_; }
    // These change the group at `index`. Without such a group nothing happens.
    void appendItem(int index, const Held<IAccordionItemData>& data);
    void removeItem(int index, AccordionGroupItemView* item);
    void clearItems();

    // Returns the group that was opened, closed or clicked into last.
    AccordionGroup* currentGroup() const { return current_.get(); }
    // Opens the group, or closes it if it is open.
    void setSelectedGroup(AccordionGroup& group, bool isDispatch = false);
    void openAllGroup();

    // selectedItem() returns the selected item of the current group.
    // setSelectedItem() opens the group of the item, and closes none.
    AccordionGroupItemView* selectedItem() const { return current_ ? current_->selectedItem() : nullptr; }
    void setSelectedItem(AccordionGroupItemView* item);
    IAccordionItemData* selectedItemData() const { return current_ ? current_->selectedItemData() : nullptr; }

    void dispose() override;

protected:
    void configUI() override;
    void draw() override;
    virtual Ref<AccordionGroup> createGroup(const Held<IAccordionGroupData>& data);

private:
    AccordionGroup* groupAt(int index) const;
    void titleClicked(Event& event);
    void itemClicked(Event& event);

    Groups data_;
    int groupWidth_;
    double itemHeight_;
    int showItemCount_;
    bool severalOpen_;
    bool showTitleBg_;
    bool showItemSelectedBg_;
    std::vector<Ref<AccordionGroup>> groups_;
    Ref<AccordionGroup> current_;
};

} // namespace ui
