#pragma once

#include "game/core/net/Handler.h"

// The states of the rewards for topping up and spending. The modules claim them with messages of their own.

// Reads a reply with the state of a ladder of rewards. `code` is that of the reply, and tells which ladder it is.
void readLadder(int code, PackageIn& in);

template <int Code> struct LadderHandler : Handler<Code> {
    static void send() { sendPacket(Code); }
    void handlePackage(PackageIn& in) override { readLadder(Code, in); }
};

struct AccChargeInfoHandler : LadderHandler<ProtocolType::PP_ACC_CHARGE_INFO> {};
struct AccChargeMergeInfoHandler : LadderHandler<ProtocolType::PP_ACC_CHARGE_MERGE_INFO> {};
struct ConsumeGiftInfoHandler : LadderHandler<ProtocolType::PP_ACC_SPEND_GIFT_INFO> {};
struct EverydayAccInfoHandler : LadderHandler<ProtocolType::PP_DAILY_ACC_YB> {};
struct EverydayGiftInfoHandler : LadderHandler<ProtocolType::PP_DAILY_GIFT_YB> {};

struct EverydayChargeInfoHandler : Handler<ProtocolType::PP_DAILY_CHARGE_YB> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

struct AccConsumeInfoHandler : Handler<ProtocolType::PP_ACC_CONSUME_INFO> {
    static void send(int type = 1) { sendPacket(code, i16(type)); }
    void handlePackage(PackageIn& in) override;
};

struct ChargeFeedBackInfoSocketHandler : Handler<ProtocolType::PP_AWARD_CHARGE_FEEDBACK_INFO> {
    static void sendInfoRequest() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

class Registrar;

void addChargeHandlers(Registrar& add);
