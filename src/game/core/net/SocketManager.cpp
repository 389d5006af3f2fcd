/*
 * Stands between the NetSocket, which moves packets, and the handlers, which are looked up by
 * packet code. An incoming packet goes to its handler first and then, rewound, to the SOCKET_DATA
 * listeners. Packets that have to wait for a battle are queued by kind and later recalled one at a
 * time through the same path. Handlers and listeners can change the manager while it runs, so the
 * methods take what they need out of its fields before they call out.
 */
#include "game/core/net/SocketManager.h"

#include "game/core/app/GlobalData.h"
#include "game/core/clock/GameTime.h"
#include "game/core/net/NetSocket.h"
#include "game/core/net/PackageIn.h"
#include "game/core/net/PackageOut.h"
#include "game/core/net/ProtocolCaches.h"
#include "game/core/net/SocketDebugInfo.h"
#include "game/core/service/LoggerManager.h"
#include "runtime/host/errors.h"
#include "runtime/net/Socket.h"

SocketManager::SocketManager(Ref<ILoggerApi> logger) : logger_(std::move(logger)) {}

SocketManager::~SocketManager()
{
    disConnect();
}

void SocketManager::setSocket(Ref<Object> socket)
{
    // The NetSocket is made on first use and again after disConnect(). An existing one is kept and
    // only gets the new socket.
    if (!socket_) socket_ = createSocket();
    socket_->setSocket(cast<Socket>(socket));
}

Ref<NetSocket> SocketManager::createSocket()
{
    return create<NetSocket>(*this);
}

Ref<PackageOut> SocketManager::getPackageOut(int code)
{
    return create<PackageOut>(code);
}

Ref<PackageIn> SocketManager::getPackageIn(ByteReader& from, size_t length, bool autoDecode)
{
    // The packet gets its own copy of the bytes, so it can wait in a cache after the reader has
    // moved on.
    const Bytes packet = from.bytes(length);
    return create<PackageIn>(std::vector(packet.begin(), packet.end()), autoDecode);
}

bool SocketManager::send(PackageOut& out)
{
    if (!socket_) return false;
    // Compression has to come before setPackageLen(), so that the length written is that of the
    // bytes sent.
    if (out.length() > CommonConfig::PACKAGE_COMRESS_LEN) out.doCompress();
    return out.setPackageLen() && socket_->send(out);
}

void SocketManager::addSocketHandler(Ref<ISocketHandler> handler)
{
    const int code = handler->getCode();
    // The first handler of a code stays; a second one is dropped.
    handlers_.try_emplace(code, std::move(handler));
}

void SocketManager::removeSocketHandler(int code)
{
    // The handler leaves the map before it is disposed of, so a nested removal of the same code
    // finds nothing.
    if (const auto removed = handlers_.extract(code)) removed.mapped()->dispose();
}

// Disposes of the handler but leaves it registered, unlike removeSocketHandler().
void SocketManager::clear(int code)
{
    const auto found = handlers_.find(code);
    if (found == handlers_.end()) return;
    const auto handler = found->second; // it may take itself off
    handler->dispose();
}

void SocketManager::handlePackage(PackageIn& in)
{
    static const EventType socketData(SocketEvent::SOCKET_DATA);

    // A handler may release the last reference to the manager, which is still needed for the event
    // below.
    const Ref<SocketManager> alive = this;
    handleSinglePackage(in);
    // The handler has moved the read position, so it is set back for the listeners.
    in.setPosition(ProtocolCaches::payloadStart(in.code()));
    emit(socketData, &in);
}

void SocketManager::handleSinglePackage(PackageIn& in)
{
    const auto found = handlers_.find(in.code());
    if (found == handlers_.end()) return;
    const auto handler = found->second; // it may take itself off
    in.setPosition(ProtocolCaches::payloadStart(in.code()));
    handler->handlePackage(in);
}

bool SocketManager::tryPackage(PackageIn& in)
{
    const Ref<SocketManager> alive = this;
    try {
        handlePackage(in);
        return true;
    } catch (const std::exception& error) {
        trace(error);
        // Rewinds to the very start, so that the log gets the whole packet with its head.
        in.setPosition(0);
        log("protocol error: code:" + std::to_string(in.code()) + ", description:" + error.what(),
            in.readBytes(in.bytesAvailable()));
        return false;
    }
}

bool SocketManager::isConnect() const
{
    return socket_ && socket_->isConnect();
}

bool SocketManager::isRecovering() const
{
    return socket_ && socket_->isRecovering();
}

void SocketManager::close()
{
    if (socket_) socket_->close();
}

void SocketManager::disConnect()
{
    // The field is emptied first, so whatever asks during dispose() already finds no connection.
    if (const auto socket = std::exchange(socket_, nullptr)) socket->dispose();
}

void SocketManager::pushBattleCache(Ref<PackageIn> in)
{
    // The kind is read before the packet is moved away. A code without an entry gives −1, and its
    // packet is not kept.
    if (const int kind = ProtocolCaches::cacheType(in->code()); kind >= 0) battleCaches_[kind].push_back(std::move(in));
}

bool SocketManager::recallBattleCache(int kind)
{
    const Ref<SocketManager> alive = this;
    // Looked up each time: a handler may clear them all.
    while (!battleCaches_[kind].empty()) {
        // Taken off the queue before it is handled, so a nested recall gets the next packet
        // instead of this one again.
        const auto oldest = std::move(battleCaches_[kind].front());
        battleCaches_[kind].pop_front();
        // One readable packet ends the call. If the first of three fails, the second is handled
        // and the third stays for the next call.
        if (tryPackage(*oldest)) return true;
    }
    return false;
}

void SocketManager::handleClose()
{
    game().debugInfo->socketInfo->breakTime = GameTime::currServerTime();
    // Listeners are told before disConnect(), so the break time is set and the old NetSocket is
    // still held when they run.
    emit(SocketEvent::SOCKET_CLOSE);
    disConnect();
}

void SocketManager::log(std::string_view text, const Bytes& bytes)
{
    if (logger_) logger_->log(text, LoggerType::SOCKET, bytes);
}
