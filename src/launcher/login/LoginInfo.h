#pragma once

#include "launcher/Launch.h"

#include <string_view>

// What the launcher remembers from one run to the next, in the store "LoginInfo". Storage that fails is passed over.
namespace launcher::LoginInfo {

struct Remembered {
    bool remember = true;
    std::string server;
    std::string language;
    std::string user;
    std::string password; // in the system's key service, never in the store
};

Remembered loadMobileLoginMemory();
// Forgets user and password unless they are to be remembered.
void saveMobileLoginMemory(const Remembered& login);

// Of the last launch: name, ip, port, site, platform.
void setLoginCacheInfo(const Launch& launch);
std::string getLoginCacheInfo(std::string_view key);

} // namespace launcher::LoginInfo
