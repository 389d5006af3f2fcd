#pragma once

#include "game/core/loader/PictureRef.h"
#include "game/features/activity/ActivityIconData.h"
#include "game/widgets/ui/button/MSurfaceButton.h"

namespace rt {
class BitmapView;
}
namespace ui {
class MAssetLabel;
}
class BaseSceneLoadEffect;
class CountDownView;

// One icon of the activity bar or of its drop-down: a picture with a badge, a countdown and a glow. IconView makes it
// react to the pointer.
class OneActivityIcon : public ui::MSurfaceCoreButton {
public:
    explicit OneActivityIcon(Ref<ActivityIconData> iconData);
    ~OneActivityIcon() override;
    void init() override;

    const Ref<ActivityIconData> data;

    // Shows or removes the glow. Icons of daily rewards have a caption instead.
    void showEffect(bool isEffect);
    bool glows() const { return glow_ != nullptr; }
    void removeGlow() { endEffect(glow_); }

    // The number on the badge. Below 2 the badge is hidden and its number reads 0; only ZHAOCAI always shows its badge.
    int numLab() const;
    void setNumLab(int number);
    void setNumVisible(bool visible);
    // Returns whether the player has no turns left. Only ZHAOCAI and JUHUN count turns; other icons are never used up.
    bool isUsedUp() const;

    // Returns the seconds left on the countdown, or −1 before the picture has loaded and after the countdown has ended.
    int time() const;

    void dispose() override;

protected:
    void doDefaultOverAction() override;
    void doDefaultOutAction() override;

private:
    class NumText;

    void clicked();
    void followTurns();
    void pictureArrived(const Ref<Bitmap>& picture);
    void countdownEnded();
    void removeCountdown();
    void removeLoading();
    void showTimeStrip();
    void playEffect(Ref<BaseSceneLoadEffect>& effect, int movieId, Point at);
    void endEffect(Ref<BaseSceneLoadEffect>& effect);
    void effectEnded(Event& event);

    PictureRef file_;
    Ref<BitmapView> picture_;
    Ref<NumText> badge_;
    Ref<Shape> timeStrip_;
    Ref<CountDownView> countdown_;
    Ref<ui::MAssetLabel> caption_;
    Ref<BaseSceneLoadEffect> glow_;
    Ref<BaseSceneLoadEffect> loading_;
};

using ActivityIcons = std::vector<Ref<OneActivityIcon>>;

// Returns the place of the icon with that id, or −1.
int placeOfIcon(const ActivityIcons& icons, int id);
