#pragma once

#include "launcher/login/LanguageChoice.h"
#include "launcher/login/ServerField.h"

namespace launcher {

class TarneStarter;

// What the player sees before a game: server, login, password, and the ways on from there.
class LoginView : public Container {
public:
    explicit LoginView(TarneStarter& shell);
    void init() override;

    // In place of the message before.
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
    bool passwordKnown_ = true;
};

} // namespace launcher
