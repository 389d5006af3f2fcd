#pragma once

#include "game/net/PackageIn.h"
#include "game/net/ProtocolType.h"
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

// A packet to compare: its code, and its fields in hexadecimal digits.
struct Written {
    int code;
    std::string fields;

    bool operator==(const Written&) const = default;
    friend void PrintTo(const Written& packet, std::ostream* out) { *out << packet.code << ' ' << packet.fields; }

    static Written of(const PackageOut& packet)
    {
        constexpr size_t head = 7;
        std::string fields;
        for (const uint8_t byte : packet.bytes().subspan(head))
            for (const int digit : {byte >> 4, byte & 15}) fields += "0123456789abcdef"[digit];
        return {packet.code(), fields};
    }
};
template <class... Fields> Written written(int code, const Fields&... fields)
{
    PackageOut out(code);
    (writeField(out, fields), ...);
    return Written::of(out);
}

// A game connection without a server: notes what is sent, and brings what a test writes.
class FakeConnection : public SocketManager {
public:
    bool isConnect() const override { return connected; }
    bool send(PackageOut& out) override
    {
        if (connected) sent.push_back(Written::of(out));
        return connected;
    }
    // What was sent since the last call; its codes alone.
    std::vector<Written> news() { return std::exchange(sent, {}); }
    std::vector<int> codes()
    {
        std::vector<int> all;
        for (const auto& packet : news()) all.push_back(packet.code);
        return all;
    }

    template <class... Fields> void receive(int code, const Fields&... fields)
    {
        handlePackage(*create<PackageIn>(packetBytes(code, fields...)));
    }

    bool connected = true;
    std::vector<Written> sent;
};
