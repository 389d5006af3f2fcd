#pragma once

#include "game/features/activity/bar/OneActivityIcon.h"

// Drops down beneath the reward box, with an icon for each kind of pending reward.
class GetRewardView : public Container, public virtual IDispose {
public:
    void init() override;

    void refreshView();
    // Returns the icon's place in the view, or −1.
    int getIconById(int id) const { return placeOfIcon(icons_, id); }
    double contentBgWide() const { return left_->width() + right_->width(); }

    void dispose() override;

private:
    void clear();
    void fitBackground();

    ActivityIcons icons_;
    Ref<DisplayObject> left_;
    Ref<DisplayObject> right_;
};
