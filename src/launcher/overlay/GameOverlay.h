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

    // Adds the top buttons, unless the login view has them, and starts the translator. Call this once the game is on
    // the stage.
    void showGameControls();

    void showFunctionsPanel();
    void showRechargePanel();
    // Opens the functions panel from the game's own menu. The menu reports both the press and the click of one tap; the
    // second one is ignored.
    void openFunctionsFromMenu(Event& event);
    void rechargeFromGame(Event& event);
    void stopControlMouse(Event& event) { event.stopNow(); }
    void removeFunctionsPanel();
    void layoutFunctionsPanel();

    // Shows the text in the open panel's status line. Without such a line, a box shows it for that many seconds.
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
