#pragma once

#include "runtime/base/text.h"

#include <string>
#include <string_view>

namespace rt {

namespace app {

// Returns a launch parameter, or "" when it is absent.
std::string parameter(std::string_view key);
void setParameters(TextPairs parameters);
// Takes the parameters from the command line, where they are written as key=value. Other arguments are ignored.
void readParameters(int count, const char* const* arguments);

// Returns the address from which the program was loaded. This is files:/ for the native program.
std::string address();

} // namespace app

namespace platform {

// When true, icon cells and menus react to touch instead of hovering.
inline bool touch = false;
// When true, some missing art and names throw an error instead of being ignored.
inline bool debugging = false;
inline double contentScale = 1; // device pixels for each pixel of the stage, above 1 on dense screens

// Remembers the values above, and restores them when it ends. For tests that change them.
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

// Empties the caches, which hold only what can be made again.
void trimCaches();
// Adds a function that trimCaches() calls. Adding the same function again does nothing.
void onTrimCaches(void (*trim)());

} // namespace rt
