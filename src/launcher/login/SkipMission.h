#pragma once

#include "launcher/login/OperatorLogin.h"

namespace launcher {

class TarneStarter;

// Has the operator's site take the player's role out of a mission that it is stuck in: back to the login view, signed
// in at the site, and then asked for. A newer login ends it wherever it stands.
class SkipMission : public Object {
public:
    explicit SkipMission(TarneStarter& shell) : shell_(shell) {}

    void showSkipMissionConfirm();
    void removeConfirmPanel();
    void layoutConfirmPanel();

    // For the last login that was accepted; before any, for what the login view says.
    void skipMissionAndRelog();

private:
    void loginBeforeSkipMission();
    void loginAnswered(bool ok, const std::string& reply);
    void callSkipMissionAction();
    void skipAnswered(bool ok, const std::string& reply);
    void returnToMobileLoginAfterSkip(std::string_view text);

    using Answer = void (SkipMission::*)(bool ok, const std::string& reply);
    void postAccountAction(TextPairs fields, Answer answer);
    // The call, unless another login has begun by then.
    template <class... Args> auto ifCurrent(void (SkipMission::*call)(Args...));

    TarneStarter& shell_;
    Ref<Panel> confirm_;
    OperatorLogin::Account account_; // of the skip that is under way
};

} // namespace launcher
