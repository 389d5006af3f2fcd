#pragma once

#include "game/core/net/Handler.h"

// Asks which of the operator's events run.
struct OperateActListHandler : Handler<ProtocolType::PP_OPERATION_ACTIVITY_LIST> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;

private:
    // Lengths of the two lists in the previous reply.
    size_t length_ = 0;
    size_t mergeLength_ = 0;
};

// Asks for the states of the events' gifts. The reply is announced as a list of [id, state].
struct OperateGiftStateHandler : Handler<ProtocolType::PP_OPERATION_STATE> {
    // Sends nothing when `ids` is empty.
    static void send(const std::vector<int>& ids);
    void handlePackage(PackageIn& in) override;
};

// Asks for the player's luck at the dice.
struct LuckyDiceGetcurHandler : Handler<ProtocolType::PP_LUCKY_DICE_GET_CUR> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

// Throws the dice. The prizes are announced as a list of {id, count}.
struct LuckyDiceFetchHandler : Handler<ProtocolType::PP_LUCKY_DICE_FETCH> {
    static void send(int type) { sendPacket(code, i8(type)); }
    void handlePackage(PackageIn& in) override;
};

class Registrar;

void addOperateHandlers(Registrar& add);
