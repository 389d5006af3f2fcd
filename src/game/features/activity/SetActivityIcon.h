#pragma once

#include "game/features/activity/ActivityIconData.h"

namespace rt {
class Tween;
}
class ActivityStrechBtn;
class GetRewardView;
class IconView;
class PanelCloseEffectEvent;

// The activity bar at the top right of the scene. It is called from the login on; a module builds it with setup(), and
// until then icons wait. Features mostly call showIcon() and hideIcon().
class SetActivityIcon : public Object {
public:
    // How strongly the bar is hidden.
    enum : int { LEVEL_ZERO = 0, LEVEL_ONE = 1, LEVEL_TWO = 2 };

    static SetActivityIcon& inst();

    SetActivityIcon();
    ~SetActivityIcon() override;

    // On a dungeon's or battlefield's map the bar stays hidden until the player has left it.
    void setup();

    // None before setup().
    IconView* iconView() const;
    ActivityStrechBtn* strechBtn() const;
    // None while the drop-down is closed.
    GetRewardView* getRewardView() const;

    // Shows the icon of the record's id, or replaces it.
    void addIcon(const Ref<ActivityIconData>& iconData);
    void removeIcon(int id);
    // Of the icons that the server times, only these stay.
    void removeOther(const std::vector<int>& ids);

    // A hidden bar is shown only at the level that has hidden it, or a higher one.
    void setIconVisible(bool visible, int level);
    // Greys all icons but those named, or brings them back.
    void setIconEnabled(bool enabled, const std::vector<int>& exceptList = {});

    // --- The drop-down of the reward box ---

    // Opens it, or closes it when it is open.
    void showRewardView();
    // Follows the reward list; the box goes with the last reward.
    void refreshRewardView();
    // Closes it.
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
    Ref<Tween> closing_; // of the drop-down
    bool wanted_ = true; // by the modules
    int hideLevel_ = LEVEL_ZERO;
    bool hiddenByMap_ = false;
};
