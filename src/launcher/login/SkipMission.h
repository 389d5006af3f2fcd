#pragma once

#include "launcher/login/OperatorLogin.h"

namespace launcher {

class TarneStarter;

// Asks the operator's site to take the player's role out of a mission in which it is stuck. The player goes back to the
// login view meanwhile, and the launcher signs in at the site first. The login after a registration cancels all this,
// as does a game that starts.
class SkipMission : public Object {
public:
    explicit SkipMission(TarneStarter& shell) : shell_(shell) {}

    void showSkipMissionConfirm();
    void removeConfirmPanel();
    void layoutConfirmPanel();

    // Skips the mission for the last login if it was accepted, or else for the entries of the login view.
    void skipMissionAndRelog();
    // True while a skip is on its way. The button to play does nothing then.
    bool isRunning() const;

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
    std::optional<int> running_;     // OperatorLogin::count of the skip that is on its way
};

} // namespace launcher
