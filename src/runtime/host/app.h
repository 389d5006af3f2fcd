#pragma once

#include "runtime/base/text.h"

#include <string>
#include <string_view>

namespace rt {

namespace app {

// Launch parameter, "" when absent.
std::string parameter(std::string_view key);
void setParameters(TextPairs parameters);
// From the command line: every key=value is one, anything else is passed over.
void readParameters(int count, const char* const* arguments);

// Where the program comes from: files:/ in the native program.
std::string address();

} // namespace app

namespace platform {

// Icon cells and menus answer touch instead of hover.
inline bool touch = false;
// Some missing art and names throw instead of being passed over.
inline bool debugging = false;
inline double contentScale = 1;

// Puts the values back that it found, at the end of a test that changes them.
struct Restore {
    Restore() = default;
    ~Restore()
    {
        platform::touch = touch;
        platform::debugging = debugging;
        platform::contentScale = contentScale;
    }
    Restore(const Restore&) = delete;
    Restore& operator=(const Restore&) = delete;

private:
    bool touch = platform::touch;
    bool debugging = platform::debugging;
    double contentScale = platform::contentScale;
};

} // namespace platform

// Frees what can be made again.
void trimCaches();
// For whoever keeps such things. Once for each function.
void onTrimCaches(void (*trim)());

} // namespace rt
