/*
 * Checks, shortens and decodes addresses and URL-encoded text. The functions keep no state.
 * readForm() splits the text while it is still encoded and has decodeField() decode the pieces, so
 * an encoded separator stays part of its name or value.
 */
#include "runtime/net/address.h"

#include <algorithm>
#include <curl/curl.h>
#include <memory>

namespace rt {

std::optional<std::string> webAddress(std::string_view address)
{
    const size_t slashes = address.find("//");
    if (slashes == std::string_view::npos || address.size() == slashes + 2) return {};
    const std::string scheme = lower(address.substr(0, slashes));
    if (scheme != "http:" && scheme != "https:") return {};

    // The percent sign passes unchanged, so what is encoded already isn't encoded twice: %20 stays
    // %20.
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
    // Only an @ before the path ends a user. In //u:p@h/a@b the path begins at 7 and the @ at 5
    // counts, which leaves //h/a@b.
    const size_t path = std::min(address.find('/', host + 2), address.size());
    const size_t user = address.substr(0, path).rfind('@');
    if (user == std::string_view::npos) return std::string(address);
    return std::string(address.substr(0, host + 2)) + std::string(address.substr(user + 1));
}

std::string decodeField(std::string_view field)
{
    // The plus signs go first, or a decoded %2B would turn into a blank as well: a+b%2Bc gives "a
    // b+c".
    const std::string text = replaceAll(field, "+", " ");
    int length = 0;
    const std::unique_ptr<char, void (*)(void*)> decoded(
        curl_easy_unescape(nullptr, text.data(), static_cast<int>(text.size()), &length), curl_free);
    return cleanUtf8({decoded.get(), static_cast<size_t>(length)});
}

TextPairs readForm(std::string_view form)
{
    TextPairs variables;
    for (const auto& field : split(form, "&")) {
        if (field.empty()) continue;
        const size_t equals = std::min(field.find('='), field.size());
        // A field without an equals sign gets an empty value. For "a", equals is 1 and the value
        // starts at 1, since substr() would throw at 2.
        const std::string_view value = std::string_view(field).substr(std::min(equals + 1, field.size()));
        variables.emplace_back(decodeField(std::string_view(field).substr(0, equals)), decodeField(value));
    }
    return variables;
}

} // namespace rt
