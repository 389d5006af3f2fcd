/*
 * Checks how lists and trees place their items, keep a selection, and add, remove and fold their
 * parts. A tree stacks groups, each with a title and a list of rows, so the positions expected of
 * a tree follow from the heights of its lists. Layouts are compared as short strings of indices
 * and positions. Two tests drop the last reference to a widget from a handler that runs in the
 * middle of its own method, which the widget has to survive.
 */
#include "SkinTest.h"
#include "game/widgets/skin/list/Tree.h"
#include "runtime/base/numbers.h"

namespace skin {

namespace {

constexpr auto listOfRows = R"(<List><Item size="100 20"><Image name="bg" size="100 20" normal="a.b"/></Item></List>)";

// Takes clicks but refuses to be selected by them.
struct Stubborn : ListItemBase {
    bool clickCanBeSelect() const override { return false; }
};

std::string places(const List& list)
{
    std::string text;
    // Item names have five characters before the index, which are cut off here.
    for (const auto& item : list.itemList())
        text += item->name().substr(5) + "@" + numberText(item->x()) + "," + numberText(item->y()) + " ";
    return text;
}

} // namespace

TEST_F(SkinTest, ListsLayTheirItemsOut)
{
    const auto list = build<List>(listOfRows);
    list->columnCount = 2;
    for (int i = 0; i < 4; ++i) list->add(create<ListItemBase>());
    // Steps are the item's size plus a gap of 3, so 103 across and 23 down.
    EXPECT_EQ(places(*list), "0@0,0 1@103,0 2@0,23 3@103,23 ");
    // Setting the fields moves nothing yet. The new order shows only after update(), or after a
    // change to the items such as the removal below.
    list->orientation = List::ORIENTATION_ROW;
    list->rowCount = 2;
    EXPECT_EQ(places(*list), "0@0,0 1@103,0 2@0,23 3@103,23 ");
    list->update();
    EXPECT_EQ(places(*list), "0@0,0 1@0,23 2@103,0 3@103,23 ");
    list->orientation = List::ORIENTATION_COLUMN;
    list->horizontalGap = -2;
    list->marginW = 5;
    list->marginH = 7;
    const Ref<ListItemBase> second = list->itemList()[1];
    list->remove(second);
    // The second column starts at 5 + 100 - 2 = 103 and the second row at 7 + 20 + 3 = 30. The
    // remaining items are numbered anew.
    EXPECT_EQ(places(*list), "0@5,7 1@103,7 2@5,30 ");
    // Removing one item hands it back alive, so it can be added again, while removeAllItem()
    // disposes the items.
    EXPECT_FALSE(second->isDisposed());
    list->addAt(second, 0);
    EXPECT_EQ(second->index, 0);
    EXPECT_EQ(second->count(), 1); // the item isn't built a second time
    // A negative result puts the first item first, so this order is from the highest index to the
    // lowest, and item 0 of four becomes 3.
    list->sort([](const auto& one, const auto& other) { return other.index - one.index; });
    EXPECT_EQ(second->index, 3);
}

// A list may stand in a pop-up that closes when it loses the focus.
TEST_F(SkinTest, AListMayGoWhileItsRowsDo)
{
    // The plus turns each lambda into a plain function pointer, which gives all three the same
    // type for the loop.
    for (const auto letGo : {+[](List& list) { list.removeAllItem(); }, +[](List& list) { list.removeAt(0); },
                             +[](List& list) { list.remove(list.child(0)); }}) {
        auto list = build<List>(listOfRows);
        stage->add(list);
        for (int i = 0; i < 2; ++i) list->add(create<ListItemBase>());
        stage->setFocus(list->child(0));
        // Taking away the focused row fires this handler inside the list's own method, and the
        // handler then lets go of the list.
        list->child(0)->on(ev::focusOut, [&] {
            list->removeFromParent();
            list = nullptr;
        });
        letGo(*list);
        EXPECT_FALSE(list);
    }
}

TEST_F(SkinTest, ListsKeepOneSelection)
{
    const auto list = build<List>(listOfRows);
    stage->add(list);
    int changes = 0;
    list->on(ev::change, [&] { ++changes; });
    for (int i = 0; i < 3; ++i) list->add(create<ListItemBase>());
    list->add(create<Stubborn>());
    const auto item = [&](size_t i) { return list->itemList()[i].get(); };

    stage.click(5, 5);
    // A second click on the selected row neither clears it nor emits a change.
    stage.click(5, 5);
    EXPECT_EQ(list->selection(), item(0));
    EXPECT_EQ(changes, 1);
    // Selecting through the row has the same effect as a click: the old row is cleared and the
    // list emits a change.
    item(1)->setSelected(true);
    EXPECT_EQ(list->selection(), item(1));
    EXPECT_FALSE(item(0)->selected());
    EXPECT_EQ(changes, 2);
    item(1)->setSelected(false);
    EXPECT_EQ(list->selection(), nullptr);
    // Rows are 23 apart, so the fourth one, which can't be selected by clicks, covers 69 to 89.
    stage.click(5, 75);
    EXPECT_EQ(list->selection(), nullptr);
    // There is no row 9, and the call is ignored. Neither this, the click nor the clearing before
    // them emitted a change.
    list->handSelectIndex(9);
    EXPECT_EQ(changes, 2);

    list->isBatchSelectList = true;
    list->handSelectIndex(0);
    // In batch mode row 0 stays selected beside row 2. The false keeps this selection silent, so
    // only row 0 counted.
    list->handSelectIndex(2, false);
    EXPECT_TRUE(item(0)->selected());
    EXPECT_EQ(changes, 3);
    list->isBatchSelectList = false;
    // Null clears the selection and, unlike clearing through the row, emits a change.
    list->handSelectItem(nullptr);
    EXPECT_FALSE(item(2)->selected());
    EXPECT_EQ(changes, 4);

    list->handSelectIndex(1, false);
    const Ref<ListItemBase> held = item(1);
    // The rows are disposed and the selection is emptied, both without a change event.
    list->removeAllItem();
    EXPECT_TRUE(held->isDisposed());
    EXPECT_EQ(list->selection(), nullptr);
    EXPECT_EQ(changes, 4);
}

// The "change" event of a text field in a row bubbles through the row and the list.
TEST_F(SkinTest, ListsIgnoreTheChangesOfTheirTexts)
{
    const auto list = build<List>(listOfRows);
    const auto item = create<ListItemBase>();
    list->add(item);
    list->setSelection(item.get());
    // The row's own selection hasn't changed, so the list has to look at who sent the event and
    // not only at its name.
    item->child(0)->emit(Event(ev::change, true));
    EXPECT_EQ(list->selection(), item.get());
}

namespace {

// Adds a "type" that groups can be looked up by. Other names are left to the base class.
struct TypeData : TreeGroupData {
    int type = 0;
    Value property(std::string_view name) const override
    {
        return name == "type" ? Value(type) : TreeGroupData::property(name);
    }
};

// The rows get the ids 0 to rows - 1.
Ref<TreeGroupData> group(std::string_view title, int type, int rows)
{
    auto data = create<TypeData>();
    data->titleData = title;
    data->type = type;
    for (int i = 0; i < rows; ++i) data->listData->items.push_back(record({{"id", i}}));
    return data;
}

constexpr auto treeOfGroups = R"(<Tree><Item>
    <TreeGroupTitleBase name="title" size="100 20"><Image size="100 20" normal="a.b"/></TreeGroupTitleBase>
    <List name="list" at="0 20"><Item size="100 10"><Image size="100 10" normal="a.b"/></Item></List>
    </Item></Tree>)";

// Gives each group's y, then "+" if its list is open or "-" if it is folded.
std::string open(const Tree& tree)
{
    std::string text;
    for (const auto& group : tree.groupList()) text += numberText(group->y()) + (group->listVisible() ? "+ " : "- ");
    return text;
}

} // namespace

TEST_F(SkinTest, TreesStackTheirGroups)
{
    const auto tree = build<Tree>(treeOfGroups);
    // The classes for groups and rows are set before the data, from which the groups are made.
    tree->setTreeClass<TreeGroupBase, TreeGroupItemBase>();
    tree->verticalGap = 5;
    tree->setTreeData(std::vector{group("one", 1, 2), group("two", 2, 1)});
    EXPECT_EQ(open(*tree), "0+ 48+ "); // title 20, two rows of 10 with 3 between them, 5
    tree->addGroupAt(group("new", 3, 1), 1);
    // The new group is 20 + 10 high, so the one after it moves to 48 + 30 + 5 = 83.
    EXPECT_EQ(open(*tree), "0+ 48+ 83+ ");
    EXPECT_EQ(tree->getGroup("two"), tree->groupList()[2].get());
    EXPECT_EQ(tree->getGroup("none"), nullptr);

    EXPECT_EQ(tree->removeGroup("type", 3)->groupData()->titleData.text(), "new");
    EXPECT_EQ(open(*tree), "0+ 48+ ");
    // A value that no group has gives null, but a property that the data doesn't know throws.
    EXPECT_FALSE(tree->removeGroup("type", 9));
    EXPECT_THROW(tree->removeGroup("colour", 3), Error);

    auto& first = *tree->groupList()[0];
    first.addItem(record({{"id", 7}}));
    // The ids are 0, 1 and 7 at this point. Removing 0 has to leave two rows both in the data and
    // in the list.
    EXPECT_EQ(first.removeItem("id", 0)->data()["id"].toInt(), 0);
    EXPECT_EQ(first.groupData()->listData->size(), 2u);
    EXPECT_EQ(first.list()->itemsNum(), 2);

    const Ref<List> list = first.list();
    // A folded list must be disposed with its group as well.
    first.setListVisible(false);
    tree->removeAllGroup();
    EXPECT_TRUE(list->isDisposed());
}

TEST_F(SkinTest, ATreeMayGoWhileAGroupDoes)
{
    auto tree = build<Tree>(treeOfGroups);
    stage->add(tree);
    tree->setTreeClass<TreeGroupBase, TreeGroupItemBase>();
    tree->setTreeData(std::vector{group("one", 1, 1), group("two", 2, 1)});
    stage->setFocus(tree->groupList()[0].get());
    // The removed group has the focus, so this runs inside removeGroup() and drops the tree's last
    // reference.
    stage->focus()->on(ev::focusOut, [&] {
        tree->removeFromParent();
        tree = nullptr;
    });
    tree->removeGroup("type", 1);
    EXPECT_FALSE(tree);
}

TEST_F(SkinTest, TreesFoldAsAccordions)
{
    const auto tree = build<Tree>(treeOfGroups);
    stage->add(tree);
    tree->setTreeClass<TreeGroupBase, TreeGroupItemBase>();
    tree->isShowOnly = true;
    tree->setTitleClickEnabled(true);
    tree->setTreeData(std::vector{group("one", 1, 1), group("two", 2, 1), group("three", 3, 1)});
    // All groups start folded, one title of 20 under the other.
    EXPECT_EQ(open(*tree), "0- 20- 40- ");
    // This hits the second title, but the tree's setting isn't enough: each group has to allow
    // title clicks too.
    stage.click(5, 25);
    EXPECT_EQ(open(*tree), "0- 20- 40- ");
    for (const auto& group : tree->groupList()) group->titleClickEnabled = true;
    tree->unfoldGroup(tree->groupList()[0].get());
    EXPECT_EQ(open(*tree), "0+ 30- 50- ");
    // The second title now lies at 30 to 50. Opening its group folds the first, as only one may be
    // open.
    stage.click(5, 35);
    EXPECT_EQ(open(*tree), "0- 20+ 50- ");
    // A click on the title of the open group folds it again, leaving none open.
    stage.click(5, 25);
    EXPECT_EQ(open(*tree), "0- 20- 40- ");
    // Without title clicks nobody could unfold a group, so all are opened, even though isShowOnly
    // is still set.
    tree->setTitleClickEnabled(false);
    EXPECT_EQ(open(*tree), "0+ 30+ 60+ ");
}

} // namespace skin
