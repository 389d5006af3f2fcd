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

// A packet to compare: its code, and its fields in hexadecimal digits.
struct Written {
    explicit Written(PackageIn& in) : code(in.code())
    {
        for (const uint8_t byte : in.readBytes(in.bytesAvailable()))
            for (const int digit : {byte >> 4, byte & 15}) fields += "0123456789abcdef"[digit];
    }
    bool operator==(const Written&) const = default;
    friend void PrintTo(const Written& packet, std::ostream* out) { *out << packet.code << ' ' << packet.fields; }

    int code;
    std::string fields;
};
template <class... Fields> Written written(int code, const Fields&... fields)
{
    return Written(*create<PackageIn>(packetBytes(code, fields...)));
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

    std::vector<Written> news()
    {
        std::vector<Written> all;
        for (const auto& packet : std::exchange(sent, {})) all.emplace_back(*packet);
        return all;
    }

    template <class... Fields> void receive(int code, const Fields&... fields)
    {
        handlePackage(*create<PackageIn>(packetBytes(code, fields...)));
    }

    bool connected = true;
    std::vector<Ref<PackageIn>> sent;
};
