#pragma once

#include "game/core/clock/timers.h"
#include "runtime/display/Container.h"

class DataEvent;
class DeployItemInfo;
class IconView;
class OneActivityIcon;

// The tutorial on an icon of the activity bar: the screen darkens, and a second later a hole and a tip show where to
// click. The guide step is −1 until the module that opens writes the next one.
class IconGuide : public Object {
public:
    explicit IconGuide(IconView& view);
    ~IconGuide() override;
    void init() override;

private:
    enum class State {
        idle,
        covered, // the screen is dark
        pointing,
        opening // the icon was clicked
    };

    OneActivityIcon* icon() const;
    void tipChanged();
    void build();
    void realign();
    void point(int direction);
    void clicked();
    void moduleFailed(DataEvent& event);
    void uncover();
    // Hands the guide back, so that later tips get their turn.
    void giveUp();

    const Weak<IconView> view_;
    const Ref<Container> cover_ = create<Container>();
    const Ref<Container> hole_ = create<Container>();
    State state_ = State::idle;
    Ref<DeployItemInfo> tip_;
    int iconId_ = 0;
    TimerId pending_ = 0;
};
