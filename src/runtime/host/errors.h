#pragma once

#include <cstdint>
#include <exception>
#include <functional>
#include <string>
#include <string_view>

namespace rt {

// One line for the developers; line breaks and control characters show as escapes. Never secrets.
void trace(std::string_view text);
// With the call stack where the error was caught.
void trace(const std::exception& error);

// An error that no caller caught, or an error event that nobody listened to (then without an exception).
struct Uncaught {
    std::string text;
    std::exception_ptr error;
};

// The newest hook is asked first; true ends it and suppresses the default trace. A hook that throws is passed over.
using UncaughtHook = std::function<bool(const Uncaught&)>;
uint64_t onUncaught(UncaughtHook hook);
void removeUncaught(uint64_t id);
void reportUncaught(const Uncaught& uncaught);
// For the catch block around whatever the runtime calls on its own.
void reportCurrentException();

// Calls; an exception goes to the error hook. False when there was one.
template <class Call> bool guarded(Call&& call)
{
    try {
        call();
        return true;
    } catch (...) {
        reportCurrentException();
        return false;
    }
}

} // namespace rt
