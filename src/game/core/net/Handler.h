#pragma once

#include "game/core/net/ISocketHandler.h"
#include "game/core/net/PackageIn.h"
#include "game/core/net/ProtocolType.h"
#include "game/core/net/sendPacket.h"

// The base of the message handlers. Each code has a class of its own, which answers the packets of that code and has
// static functions that send its request. One object of each class is made when the game is entered.
// A handler reads a list to its end before it replaces the list that the game holds. A handler that keeps a packet sets
// its position back to the first field before it hands the packet on.
template <int Code, class Contract = ISocketHandler> struct Handler : Contract {
    static constexpr int code = Code;

    int getCode() const override { return code; }
    void handlePackage(PackageIn&) override {}
    void dispose() override {}
};
