#pragma once

#include <string>

namespace launcher {

// The values with which a game is started. They come from the launch parameters, the launch form or the operator's
// login.
struct Launch {
    std::string name;
    std::string server;
    std::string port;
    std::string site;
    std::string platform;
    std::string version;
    std::string time;
    std::string sign;
    std::string cm;
    bool guest = false;
    // 0 × 0 means that the game follows the screen.
    int gameWidth = 0;
    int gameHeight = 0;
    // Where the operator keeps the configuration document. When this is "", the launch parameter "configpath" counts,
    // and without that the resource site.
    std::string configPath;
    std::string language = "pt";
};

} // namespace launcher
