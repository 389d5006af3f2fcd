#pragma once

#include "game/core/clock/InfoTicker.h"
#include "runtime/net/Socket.h"

class PackageIn;
class PackageOut;
class SocketManager;

// The player's line to the game server. Cuts what arrives into packets. When the line drops it connects again every
// second, and proves who it is. It gives up after five seconds without a line, which add up until the server has
// recognised the player, or when that takes half a minute. Before the login it gives up at once, or after a minute
// without an answer.
class NetSocket : public Object, public virtual IDispose {
public:
    explicit NetSocket(SocketManager& manager);

    void setSocket(Ref<Socket> socket);
    // A finished packet. False without a line: nothing is kept for later.
    bool send(const PackageOut& out);
    bool isConnect() const { return socket_ && socket_->connected(); }
    bool isRecovering() const { return recoveryTicker_->active(); }
    void close();
    void dispose() override;

private:
    void handleData();
    void handlePacket(std::vector<uint8_t> bytes);
    void handleConnect();
    void handleClose();
    void handleIoError();
    void handleSecuityError();

    void dropLine();
    void lineDropped();
    void connectAgain();
    void recovered();
    void loginIsDue();
    void giveUp();
    void endReconnection();

    SocketManager* manager_; // disposes this before it goes
    Ref<Socket> socket_;
    std::vector<uint8_t> buffer_;
    size_t read_ = 0; // how much of it is cut
    Ref<InfoTicker> reconnectTicker_;
    Ref<InfoTicker> giveUpTicker_;
    Ref<InfoTicker> recoveryTicker_; // the server doesn't answer
    Ref<OnceTicker> loginTicker_;
};
