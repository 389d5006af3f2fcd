// Places the launcher's views on the stage, whatever the stage's size.

#include "launcher/SettingsPanel.h"
#include "launcher/TarneStarter.h"
#include "launcher/login/LoginView.h"
#include "launcher/login/OperatorLogin.h"
#include "launcher/login/RegisterPanel.h"
#include "launcher/login/SkipMission.h"
#include "launcher/overlay/GameOverlay.h"
#include "runtime/host/Page.h"

#include <cmath>

namespace launcher {

namespace {

// The distance fromRight runs from the stage's right edge to the button's left edge. The last
// button, 74 wide at 86, thus leaves a margin of 12; the middle one ends at 166 - 74 = 92, which
// is 6 before it.
struct TopButton {
    const char* file;
    double width;
    const char* letter;
    double fromRight;
};

// In the order of TarneStarter::topButtons.
constexpr TopButton topButtonKinds[] = {
    {"Login_configBtn.png", 54, "C", 232},
    {"Login_socialBtn.png", 74, "F", 166},
    {"Login_videoBtn.png", 74, "Y", 86},
};

} // namespace

void TarneStarter::layoutMobileLogin()
{
    if (mobileLogin) mobileLogin->layout();
    layoutGameDisplay();
    layoutTopButtons();
    operatorLogin->layoutMobileServerPasswordPanel();
    skipMission->layoutConfirmPanel();
    settingsPanel->layout();
    registerPanel->layout();
    overlay->layoutFunctionsPanel();
}

void TarneStarter::layoutGameDisplay()
{
    if (!tarne || !stage()) return;
    const Point size = stageSize(*this);
    const double width = settingsPanel->getLogicalGameWidth();
    const double height = settingsPanel->getLogicalGameHeight();
    // For a stage of 1600 x 900 and a chosen size of 1000 x 600, across is 1.6 and down is 1.5.
    // Both become 1.5, the game is 1500 wide and moves 50 to the right. With the automatic size
    // both offsets come out as 0.
    double across = size.x / width;
    double down = size.y / height;
    // A chosen size keeps its shape, the automatic one fills the stage.
    if (settingsPanel->hasChosenSize()) across = down = std::min(across, down);
    tarne->setScaleX(across);
    tarne->setScaleY(down);
    tarne->move(std::round((size.x - width * across) / 2), std::round((size.y - height * down) / 2));
}

void TarneStarter::addTopButtons(Container& parent)
{
    // The order must match topButtons and topButtonKinds, since one index serves all three.
    const std::function<void()> acts[] = {
        [this] { settingsPanel->toggleSettingsPanel(); },
        [this] { openAddress(settings.SOCIAL_URL); },
        [this] { openAddress(settings.VIDEO_CHANNEL_URL); },
    };
    for (size_t i = 0; i < topButtons.size(); ++i) {
        // A button that still has a parent stays there, even if that isn't the parent given here.
        // One that was taken off the stage is replaced by a new button.
        if (topButtons[i] && topButtons[i]->parent()) continue;
        const auto& kind = topButtonKinds[i];
        topButtons[i] = createImageButton(kind.file, kind.width, 54, kind.letter);
        guardGameButton(*topButtons[i]);
        onClick(*topButtons[i], acts[i]);
        parent.add(topButtons[i]);
    }
}

void TarneStarter::layoutTopButtons()
{
    constexpr double top = 18;
    const double right = stageSize(*this).x;
    // The place is counted from the right edge, so a change of the stage's width needs no other
    // numbers.
    for (size_t i = 0; i < topButtons.size(); ++i) {
        const auto& button = topButtons[i];
        if (!button) continue;
        button->move(right - topButtonKinds[i].fromRight, top);
        // Adding it again brings it in front of its siblings. Buttons inside the login view are
        // only moved.
        if (button->parent() == this) add(button);
    }
    // The language button is 82 wide, so it ends 244 from the edge, 12 before the first top button
    // at 232.
    if (mobileLogin) mobileLogin->language->move(right - 326, top);
    overlay->layoutGameActionStatus();
}

} // namespace launcher
