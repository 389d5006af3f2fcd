#pragma once

#include "runtime/text/TextFormat.h"

#include <cairo.h>
#include <memory>
#include <unordered_map>

namespace rt {

// The picture of one character with its accents. It belongs to the Face that returned it.
struct Glyph {
    cairo_scaled_font_t* font = nullptr; // with none the glyph shows nothing
    std::vector<cairo_glyph_t> parts;    // placed from the glyph's origin on the base line
    double advance = 0;
};

// A list of fonts at one size and style. Glyphs come from the first family of the list that the machine has. Glyphs
// that this family lacks come from the bundled fonts, and so do all glyphs when the machine has no family of the list.
// What the bundled fonts lack too comes from "Noto Color Emoji", if the machine has it.
class Face {
public:
    Face(std::string families, double size, bool bold, bool italic, bool wideBlanks);
    ~Face();
    Face(const Face&) = delete;
    Face& operator=(const Face&) = delete;
    // Returns the face for a format. Equal formats share a face until it is full. Whoever keeps a glyph has to keep its
    // face.
    static std::shared_ptr<Face> of(const TextFormat& format);

    const Glyph& glyph(std::string_view character);
    // Tells whether of() has to begin a new face. Letters can carry any number of accents, so without a limit a face
    // could grow for ever.
    bool full() const { return kept_ > mostKept; }
    // True when a bundled font stands in for a Chinese one. Most blanks are then half as wide as the font's size,
    // because texts leave room for pictures by counting blanks.
    bool wideBlanks() const { return wideBlanks_; }
    double size() const { return size_; }
    // How far the text reaches above and below the base line. The two add up to ⌈1.2 × size⌉, whatever font the glyphs
    // come from.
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
    size_t kept_ = 0; // the size of all kept characters in bytes
    std::unordered_map<std::string, Glyph, Hash, std::equal_to<>> glyphs_;
};

} // namespace rt
