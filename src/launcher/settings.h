#pragma once

#include <string>

namespace launcher {

// Addresses and values of one operator's build. A launch parameter of the same name wins, then the file launcher.json
// among those shipped with the program, then the value here.
struct Settings {
    Settings();

    // Site addresses end in "/".
    std::string GAME_SITE;
    std::string SERVER_LIST_URL;    // mobile_servers.php on the site, unless given
    std::string DEFAULT_ASSET_PATH; // the resource site
    // Replaces the host that a login reply names, when that is the site itself or a loopback address.
    std::string GAME_SOCKET_HOST;
    std::string DEVELOPER_HOST; // first suggestion of the launch form
    std::string SOCIAL_URL;
    std::string VIDEO_CHANNEL_URL;
    std::string PAYMENT_PROVIDER;
    std::string APP_VERSION = "1.7.3";
    std::string MOBILE_APP_KEY;
    bool FULL_SCREEN = true;
};

} // namespace launcher
