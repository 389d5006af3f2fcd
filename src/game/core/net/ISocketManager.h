#pragma once

#include "game/core/net/ISocketHandler.h"
#include "game/core/net/SocketEvent.h"

class PackageOut;

// The game connection. Emits the events of SocketEvent.
class ISocketManager : public Model {
public:
    // Takes over a connected socket.
    virtual void setSocket(Ref<Object> socket) = 0;
    virtual Ref<PackageOut> getPackageOut(int code) = 0;
    // Takes that many bytes, a whole packet.
    virtual Ref<PackageIn> getPackageIn(ByteReader& from, size_t length, bool autoDecode = true) = 0;
    // False when nothing was sent: no connection, or a packet above the protocol's 65,537 bytes.
    virtual bool send(PackageOut& out) = 0;

    // The first handler of a code stays.
    virtual void addSocketHandler(Ref<ISocketHandler> handler) = 0;
    virtual void removeSocketHandler(int code) = 0;
    // Disposes the code's handler, which stays and answers on.
    virtual void clear(int code) = 0;
    virtual void handlePackage(PackageIn& in) = 0;
    // Without telling of it.
    virtual void handleSinglePackage(PackageIn& in) = 0;

    virtual bool isConnect() const = 0;
    // The new line stands, and the server hasn't yet said that it knows the player.
    virtual bool isRecovering() const = 0;
    virtual void close() = 0;
    // Ends the connection and forgets it; the next setSocket() begins another.
    virtual void disConnect() = 0;

    // Packets that came while a battle was shown: dispatches the oldest one of a kind; false when there is none.
    virtual bool recallBattleCache(int kind) = 0;
    virtual void clearBattleCache() = 0;
};
