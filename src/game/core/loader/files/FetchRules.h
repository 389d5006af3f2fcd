#pragma once

#include <algorithm>
#include <cstdint>

// How one kind of file is fetched.
struct FetchRules {
    // When the cached copy is used. A copy that can't be read is never tried again.
    enum class Copy { never, first, always };
    // The code that a retry's address carries, where there is a cache: the file's version plus the failures, or a
    // random number.
    enum class Retry { version, random };
    // What follows when a download can't be read.
    enum class Unreadable { again, fails };
    // Which downloads are cached. `ofStatedLength` means only those whose length the server has stated: nothing else
    // tells a cut text from a whole one.
    enum class Keep { nothing, ofStatedLength, whole };

    // 0 means no limit. A cached copy that can't be read counts as one attempt, but at least one download follows it.
    int attempts;
    int64_t pause; // milliseconds before the next attempt
    Copy copy;
    Retry retry;
    Unreadable unreadable;
    Keep keep;
};

namespace fetch {

using enum FetchRules::Copy;
using enum FetchRules::Retry;
using enum FetchRules::Unreadable;
using enum FetchRules::Keep;

// clang-format off
//                                                attempts                pause  copy    retry    unreadable  keep
constexpr FetchRules bytes(int tries)    { return {tries,                  4000,  never,  version, fails,      nothing}; }
constexpr FetchRules text(int tries)     { return {tries,                  4000,  always, version, again,      ofStatedLength}; }
constexpr FetchRules packed(int tries)   { return {tries,                  4000,  always, version, again,      whole}; }
constexpr FetchRules priority(int tries) { return {std::max(tries, 0) + 1, 0,     first,  random,  fails,      whole}; }
constexpr FetchRules module(int tries)   { return {tries,                  0,     first,  random,  fails,      whole}; }
constexpr FetchRules zip(int tries)      { return {std::max(tries, 0) + 1, 0,     never,  version, again,      nothing}; }
constexpr FetchRules picture =                    {3,                      0,     first,  version, again,      whole};
constexpr FetchRules framePackage =               {3,                      0,     first,  version, again,      whole};
constexpr FetchRules pngPackage =                 {3,                      0,     first,  version, fails,      whole};
constexpr FetchRules dataFile =                   {3,                      4000,  first,  version, again,      ofStatedLength};
// clang-format on

} // namespace fetch
