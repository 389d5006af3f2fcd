#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace rt {

enum class Align : uint8_t { left, centre, right };

// Members that are unset leave things as they are. A field falls back to 12 px, black, left.
struct TextFormat {
    std::optional<std::vector<std::string>> font; // the first family that the device has
    std::optional<double> size;
    std::optional<uint32_t> color;
    std::optional<bool> bold;
    std::optional<bool> italic;
    std::optional<bool> underline;
    std::optional<Align> align;
    std::optional<double> indent;
    std::optional<double> leading;
    std::optional<double> letterSpacing;

    bool operator==(const TextFormat&) const = default;
    // What `other` sets replaces what is here.
    void take(const TextFormat& other);
    // Unsets what `other` has otherwise.
    void keepCommon(const TextFormat& other);
};

// Rules for tags. While a field has one, its formats have no effect.
class StyleSheet {
public:
    // "font { color: #FFFFFF; font-size: 12px }"; unknown properties are ignored.
    void parse(std::string_view rules);
    void set(std::string_view tag, const TextFormat& format);
    // None for an unknown tag; letter case doesn't count.
    const TextFormat* find(std::string_view tag) const;

    bool operator==(const StyleSheet&) const = default;

private:
    std::map<std::string, TextFormat, std::less<>> rules_;
};

} // namespace rt
