#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace rt {

enum class Align : uint8_t { left, centre, right };

// Members that are unset change nothing. A field without them shows 12 px, black, left.
struct TextFormat {
    std::optional<std::vector<std::string>> font; // the first family that the machine has is used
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
    // Takes over the members that `other` sets.
    void take(const TextFormat& other);
    // Unsets the members that differ from those of `other`.
    void keepCommon(const TextFormat& other);
};

// Formats for tags. While a field has a style sheet, the field's own formats have no effect.
class StyleSheet {
public:
    // Reads rules such as "font { color: #FFFFFF; font-size: 12px }". Unknown properties are ignored.
    void parse(std::string_view rules);
    void set(std::string_view tag, const TextFormat& format);
    // Returns nullptr for an unknown tag. Letter case doesn't count.
    const TextFormat* find(std::string_view tag) const;

    bool operator==(const StyleSheet&) const = default;

private:
    std::map<std::string, TextFormat, std::less<>> rules_;
};

} // namespace rt
