#pragma once

#include "game/core/net/ISocketHandler.h"
#include "game/core/net/PackageIn.h"
#include "game/core/net/ProtocolType.h"
#include "game/core/net/sendPacket.h"

// Base of the message handlers: one class for each code, made once at enter-game, with static functions that send the
// request of that code. Lists are read whole before they replace the held ones. Who keeps a packet sets its position
// back to the first field before handing it on.
template <int Code, class Contract = ISocketHandler> struct Handler : Contract {
    static constexpr int code = Code;

    int getCode() const override { return code; }
    void handlePackage(PackageIn&) override {}
    void dispose() override {}
};
