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

// One icon of the activity bar or of its drop-down: a picture with a badge, a countdown and a glow. Its view binds it
// to the pointer.
class OneActivityIcon : public ui::MSurfaceCoreButton {
public:
    explicit OneActivityIcon(Ref<ActivityIconData> iconData);
    ~OneActivityIcon() override;
    void init() override;

    const Ref<ActivityIconData> data;

    // The glow; on the icons of daily rewards a caption instead.
    void showEffect(bool isEffect);
    bool glows() const { return glow_ != nullptr; }
    void removeGlow() { endEffect(glow_); }

    // The badge shows from 2 on; that of calling wealth always. Reads 0 while it is empty.
    int numLab() const;
    void setNumLab(int number);
    void setNumVisible(bool visible);
    // Calling wealth and gathering souls count the player's turns: none is left.
    bool isUsedUp() const;

    // Seconds on the countdown; −1 before the picture is in, and after the countdown's end.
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

// The place of the icon of that id, or −1.
int placeOfIcon(const ActivityIcons& icons, int id);
