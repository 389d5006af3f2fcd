#pragma once

#include "game/features/activity/bar/OneActivityIcon.h"

namespace rt {
class Timeline;
}
class IconGuide;

// The three rows of the activity bar. Each grows to the left from the view's origin.
class IconView : public Container {
public:
    // The fold button shows when the second row has more icons than this. It lights up for a new icon in this slot or a
    // later one.
    static constexpr int STRECH_NUM = 7;

    IconView(double iconWidth, double iconHeight, double iconGap = 2.5);
    ~IconView() override;
    void init() override;

    // Returns the icons, one for each id, with those that are folded away.
    const ActivityIcons& list() const { return icons_; }
    // Returns the icon's place in list(), or −1.
    int getIconById(int id) const { return placeOfIcon(icons_, id); }
    OneActivityIcon* icon(int id) const;
    // Returns whether the id has an icon, or a record that waits until its system is open.
    bool hasRecord(int id) const { return icon(id) || isWaiting(id); }
    // Returns the position of the icon at that place in list(), or (0, 0) when there is none.
    Point getIocnXY(int index) const;
    int row2Length() const;

    // Folds or unfolds the bar. `state` is one of ActivityStrechBtn's; the icons follow at the next layout.
    void setState(std::string_view state);
    // Slides all icons to their slots.
    void adjustIconPos();
    // Greys out all icons except those of `exceptList`, or restores them. Icons that are added later follow suit. A
    // call that doesn't change `enabled` does nothing, even with another list.
    void setIconEnabled(bool enabled, const std::vector<int>& exceptList = {});

    // --- These move the remaining icons to their new slots ---

    void removeData(int id);
    // Call this when other systems are open than before. Records whose system is open now get their icons, and icons
    // whose system is closed are taken away until it opens.
    void updataUnShowIcon();

    // --- After these the caller must call adjustIconPos() ---

    // Adds an icon, or replaces the one of the same id. While the icon's system isn't open, the record is kept for
    // later.
    void addData(const Ref<ActivityIconData>& iconData);
    // Removes the icons that the server times, except those of `ids`.
    void removeAllActivity(const std::vector<int>& ids);
    // Adds the icons that are missing, then calls removeAllActivity() with the ids of all `records`.
    void initIcon(const ActivityIconDataList::Records& records);

protected:
    virtual void appendIcon(const Ref<OneActivityIcon>& icon);
    virtual bool canShow(const OneActivityIcon& icon, int index) const;
    virtual void removeIconAt(int index);

private:
    // Returns the icons of a row in the order of their slots. Rows count from 0.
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
