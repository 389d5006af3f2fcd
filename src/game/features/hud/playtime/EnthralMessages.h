#pragma once

#include "game/core/net/Handler.h"

// Sends the player's real name and identity number to the game server, which answers whether it accepts them.
struct EnthralSubmitSocketHandler : Handler<ProtocolType::ENTHRAL_SUBMIT> {
    static void sendSubmit(std::string_view name, std::string_view id) { sendPacket(code, name, id); }

    void handlePackage(PackageIn& in) override;
};

class Registrar;

void addEnthralHandlers(Registrar& add);
