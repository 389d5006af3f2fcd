#pragma once

#include "launcher/login/LanguageChoice.h"
#include "launcher/login/ServerField.h"

namespace launcher {

class TarneStarter;

// The login screen: server, login and password, and buttons to play, to skip a mission and to create an account.
class LoginView : public Container {
public:
    explicit LoginView(TarneStarter& shell);
    void init() override;

    void setStatus(std::string_view text) { status_->setText(text); }
    void fill(std::string_view user, std::string_view password);
    void saveMobileLoginMemory();
    void layout();

    Ref<ServerList> servers;
    Ref<ServerField> server;
    Ref<MobileInput> user;
    Ref<MobileInput> password;
    Ref<LanguageChoice> language;
    bool remember = true;
    void drawRememberBox();

private:
    void buildPanel();
    void createRememberBox();
    void addButton(const Ref<Container>& button, double y, std::function<void()> act);
    void loadMobileLoginMemory();
    void passwordComes(const std::string& kept);

    TarneStarter& shell_;
    Ref<Container> background_;
    Ref<Container> panel_;
    Ref<Container> rememberBox_;
    Ref<TextField> status_;
    std::optional<std::string> awaitedFor_; // the remembered login, until the key service tells its password
};

} // namespace launcher
