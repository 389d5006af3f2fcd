#include "runtime/net/address.h"

#include "runtime/base/text.h"

#include <algorithm>

namespace rt {

std::optional<std::string> webAddress(std::string_view address)
{
    const size_t slashes = address.find("//");
    if (slashes == std::string_view::npos || address.size() == slashes + 2) return {};
    const std::string scheme = lower(address.substr(0, slashes));
    if (scheme != "http:" && scheme != "https:") return {};

    constexpr std::string_view allowed = "-_.!~*'()%;/?:@&=+$,#[]";
    std::string encoded;
    for (const char c : address) {
        const auto byte = static_cast<unsigned char>(c);
        if (byte < 0x20 || byte == 0x7F) return {};
        if (allowed.find(c) != std::string_view::npos)
            encoded += c;
        else
            encoded += encodeComponent({&c, 1});
    }
    return encoded;
}

std::string publicAddress(std::string_view address)
{
    address = address.substr(0, address.find_first_of("?#"));
    const size_t host = address.find("//");
    if (host == std::string_view::npos) return std::string(address);
    const size_t path = std::min(address.find('/', host + 2), address.size());
    const size_t user = address.substr(0, path).rfind('@');
    if (user == std::string_view::npos) return std::string(address);
    return std::string(address.substr(0, host + 2)) + std::string(address.substr(user + 1));
}

} // namespace rt
