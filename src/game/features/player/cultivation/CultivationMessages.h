#pragma once

#include "game/core/net/Handler.h"

// Asks for the state of the study. The handler also keeps a row in the scene's timers, whose text is green when the
// next study can begin.
struct CultivationInfoHandler : Handler<ProtocolType::PP_CULTIVATION_INFO> {
    static void sendMessage() { sendPacket(code); }
    void init() override;
    void handlePackage(PackageIn& in) override;

private:
    void showReadiness();
};

// Pays to finish the running study at once.
struct SpeedUpCulHandler : Handler<ProtocolType::PP_CULTIVATION_TIME_SPEED> {
    static void speedUp(int flag = 1);
    void handlePackage(PackageIn& in) override;
};

struct SpiritrootInfoHandler : Handler<ProtocolType::PP_SPIRITROOT_INFO> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

struct CultivationFightInfoHandler : Handler<ProtocolType::PP_CULTIVATION_ESTIMATE> {
    void handlePackage(PackageIn& in) override;
};
