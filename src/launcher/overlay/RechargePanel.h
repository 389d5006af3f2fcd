#pragma once

#include "launcher/Panel.h"

namespace launcher {

class TarneStarter;

// Offers twelve packages of diamonds. The player pays for them in the browser, on the page that the login reply named.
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

// Opens the payment page in the browser. This object remembers the chosen package when the panel is closed.
class RechargePage : public Object {
public:
    explicit RechargePage(TarneStarter& shell) : shell_(shell) {}

    void openSecureRechargeCheckout();
    void openSendDiamondsToGame();

    std::string selectedPackage = "diamantes_150";

private:
    void open(const std::string& query, std::string_view message);

    TarneStarter& shell_;
    int64_t notBefore_ = 0; // keeps several taps from opening several pages
};

} // namespace launcher
