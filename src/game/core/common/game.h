#pragma once

#include "runtime/base/Object.h"
#include "runtime/base/Value.h"
#include "runtime/event/Dispatcher.h"

// The game is written in terms of the display runtime. `rt::random()` keeps its prefix: the C library has one too.
using namespace rt;

using Fn = std::function<void()>;

// What an object holds (listeners, tickers, children, loaded files) is given back. May be called twice. Always a
// virtual base: a class may have it through several contracts.
struct IDispose {
    virtual ~IDispose() = default;
    virtual void dispose() = 0;
};
