#pragma once

#include "game/core/net/Handler.h"

#include <map>
#include <vector>

// Answers those packets of a code that begin with one sub-code. handlePackage() is called with the packet at the field
// behind the sub-code.
struct ISubCodeSocketHandler : ISocketHandler {
    virtual int getSubCode() const = 0;
};

template <int Code, int SubCode = 0> struct BaseSubCodeSocketHandler : Handler<Code, ISubCodeSocketHandler> {
    int getSubCode() const override { return SubCode; }
};

// Hands the packets of a code to handlers by the sub-code in their first field. Packets without a handler wait for one.
class SubCodeSocketHandlerManager : public Object, public virtual IDispose {
public:
    explicit SubCodeSocketHandlerManager(int code) : code_(code) {}

    // Ignores handlers of another code, and a second handler of one sub-code.
    void addSocketHandler(Ref<ISubCodeSocketHandler> handler);
    void removeSocketHandler(int code, int subCode);
    void handlePackage(PackageIn& in);
    // Hands out the waiting packets again. Call it when all handlers are added.
    void handlerAddComplete();
    void handlerRemoveComplete() { waiting_.clear(); }
    void dispose() override;

private:
    int code_;
    std::map<int, Ref<ISubCodeSocketHandler>> handlers_;
    std::vector<Ref<PackageIn>> waiting_;
};
