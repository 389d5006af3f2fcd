#pragma once

#include "game/core/net/Handler.h"

// Registers the real name with the game server, which answers whether it takes it.
struct EnthralSubmitSocketHandler : Handler<ProtocolType::ENTHRAL_SUBMIT> {
    static void sendSubmit(std::string_view name, std::string_view id) { sendPacket(code, name, id); }

    void handlePackage(PackageIn& in) override;
};

class Registrar;

void addEnthralHandlers(Registrar& add);
