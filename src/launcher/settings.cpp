/*
 * Fills the settings once, when the object is constructed, from launch parameters and the file
 * launcher.json. The order of the steps matters, because the address of the server list is built
 * from the site's address.
 */
#include "launcher/settings.h"

#include "runtime/base/Json.h"
#include "runtime/host/app.h"
#include "runtime/host/errors.h"
#include "runtime/storage/AppFiles.h"

namespace launcher {

namespace {

// Malformed content is logged and a missing file isn't; both give an empty value, so the defaults
// stand.
rt::Value readFile()
{
    try {
        return rt::json::read(rt::AppFiles::read("launcher.json").view());
    } catch (const rt::BadData& error) {
        rt::trace("launcher.json: " + std::string(error.what()));
    } catch (const rt::Error&) {
        // The file is optional.
    }
    return {};
}

} // namespace

Settings::Settings()
{
    const rt::Value file = readFile();
    // An empty parameter counts as not given, but an empty text in the file does replace the
    // default.
    const auto read = [&](std::string& setting, std::string_view name) {
        const std::string parameter = rt::app::parameter(name);
        if (!parameter.empty())
            setting = parameter;
        else if (!file[name].isNothing())
            setting = file[name].text();
    };
    read(GAME_SITE, "GAME_SITE");
    // The next line appends a file name: "site/app" must become "site/app/" first.
    if (!GAME_SITE.empty() && !GAME_SITE.ends_with('/')) GAME_SITE += '/';
    SERVER_LIST_URL = GAME_SITE + "mobile_servers.php";
    read(SERVER_LIST_URL, "SERVER_LIST_URL");
    read(DEFAULT_ASSET_PATH, "DEFAULT_ASSET_PATH");
    read(GAME_SOCKET_HOST, "GAME_SOCKET_HOST");
    read(DEVELOPER_HOST, "DEVELOPER_HOST");
    read(SOCIAL_URL, "SOCIAL_URL");
    read(VIDEO_CHANNEL_URL, "VIDEO_CHANNEL_URL");
    read(PAYMENT_PROVIDER, "PAYMENT_PROVIDER");
    read(APP_VERSION, "APP_VERSION");
    read(MOBILE_APP_KEY, "MOBILE_APP_KEY");
    std::string fullScreen = "true";
    read(fullScreen, "FULL_SCREEN");
    // Only the exact text "true" turns it on; "1" or "True" turns it off.
    FULL_SCREEN = fullScreen == "true";
}

} // namespace launcher
