#pragma once

#include "launcher/Launch.h"
#include "runtime/base/Callback.h"

#include <optional>
#include <string_view>

// What the launcher remembers from one run to the next, in the store "LoginInfo". Errors of the store are only logged.
namespace launcher::LoginInfo {

struct Remembered {
    bool remember = true;
    std::string server;
    std::string language;
    std::string user;
    // Kept in the system's key service, never in the store. None means that the service hasn't told the password;
    // saving then leaves the service's entry as it is.
    std::optional<std::string> password;
};

// Returns the login that is remembered for this site. The key service may tell the password only later: then `late` is
// called with it.
Remembered loadMobileLoginMemory(const std::string& site, rt::Callback<const std::string&> late = {});
// Saves the login for this site. When `remember` is false, the saved user and password are deleted.
void saveMobileLoginMemory(const std::string& site, const Remembered& login);
void saveMobileServer(const std::string& site, const std::string& server);

// Keeps the values of the last launch, under the keys "name", "ip", "port", "site" and "platform".
void setLoginCacheInfo(const Launch& launch);
std::string getLoginCacheInfo(std::string_view key);

} // namespace launcher::LoginInfo
