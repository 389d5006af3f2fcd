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
    // Returns false when the text isn't stored yet.
    static bool set(std::string_view name, std::string_view text);
    // Returns "" when there is no such secret, and none when the service doesn't answer in time. `late` is called with
    // what it answers after that.
    static std::optional<std::string> get(std::string_view name, Callback<const std::string&> late = {});
    static void remove(std::string_view name);
};

} // namespace rt
