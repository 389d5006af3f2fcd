#pragma once

#include <string>
#include <string_view>

// Addresses, and calls to a page that holds the program.
namespace launcher::TarneStarterUtil {

void gotoPage(std::string_view address, bool sameWindow = false);
// A part of the page's own address, such as "href"; "" without a page.
std::string getUrlParams(std::string_view name);
void updateViewSize();
void removeLoadingImg();
// Both, 100 ms from now.
void gameStarts();

// Http or https, in any letter case.
bool isHTTP(std::string_view address);
// The program itself came by https.
bool isHttpsOn();
// With the program's own scheme in place of http or https; any other address stays.
std::string toFormatUrl(std::string_view address, bool https = isHttpsOn());

} // namespace launcher::TarneStarterUtil
