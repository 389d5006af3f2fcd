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

    // Logs in with the entries of the login view. Asks for the server's password first when the server is protected.
    void loadOperatorLogin();
    void layoutMobileServerPasswordPanel();

    // A player's account. It is kept in memory only.
    struct Account {
        std::string name;
        std::string password;
        std::string server;
    };
    Account current;                 // account of the last request
    std::optional<Account> accepted; // the same, once the site has accepted it
    std::string currentRechargeUrl;
    std::string currentGameSocketHost;
    int currentGameSocketPort = 0;
    // Goes up with each login, each game start and each skipped mission. A registration or a mission skip that finds it
    // changed drops its own result.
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
