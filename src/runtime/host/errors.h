#pragma once

#include <cstdint>
#include <exception>
#include <functional>
#include <string>
#include <string_view>

namespace rt {

// Writes one line for the developers. Line breaks and control characters show as escapes. Never pass secrets.
void trace(std::string_view text);
// Writes the error with the call stack of the place where it was caught.
void trace(const std::exception& error);

// An error that no caller has caught, or an error event to which nobody listened; then there is no exception.
struct Uncaught {
    std::string text;
    std::exception_ptr error;
};

// Returns true when the error is dealt with: then no older hook is asked, and nothing is traced. The newest hook is
// asked first. One that throws is passed over.
using UncaughtHook = std::function<bool(const Uncaught&)>;
uint64_t onUncaught(UncaughtHook hook);
void removeUncaught(uint64_t id);
void reportUncaught(const Uncaught& uncaught);
// Call this in the catch block around whatever the runtime calls on its own.
void reportCurrentException();

// Runs the call. An exception goes to the error hook, and the result is false.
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
