/*
 * Lays the pending rewards out in a grid of four columns and stretches a two-part background
 * around them. refreshView() rebuilds all icons from the shared reward list; the owner places the
 * view afterwards, since its width may have changed.
 */
#include "game/features/activity/bar/GetRewardView.h"

#include "game/widgets/ui/art.h"
#include "runtime/package/Clip.h"

namespace {

constexpr int columns = 4;
constexpr int margin = 10;
constexpr int cell = 53;
constexpr int columnGap = 6;
constexpr int rowGap = 4;
// The left piece of the background has a tip that points up to the reward box.
constexpr Point tip{28, 9};
constexpr int top = -4;

// Four cells with gaps of 6 take 4 * 53 + 3 * 6 + 20 = 250.
int span(int cells, int gap)
{
    return cells * cell + (cells - 1) * gap + 2 * margin;
}

} // namespace

void GetRewardView::init()
{
    left_ = ui::makeClip("RewardLeftBorder", {cell, cell});
    right_ = ui::makeClip("RewardRightBorder", {cell, cell});
    add(left_);
    add(right_);
}

void GetRewardView::refreshView()
{
    clear();
    for (const auto& reward : ActivityIconDataList::rewardList()) {
        // The size before the insertion is the new icon's index: the fifth gets index 4, thus row
        // 1, column 0, at (10, 67).
        const auto [row, column] = std::div(static_cast<int>(icons_.size()), columns);
        const auto icon = icons_.emplace_back(create<OneActivityIcon>(reward));
        icon->move(margin + column * (cell + columnGap), margin + row * (cell + rowGap));
        add(icon);
    }
    if (!icons_.empty()) fitBackground();
}

void GetRewardView::fitBackground()
{
    const int icons = static_cast<int>(icons_.size());
    // The part beyond the tip is split evenly: at a width of 250 the left piece gets 28 + 111 and
    // the right one 111.
    const double half = (span(std::min(icons, columns), columnGap) - tip.x) / 2;
    // The division rounds up, so five icons need two rows.
    const int height = span((icons + columns - 1) / columns, rowGap);
    left_->setWidth(tip.x + half);
    left_->setHeight(height);
    left_->move(0, top);
    right_->setWidth(half);
    right_->setHeight(height - tip.y);
    right_->move(tip.x + half, top + tip.y);
}

void GetRewardView::clear()
{
    for (const auto& icon : std::exchange(icons_, {})) icon->dispose();
}

void GetRewardView::dispose()
{
    clear();
    removeAll();
    removeFromParent();
}
