#pragma once

#include "launcher/login/OperatorLogin.h"

namespace rt {
class HttpRequest;
class PackageLoader;
} // namespace rt

namespace launcher {

class TarneStarter;

// Creates a new account. The panel keeps what was typed when it is closed.
class RegisterPanel : public Panel {
public:
    explicit RegisterPanel(TarneStarter& shell);
    void init() override;

    void showRegisterPanel();

private:
    Ref<MobileInput> addField(std::string_view label, double y, std::string_view hint, int maxChars,
                              bool secret = false, double width = 448);
    void loadRegisterCaptcha();
    void showCaptcha();
    void captchaFailed();
    void submitRegisterAccount();
    void onRegisterAccountLoaded(const std::string& reply);
    void onRegisterAccountError(const NoReply& why);
    void refused(const std::string& reply);
    void registered();

    TarneStarter& shell_;
    Ref<MobileInput> user_;
    Ref<MobileInput> email_;
    Ref<MobileInput> code_;
    Ref<MobileInput> password_;
    Ref<MobileInput> again_;
    Ref<MobileInput> captcha_;
    Ref<Container> captchaBox_;
    Ref<HttpRequest> captchaRequest_;
    Ref<PackageLoader> captchaLoader_;
    bool registerBusy_ = false;
    OperatorLogin::Account asked_;
    int login_ = 0; // OperatorLogin::count at the time of the request
};

} // namespace launcher
