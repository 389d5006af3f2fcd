#pragma once

#include "game/core/net/Handler.h"

// Messages of the challenge of the eight immortals. Only the reply of GetTheEightInfoHandler changes the player's
// progress.

struct GetTheEightInfoHandler : Handler<ProtocolType::PP_8_IMMORTALS_INFO> {
    // The answer emits RETURN_THE_EIGHT_INFO, which carries `retFlag`.
    static void send(int retFlag = 1) { sendPacket(code, i8(retFlag)); }
    void handlePackage(PackageIn& in) override;
};

// Starts the next fight. The server then sends a battle instead of a reply.
struct ChallengeTheEightHandler : Handler<ProtocolType::PP_8_IMMORTALS_CHALLENGE> {
    static void send() { sendPacket(code); }
};

struct ChallengeTheEightResultHandler : Handler<ProtocolType::PP_8_IMMORTALS_CHALLENGE_RESULT> {
    void handlePackage(PackageIn& in) override;
};

// Fetches the reward for clearing a heaven for the first time.
struct FetchTheEightRewardHandler : Handler<ProtocolType::PP_8_IMMORTALS_FETCH_FIRST_AWARD> {
    static void send(int heaven) { sendPacket(code, i8(heaven)); }
    void handlePackage(PackageIn& in) override;
};

// Puts the bosses into another order.
struct TheEightRefreshBossHandler : Handler<ProtocolType::PP_8_IMMORTALS_REFRESH_BOSS> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

struct ResetTheEightHandler : Handler<ProtocolType::PP_8_IMMORTALS_RESET> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

// Messages of a sweep through floors that were cleared before. The server sets the pace. A message with a refusal is
// ignored.
template <int Code> struct TheEightSweepHandler : Handler<Code> {
    static void send() { sendPacket(Code); }
    void handlePackage(PackageIn& in) final
    {
        if (in.readByte() == 0) succeeded(in);
    }
    virtual void succeeded(PackageIn& in) = 0;
};

struct StartSweepTheEightHandler : TheEightSweepHandler<ProtocolType::PP_8_IMMORTALS_SWEEP_START> {
    void succeeded(PackageIn& in) override;
};

// Brings the rewards of one more floor.
struct SweepResultTheEightHandler : TheEightSweepHandler<ProtocolType::PP_8_IMMORTALS_ONE_SWEEPED> {
    void succeeded(PackageIn& in) override;
};

// Brings the rewards of the last floor.
struct SweepEndResultTheEightHandler : TheEightSweepHandler<ProtocolType::PP_8_IMMORTALS_SWEEP_END> {
    void succeeded(PackageIn& in) override;
};

// Brings the rewards of all remaining floors at once.
struct SweepAccTheEightHandler : TheEightSweepHandler<ProtocolType::PP_8_IMMORTALS_SWEEP_ACCELERATE> {
    void succeeded(PackageIn& in) override;
};

struct ExitSweepTheEightHandler : TheEightSweepHandler<ProtocolType::PP_8_IMMORTALS_SWEEP_EXIT> {
    void succeeded(PackageIn& in) override;
};
