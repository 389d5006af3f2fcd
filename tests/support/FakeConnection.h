#pragma once

#include "game/core/net/PackageIn.h"
#include "game/core/net/ProtocolType.h"
#include "game/core/net/SocketManager.h"
#include "game/core/net/sendPacket.h"

#include <gtest/gtest-printers.h>

// Returns the bytes of a packet as they come over the line.
template <class... Fields> std::vector<uint8_t> packetBytes(int code, const Fields&... fields)
{
    PackageOut out(code);
    (writeField(out, fields), ...);
    out.setPackageLen();
    return {out.bytes().begin(), out.bytes().end()};
}

// A game connection without a server. It notes what the game sends, and receive() brings messages.
class FakeConnection : public SocketManager {
public:
    // A packet that was sent: its code, and its fields as hexadecimal digits.
    struct Sent {
        int code;
        std::string fields;
        bool operator==(const Sent&) const = default;
        friend void PrintTo(const Sent& sent, std::ostream* out) { *out << sent.code << ' ' << sent.fields; }
    };
    template <class... Fields> static Sent packet(int code, const Fields&... fields)
    {
        PackageOut out(code);
        (writeField(out, fields), ...);
        return note(out);
    }

    std::vector<Sent> sent;
    // Returns what was sent since the last call.
    std::vector<Sent> news() { return std::exchange(sent, {}); }

    template <class... Fields> void receive(int code, const Fields&... fields)
    {
        handlePackage(*create<PackageIn>(packetBytes(code, fields...)));
    }

    bool connected = true;
    bool isConnect() const override { return connected; }
    bool send(PackageOut& out) override
    {
        if (connected) sent.push_back(note(out));
        return connected;
    }

private:
    static Sent note(const PackageOut& out)
    {
        constexpr size_t head = 7;
        std::string fields;
        for (const uint8_t byte : out.bytes().subspan(head))
            for (const int digit : {byte >> 4, byte & 15}) fields += "0123456789abcdef"[digit];
        return {out.code(), fields};
    }
};

// Makes a packet to compare with those that were sent.
inline constexpr auto written = [](const auto&... fields) { return FakeConnection::packet(fields...); };
