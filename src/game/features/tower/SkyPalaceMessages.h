#pragma once

#include "game/core/net/Handler.h"

// The sky palace. Its requests have no fields, its replies no result.

struct SkyPalaceInfoHandler : Handler<ProtocolType::SKY_PALACE_INFO> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

struct SkyPalaceStartBattleHandler : Handler<ProtocolType::SKY_PALACE_BATTLE_START> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

// The rewards of the sweep.
struct SkyPalaceSweepHandler : Handler<ProtocolType::SKY_PALACE_SWEEP> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

struct SkyPalaceSweepStartHandler : Handler<ProtocolType::SKY_PALACE_SWEEP_START> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

// One for each floor, at the server's pace.
struct SkyPalaceSweepOneHandler : Handler<ProtocolType::SKY_PALACE_SWEEP_ONE> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

struct SkyPalaceSweepBreakHandler : Handler<ProtocolType::SKY_PALACE_SWEEP_BREAK> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

// All floors that are left, in one reply.
struct SkyPalaceSweepAccelerate : Handler<ProtocolType::SKY_PALACE_SWEEP_ACCELERATE> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

class Registrar;

void addSkyPalaceHandlers(Registrar& add);
