#pragma once

#include "game/core/clock/timers.h"
#include "runtime/display/Container.h"

class DeployItemInfo;
class IconView;
class OneActivityIcon;

// The tutorial on an icon of the activity bar: the screen darkens, and a second later a hole and a tip show where to
// click. Meanwhile the guide step is −1.
class IconGuide : public Object {
public:
    explicit IconGuide(IconView& view);
    ~IconGuide() override;
    void init() override;

private:
    void tipChanged();
    void build();
    void realign();
    void pointAt(const OneActivityIcon& icon, int direction);
    void clicked();
    void uncover();
    // Hands the guide back, so that later tips get their turn.
    void giveUp();

    IconView& view_;
    const Ref<Container> cover_ = create<Container>();
    const Ref<Container> hole_ = create<Container>();
    Ref<DeployItemInfo> tip_;
    int iconId_ = 0;
    TimerId pending_ = 0;
};
