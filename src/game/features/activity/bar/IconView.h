#pragma once

#include "game/features/activity/bar/OneActivityIcon.h"

namespace rt {
class Timeline;
}
class IconGuide;

// The three rows of the activity bar. Each grows to the left from the view's origin.
class IconView : public Container {
public:
    // From this slot on a new icon lights the fold button up; with more in the second row there is such a button.
    static constexpr int STRECH_NUM = 7;

    IconView(double iconWidth, double iconHeight, double iconGap = 2.5);
    ~IconView() override;
    void init() override;

    // One for each id, folded away or not. The held list.
    const ActivityIcons& list() const { return icons_; }
    // Its place in that list, or −1.
    int getIconById(int id) const { return placeOfIcon(icons_, id); }
    OneActivityIcon* icon(int id) const;
    // On the bar, or waiting for its system.
    bool hasRecord(int id) const { return icon(id) || isWaiting(id); }
    // (0, 0) where the list has none.
    Point getIocnXY(int index) const;
    int row2Length() const;

    // One of ActivityStrechBtn's; it counts from the next layout on.
    void setState(std::string_view state);
    // All icons slide to their slots.
    void adjustIconPos();
    // Only a change acts. The icons that are named stay as they are, also when they are made anew.
    void setIconEnabled(bool enabled, const std::vector<int>& exceptList = {});

    // --- These lay out by themselves ---

    void removeData(int id);
    // Other systems are open now: records that waited come in, icons of closed systems go back to waiting.
    void updataUnShowIcon();

    // --- These leave it to their caller ---

    // Replaces the icon of that id. The record of a system that isn't open waits for it.
    void addData(const Ref<ActivityIconData>& iconData);
    // Of the icons that the server times, only these stay.
    void removeAllActivity(const std::vector<int>& ids);
    // Adds those that are missing, then removeAllActivity() with their ids.
    void initIcon(const ActivityIconDataList::Records& records);

protected:
    virtual void appendIcon(const Ref<OneActivityIcon>& icon);
    virtual bool canShow(const OneActivityIcon& icon, int index) const;
    virtual void removeIconAt(int index);

private:
    // From 0, in the order of its slots.
    ActivityIcons row(int number) const;
    int slotOf(const OneActivityIcon& icon) const;
    void showOrHide(OneActivityIcon& icon);
    bool isWaiting(int id) const;
    bool stopWaiting(int id);

    double pitch_;
    const Ref<Container> shown_ = create<Container>();
    ActivityIcons icons_;
    ActivityIconDataList::Records waiting_;
    Ref<Timeline> layout_;
    Ref<IconGuide> guide_;
    bool enabled_ = true;
    std::vector<int> neverGrey_;
    bool folded_ = false;
};
