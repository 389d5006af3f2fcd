#pragma once

#include "runtime/base/Object.h"
#include "runtime/base/Value.h"
#include "runtime/event/Dispatcher.h"

// The game uses the display runtime without its prefix. Only `rt::random()` keeps it, because the C library has a
// random() too.
using namespace rt;

using Fn = std::function<void()>;

// An object that must give back what it holds: listeners, tickers, children, loaded files. dispose() may be called
// twice. Always inherit this virtually, because a class may have it through several contracts.
struct IDispose {
    virtual ~IDispose() = default;
    virtual void dispose() = 0;
};
