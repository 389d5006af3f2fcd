#pragma once

#include "game/core/clock/ITick.h"
#include "game/core/net/Handler.h"
#include "game/core/net/whenConnected.h"

// The game login, and what keeps the connection afterwards.

// Logs in to the game. The answer sets the server clock and fills in the player's data; then LOGIN is emitted.
struct LoginSocketHandler : Handler<ProtocolType::LOGIN> {
    static void sendLogin();
    void handlePackage(PackageIn& in) override;
};

struct GuestLoginSocketHandler : Handler<ProtocolType::ACCOUNT_GUEST_LOGIN> {
    static void sendLogin(int64_t userId, std::string_view user) { sendPacket(code, userId, user); }
};

// Sends a heartbeat every two minutes by the machine's clock. The answer sets the server clock again.
struct AccountHeartBeatSocketHandler : Handler<ProtocolType::ACCOUNT_HEARTBEAT>, ITick {
    static constexpr int SEND_TIME = 120'000;

    static void send();
    void init() override;
    void update(int times, double dt) override;
    void handlePackage(PackageIn& in) override;

private:
    double last_ = Date().milliseconds; // by the machine's clock
    double passed_ = 0;
};

struct PingSocketHandler : Handler<ProtocolType::PING> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn&) override { send(); }
};

// Tells the server over a new line whose game goes on. The answer ends the reconnection.
struct ReconnectSocketHandler : Handler<ProtocolType::PP_PLAYER_SOCKET_RECOVER> {
    static void send(int64_t userId) { sendPacket(code, userId); }
    void handlePackage(PackageIn& in) override;
};

// The server has logged the player out.
struct AccountLostConnectSocketHandler : Handler<ProtocolType::ACCOUNT_LOST_CONNECT> {
    void handlePackage(PackageIn& in) override;
};

struct CreateRoleSocketHandler : Handler<ProtocolType::ACCOUNT_NEW_CREATE_ROLE> {
    static void send(int career, int sex, std::string_view nick) { sendPacket(code, i8(career), i8(sex), nick); }
    void handlePackage(PackageIn& in) override;
};

struct GetLoginDataSocketHandler : Handler<ProtocolType::GETLOGINDATA> {
    struct Parts {
        bool bag = false;
        bool mail = false;
        bool friends = false;
        bool task = false;
        bool group = false;
        bool enthral = false;
        bool skill = false;
        bool pet = false;
        bool skillBar = false;
        bool hangUp = false;
        bool buff = false;
        bool title = false;
        bool gift = false;
        bool vip = false;
    };
    static void send(const Parts& parts);
};

// Tells the server that the first modules are set up.
struct MapInitCompleteHandler : Handler<ProtocolType::PP_MODULES_INIT_SEND> {
    static void send()
    {
        whenConnected([] { sendPacket(code); });
    }
};

struct SkipNewhandSocketHandler : Handler<ProtocolType::SKIP_NEWHAND> {
    static void send() { sendPacket(code); }
};

// --- Game masters ---

struct GMSendMessageSocketHandler : Handler<ProtocolType::GM_SEND_MESSAGE> {
    static void sendMessage(int type, std::string_view title, std::string_view content)
    {
        sendPacket(code, i8(type), title, content);
    }
    void handlePackage(PackageIn& in) override;
};

// A game master sends the player back to the choice of a role.
struct GMSelectRoleSocketHandler : Handler<ProtocolType::PP_GM_SELECT_CAREER> {
    void handlePackage(PackageIn& in) override;
};
