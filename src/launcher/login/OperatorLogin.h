#pragma once

#include "launcher/Launch.h"
#include "launcher/Panel.h"

namespace launcher {

struct NoReply;
class TarneStarter;

// Signs the player in at the operator's site, whose reply says where and how the game is started.
class OperatorLogin : public Object {
public:
    explicit OperatorLogin(TarneStarter& shell) : shell_(shell) {}

    // What the login view's fields say. Asks for a protected server's password first.
    void loadOperatorLogin();
    void layoutMobileServerPasswordPanel();

    // In memory only.
    struct Account {
        std::string name;
        std::string password;
        std::string server;
    };
    Account current;                 // of the last request
    std::optional<Account> accepted; // of the running or last game
    std::string currentRechargeUrl;
    std::string currentGameSocketHost;
    int currentGameSocketPort = 0;
    // Goes up with each login and with each game that it starts. A registration or a skipped mission that was begun
    // before ends without effect.
    int count = 0;

private:
    void requestOperatorLogin();
    void onOperatorLoginLoaded(const std::string& reply);
    void onOperatorLoginError(const NoReply& why);
    void refused(const Value& reply);
    void accept(const Value& data, const std::string& language);
    void start(const Launch& launch);
    void fail(std::string_view message);
    void showMobileServerPasswordPanel(std::string_view message = {});
    void confirmMobileServerPassword(const std::string& password);

    TarneStarter& shell_;
    Ref<Panel> serverPassword_;
    bool mobileLoginBusy_ = false;
};

} // namespace launcher
