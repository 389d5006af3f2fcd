#pragma once

#include "game/features/activity/ActivityIconData.h"

namespace rt {
class Tween;
}
class ActivityStrechBtn;
class GetRewardView;
class IconView;
class PanelCloseEffectEvent;

// The activity bar at the top right of the scene. It accepts icons from the login on and keeps them until a module
// builds the bar with setup(). Features mostly call showIcon() and hideIcon().
class SetActivityIcon : public Object {
public:
    // Levels for setIconVisible(): a higher one hides the bar more strongly.
    enum : int { LEVEL_ZERO = 0, LEVEL_ONE = 1, LEVEL_TWO = 2 };

    static SetActivityIcon& inst();

    SetActivityIcon();
    ~SetActivityIcon() override;

    // Builds the bar. On the map of a dungeon or battlefield the bar stays hidden until the player has left that map.
    void setup();

    // These return nullptr before setup().
    IconView* iconView() const;
    ActivityStrechBtn* strechBtn() const;
    // Returns nullptr while the drop-down is closed.
    GetRewardView* getRewardView() const;

    // Shows the icon of the record's id, or replaces it.
    void addIcon(const Ref<ActivityIconData>& iconData);
    void removeIcon(int id);
    // Removes the icons that the server times, except those of `ids`.
    void removeOther(const std::vector<int>& ids);

    // Shows or hides the bar. Showing has no effect at a lower level than the one at which the bar was hidden.
    void setIconVisible(bool visible, int level);
    // Greys out all icons except those of `exceptList`, or restores them.
    void setIconEnabled(bool enabled, const std::vector<int>& exceptList = {});

    // --- The drop-down of the reward box ---

    // Opens the drop-down, or closes it when it is open.
    void showRewardView();
    // Updates the drop-down from the reward list. Without rewards the drop-down closes and the reward box is removed.
    void refreshRewardView();
    // Closes the drop-down.
    void focusOutHandler();

private:
    void place();
    void placeRewardView();
    void sceneChanged();
    void updateVisible();
    void updateStrechBtn();
    void fold(std::string_view state);
    void releaseWaiting();
    void systemsOpened(DataEvent& event);
    void rewardViewClosed();
    void panelClosed(PanelCloseEffectEvent& event);

    Ref<IconView> iconView_;
    Ref<ActivityStrechBtn> strechBtn_;
    Ref<GetRewardView> rewardView_;
    Ref<Tween> closing_; // closes the drop-down
    bool wanted_ = true; // whether the modules want the bar to be visible
    int hideLevel_ = LEVEL_ZERO;
    bool hiddenByMap_ = false;
};
