#pragma once

#include "game/core/net/sendPacket.h"
#include "launcher/Launch.h"
#include "runtime/base/Callback.h"
#include "runtime/event/Event.h"
#include "runtime/host/loop.h"
#include "runtime/net/Socket.h"

#include <optional>

namespace launcher {

// The connection to the game server until the game takes over its socket. It signs in by itself and keeps the role list
// until somebody asks for it.
class SocketProxy : public Object {
public:
    // Called with the fields of the server's reply.
    using Reply = std::function<void(ByteReader&)>;

    // Connects to the game server and signs in; call this only once. With a password the server itself checks the
    // account. Throws Error when the address is invalid.
    void setup(const Launch& launch, std::string password = {});
    // Stops listening to the socket. What hasn't been read stays in the socket for its next user.
    void removeEvt();
    void close();

    // Calls `reply` with the role list: at once when the list has already come, else as soon as it comes.
    void getRoleData(Reply reply);
    void getPasswordLoginData(Reply reply) { passwordLogin_ = std::move(reply); }
    // Each of these returns false and sends nothing when there is no connection.
    bool createRole(int career, int sex, std::string_view nick, Reply reply);
    bool createGuest(Reply reply);
    bool sendHeartTick();
    bool moveTop();
    bool enterCreateRole();

    // Called when the server can't be reached, refuses the account, closes the connection before it has sent the role
    // list, or hasn't sent that list three minutes after the connection. An address that doesn't answer has one minute.
    Callback<> onLost;
    // The server's reason for refusing the account, as it was sent; "" when it gave none.
    std::string refusal;

    const Ref<Socket> socket = create<Socket>();

private:
    void connected();
    void failed(TextEvent& error);
    void closed();
    void lost();
    void read();
    void handle(ByteReader& packet);

    template <class... Fields> bool send(int code, const Fields&... fields);
    void sendLogin();

    Launch launch_;
    std::string password_;
    int attempts_ = 0;
    bool reached_ = false;
    TimerId listIsDue_ = 0; // runs until the role list has come
    bool detached_ = false;
    std::optional<ByteReader> roleList_; // set when the list came before anybody asked for it
    Reply roles_;
    Reply created_;
    Reply guest_;
    Reply passwordLogin_;
};

} // namespace launcher
