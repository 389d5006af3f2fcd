#pragma once

#include "game/core/net/Handler.h"

#include <map>
#include <vector>

// Answers the packets of one code that begin with one sub-code, and finds them behind it.
struct ISubCodeSocketHandler : ISocketHandler {
    virtual int getSubCode() const = 0;
};

template <int Code, int SubCode = 0> struct BaseSubCodeSocketHandler : Handler<Code, ISubCodeSocketHandler> {
    int getSubCode() const override { return SubCode; }
};

// Hands out the packets of a code whose fields begin with a sub-code. Those without a handler wait for one.
class SubCodeSocketHandlerManager : public Object, public virtual IDispose {
public:
    explicit SubCodeSocketHandlerManager(int code) : code_(code) {}

    // Another code's handlers are ignored. The first of a sub-code stays.
    void addSocketHandler(Ref<ISubCodeSocketHandler> handler);
    void removeSocketHandler(int code, int subCode);
    void handlePackage(PackageIn& in);
    // Hands out again what waits.
    void handlerAddComplete();
    void handlerRemoveComplete() { waiting_.clear(); }
    void dispose() override;

private:
    int code_;
    std::map<int, Ref<ISubCodeSocketHandler>> handlers_;
    std::vector<Ref<PackageIn>> waiting_;
};
