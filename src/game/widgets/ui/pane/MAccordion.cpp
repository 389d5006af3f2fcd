/*
 * Shows data as a scrolling list of groups, each with a title above a tile of rows. A click on a
 * title or a row first reaches its group, which passes it on as an event of its own; the accordion
 * then settles which group is current, which ones close and where the highlight stays. A group's
 * height depends on whether it is open, so changes invalidate the accordion, and draw() stacks the
 * groups anew. Listeners run in the middle of such changes and may dispose the list, hence the
 * references that methods hold to their own object.
 */
#include "game/widgets/ui/pane/MAccordion.h"

#include "game/core/common/display.h"
#include "game/widgets/ui/art.h"
#include "game/widgets/ui/background/backgrounds.h"
#include "runtime/base/lists.h"
#include "runtime/package/Clip.h"

namespace ui {

namespace {

constexpr int rowHeight = 20;
constexpr int gap = 2; // between rows, and between groups

} // namespace

Ref<DisplayObject> accordionRow(std::string_view html, int width)
{
    const auto field = staticText(textFormat(12, 0xFFFFFF), {glow(0x17380F, 1, 2, 2, 10)});
    field->setWidth(width);
    field->setHeight(rowHeight);
    field->setHtmlText(html);
    return field;
}

// --- AccordionGroupTitleView ---

AccordionGroupTitleView::AccordionGroupTitleView(std::string_view title, int width, bool showBg)
    : text_(title), button_(create<MCacheSelect1Btn>())
{
    setHandCursor(true);
    if (showBg) add(BackgroundType::createScaleImage("pubScaleImg12", {0, 0, 1.0 * width, 24}));
    add(button_);
    // The height is read once the background and the button are in place. The label comes later,
    // in init().
    hitArea(graphics(), {0, 0, 1.0 * width, height()});
}

void AccordionGroupTitleView::init()
{
    // Comes before the label is made, because a subclass may choose the styles here. In the
    // constructor the virtual call wouldn't reach the subclass.
    setSelectedStyle();
    title_ = create<MAssetLabel>(text_, closedStyle_, TextField::AutoSize::left);
    title_->move(26, 1);
    add(title_);
}

void AccordionGroupTitleView::setSelected(bool selected)
{
    // Without a change nothing is emitted. With one, the label must exist, so init() has to run
    // first.
    if (!changed(selected_, selected)) return;
    button_->setSelected(selected);
    const auto& style = selected ? openStyle_ : closedStyle_;
    setWholeFormat(*title_, style.format());
    title_->setFilters(style.filters());
    emit("select");
}

// --- AccordionGroupItemView ---

AccordionGroupItemView::AccordionGroupItemView(Held<IAccordionItemData> info, int width, bool showItemSelectedBg)
    : rowWidth_(width), data_(std::move(info)), showSelectBg_(showItemSelectedBg)
{
}

void AccordionGroupItemView::init()
{
    setHandCursor(true);
    hitArea(graphics(), {0, 0, 1.0 * rowWidth_, rowHeight}); // texts let the pointer through
    if (showSelectBg_) selectBg_ = createSelectBg();
    // Added before the content, so that the bar lies beneath it. There is no bar if none was asked
    // for or if an override of createSelectBg() returns none.
    if (selectBg_) {
        selectBg_->setVisible(false);
        add(selectBg_);
    }
    if (const auto shown = data_ ? data_->getAccordionItem(rowWidth_) : nullptr) {
        shown->setX(20);
        add(shown);
    }
}

Ref<DisplayObject> AccordionGroupItemView::createSelectBg()
{
    auto bar = makeArt("BarAsset6");
    // A plain bar stands in when there is no such art. Either one gets the same box: in a row 200
    // wide it starts at 1 and is 198 wide.
    if (!bar) bar = makeClip("BarAsset6", {1.0 * rowWidth_, rowHeight}, plain::selectedRow);
    setBox(*bar, {1, 0, rowWidth_ - 2.0, rowHeight});
    return bar;
}

void AccordionGroupItemView::setSelected(bool selected)
{
    selected_ = selected;
    if (selectBg_) selectBg_->setVisible(selected);
}

// --- AccordionGroup ---

AccordionGroup::AccordionGroup(Held<IAccordionGroupData> groupData, int width, double itemHeight, int showItemCount,
                               bool showTitleBg, bool showItemSelectedBg)
    : groupData(std::move(groupData)), width_(width), itemHeight_(itemHeight), showItemCount_(showItemCount),
      showTitleBg_(showTitleBg), showItemSelectedBg_(showItemSelectedBg)
{
}

void AccordionGroup::init()
{
    title_ = createTitleView(groupData->getTitleString(), width_, showTitleBg_);
    title_->on(ev::click, this, &AccordionGroup::titleClicked);
    add(title_);
    tile_ = create<MTile>(width_, itemHeight_);
    tile_->setY(title_->height());
    // Starts with no height, and appendItem() fits the tile again after each item.
    tile_->setSize(width_, 0);
    tile_->setHorizontalPolicy(ScrollPolicy::off);
    tile_->setVisible(false);
    add(tile_);
    // Comes last, because appendItem() puts the rows into the tile.
    for (const auto& data : groupData->getItemDatas()) appendItem(data);
}

Ref<AccordionGroupTitleView> AccordionGroup::createTitleView(std::string_view title, int width, bool showBg)
{
    return create<AccordionGroupTitleView>(title, width, showBg);
}

Ref<AccordionGroupItemView> AccordionGroup::createItemView(const Held<IAccordionItemData>& info, int width)
{
    return create<AccordionGroupItemView>(info, width, showItemSelectedBg_);
}

void AccordionGroup::appendItem(const Held<IAccordionItemData>& data)
{
    const auto& view = items_.emplace_back(createItemView(data, width_));
    view->on(ev::click, this, &AccordionGroup::itemClicked);
    tile_->appendItem(view);
    fitTile();
}

void AccordionGroup::removeItem(AccordionGroupItemView* item)
{
    // The caller's pointer may come from items_ itself, so the item is held until it is disposed,
    // and the group until the tile fits again.
    const Ref<AccordionGroup> self(this);
    const Ref<AccordionGroupItemView> held(item);
    // An item of another group is left as it is.
    if (std::erase(items_, held) == 0) return;
    // The selection is cleared first, so that current_ doesn't hold on to a removed item.
    if (current_ == held) setSelectedItem(nullptr);
    tile_->removeItem(item);
    item->off(ev::click, this, &AccordionGroup::itemClicked);
    item->dispose();
    fitTile();
}

void AccordionGroup::clearItems()
{
    // The loop ends because removeItem() erases the item it is given, here the last one.
    const Ref<AccordionGroup> held(this);
    while (!items_.empty()) removeItem(items_.back().get());
}

void AccordionGroup::fitTile()
{
    const int count = static_cast<int>(items_.size());
    // With rows 20 high, 5 items and a limit of 3, the tile is 3 * (20 + 2) = 66 high and scrolls.
    // With a limit of −1 it is 110 high.
    tile_->setHeight((showItemCount_ < 0 ? count : std::min(count, showItemCount_)) * (itemHeight_ + gap));
}

double AccordionGroup::height() const
{
    // A hidden tile keeps its height, so it counts only while the group is open.
    // MAccordion::draw() relies on this to close the space beneath a folded group.
    return title_->height() + (selected_ ? tile_->height() : 0);
}

void AccordionGroup::setSelected(bool open)
{
    if (!changed(selected_, open)) return;
    // The title emits an event before the tile is shown or hidden. The reference keeps the group
    // alive for that last step.
    const Ref<AccordionGroup> held(this);
    title_->setSelected(open);
    tile_->setVisible(open);
}

// Accepts nullptr, which clears the selection. The old item loses its highlight while current_
// still points to it. No event is emitted here; itemClicked() does that after a click.
void AccordionGroup::setSelectedItem(AccordionGroupItemView* item)
{
    setCurrentItemSelected(false);
    current_ = item;
    setCurrentItemSelected(true);
}

int AccordionGroup::selectedItemIndex() const
{
    const auto found = std::ranges::find(items_, current_);
    return found == items_.end() ? -1 : static_cast<int>(found - items_.begin());
}

void AccordionGroup::setSelectedItemByIndex(int index)
{
    if (index >= 0 && index < std::ssize(items_)) setSelectedItem(items_[static_cast<size_t>(index)].get());
}

void AccordionGroup::setCurrentItemSelected(bool highlighted)
{
    if (current_) current_->setSelected(highlighted);
}

void AccordionGroup::itemClicked(Event& event)
{
    // The current target is the row that the listener was added to, even if the click hit
    // something inside it.
    setSelectedItem(cast<AccordionGroupItemView>(event.currentTarget()));
    emit(ITEM_SELECT_CHANGE);
}

void AccordionGroup::dispose()
{
    const Ref<AccordionGroup> held(this);
    title_->dispose();
    // The tile must still be there, because removeItem() takes each row out of it.
    clearItems();
    current_ = nullptr;
    tile_->dispose();
}

// --- MAccordion ---

MAccordion::MAccordion(Groups data, int width, double itemHeight, int showItemCount, bool showMutil, bool showTitleBg,
                       bool showItemSelectedBg)
    : data_(std::move(data)), groupWidth_(width), itemHeight_(itemHeight), showItemCount_(showItemCount),
      severalOpen_(showMutil), showTitleBg_(showTitleBg), showItemSelectedBg_(showItemSelectedBg)
{
}

void MAccordion::configUI()
{
    // Makes container_, which the loop fills.
    MScrollPanel::configUI();
    setHorizontalPolicy(ScrollPolicy::off);
    // Leaves data_ empty: from here on the groups hold the data.
    for (const auto& data : std::exchange(data_, {})) {
        const auto& group = groups_.emplace_back(createGroup(data));
        group->on(AccordionGroup::SELECT_CHANGE, this, &MAccordion::titleClicked);
        group->on(AccordionGroup::ITEM_SELECT_CHANGE, this, &MAccordion::itemClicked);
        container_->add(group);
    }
}

Ref<AccordionGroup> MAccordion::createGroup(const Held<IAccordionGroupData>& data)
{
    return create<AccordionGroup>(data, groupWidth_, itemHeight_, showItemCount_, showTitleBg_, showItemSelectedBg_);
}

// The groups first: the bar is laid out for their height in the same pass.
void MAccordion::draw()
{
    // With titles 24 high and the first group open on a tile of 66, the groups stand at 0, 92 and
    // 118.
    double y = 0;
    for (const auto& group : groups_) {
        group->setY(y);
        y += group->height() + gap;
    }
    update(width(), y);
    MScrollPanel::draw();
}

AccordionGroup* MAccordion::groupAt(int index) const
{
    return index >= 0 && index < std::ssize(groups_) ? groups_[static_cast<size_t>(index)].get() : nullptr;
}

void MAccordion::appendItem(int index, const Held<IAccordionItemData>& data)
{
    if (auto* group = groupAt(index)) group->appendItem(data);
    // Another item can change the group's height, and then the groups below it have to move.
    invalidate("state");
}

void MAccordion::removeItem(int index, AccordionGroupItemView* item)
{
    if (auto* group = groupAt(index)) group->removeItem(item);
    invalidate("state");
}

void MAccordion::clearItems()
{
    for (const auto& group : groups_) group->clearItems();
    invalidate("state");
}

void MAccordion::setSelectedGroup(AccordionGroup& group, bool isDispatch)
{
    const Ref<MAccordion> held(this);
    // Decided before anything closes, because the current group may be the one that was clicked:
    // it was open, so it just closes. When only one may be open, an open group that isn't the
    // current one, as after openAllGroup(), stays open and becomes current.
    const bool opens = !group.selected() || (!severalOpen_ && current_ != &group);
    if (!severalOpen_ && current_ && current_->selected()) {
        current_->setSelected(false);
        if (!current_) return; // who hears of it may close the whole list
        current_->setCurrentItemSelected(false);
    }
    current_ = &group;
    group.setSelected(opens);
    invalidate("state");
    if (isDispatch) emit(GROUP_SELECT);
}

void MAccordion::openAllGroup()
{
    const Ref<MAccordion> held(this);
    // Walks a copy, because a listener may call dispose(), which empties groups_. Groups open here
    // even if a click would allow only one.
    for (const auto& group : std::vector(groups_)) {
        current_ = group;
        group->setSelected(true);
        // current_ was set just before the event, so null means that a listener has disposed the
        // list.
        if (!current_) return;
    }
    invalidate("state");
}

void MAccordion::setSelectedItem(AccordionGroupItemView* item)
{
    const Ref<MAccordion> held(this);
    for (const auto& group : std::vector(groups_)) {
        // The group that holds the item selects it, and the others drop their selection. With
        // nullptr, or an item of no group, nothing stays selected.
        const bool its = holds(group->itemList(), item);
        group->setSelectedItem(its ? item : nullptr);
        if (!its || group->selected()) continue;
        current_ = group;
        group->setSelected(true);
        invalidate("state");
    }
}

void MAccordion::titleClicked(Event& event)
{
    setSelectedGroup(*cast<AccordionGroup>(event.currentTarget()), true);
}

void MAccordion::itemClicked(Event& event)
{
    current_ = cast<AccordionGroup>(event.currentTarget());
    // The clicked group has already highlighted its new row. The others lose only the highlight
    // and keep their selected item, unlike in setSelectedItem().
    for (const auto& group : groups_)
        if (group != current_) group->setCurrentItemSelected(false);
    emit(ITEM_SELECT);
}

void MAccordion::dispose()
{
    const Ref<MAccordion> held(this);
    // groups_ is empty before the first group is disposed, so a call that comes in meanwhile finds
    // no group that is half gone.
    for (const auto& group : std::exchange(groups_, {})) group->dispose();
    current_ = nullptr;
    MScrollPanel::dispose();
}

} // namespace ui
