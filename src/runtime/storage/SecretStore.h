#pragma once

#include "runtime/base/Callback.h"

#include <optional>
#include <string>
#include <string_view>

namespace rt {

// Keeps texts in the system's key service, never in the clear. The service may ask the player to unlock it first. The
// program goes on meanwhile, and all calls are answered in their order. Without such a service nothing is stored.
class SecretStore {
public:
    // Returns false when the text couldn't be stored, or isn't stored yet.
    static bool set(std::string_view name, std::string_view text);
    // Returns "" when there is no such secret. Returns none when the service fails, stays locked or doesn't answer in
    // time; `late` is called with a text that comes after that.
    static std::optional<std::string> get(std::string_view name, Callback<const std::string&> late = {});
    static void remove(std::string_view name);
};

} // namespace rt
