/*
 * Keeps the icons of the bar and the records whose systems are closed, and computes every position
 * from them. icons_ is in order of arrival; a row is filtered and sorted from it on demand, so
 * slots are never stored. Records move between waiting_ and icons_ as systems open and close.
 * Folding changes only which icons have a parent, not the list, and takes effect when
 * adjustIconPos() runs.
 */
#include "game/features/activity/bar/IconView.h"

#include "game/core/art/ColorUtils.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/module/SystemOpenTemplateList.h"
#include "game/features/activity/ActivityIconType.h"
#include "game/features/activity/bar/ActivityStrechBtn.h"
#include "game/features/activity/bar/IconGuide.h"
#include "game/features/arena/JJCMessages.h"
#include "runtime/base/lists.h"
#include "runtime/tween/Timeline.h"

#include <algorithm>

using ActivityIconType::FETE_DAY;

namespace {

constexpr int rows = 3;
constexpr int foldingRow = 1;
constexpr int rowHeight = 60;
constexpr double slideSeconds = 1;

int rowOf(const OneActivityIcon& icon)
{
    const int type = icon.data->index;
    return type == ActivityIconData::FIRST_ROW ? 0 : type == ActivityIconData::SECOND_ROW ? 1 : 2;
}

// Sorts the icons of a row. The festival's icon comes first.
std::pair<bool, int> rank(const Ref<OneActivityIcon>& icon)
{
    // Pairs compare from the left and false sorts before true, so the festival wins whatever its
    // iconPos; the others follow by ascending iconPos, with 0 for an icon without a system.
    const auto* system = icon->data->getTemplate();
    return {icon->data->id != FETE_DAY, system ? system->iconPos : 0};
}

void enable(OneActivityIcon& icon, bool enabled)
{
    icon.setTakesPointer(enabled);
    ColorUtils::setGray(icon, !enabled);
}

} // namespace

IconView::IconView(double iconWidth, double /*iconHeight*/, double iconGap)
    : pitch_(iconWidth + iconGap), layout_(create<Timeline>())
{
}

IconView::~IconView() = default;

void IconView::init()
{
    add(shown_);
    ui::SurfaceButtonBinder::inst().bind(*this);
    // Finished tweens are released, and with them their hold on the icons. The handler takes a
    // plain pointer because the timeline owns it.
    layout_->onEnd = [timeline = layout_.get()] { timeline->clear(); };
    guide_ = create<IconGuide>(*this);
}

// --- Looking up ---

OneActivityIcon* IconView::icon(int id) const
{
    const int index = getIconById(id);
    return index < 0 ? nullptr : icons_[static_cast<size_t>(index)].get();
}

Point IconView::getIocnXY(int index) const
{
    if (index < 0 || index >= std::ssize(icons_)) return {};
    const auto& icon = icons_[static_cast<size_t>(index)];
    return {icon->x(), icon->y()};
}

int IconView::row2Length() const
{
    return static_cast<int>(row(foldingRow).size());
}

// Returns a sorted copy. The sort is stable, so icons of equal rank keep their order of arrival.
ActivityIcons IconView::row(int number) const
{
    ActivityIcons icons = icons_;
    std::erase_if(icons, [number](const auto& icon) { return rowOf(*icon) != number; });
    std::ranges::stable_sort(icons, {}, rank);
    return icons;
}

int IconView::slotOf(const OneActivityIcon& icon) const
{
    return placeOfIcon(row(rowOf(icon)), icon.data->id);
}

bool IconView::isWaiting(int id) const
{
    return std::ranges::any_of(waiting_, [id](const auto& record) { return record->id == id; });
}

bool IconView::stopWaiting(int id)
{
    return std::erase_if(waiting_, [id](const auto& record) { return record->id == id; }) > 0;
}

// --- Icons come and go ---

void IconView::addData(const Ref<ActivityIconData>& iconData)
{
    // Checked here too, since initIcon() comes in without passing through
    // SetActivityIcon::addIcon().
    if (iconData->num == 0 || iconData->index == ActivityIconData::NEVER_SHOWN) return;
    // An id has at most one waiting record, and the newest one replaces it.
    stopWaiting(iconData->id);
    if (!iconData->isOpen()) return waiting_.push_back(iconData);
    // The new icon is made before the old one goes, so that the picture that both show stays loaded.
    const auto icon = create<OneActivityIcon>(iconData);
    removeIconAt(getIconById(iconData->id));
    // A used-up record still removes the old icon but puts none in its place.
    if (icon->isUsedUp())
        icon->dispose();
    else
        appendIcon(icon);
}

void IconView::appendIcon(const Ref<OneActivityIcon>& icon)
{
    // The icon must be in the list before slotOf() can find it there.
    icons_.push_back(icon);
    const int slot = slotOf(*icon);
    // The new icon appears in its slot at once: with a pitch of 60, slot 2 is at x −120. Its
    // neighbours move over only with the next adjustIconPos().
    icon->move(-slot * pitch_, icon->data->index % rows * rowHeight);
    showOrHide(*icon);
    // Sent for icons that are folded away too; the fold button compares this slot with STRECH_NUM.
    bus::common().emit(CommonModuleEvent::ADD_ACTIVITY_ICON, record({{"icon", icon}, {"index", slot}}));
    // An icon that arrives while the bar is greyed out has to match the others.
    if (!enabled_ && !holds(neverGrey_, icon->data->id)) enable(*icon, false);
}

void IconView::removeIconAt(int index)
{
    if (index < 0 || index >= std::ssize(icons_)) return;
    // This reference keeps the icon alive after the list has let go of it, until it is disposed
    // of.
    const auto icon = icons_[static_cast<size_t>(index)];
    icons_.erase(icons_.begin() + index);
    icon->dispose();
}

void IconView::removeData(int id)
{
    // A waiting record has no icon, so there is nothing to lay out.
    if (stopWaiting(id)) return;
    const int index = getIconById(id);
    if (index < 0) return;
    removeIconAt(index);
    adjustIconPos();
}

void IconView::updataUnShowIcon()
{
    bool moved = false;
    // The loop needs its own copy, as both erase() and addData() change waiting_. It starts with
    // the record that was added last.
    for (const auto& record : ActivityIconDataList::Records(waiting_.rbegin(), waiting_.rend())) {
        if (!record->isOpen()) continue;
        std::erase(waiting_, record);
        addData(record);
        if (record->id == ActivityIconType::SINGLE_JJC) EnterJJCSocketHandler::send(false);
        moved = true;
    }
    for (const auto& icon : ActivityIcons(icons_)) {
        const auto& record = icon->data;
        // An id that already waits must not get a second record.
        if (record->isOpen() || isWaiting(record->id)) continue;
        waiting_.push_back(record);
        removeIconAt(getIconById(record->id));
        moved = true;
    }
    if (moved) adjustIconPos();
}

void IconView::removeAllActivity(const std::vector<int>& ids)
{
    ActivityIconDataList::dropTimed(waiting_, ids);
    // removeIconAt() shrinks icons_, hence the copy and the fresh lookup by id.
    for (const auto& icon : ActivityIcons(icons_))
        if (icon->data->isSend && !holds(ids, icon->data->id)) removeIconAt(getIconById(icon->data->id));
}

void IconView::initIcon(const ActivityIconDataList::Records& records)
{
    std::vector<int> ids;
    for (const auto& record : records) {
        ids.push_back(record->id);
        // An icon that is on the bar keeps its old record, whereas a waiting record is replaced by
        // the new one.
        if (!icon(record->id)) addData(record);
    }
    removeAllActivity(ids);
}

void IconView::setIconEnabled(bool enabled, const std::vector<int>& exceptList)
{
    if (!changed(enabled_, enabled)) return;
    // Remembered for appendIcon(), which must also spare these ids when their icons are made anew.
    neverGrey_ = exceptList;
    for (const auto& icon : icons_)
        if (!holds(exceptList, icon->data->id)) enable(*icon, enabled);
}

// --- Layout ---

void IconView::setState(std::string_view state)
{
    folded_ = state == ActivityStrechBtn::STRECH_IN;
}

bool IconView::canShow(const OneActivityIcon& icon, int /*index*/) const
{
    // Folding hides the icons of all three rows, not just the second; only the festival's icon
    // stays.
    return !folded_ || icon.data->id == FETE_DAY;
}

void IconView::showOrHide(OneActivityIcon& icon)
{
    // A hidden icon only loses its parent and stays in icons_, so it keeps its slot and can still
    // be looked up.
    if (!canShow(icon, slotOf(icon)))
        shown_->remove(&icon);
    else if (!icon.parent())
        shown_->add(&icon);
}

void IconView::adjustIconPos()
{
    // Slides that are still running are dropped, and the new ones start from wherever the icons
    // are now.
    layout_->clear();
    for (int number = 0; number < rows; ++number) {
        int slot = 0;
        for (const auto& icon : row(number)) {
            showOrHide(*icon);
            // Icons that are folded away wait in the last slot of the short row, and slide out from there.
            const bool tucked = number == foldingRow && !canShow(*icon, slot);
            // With a pitch of 60, a tucked icon waits at x −360; if its slot is 9, unfolding
            // slides it to −540.
            const TweenValues goal{.x = -(tucked ? STRECH_NUM - 1 : slot) * pitch_, .y = number * rowHeight};
            layout_->add(Tween::to(icon, slideSeconds, goal), 0);
            // Hidden icons count too, so the festival's icon does not shift when the bar folds.
            ++slot;
        }
    }
    layout_->restart();
}
