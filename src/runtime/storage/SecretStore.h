#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace rt {

// Texts that the system's key service keeps, never in the clear. Without such a service, or when it takes too long,
// nothing is stored.
class SecretStore {
public:
    // False: not stored.
    static bool set(std::string_view name, std::string_view text);
    // "" when there is none; nothing when the service doesn't answer.
    static std::optional<std::string> get(std::string_view name);
    static void remove(std::string_view name);
};

} // namespace rt
