#pragma once

#include <string>
#include <string_view>

// Helpers for addresses, and calls to the web page in which the program runs.
namespace launcher::TarneStarterUtil {

void gotoPage(std::string_view address, bool sameWindow = false);
// Returns a part of the host page's address, such as "href", or "" when there is no page.
std::string getUrlParams(std::string_view name);
void updateViewSize();
void removeLoadingImg();
// Calls updateViewSize() and removeLoadingImg() after 100 ms.
void gameStarts();

// Tells whether the address begins with http:// or https://, in any letter case.
bool isHTTP(std::string_view address);
// Tells whether the program itself was loaded by https.
bool isHttpsOn();
// Changes http:// to https://, or back when `https` is false. Any other address stays as it is.
std::string toFormatUrl(std::string_view address, bool https = isHttpsOn());

} // namespace launcher::TarneStarterUtil
