#pragma once

#include "game/widgets/skin/list/List.h"

namespace skin {

// One group of a tree. Features derive their own with further fields, which property() tells by name.
class TreeGroupData : public Object {
public:
    Value titleData;
    Ref<rt::List> listData = list();

    Value property(std::string_view name) const override;
};

class TreeGroupItemBase : public ListItemBase {};

class TreeGroupTitleBase : public Container {
public:
    TreeGroupTitleBase() { solid_ = true; }

    virtual Value data() const { return data_; }
    virtual void setData(Value data) { data_ = std::move(data); }

private:
    Value data_;
};

namespace TreeEvent {
constexpr std::string_view CLICK_GROUP_TITLE = "ClickGroupTitle";
} // namespace TreeEvent

// A "title" with a "list" below it that can be folded away. Emits "ClickGroupTitle" after a click has folded or
// unfolded it.
class TreeGroupBase : public Container {
public:
    using ItemMaker = Ref<TreeGroupItemBase> (*)();

    void setItemClass(ItemMaker make) { makeItem_ = make; }
    const Ref<TreeGroupData>& groupData() const { return data_; }
    void setGroupData(Ref<TreeGroupData> data);

    TreeGroupTitleBase* title() const { return title_.get(); }
    List* list() const { return list_.get(); }
    bool listVisible() const { return list_->parent() != nullptr; }
    void setListVisible(bool visible);
    // Whether a click on the title folds and unfolds the list.
    bool titleClickEnabled = false;

    // Adds a row at the end. The groups below don't move until the tree is laid out again.
    Ref<TreeGroupItemBase> addItem(const Value& data);
    // Removes the first row whose data has that value in `property`, and returns it undisposed, or nullptr when there
    // is none. Throws Error when it meets data without such a property.
    Ref<TreeGroupItemBase> removeItem(std::string_view property, const Value& value);

    void dispose() override;

protected:
    void configChildren() override;

private:
    Ref<TreeGroupItemBase> addRow(const Value& data);
    void titleClicked();

    ItemMaker makeItem_ = nullptr;
    Ref<TreeGroupData> data_;
    Ref<TreeGroupTitleBase> title_;
    Ref<List> list_;
};

// Groups below each other, built from the `item` of the tree's node.
class Tree : public Container {
public:
    // Call this before the first group is added.
    template <class Group, class Item> void setTreeClass()
    {
        static_assert(std::is_base_of_v<TreeGroupBase, Group>, "groups derive from TreeGroupBase");
        static_assert(std::is_base_of_v<TreeGroupItemBase, Item>, "rows derive from TreeGroupItemBase");
        makeGroup_ = []() -> Ref<TreeGroupBase> { return create<Group>(); };
        makeItem_ = []() -> Ref<TreeGroupItemBase> { return create<Item>(); };
    }
    template <class Groups> void setTreeData(const Groups& groups)
    {
        removeAllGroup();
        for (const auto& data : groups) addGroup(data);
    }
    Ref<TreeGroupBase> addGroup(Ref<TreeGroupData> data) { return addGroupAt(std::move(data), groups_.size()); }
    // An index past the end puts the group last.
    Ref<TreeGroupBase> addGroupAt(Ref<TreeGroupData> data, size_t index);
    // Returns the first group with that title data, or nullptr.
    TreeGroupBase* getGroup(const Value& titleData) const;
    // Removes the first group whose data has that value in `property`, and returns it undisposed, or nullptr when there
    // is none. Throws Error when it meets data without such a property.
    Ref<TreeGroupBase> removeGroup(std::string_view property, const Value& value);
    // Removes and disposes all groups.
    void removeAllGroup();
    void unfoldGroup(TreeGroupBase* group);
    const std::vector<Ref<TreeGroupBase>>& groupList() const { return groups_; }

    // Changes to these fields count from the next layout on.
    int verticalGap = 0;
    int marginW = 0;
    int marginH = 0;
    // Opening a group folds the others.
    bool isShowOnly = false;
    // Setting this to false unfolds all groups, and new ones start unfolded. It doesn't stop clicks: each group has a
    // titleClickEnabled of its own for that.
    bool titleClickEnabled() const { return titleClickEnabled_; }
    void setTitleClickEnabled(bool enabled);

protected:
    // Keeps the node from which groups are built. Child nodes of the tree itself are ignored.
    void buildChildren(const Node& node) override { groupSkin_ = node.item; }

private:
    void titleClicked(Event& event);
    void toggled(const TreeGroupBase& group);
    void layOut();

    NodeRef groupSkin_;
    Ref<TreeGroupBase> (*makeGroup_)() = nullptr;
    TreeGroupBase::ItemMaker makeItem_ = nullptr;
    std::vector<Ref<TreeGroupBase>> groups_;
    bool titleClickEnabled_ = false;
};

} // namespace skin
