#pragma once

#include "launcher/Panel.h"

namespace launcher {

class TarneStarter;

// Twelve packages of diamonds. They are bought in the browser, on the page that the login reply named.
class RechargePanel : public Panel {
public:
    explicit RechargePanel(TarneStarter& shell);
    void init() override;

private:
    void addCards();
    void refreshRechargeCardSelection();
    void openRechargePackageFromCard(const std::string& packageId);

    TarneStarter& shell_;
    std::vector<Ref<Container>> cards_;
};

// What outlives the panel.
class RechargePage : public Object {
public:
    explicit RechargePage(TarneStarter& shell) : shell_(shell) {}

    void openSecureRechargeCheckout();
    void openSendDiamondsToGame();

    std::string selectedPackage = "diamantes_150";

private:
    void open(const std::string& query, std::string_view message);

    TarneStarter& shell_;
    int64_t notBefore_ = 0; // several taps open it once
};

} // namespace launcher
