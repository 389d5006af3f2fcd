#pragma once

#include "launcher/Panel.h"
#include "runtime/host/loop.h"

namespace launcher {

class RechargePage;
class TarneStarter;

// What the launcher keeps above a running game: top buttons, one panel at a time, and a box for short messages.
class GameOverlay : public Object {
public:
    explicit GameOverlay(TarneStarter& shell);
    ~GameOverlay() override;

    // Once the game is on the stage.
    void showGameControls();

    void showFunctionsPanel();
    void showRechargePanel();
    // From the game's own menu, which tells of the press and of the click that follows.
    void openFunctionsFromMenu(Event& event);
    void rechargeFromGame(Event& event);
    void stopControlMouse(Event& event) { event.stopNow(); }
    void removeFunctionsPanel();
    void layoutFunctionsPanel();

    // In the open panel's status line, else in the box for that time.
    void showGameActionStatus(std::string_view text, int seconds = 6);
    void hideGameActionStatus();
    void layoutGameActionStatus();

    const Ref<RechargePage> rechargePage;

private:
    void open(Ref<Panel> panel);

    TarneStarter& shell_;
    Ref<Panel> panel_;
    Ref<Container> statusBox_;
    TimerId hiding_ = 0;
    int64_t opensAgain_ = 0;
};

} // namespace launcher
