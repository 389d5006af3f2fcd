/*
 * Recognises and swaps the schemes http and https, and passes a few calls on to the host page and
 * its scripts. It keeps no state, and the address tests all go through begins().
 */
#include "launcher/TarneStarterUtil.h"

#include "runtime/base/text.h"
#include "runtime/host/Page.h"
#include "runtime/host/app.h"
#include "runtime/host/loop.h"

namespace launcher::TarneStarterUtil {

namespace {

constexpr std::string_view http = "http://";
constexpr std::string_view https = "https://";

// Only the address is changed to lower case, so `scheme` must be given in lower case. An address
// shorter than the scheme is compared as it is and doesn't match.
bool begins(std::string_view address, std::string_view scheme)
{
    return rt::lower(address.substr(0, scheme.size())) == scheme;
}

} // namespace

void gotoPage(std::string_view address, bool sameWindow)
{
    rt::openAddress(address, sameWindow ? rt::OpenIn::sameWindow : rt::OpenIn::newWindow);
}

std::string getUrlParams(std::string_view name)
{
    return rt::decodeUri(rt::Page::location(name));
}

void updateViewSize()
{
    rt::Page::call("doFullScene");
}

void removeLoadingImg()
{
    rt::Page::call("removeLoadingImg");
}

void gameStarts()
{
    rt::after(100, [] {
        updateViewSize();
        removeLoadingImg();
    });
}

bool isHTTP(std::string_view address)
{
    return begins(address, http) || begins(address, https);
}

bool isHttpsOn()
{
    return begins(rt::app::address(), https);
}

std::string toFormatUrl(std::string_view address, bool secure)
{
    const std::string_view from = secure ? http : https;
    if (!begins(address, from)) return std::string(address);
    return std::string(secure ? https : http) + std::string(address.substr(from.size()));
}

} // namespace launcher::TarneStarterUtil
