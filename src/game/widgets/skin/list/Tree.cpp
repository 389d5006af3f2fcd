/*
 * Stacks groups, each a title with a list of rows that can be folded away. The tree makes a group,
 * gives it its row maker and skin, and only then its data. A title click changes the group first;
 * its event then reaches Tree::toggled(), which may fold the other groups and lays them all out
 * again. Folding takes the list out of the group's children, so the list's parent is the only
 * record of that state.
 */
#include "game/widgets/skin/list/Tree.h"

#include "runtime/base/lists.h"
#include "runtime/event/types.h"
#include "runtime/host/errors.h"

#include <algorithm>

namespace skin {

namespace {

// Data is checked one by one up to the first match, so a missing property throws only if the
// search gets that far.
bool matches(const Value& data, std::string_view property, const Value& value)
{
    const Value found = data[property];
    if (found.isMissing()) throw Error("数据中没有属性[" + std::string(property) + "]");
    return found.same(value);
}

} // namespace

Value TreeGroupData::property(std::string_view name) const
{
    if (name == "titleData") return titleData;
    if (name == "listData") return listData;
    return {};
}

// --- Group ---

void TreeGroupBase::configChildren()
{
    title_ = part<TreeGroupTitleBase>(*this, "title");
    list_ = part<List>(*this, "list");
    // Groups start folded. This reads list_, so the part must be found before.
    setListVisible(false);
    title_->on(ev::click, this, &TreeGroupBase::titleClicked);
}

void TreeGroupBase::setListVisible(bool visible)
{
    // Keeps a list that is shown already from being added again. While folded, the list lives on
    // through list_.
    if (visible == listVisible()) return;
    if (visible)
        add(list_);
    else
        remove(list_);
}

void TreeGroupBase::titleClicked()
{
    if (!titleClickEnabled) return;
    setListVisible(!listVisible());
    // Comes after the change, so that listeners see the new state and height.
    emit(TreeEvent::CLICK_GROUP_TITLE);
}

void TreeGroupBase::setGroupData(Ref<TreeGroupData> data)
{
    // The data is shared with the caller, not copied: addItem() and removeItem() later change the
    // same listData.
    data_ = std::move(data);
    title_->setData(data_->titleData);
    list_->removeAllItem();
    // Calls addRow() and not addItem(), which would append each entry again to the very list that
    // is being walked.
    for (const auto& entry : *data_->listData) addRow(entry);
}

// The list builds the row in add(), so the data comes after that.
Ref<TreeGroupItemBase> TreeGroupBase::addRow(const Value& data)
{
    auto row = makeItem_();
    list_->add(row);
    row->setData(data);
    return row;
}

Ref<TreeGroupItemBase> TreeGroupBase::addItem(const Value& data)
{
    auto row = addRow(data);
    data_->listData->items.push_back(data);
    return row;
}

Ref<TreeGroupItemBase> TreeGroupBase::removeItem(std::string_view property, const Value& value)
{
    for (const auto& item : list_->itemList()) {
        if (!matches(item->data(), property, value)) continue;
        // A reference of its own, because `item` lies in the list's vector and remove() erases it
        // there. For the same reason the loop must end after the removal.
        const Ref<TreeGroupItemBase> row = cast<TreeGroupItemBase>(item);
        auto& entries = data_->listData->items;
        const auto it =
            std::find_if(entries.begin(), entries.end(), [&](const Value& entry) { return entry.same(row->data()); });
        if (it != entries.end()) entries.erase(it);
        list_->remove(row);
        return row;
    }
    return nullptr;
}

void TreeGroupBase::dispose()
{
    if (list_) list_->dispose(); // a folded list isn't among the children
    Container::dispose();
}

// --- Tree ---

Ref<TreeGroupBase> Tree::addGroupAt(Ref<TreeGroupData> data, size_t index)
{
    auto group = makeGroup_();
    // setGroupData() fills the title and makes rows, so the row maker and the skin must be set
    // before it.
    group->setItemClass(makeItem_);
    group->setSkin(groupSkin_);
    group->setGroupData(std::move(data));
    add(group);
    // An index of 9 with three groups becomes 3, which is the end.
    groups_.insert(groups_.begin() + static_cast<ptrdiff_t>(std::min(index, groups_.size())), group);
    if (!titleClickEnabled_) group->setListVisible(true);
    layOut();
    group->on(TreeEvent::CLICK_GROUP_TITLE, this, &Tree::titleClicked);
    return group;
}

TreeGroupBase* Tree::getGroup(const Value& titleData) const
{
    for (const auto& group : groups_)
        if (group->groupData()->titleData.same(titleData)) return group.get();
    return nullptr;
}

Ref<TreeGroupBase> Tree::removeGroup(std::string_view property, const Value& value)
{
    const Ref<Tree> held(this);
    const auto it = std::find_if(groups_.begin(), groups_.end(),
                                 [&](const auto& group) { return matches(group->groupData(), property, value); });
    if (it == groups_.end()) return nullptr;
    // Copied before erase(), which makes the iterator invalid and drops the tree's reference.
    const auto group = *it;
    groups_.erase(it);
    group->off(TreeEvent::CLICK_GROUP_TITLE, this, &Tree::titleClicked);
    remove(group);
    layOut();
    return group;
}

void Tree::removeAllGroup()
{
    for (const auto& group : std::exchange(groups_, {})) group->dispose();
}

void Tree::unfoldGroup(TreeGroupBase* group)
{
    // setListVisible() emits no event, so toggled() is called directly below. A group of another
    // tree only leaves a trace message.
    if (!holds(groups_, group)) return trace("展开的TreeGroupBase非Tree的子元素");
    group->setListVisible(true);
    toggled(*group);
}

void Tree::setTitleClickEnabled(bool enabled)
{
    // Setting true folds nothing: it only lets later groups start folded.
    titleClickEnabled_ = enabled;
    if (enabled) return;
    for (const auto& group : groups_) group->setListVisible(true);
    layOut();
}

void Tree::titleClicked(Event& event)
{
    toggled(*cast<TreeGroupBase>(event.currentTarget()));
}

void Tree::toggled(const TreeGroupBase& opened)
{
    // Folding a group leaves the others as they are.
    if (isShowOnly && opened.listVisible())
        for (const auto& group : groups_)
            if (group != &opened) group->setListVisible(false);
    layOut();
}

void Tree::layOut()
{
    // With no margin, a gap of 5 and heights of 20 and 60, the third group starts at 90.
    double y = marginH;
    for (const auto& group : groups_) {
        group->move(marginW, y);
        y += group->height() + verticalGap;
    }
}

} // namespace skin
