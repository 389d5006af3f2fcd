#pragma once

#include "game/core/net/ISocketManager.h"
#include "game/core/service/ILoggerApi.h"

#include <deque>
#include <map>
#include <unordered_map>

class NetSocket;

class SocketManager : public ISocketManager {
public:
    // The logger hears of packets that a handler couldn't read.
    explicit SocketManager(Ref<ILoggerApi> logger = nullptr);
    ~SocketManager() override;

    void setSocket(Ref<Object> socket) override;
    Ref<PackageOut> getPackageOut(int code) override;
    Ref<PackageIn> getPackageIn(ByteReader& from, size_t length, bool autoDecode = true) override;
    bool send(PackageOut& out) override;

    void addSocketHandler(Ref<ISocketHandler> handler) override;
    void removeSocketHandler(int code) override;
    void clear(int code) override;
    void handlePackage(PackageIn& in) override;
    void handleSinglePackage(PackageIn& in) override;

    bool isConnect() const override;
    bool isRecovering() const override;
    void close() override;
    void disConnect() override;

    bool recallBattleCache(int kind) override;
    void clearBattleCache() override { battleCaches_.clear(); }

    // --- What the connection tells ---
    void pushBattleCache(Ref<PackageIn> in);
    // False when somebody couldn't read it: that is traced and logged, and the next one goes on.
    bool tryPackage(PackageIn& in);
    // It is given up.
    void handleClose();
    void handleConnectFail() { emit(SocketEvent::CONNECT_FAIL); }
    void handleSecuityError() { emit(SocketEvent::SECURITY_ERROR); }
    void log(std::string_view text, const Bytes& bytes);

protected:
    virtual Ref<NetSocket> createSocket();

private:
    Ref<ILoggerApi> logger_;
    Ref<NetSocket> socket_;
    std::unordered_map<int, Ref<ISocketHandler>> handlers_;
    std::map<int, std::deque<Ref<PackageIn>>> battleCaches_; // by kind
};
