#pragma once

#include "launcher/Panel.h"

namespace launcher {

class RechargeOffers;
class TarneStarter;

// What the launcher keeps above a running game: top buttons, one panel at a time, and a box for short messages.
class GameOverlay : public Object {
public:
    explicit GameOverlay(TarneStarter& shell);
    ~GameOverlay() override;
    void init() override;

    // Once the game is on the stage.
    void showGameControls();

    void showFunctionsPanel();
    void showRechargePanel();
    // From the game's own menu, which tells of the press and of the click that follows.
    void openFunctionsFromMenu(Event& event);
    void rechargeFromGame(Event& event);
    void removeFunctionsPanel();

    // In the open panel's status line, else in the box for that time; 0 seconds stay.
    void showGameActionStatus(std::string_view text, int seconds = 6);
    void hideGameActionStatus();

    void layoutFunctionsPanel();
    void layoutStatusBox();

private:
    void open(Ref<Panel> panel);

    TarneStarter& shell_;
    Ref<RechargeOffers> offers_;
    Ref<Panel> panel_;
    Ref<TextField> statusBox_;
    int64_t lastFunctionsOpenTime_ = 0;
};

} // namespace launcher
