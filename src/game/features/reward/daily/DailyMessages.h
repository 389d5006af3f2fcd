#pragma once

#include "game/core/net/Handler.h"

// --- The daily guide. Its states are requested again at each daily reset. ---

struct LivenessGetListSocketHandler : Handler<ProtocolType::PP_LIVENESS_INFO> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

struct RegainGetSocketHandler : Handler<ProtocolType::PP_REGAIN_INFO> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
    void dispose() override;

private:
    void resetRegainInfo();
};

struct GetEverydaySignSocketHandler : Handler<ProtocolType::GET_EVERYDAY_SIGN> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

// Tells that a letter about the new version waits to be shown.
struct LetterInfoSocketHandler : Handler<ProtocolType::PP_VERSION_NEWS> {
    static bool needShowLetter();
    static void setNeedShowLetter(bool waits);
    void handlePackage(PackageIn& in) override;
};

// --- Login rewards ---

struct GetLoginRewardInfoHandler : Handler<ProtocolType::PP_LOGIN_AWARD_INFO> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

struct FetchLoginRewardHandler : Handler<ProtocolType::PP_LOGIN_AWARD_FETCH> {
    static void send(int rewardID) { sendPacket(code, i8(rewardID)); }
    void handlePackage(PackageIn& in) override;
};

// The client only sends this message.
struct UpdateLoginRewardHandler : Handler<ProtocolType::PP_UPDATE_AWARD_FETCH> {
    static void send();
};

class Registrar;

void addDailyHandlers(Registrar& add);
