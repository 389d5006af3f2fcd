#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <tuple>

// Identifies a player across servers. The id alone isn't enough, because players of two operators may have the same
// one.
struct PlayerKey {
    int64_t userId = 0;
    std::string platform;

    bool operator==(const PlayerKey&) const = default;
    bool operator<(const PlayerKey& other) const
    {
        return std::tie(userId, platform) < std::tie(other.userId, other.platform);
    }
};

// Returns the name of the player's server without its first letter: "12" for "S12".
std::string siteNumber();

// Returns a value of the configuration, or "" when it is absent. Read it anew at each use, because the launcher may
// change it.
std::string configValue(std::string_view key);

// Makes a name safe for message markup by turning its braces into full-width ones. `parameter` does the same to
// hyphens that would end a name which is the parameter of a token.
std::string escapeTokens(std::string_view name, bool parameter = false);
// Hyphens separate the pieces of a token, but names hold them too. So only a number ends a name.
bool endsName(std::string_view piece);
