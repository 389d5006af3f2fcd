/*
 * Writes messages and errors to stderr, and offers uncaught errors to hooks first.
 * reportCurrentException() turns the exception in flight into an Uncaught for reportUncaught(),
 * which asks the hooks and traces the text only if none takes it. Both reportUncaught() and the
 * tracing of an exception raise the shared error count; tracing plain text doesn't.
 */
#include "runtime/host/errors.h"

#include "runtime/base/text.h"
#include "runtime/host/errorCount.h"

#include <algorithm>
#include <cstdio>
#include <execinfo.h>
#include <vector>

namespace rt {

namespace {

uint64_t errors = 0;

struct Hook {
    uint64_t id;
    UncaughtHook call;
};

std::vector<Hook>& hooks()
{
    static auto& list = *new std::vector<Hook>; // never destroyed, as errors may come while the program ends
    return list;
}

std::string oneLine(std::string_view text)
{
    std::string line;
    for (size_t at = 0; at < text.size();) {
        const char32_t c = nextCharacter(text, at);
        if (c == '\n') {
            line += "\\n";
        } else if (c < 0x20 || (c >= 0x7F && c < 0xA0) || c == 0x2028 || c == 0x2029) {
            // Enough for a backslash, "u", four digits and the closing zero, as the largest
            // character that comes here is 0x2029.
            char escape[8];
            std::snprintf(escape, sizeof escape, "\\u%04x", static_cast<unsigned>(c));
            line += escape;
        } else {
            line += utf8(c);
        }
    }
    return line;
}

} // namespace

void trace(std::string_view text)
{
    const std::string line = oneLine(text) + '\n';
    std::fwrite(line.data(), 1, line.size(), stderr);
}

void trace(const std::exception& error)
{
    ++errors;
    trace(std::string_view(error.what()));
    void* frames[32];
    const int count = backtrace(frames, 32);
    // backtrace_symbols_fd() writes past stdio's buffer, so the message must go out first to stand
    // above its stack.
    std::fflush(stderr);
    backtrace_symbols_fd(frames, count, 2);
}

uint64_t errorsSoFar()
{
    return errors;
}

uint64_t onUncaught(UncaughtHook hook)
{
    static uint64_t lastId = 0;
    // Ids start at 1 and are not reused after a removal.
    hooks().push_back({++lastId, std::move(hook)});
    return lastId;
}

void removeUncaught(uint64_t id)
{
    std::erase_if(hooks(), [&](const Hook& hook) { return hook.id == id; });
}

void reportUncaught(const Uncaught& uncaught)
{
    ++errors;
    const auto asked = hooks(); // a copy, as a hook may add and remove hooks
    // The newest hook is asked first, and the first to return true ends the search. A hook that
    // throws counts as one that declined.
    for (auto hook = asked.rbegin(); hook != asked.rend(); ++hook) {
        try {
            if (hook->call(uncaught)) return;
        } catch (...) {
        }
    }
    trace(uncaught.text);
}

void reportCurrentException()
{
    // Call this only while an exception is being handled: without one the pointer is null and must
    // not be rethrown.
    const auto error = std::current_exception();
    try {
        std::rethrow_exception(error);
    } catch (const std::exception& known) {
        reportUncaught({known.what(), error});
    } catch (...) {
        reportUncaught({"unknown error", error});
    }
}

} // namespace rt
