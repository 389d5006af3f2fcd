#pragma once

#include "game/core/bus/DataEvent.h"

class PackageIn;

// What answers one message code, for as long as the socket manager lives. Handlers derive from Handler<Code>.
class ISocketHandler : public Dispatcher, public virtual IDispose {
public:
    virtual int getCode() const = 0;
    // The packet stands at its first field.
    virtual void handlePackage(PackageIn& in) = 0;
};
