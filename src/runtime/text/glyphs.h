#pragma once

#include "runtime/text/TextFormat.h"

#include <cairo.h>
#include <memory>
#include <unordered_map>

namespace rt {

// What stands for one character with its accents. Kept as long as its face.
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
    ~Face();
    Face(const Face&) = delete;
    Face& operator=(const Face&) = delete;
    // The same for equal formats, until it is full. Whoever keeps a glyph keeps the face.
    static std::shared_ptr<Face> of(const TextFormat& format);

    const Glyph& glyph(std::string_view character);
    // There is no end to letters with accents upon accents.
    bool full() const { return kept_ > mostKept; }
    // A bundled face that stands in for a Chinese one.
    bool wideBlanks() const { return wideBlanks_; }
    double size() const { return size_; }
    // Above and below the base line. Together they are ⌈1.2 × size⌉, whatever font the glyphs come from.
    double ascent() const;
    double descent() const;

private:
    struct Hash {
        using is_transparent = void;
        size_t operator()(std::string_view text) const { return std::hash<std::string_view>()(text); }
    };

    static constexpr size_t mostKept = 32'768;

    Glyph shape(const std::string& character) const;

    std::string families_;
    double size_;
    bool bold_;
    bool italic_;
    bool wideBlanks_;
    size_t kept_ = 0; // bytes of all characters
    std::unordered_map<std::string, Glyph, Hash, std::equal_to<>> glyphs_;
};

} // namespace rt
