#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <tuple>

// A player across servers: the id alone may belong to two operators' players.
struct PlayerKey {
    int64_t userId = 0;
    std::string platform;

    bool operator==(const PlayerKey&) const = default;
    bool operator<(const PlayerKey& other) const
    {
        return std::tie(userId, platform) < std::tie(other.userId, other.platform);
    }
};

// The site of the login without its letter: "12" on S12.
std::string siteNumber();

// From the configuration, "" when absent. The launcher may write to it: read it at each use.
std::string configValue(std::string_view key);

// For names inside message markup: its braces become full-width. So do hyphens in the parameter of a token.
std::string escapeTokens(std::string_view name, bool parameter = false);
