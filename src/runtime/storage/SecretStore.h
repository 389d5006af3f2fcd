#pragma once

#include "runtime/base/Callback.h"

#include <optional>
#include <string>
#include <string_view>

namespace rt {

// Texts that the system's key service keeps, never in the clear. It may ask the player to unlock it first; the program
// goes on meanwhile, and all calls are answered in their order. Without such a service nothing is stored.
class SecretStore {
public:
    // False: not stored yet.
    static bool set(std::string_view name, std::string_view text);
    // "" when there is none; nothing when the service doesn't answer in time. `late` hears what it tells after that.
    static std::optional<std::string> get(std::string_view name, Callback<const std::string&> late = {});
    static void remove(std::string_view name);
};

} // namespace rt
