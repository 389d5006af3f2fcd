#pragma once

#include "launcher/login/OperatorLogin.h"

namespace launcher {

class TarneStarter;

// Asks the operator's site to take the player's role out of a mission in which it is stuck. The player goes back to the
// login view meanwhile, and the launcher signs in at the site first. A newer login cancels all this.
class SkipMission : public Object {
public:
    explicit SkipMission(TarneStarter& shell) : shell_(shell) {}

    void showSkipMissionConfirm();
    void removeConfirmPanel();
    void layoutConfirmPanel();

    // Skips the mission for the last accepted login, or for the entries of the login view when there was none.
    void skipMissionAndRelog();

private:
    void loginBeforeSkipMission();
    void loginAnswered(bool ok, const std::string& reply);
    void callSkipMissionAction();
    void skipAnswered(bool ok, const std::string& reply);
    void returnToMobileLoginAfterSkip(std::string_view text);

    using Answer = void (SkipMission::*)(bool ok, const std::string& reply);
    void postAccountAction(TextPairs fields, Answer answer);
    // Wraps a member function so that it does nothing once a newer login has begun.
    template <class... Args> auto ifCurrent(void (SkipMission::*call)(Args...));

    TarneStarter& shell_;
    Ref<Panel> confirm_;
    OperatorLogin::Account account_; // account whose mission is being skipped
};

} // namespace launcher
