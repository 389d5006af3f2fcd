#pragma once

#include "game/core/bus/DataEvent.h"

namespace BaseRoleStateType {

enum : int { COMMON = 1, FIGHT = 2, DEAD = 3, READYFORPOWER = 4, HITDOWN = 5 };

constexpr bool canWalk(int type)
{
    return type != READYFORPOWER && type != DEAD;
}

} // namespace BaseRoleStateType

// Two sets of bits: what the server says a role does, and what the client has it do.
class PlayerState : public Model {
public:
    enum : int { COMMON = 1, ACTING = 2, MARRYING = 4, MARRY_PARADING = 8 }; // the server's
    enum : int { COLLECTING = 2, AUTO_FIND_PATH = 4 };                       // the client's, which has COMMON too

    // Of the setters for the server's bits, only setState() and setCommon() announce a change.
    void setState(int bits);
    void setCommon(bool value);
    bool getCommon() const { return server_ & COMMON; }
    bool getActing() const { return server_ & ACTING; }
    void setActing(bool value) { write(server_, ACTING, value); }
    bool getMarrying() const { return server_ & MARRYING; }
    void setMarrying(bool value) { write(server_, MARRYING, value); }
    bool getMarryParading() const { return server_ & MARRY_PARADING; }
    void setMarryParading(bool value) { write(server_, MARRY_PARADING, value); }

    bool getCollecting() const { return client_ & COLLECTING; }
    void setCollecting(bool value) { write(client_, COLLECTING, value); }
    bool getFindPath() const { return client_ & AUTO_FIND_PATH; }
    // Switches the automatic walk on or off. While the own player may not walk it is always switched off, for other
    // roles too. `dispatch` tells whether a change is announced.
    void setFindPath(bool value, bool dispatch = true);

    // Sets what is called when an automatic walk arrives. Does nothing unless such a walk is on. The call gets the
    // arguments up to the first that is nothing.
    using Arrival = std::function<void(const std::vector<Value>&)>;
    void setCallBack(Arrival call = {}, const Value& first = {}, const Value& second = {});
    // Makes the call, which stays set, and switches the automatic walk on again.
    void executeCallBack();
    void clearCallBack();

private:
    // True when the bit has changed.
    static bool write(int& set, int bit, bool value);

    int server_ = COMMON;
    int client_ = COMMON;
    bool dispatch_ = true; // of the last setFindPath()
    Arrival arrival_;
    std::vector<Value> arguments_;
};

// What the scene module's state machines implement.
struct IRoleServerState : virtual IDispose {
    virtual void doCommon() = 0;
    virtual void doFight() = 0;
    virtual void doWaitFight() = 0;
    virtual void doHitDown() = 0;
    virtual void doDead() = 0;
};

struct IRoleClientState : virtual IDispose {
    virtual void doCommon() = 0;
    virtual void doKillOne() = 0;
    virtual void doHangup() = 0;
    virtual void doHangupPick() = 0;
    virtual void doWalk() = 0;
    virtual void doMountWalk() = 0;
    virtual void doSit() = 0;
    virtual void doDoubleSit() = 0;
    virtual void doCollect() = 0;
};
