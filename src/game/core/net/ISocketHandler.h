#pragma once

#include "game/core/bus/DataEvent.h"

class PackageIn;

// Answers the packets of one code, for as long as the socket manager lives. Handlers derive from Handler<Code>.
class ISocketHandler : public Dispatcher, public virtual IDispose {
public:
    virtual int getCode() const = 0;
    // Called with the packet at its first field.
    virtual void handlePackage(PackageIn& in) = 0;
};
