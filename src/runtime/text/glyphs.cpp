#include "runtime/text/glyphs.h"

#include "runtime/base/Class.h"
#include "runtime/base/Error.h"
#include "runtime/base/lists.h"
#include "runtime/base/text.h"
#include "runtime/text/TextField.h"

#include <cmath>
#include <fontconfig/fontconfig.h>
#include <map>
#include <pango/pangocairo.h>
#include <pango/pangofc-fontmap.h>
#include <sys/mman.h>
#include <tuple>
#include <unistd.h>

namespace rt {

namespace {

struct Bundled {
    const char* family;
    const char* file;
};
// The fonts in the order in which they are asked for a glyph: first Chinese and Latin letters, then signs.
constexpr Bundled bundled[] = {
    {"WenQuanYi Micro Hei", "/usr/share/fonts/truetype/wqy/wqy-microhei.ttc"},
    {"DejaVu Sans", "/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf"},
};

// Used for letters that no other font has, where it is installed.
constexpr const char* emojis = "Noto Color Emoji";

// Makes bold and slanted letters for families that have none, and scales the pictures that emojis are.
constexpr const char* synthetic = R"(<fontconfig>
<match target="font">
  <test name="weight" compare="less_eq"><const>medium</const></test>
  <test target="pattern" name="weight" compare="more_eq"><const>bold</const></test>
  <edit name="embolden" mode="assign"><bool>true</bool></edit>
</match>
<match target="font">
  <test name="slant"><const>roman</const></test>
  <test target="pattern" name="slant" compare="not_eq"><const>roman</const></test>
  <edit name="matrix" mode="assign">
    <times><name>matrix</name>
    <matrix><double>1</double><double>0.2</double><double>0</double><double>1</double></matrix></times>
  </edit>
</match>
<match target="font">
  <test name="outline"><bool>false</bool></test>
  <edit name="pixelsizefixupfactor" mode="assign">
    <divide><name target="pattern">pixelsize</name><name target="font">pixelsize</name></divide>
  </edit>
  <edit name="matrix" mode="assign">
    <times><name>matrix</name>
    <matrix><name>pixelsizefixupfactor</name><double>0</double>
      <double>0</double><name>pixelsizefixupfactor</name></matrix></times>
  </edit>
</match>
</fontconfig>)";

std::vector<std::string> filesOf(FcConfig* config, const std::string& family)
{
    auto* pattern = FcPatternBuild(nullptr, FC_FAMILY, FcTypeString, family.c_str(), nullptr);
    auto* wanted = FcObjectSetBuild(FC_FILE, nullptr);
    auto* found = FcFontList(config, pattern, wanted);
    std::vector<std::string> files;
    for (int i = 0; found && i < found->nfont; ++i) {
        FcChar8* file = nullptr;
        if (FcPatternGetString(found->fonts[i], FC_FILE, 0, &file) == FcResultMatch)
            files.emplace_back(reinterpret_cast<const char*>(file));
    }
    if (found) FcFontSetDestroy(found);
    FcObjectSetDestroy(wanted);
    FcPatternDestroy(pattern);
    return files;
}

// Whether a font family is Chinese, judged by its name: one in Chinese characters, or the Latin spelling of a common
// family.
bool isChinese(const std::string& family)
{
    constexpr std::string_view known[] = {"simsun",   "nsimsun", "simhei",  "microsoft yahei", "msyh",
                                          "lisu",     "simli",   "fzshuti", "fzstk",           "stxinwei",
                                          "dfkai-sb", "mingliu", "kaiti"};
    for (size_t at = 0; at < family.size();)
        if (g_unichar_iswide(nextCharacter(family, at))) return true;
    return holds(known, lower(family));
}

// Knows only the bundled fonts, those of packages, and of the device's fonts the emojis and those that a format has
// asked for. So no other installed font can slip in where a glyph is missing.
class Library {
public:
    static Library& get()
    {
        static auto* library = new Library;
        return *library;
    }

    std::shared_ptr<Face> face(const TextFormat& format)
    {
        constexpr double largest = 1000;
        const double wanted = format.size.value_or(12);
        const double size = wanted >= 1 ? std::min(wanted, largest) : 1;
        const bool bold = format.bold.value_or(false);
        const bool italic = format.italic.value_or(false);
        const auto& [names, chinese] = families(format.font.value_or(std::vector<std::string>()));
        auto& face = faces_[{names, size, bold, italic, chinese}];
        if (!face || face->full()) face = std::make_shared<Face>(names, size, bold, italic, chinese);
        return face;
    }

    // Whether there is such a family. One that only the device has is added to the library.
    bool has(const std::string& family)
    {
        if (!filesOf(config_, family).empty()) return true;
        if (!useDevice_) return false;
        const auto files = filesOf(nullptr, family);
        for (const auto& file : files) add(file);
        return !files.empty();
    }

    void useDevice(bool use)
    {
        useDevice_ = use;
        families_.clear();
    }

    std::string add(const Bytes& font)
    {
        for (const auto& [bytes, family] : added_)
            if (bytes == font) return family;
        // The font is kept in a file in memory until the program ends, as fonts are read by path, again and again.
        const int file = memfd_create("font", MFD_CLOEXEC);
        const bool written = write(file, font.data(), font.size()) == static_cast<ssize_t>(font.size());
        const int known = count();
        if (!written || !add("/proc/self/fd/" + std::to_string(file)) || count() == known) {
            close(file);
            return {};
        }
        FcChar8* family = nullptr;
        FcPatternGetString(FcConfigGetFonts(config_, FcSetApplication)->fonts[known], FC_FAMILY, 0, &family);
        return added_.emplace_back(font, family ? reinterpret_cast<const char*>(family) : "").second;
    }

    PangoContext* context() const { return context_; }

private:
    Library() : config_(FcConfigCreate()), map_(pango_cairo_font_map_new_for_font_type(CAIRO_FONT_TYPE_FT))
    {
        FcConfigParseAndLoadFromMemory(config_, reinterpret_cast<const FcChar8*>(synthetic), FcTrue);
        pango_fc_font_map_set_config(PANGO_FC_FONT_MAP(map_), config_);
        for (const auto& font : bundled)
            if (!add(font.file) && !has(font.family)) throw Error(std::string("the font ") + font.file + " is missing");

        context_ = pango_font_map_create_context(map_);
        // The machine's own language would influence the choice of fonts.
        pango_context_set_language(context_, pango_language_from_string("zh-cn"));
    }

    bool add(const std::string& file)
    {
        if (!FcConfigAppFontAddFile(config_, reinterpret_cast<const FcChar8*>(file.c_str()))) return false;
        pango_fc_font_map_config_changed(PANGO_FC_FONT_MAP(map_));
        // Another family may now be the first one of a list that exists.
        families_.clear();
        return true;
    }

    int count() const
    {
        const auto* fonts = FcConfigGetFonts(config_, FcSetApplication);
        return fonts ? fonts->nfont : 0;
    }

    // The fonts for a list of families: the first family that exists, then the bundled ones, then the emojis.
    struct Choice {
        std::string names;
        bool standsInForChinese;
    };
    const Choice& families(const std::vector<std::string>& list)
    {
        if (const auto known = families_.find(list); known != families_.end()) return known->second;
        std::string names;
        const auto first = std::find_if(list.begin(), list.end(), [&](const auto& family) { return has(family); });
        if (first != list.end()) names = *first + ",";
        for (const auto& font : bundled) names += std::string(font.family) + ",";
        if (has(emojis)) names += emojis;
        return families_[list] = {names, first == list.end() && std::any_of(list.begin(), list.end(), isChinese)};
    }

    FcConfig* config_;
    PangoFontMap* map_;
    PangoContext* context_;
    bool useDevice_ = true;
    std::map<std::vector<std::string>, Choice> families_;
    std::map<std::tuple<std::string, double, bool, bool, bool>, std::shared_ptr<Face>> faces_;
    std::vector<std::pair<Bytes, std::string>> added_;
};

// Light hinting keeps the strokes of Chinese characters apart, full hinting the shapes of accents.
void setHinting(PangoContext* context, cairo_hint_style_t style)
{
    auto* options = cairo_font_options_create();
    cairo_font_options_set_antialias(options, CAIRO_ANTIALIAS_GRAY);
    cairo_font_options_set_hint_style(options, style);
    cairo_font_options_set_hint_metrics(options, CAIRO_HINT_METRICS_ON);
    pango_cairo_context_set_font_options(context, options);
    cairo_font_options_destroy(options);
}

bool isBundled(PangoFont* font)
{
    auto* description = pango_font_describe(font);
    const std::string_view family = pango_font_description_get_family(description);
    const bool is = std::any_of(std::begin(bundled), std::end(bundled), [&](auto& b) { return family == b.family; });
    pango_font_description_free(description);
    return is;
}

} // namespace

Face::Face(std::string families, double size, bool bold, bool italic, bool wideBlanks)
    : families_(std::move(families)), size_(size), bold_(bold), italic_(italic), wideBlanks_(wideBlanks)
{
}

Face::~Face()
{
    for (const auto& [character, glyph] : glyphs_) cairo_scaled_font_destroy(glyph.font);
}

std::shared_ptr<Face> Face::of(const TextFormat& format)
{
    return Library::get().face(format);
}

const Glyph& Face::glyph(std::string_view character)
{
    const auto it = glyphs_.find(character);
    if (it != glyphs_.end()) return it->second;
    std::string key(character);
    auto glyph = shape(key);
    kept_ += key.size();
    return glyphs_.emplace(std::move(key), std::move(glyph)).first->second;
}

Glyph Face::shape(const std::string& character) const
{
    size_t at = 0;
    const char32_t first = nextCharacter(character, at);
    if (first == '\t') return {nullptr, {}, size_ * 2};
    if (g_unichar_iscntrl(first)) return {};

    auto* description = pango_font_description_new();
    pango_font_description_set_family(description, families_.c_str());
    pango_font_description_set_absolute_size(description, size_ * PANGO_SCALE);
    pango_font_description_set_weight(description, bold_ ? PANGO_WEIGHT_BOLD : PANGO_WEIGHT_NORMAL);
    pango_font_description_set_style(description, italic_ ? PANGO_STYLE_ITALIC : PANGO_STYLE_NORMAL);
    auto* context = Library::get().context();
    pango_context_set_font_description(context, description);
    pango_font_description_free(description);
    setHinting(context, g_unichar_iswide(first) ? CAIRO_HINT_STYLE_SLIGHT : CAIRO_HINT_STYLE_FULL);

    const int length = static_cast<int>(character.size());
    auto* attributes = pango_attr_list_new();
    auto* items = pango_itemize(context, character.c_str(), 0, length, attributes, nullptr);
    pango_attr_list_unref(attributes);
    const auto* analysis = &static_cast<PangoItem*>(items->data)->analysis;
    auto* shaped = pango_glyph_string_new();
    pango_shape_with_flags(character.c_str(), length, nullptr, 0, analysis, shaped, PANGO_SHAPE_ROUND_POSITIONS);

    Glyph glyph;
    glyph.font = cairo_scaled_font_reference(pango_cairo_font_get_scaled_font(PANGO_CAIRO_FONT(analysis->font)));
    for (int i = 0; i < shaped->num_glyphs; ++i) {
        const auto id = shaped->glyphs[i].glyph;
        const auto& place = shaped->glyphs[i].geometry;
        const auto pixels = [](int units) { return static_cast<double>(units) / PANGO_SCALE; };
        // A character that no font has shows as the font's empty box.
        const bool unknown = id & PANGO_GLYPH_UNKNOWN_FLAG;
        if (id != PANGO_GLYPH_EMPTY)
            glyph.parts.push_back({unknown ? 0 : id, glyph.advance + pixels(place.x_offset), pixels(place.y_offset)});
        glyph.advance += unknown ? size_ : pixels(place.width);
    }
    // Wide characters all have the same width, so that they stand in columns.
    if (g_unichar_iswide(first) && isBundled(analysis->font)) glyph.advance = size_;
    pango_glyph_string_free(shaped);
    g_list_free_full(items, [](void* item) { pango_item_free(static_cast<PangoItem*>(item)); });
    return glyph;
}

double Face::ascent() const
{
    return std::ceil(size_);
}

double Face::descent() const
{
    return std::ceil(size_ * 6 / 5) - std::ceil(size_);
}

namespace fonts {

std::string add(Class& face)
{
    const auto font = face.make();
    const auto bytes = font ? font->property("bytes").bytes() : Bytes();
    return bytes.empty() ? std::string() : Library::get().add(bytes);
}

bool has(std::string_view family)
{
    return Library::get().has(std::string(family));
}

void useDevice(bool use)
{
    Library::get().useDevice(use);
}

} // namespace fonts

} // namespace rt
