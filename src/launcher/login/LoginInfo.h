#pragma once

#include "launcher/Launch.h"
#include "runtime/base/Callback.h"

#include <optional>
#include <string_view>

// What the launcher remembers from one run to the next, in the store "LoginInfo". Storage that fails is passed over.
namespace launcher::LoginInfo {

struct Remembered {
    bool remember = true;
    std::string server;
    std::string language;
    std::string user;
    // In the system's key service, never in the store. None: it doesn't tell now, and a save leaves what it holds.
    std::optional<std::string> password;
};

// Every site of an operator has a login of its own. `late` hears a password that the key service tells only later.
Remembered loadMobileLoginMemory(const std::string& site, rt::Callback<const std::string&> late = {});
// Forgets user and password unless they are to be remembered.
void saveMobileLoginMemory(const std::string& site, const Remembered& login);
void saveMobileServer(const std::string& site, const std::string& server);

// Of the last launch: name, ip, port, site, platform.
void setLoginCacheInfo(const Launch& launch);
std::string getLoginCacheInfo(std::string_view key);

} // namespace launcher::LoginInfo
