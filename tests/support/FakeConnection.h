#pragma once

#include "game/net/ISocketManager.h"
#include "game/net/PackageOut.h"

#include <string>
#include <vector>

// Notes what is sent: the code, and the fields as hexadecimal digits.
class FakeConnection : public ISocketManager {
public:
    struct Sent {
        int code;
        std::string fields;
        bool operator==(const Sent&) const = default;
    };
    std::vector<Sent> sent;

    bool send(PackageOut& out) override
    {
        constexpr size_t head = 7;
        std::string fields;
        for (const uint8_t byte : out.bytes().subspan(head))
            for (const int digit : {byte >> 4, byte & 15}) fields += "0123456789abcdef"[digit];
        sent.push_back({out.code(), fields});
        return true;
    }

    void setSocket(Ref<Object>) override {}
    Ref<PackageOut> getPackageOut(int code) override { return create<PackageOut>(code); }
    void addSocketHandler(Ref<ISocketHandler>) override {}
    void removeSocketHandler(int) override {}
    void handlePackage(PackageIn&) override {}
    bool isConnect() const override { return true; }
    void close() override {}
    void disConnect() override {}
    bool recallBattleCache(int) override { return false; }
    void clearBattleCache() override {}
};
