#pragma once

#include "game/core/net/sendPacket.h"
#include "launcher/Launch.h"
#include "runtime/base/Callback.h"
#include "runtime/event/Event.h"
#include "runtime/host/loop.h"
#include "runtime/net/Socket.h"

#include <optional>

namespace launcher {

// The connection to the game server before there is a game: signs in by itself, keeps the role list until somebody asks
// for it, and goes on to the game with the same socket.
class SocketProxy : public Object {
public:
    // Gets a packet's fields.
    using Reply = std::function<void(ByteReader&)>;

    // Once for each connection. With a password the server checks the account itself. Throws Error when there is no
    // such place.
    void setup(const Launch& launch, std::string password = {});
    // The socket goes its own way, with all that wasn't read.
    void removeEvt();
    void close();

    // At once when the list has already come.
    void getRoleData(Reply reply);
    void getPasswordLoginData(Reply reply) { passwordLogin_ = std::move(reply); }
    // Without a connection these send nothing and give false.
    bool createRole(int career, int sex, std::string_view nick, Reply reply);
    bool createGuest(Reply reply);
    bool sendHeartTick();
    bool moveTop();
    bool enterCreateRole();

    // The server can't be reached, has ended the line before the role list, or hasn't sent it within a minute.
    Callback<> onLost;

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
    TimerId listIsDue_ = 0; // while the role list hasn't come
    bool detached_ = false;
    std::optional<ByteReader> roleList_; // came before it was asked for
    Reply roles_;
    Reply created_;
    Reply guest_;
    Reply passwordLogin_;
};

} // namespace launcher
