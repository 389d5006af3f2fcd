#pragma once

#include "game/net/PackageIn.h"
#include "game/net/SocketManager.h"
#include "game/net/sendPacket.h"

// The bytes of a packet, as the server sends it.
template <class... Fields> std::vector<uint8_t> packetBytes(int code, const Fields&... fields)
{
    PackageOut out(code);
    (writeField(out, fields), ...);
    out.setPackageLen();
    return {out.bytes().begin(), out.bytes().end()};
}

// A game connection without a server: keeps what is sent, and brings what a test writes.
class FakeConnection : public SocketManager {
public:
    bool isConnect() const override { return connected; }
    bool send(PackageOut& out) override
    {
        if (!connected) return false;
        out.setPackageLen();
        sent.push_back(create<PackageIn>(std::vector(out.bytes().begin(), out.bytes().end())));
        return true;
    }
    // What was sent since the last call, codes only.
    std::vector<int> codes()
    {
        std::vector<int> all;
        for (const auto& packet : std::exchange(sent, {})) all.push_back(packet->code());
        return all;
    }

    template <class... Fields> void receive(int code, const Fields&... fields)
    {
        handlePackage(*create<PackageIn>(packetBytes(code, fields...)));
    }

    bool connected = true;
    std::vector<Ref<PackageIn>> sent;
};
