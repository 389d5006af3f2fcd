#pragma once

#include "launcher/Panel.h"

namespace launcher {

class TarneStarter;

// Has the operator's site take the player's role out of a mission that it is stuck in: back to the login view, signed
// in at the site, and then asked for.
class SkipMission : public Object {
public:
    explicit SkipMission(TarneStarter& shell) : shell_(shell) {}

    void showSkipMissionConfirm();
    void removeConfirmPanel();
    void layoutConfirmPanel();

    void skipMissionAndRelog();

private:
    void loginBeforeSkipMission();
    void callSkipMissionAction();

    TarneStarter& shell_;
    Ref<Panel> confirm_;
};

} // namespace launcher
