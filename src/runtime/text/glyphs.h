#pragma once

#include "runtime/text/TextFormat.h"

#include <cairo.h>
#include <unordered_map>

namespace rt {

// What stands for one character with its accents. Kept as long as the program runs.
struct Glyph {
    cairo_scaled_font_t* font = nullptr; // none shows nothing
    std::vector<cairo_glyph_t> parts;    // from the place on the base line
    double advance = 0;
};

// A font list at one size and style. Glyphs come from the first family that the device has, and where that one lacks
// them, or there is none, from the bundled ones.
class Face {
public:
    Face(std::string families, double size, bool bold, bool italic, bool wideBlanks);
    // The same for equal formats; stays where it is.
    static Face& of(const TextFormat& format);

    const Glyph& glyph(std::string_view character);
    // Above and below the base line. Together they are ⌈1.2 × size⌉, whatever font the glyphs come from.
    double ascent() const;
    double descent() const;

private:
    struct Hash {
        using is_transparent = void;
        size_t operator()(std::string_view text) const { return std::hash<std::string_view>()(text); }
    };

    Glyph shape(const std::string& character) const;

    std::string families_;
    double size_;
    bool bold_;
    bool italic_;
    bool wideBlanks_; // a bundled face stands in for a Chinese one
    std::unordered_map<std::string, Glyph, Hash, std::equal_to<>> glyphs_;
};

} // namespace rt
