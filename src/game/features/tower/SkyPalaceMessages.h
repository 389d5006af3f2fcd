#pragma once

#include "game/core/net/Handler.h"

// Messages of the sky palace. The requests have no fields, and the replies no result code.

struct SkyPalaceInfoHandler : Handler<ProtocolType::SKY_PALACE_INFO> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

struct SkyPalaceStartBattleHandler : Handler<ProtocolType::SKY_PALACE_BATTLE_START> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

// Brings the rewards of the sweep.
struct SkyPalaceSweepHandler : Handler<ProtocolType::SKY_PALACE_SWEEP> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

struct SkyPalaceSweepStartHandler : Handler<ProtocolType::SKY_PALACE_SWEEP_START> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

// Arrives once for each floor of a sweep, at the server's pace.
struct SkyPalaceSweepOneHandler : Handler<ProtocolType::SKY_PALACE_SWEEP_ONE> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

struct SkyPalaceSweepBreakHandler : Handler<ProtocolType::SKY_PALACE_SWEEP_BREAK> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

// Finishes the sweep at once. The reply has all floors that were left.
struct SkyPalaceSweepAccelerate : Handler<ProtocolType::SKY_PALACE_SWEEP_ACCELERATE> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

class Registrar;

void addSkyPalaceHandlers(Registrar& add);
