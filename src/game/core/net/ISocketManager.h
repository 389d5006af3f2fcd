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
    // Reads a whole packet of `length` bytes. `autoDecode` takes the mask off.
    virtual Ref<PackageIn> getPackageIn(ByteReader& from, size_t length, bool autoDecode = true) = 0;
    // Returns false when nothing was sent, either without a connection or for a packet above the protocol's 65,537
    // bytes.
    virtual bool send(PackageOut& out) = 0;

    // Does nothing if the code has a handler already.
    virtual void addSocketHandler(Ref<ISocketHandler> handler) = 0;
    virtual void removeSocketHandler(int code) = 0;
    // Disposes the code's handler. The handler stays registered and goes on answering.
    virtual void clear(int code) = 0;
    virtual void handlePackage(PackageIn& in) = 0;
    // Calls the packet's handler without emitting SOCKET_DATA.
    virtual void handleSinglePackage(PackageIn& in) = 0;

    virtual bool isConnect() const = 0;
    // True while a new connection stands on which the server hasn't recognised the player yet.
    virtual bool isRecovering() const = 0;
    virtual void close() = 0;
    // Ends the connection and forgets it; the next setSocket() begins another.
    virtual void disConnect() = 0;

    // Dispatches the oldest packet of one kind (a ProtocolCaches::Kind) that came while a battle was shown. Returns
    // false when there is none.
    virtual bool recallBattleCache(int kind) = 0;
    virtual void clearBattleCache() = 0;
};
