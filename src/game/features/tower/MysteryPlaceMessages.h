/*
 * Pairs each request of the mystery place with the handler of its reply under one protocol code.
 * The requests carry no fields.
 */
#pragma once

#include "game/core/net/Handler.h"

struct MysteryPlaceInfoHandler : Handler<ProtocolType::MYSTERY_PLACE_INFO> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

struct MysteryPlaceStartBattleHandler : Handler<ProtocolType::MYSTERY_PLACE_BATTLE_START> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

class Registrar;

void addMysteryPlaceHandlers(Registrar& add);
