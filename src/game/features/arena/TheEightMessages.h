#pragma once

#include "game/core/net/Handler.h"

// The challenge of the eight immortals. Only the information reply moves the player on the ladder.

struct GetTheEightInfoHandler : Handler<ProtocolType::PP_8_IMMORTALS_INFO> {
    // The flag comes back with the announcement of the reply.
    static void send(int retFlag = 1) { sendPacket(code, i8(retFlag)); }
    void handlePackage(PackageIn& in) override;
};

// The fight itself comes as a battle.
struct ChallengeTheEightHandler : Handler<ProtocolType::PP_8_IMMORTALS_CHALLENGE> {
    static void send() { sendPacket(code); }
};

struct ChallengeTheEightResultHandler : Handler<ProtocolType::PP_8_IMMORTALS_CHALLENGE_RESULT> {
    void handlePackage(PackageIn& in) override;
};

// The first-clear reward of a heaven.
struct FetchTheEightRewardHandler : Handler<ProtocolType::PP_8_IMMORTALS_FETCH_FIRST_AWARD> {
    static void send(int heaven) { sendPacket(code, i8(heaven)); }
    void handlePackage(PackageIn& in) override;
};

// Another order of the bosses.
struct TheEightRefreshBossHandler : Handler<ProtocolType::PP_8_IMMORTALS_REFRESH_BOSS> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

struct ResetTheEightHandler : Handler<ProtocolType::PP_8_IMMORTALS_RESET> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

// The server paces the sweep. A refusal of any of its messages has no effect.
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

// One more floor.
struct SweepResultTheEightHandler : TheEightSweepHandler<ProtocolType::PP_8_IMMORTALS_ONE_SWEEPED> {
    void succeeded(PackageIn& in) override;
};

// The last floor.
struct SweepEndResultTheEightHandler : TheEightSweepHandler<ProtocolType::PP_8_IMMORTALS_SWEEP_END> {
    void succeeded(PackageIn& in) override;
};

// All that were left, at once.
struct SweepAccTheEightHandler : TheEightSweepHandler<ProtocolType::PP_8_IMMORTALS_SWEEP_ACCELERATE> {
    void succeeded(PackageIn& in) override;
};

struct ExitSweepTheEightHandler : TheEightSweepHandler<ProtocolType::PP_8_IMMORTALS_SWEEP_EXIT> {
    void succeeded(PackageIn& in) override;
};
