#pragma once

#include "game/core/clock/InfoTicker.h"
#include "runtime/net/Socket.h"

class PackageIn;
class PackageOut;
class SocketManager;

// The player's connection to the game server. Cuts what arrives into packets.
// When the line drops, it connects again every second and tells the server who the player is. It gives up when the
// player has been without a line for five seconds in all, or when the server hasn't recognised the player within 90
// seconds on a new line. Once the player is recognised, both times begin anew.
// Before the login it gives up as soon as the line drops, or after three minutes without an answer.
class NetSocket : public Object, public virtual IDispose {
public:
    explicit NetSocket(SocketManager& manager);

    void setSocket(Ref<Socket> socket);
    // Sends a finished packet. Returns false when there is no connection; the packet isn't kept for later.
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

    SocketManager* manager_; // disposes this object before its own end
    Ref<Socket> socket_;
    std::vector<uint8_t> buffer_;
    size_t read_ = 0; // bytes of buffer_ that are already cut into packets
    Ref<InfoTicker> reconnectTicker_;
    Ref<InfoTicker> giveUpTicker_;
    Ref<InfoTicker> recoveryTicker_; // runs until the server has recognised the player
    Ref<OnceTicker> loginTicker_;
};
