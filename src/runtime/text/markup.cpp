/*
 * Turns markup into plain text with style runs, and such a text back into markup. A Reader goes
 * through the markup from left to right: text, entities and line breaks reach the result through
 * put() and append(), while tags mainly change the current style. Open tags lie on a stack, each
 * with the style from before it, so that closing one can restore that style. The writer goes run
 * by run, gives each piece its own set of tags, and adds paragraphs only if some run isn't aligned
 * to the left.
 */
#include "runtime/text/markup.h"

#include "runtime/base/numbers.h"
#include "runtime/base/text.h"

#include <algorithm>
#include <charconv>

namespace rt::markup {

namespace {

constexpr std::string_view blanks = " \t\r\n";

bool isLetter(char c)
{
    return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z');
}

std::optional<uint32_t> number(std::string_view digits, int base)
{
    // A colour has only its last digits, and without the others the number can't overflow.
    if (base == 16 && digits.size() > 8) digits.remove_prefix(digits.size() - 8);
    uint32_t value = 0;
    const char* end = digits.data() + digits.size();
    const auto [rest, error] = std::from_chars(digits.data(), end, value, base);
    return error == std::errc() && rest == end ? std::optional(value) : std::nullopt;
}

// Returns "" for an unknown name.
std::string namedCharacter(std::string_view name)
{
    if (name == "lt") return "<";
    if (name == "gt") return ">";
    if (name == "amp") return "&";
    if (name == "quot") return "\"";
    if (name == "apos") return "'";
    if (name == "nbsp") return "\u00A0";
    if (!name.starts_with('#')) return {};
    const bool hex = name.starts_with("#x") || name.starts_with("#X");
    const auto code = number(name.substr(hex ? 2 : 1), hex ? 16 : 10);
    return code ? utf8(static_cast<char32_t>(*code)) : std::string();
}

// Moves past the entity at `at` and returns its character. A bare "&" stands for itself.
std::string entity(std::string_view text, size_t& at)
{
    // Counts the semicolon but not the "&", so names have up to nine characters. The limit keeps a
    // text of many bare "&" from being searched to its end for each one.
    constexpr size_t longest = 10;
    const auto rest = text.substr(++at, longest);
    const auto name = rest.substr(0, rest.find(';'));
    const auto character = name.size() < rest.size() ? namedCharacter(name) : std::string();
    // Here `at` is only past the "&", so the rest of an unknown entity is read as plain text:
    // "&foo;" comes out unchanged.
    if (character.empty()) return "&";
    at += name.size() + 1;
    return character;
}

std::string unescaped(std::string_view text)
{
    std::string result;
    for (size_t at = 0; at < text.size();) {
        if (text[at] == '&')
            result += entity(text, at);
        else
            result += text[at++];
    }
    return result;
}

struct Tag {
    std::string name;
    bool closing = false;
    TextPairs attributes;

    const std::string* attribute(std::string_view key) const
    {
        const auto it = std::find_if(attributes.begin(), attributes.end(), [&](auto& a) { return a.first == key; });
        return it == attributes.end() ? nullptr : &it->second;
    }
};

// Serves for one reading, as read() moves the result out. It keeps only a view of the markup and a
// pointer to the sheet, so both have to outlive it.
class Reader {
public:
    Reader(std::string_view markup, const TextFormat& base, const StyleSheet* sheet)
        : markup_(markup), sheet_(sheet), lastTagEnd_(markup.rfind('>')), style_{base, {}}
    {
        reading_.runs = {{0, style_}};
    }

    Reading read()
    {
        while (at_ < markup_.size()) {
            if (markup_[at_] == '<' && tagBegins())
                tag(readTag());
            else if (markup_[at_] == '&')
                put(entity(markup_, at_));
            else
                put(plain());
        }
        return std::move(reading_);
    }

private:
    // An open tag, with the format that it sets and the style before it.
    struct Open {
        std::string name;
        TextFormat format;
        std::string link;
        TextStyle before;
    };

    // A "<" counts as a tag only before a letter, or before "/" and a letter, and only if some ">"
    // follows, so "a < b" and "<3" stay text. The last ">" is looked up once for the whole markup,
    // which saves a search at every "<".
    bool tagBegins() const
    {
        const size_t name = at_ + (markup_.substr(at_ + 1).starts_with('/') ? 2 : 1);
        return name < markup_.size() && isLetter(markup_[name]) && lastTagEnd_ != std::string_view::npos
               && at_ < lastTagEnd_;
    }

    std::string_view plain()
    {
        const size_t from = at_;
        at_ = std::min(markup_.find_first_of("<&", at_ + 1), markup_.size());
        return markup_.substr(from, at_ - from);
    }

    // Moves past blanks, then up to one of the characters in `ends`. Returns what lies between.
    std::string_view upTo(std::string_view ends)
    {
        at_ = std::min(markup_.find_first_not_of(blanks, at_), markup_.size());
        const size_t from = at_;
        at_ = std::min(markup_.find_first_of(ends, at_), markup_.size());
        return markup_.substr(from, at_ - from);
    }

    // Begins on the "=". A quote without its partner is no quote: the value then ends at a blank
    // or ">" and keeps the quote character. Bare values end there too, and may contain "/".
    std::string_view value()
    {
        at_ = std::min(markup_.find_first_not_of(blanks, at_ + 1), markup_.size());
        const char quote = at_ < markup_.size() ? markup_[at_] : '>';
        const size_t end = quote == '"' || quote == '\'' ? markup_.find(quote, at_ + 1) : std::string_view::npos;
        if (end == std::string_view::npos) return upTo(" \t\r\n>");
        const auto text = markup_.substr(at_ + 1, end - at_ - 1);
        at_ = end + 1;
        return text;
    }

    Tag readTag()
    {
        Tag tag;
        tag.closing = markup_[++at_] == '/';
        if (tag.closing) ++at_;
        tag.name = lower(upTo(" \t\r\n/>"));
        // Each pass gets on, as it takes a key, a value or a "/". The "/" of "<br/>" is skipped
        // here, and a key without "=" is dropped. A quoted value may hold the last ">", so the
        // markup can end first.
        while (at_ < markup_.size() && markup_[at_] != '>') {
            const std::string key = lower(upTo(" \t\r\n=/>"));
            at_ = std::min(markup_.find_first_not_of(blanks, at_), markup_.size());
            if (markup_.substr(at_).starts_with('='))
                tag.attributes.emplace_back(key, unescaped(value()));
            else if (markup_.substr(at_).starts_with('/'))
                ++at_;
        }
        if (at_ < markup_.size()) ++at_;
        return tag;
    }

    void tag(const Tag& tag)
    {
        if (tag.name == "br") {
            if (!tag.closing) put("\n");
        } else if (tag.closing) {
            close(tag.name);
        } else {
            open(tag);
        }
    }

    void open(const Tag& tag)
    {
        // Tags that are nested deeper are ignored, so that no markup takes long.
        constexpr size_t deepest = 64;
        // The sheet's format comes first, and the tag's own attributes overwrite it. A rule also
        // lets in a tag that describe() doesn't know.
        const auto* rule = sheet_ ? sheet_->find(tag.name) : nullptr;
        Open open{tag.name, rule ? *rule : TextFormat{}, {}, style_};
        if (!describe(tag, open) && !rule) return;
        // The line break is written before the new style applies, and before the check for depth,
        // so that a paragraph nested too deep still begins a new line.
        if (tag.name == "p") beginParagraph();
        if (open_.size() == deepest) return;
        open_.push_back(std::move(open));
        apply(open_.back());
    }

    // Returns false for an unknown tag.
    static bool describe(const Tag& tag, Open& open)
    {
        const auto read = [&](std::string_view key, auto act) {
            if (const auto* text = tag.attribute(key)) act(*text);
        };
        auto& format = open.format;
        if (tag.name == "b") {
            format.bold = true;
        } else if (tag.name == "i") {
            format.italic = true;
        } else if (tag.name == "u") {
            format.underline = true;
        } else if (tag.name == "a") {
            read("href", [&](const auto& address) {
                constexpr std::string_view event = "event:";
                open.link = address.starts_with(event) ? address.substr(event.size()) : address;
            });
        } else if (tag.name == "p") {
            read("align", [&](const auto& text) {
                const auto side = lower(text);
                if (side == "left") format.align = Align::left;
                if (side == "center" || side == "centre") format.align = Align::centre;
                if (side == "right") format.align = Align::right;
            });
        } else if (tag.name == "font") {
            read("face", [&](const auto& text) { format.font = families(text); });
            read("size", [&](const auto& text) {
                if (const double size = toNumber(text); size > 0) format.size = size;
            });
            read("color", [&](const auto& text) {
                if (const auto value = color(text)) format.color = value;
            });
        } else {
            return false;
        }
        return true;
    }

    void apply(const Open& open)
    {
        style_.format.take(open.format);
        if (!open.link.empty()) style_.link = open.link;
    }

    // Closes only the innermost tag of that name. Tags that were opened inside it and not closed stay in force.
    void close(std::string_view name)
    {
        const auto it = std::find_if(open_.rbegin(), open_.rend(), [&](const Open& o) { return o.name == name; });
        if (it == open_.rend()) return;
        if (name == "p") paragraphEnded_ = true;
        style_ = it->before;
        // After "<b><i>", a "</b>" takes away the bold entry and builds the italic one anew on the
        // style from before "<b>". erase() returns the entry after the erased one, where the
        // rebuilding has to begin.
        for (auto inside = open_.erase(std::next(it).base()); inside != open_.end(); ++inside) {
            inside->before = style_;
            apply(*inside);
        }
    }

    // Text in front that has no line end gets one: "a<p>b</p>" gives two lines. After a closed
    // paragraph the pending break is written even if no text follows, so empty paragraphs keep
    // their lines.
    void beginParagraph()
    {
        if (paragraphEnded_)
            put("");
        else if (!reading_.text.empty() && reading_.text.back() != '\n')
            append("\n");
    }

    // The break after a paragraph waits for the next text, so that a "</p>" at the end of the
    // markup leaves no empty last line.
    void put(std::string_view text)
    {
        if (std::exchange(paragraphEnded_, false)) append("\n");
        append(text);
    }

    void append(std::string_view text)
    {
        // A last run that begins here has no characters yet, so it is replaced and not followed by
        // another at the same position. Once it is gone, the run before may already have the right
        // style.
        if (reading_.runs.back().style != style_) {
            if (reading_.runs.back().from == units_) reading_.runs.pop_back();
            if (reading_.runs.empty() || reading_.runs.back().style != style_)
                reading_.runs.push_back({units_, style_});
        }
        reading_.text += text;
        // The text is UTF-8 but positions count UTF-16 units: U+1F600 adds 4 bytes and 2 units.
        units_ += static_cast<int>(utf16Length(text));
    }

    std::string_view markup_;
    const StyleSheet* sheet_;
    size_t lastTagEnd_;
    size_t at_ = 0;
    TextStyle style_;
    std::vector<Open> open_;
    bool paragraphEnded_ = false; // the line break follows when more text comes
    Reading reading_;
    int units_ = 0;
};

// The tags nest as font, a, b, i, u, and closing() has to end them in the reverse order. The font
// tag is written even without attributes, because closing() always ends one.
std::string opening(const TextStyle& style)
{
    const auto& format = style.format;
    std::string tags = "<font";
    if (format.font && !format.font->empty()) {
        std::string names;
        for (const auto& name : *format.font) names += (names.empty() ? "" : ",") + name;
        tags += " face=\"" + escapeMarkup(names) + '"';
    }
    if (format.size) tags += " size=\"" + numberText(*format.size) + '"';
    if (format.color) tags += " color=\"#" + hexText(*format.color) + '"';
    tags += '>';
    if (!style.link.empty()) tags += "<a href=\"event:" + escapeMarkup(style.link) + "\">";
    if (format.bold.value_or(false)) tags += "<b>";
    if (format.italic.value_or(false)) tags += "<i>";
    if (format.underline.value_or(false)) tags += "<u>";
    return tags;
}

std::string closing(const TextStyle& style)
{
    const auto& format = style.format;
    std::string tags;
    if (format.underline.value_or(false)) tags += "</u>";
    if (format.italic.value_or(false)) tags += "</i>";
    if (format.bold.value_or(false)) tags += "</b>";
    if (!style.link.empty()) tags += "</a>";
    return tags + "</font>";
}

std::string paragraph(Align align)
{
    constexpr std::string_view names[] = {"left", "center", "right"};
    return "<p align=\"" + std::string(names[static_cast<size_t>(align)]) + "\">";
}

} // namespace

Reading read(std::string_view markup, const TextFormat& base, const StyleSheet* sheet)
{
    return Reader(markup, base, sheet).read();
}

std::string write(std::string_view text, const TextRuns& runs)
{
    const auto align = [](const TextRun& run) { return run.style.format.align.value_or(Align::left); };
    const bool aligned = std::any_of(runs.begin(), runs.end(), [&](auto& run) { return align(run) != Align::left; });
    const auto units = utf16(text);
    const auto piece = [&](size_t from, size_t to) {
        return escapeMarkup(utf8(std::u16string_view(units).substr(from, to - from)));
    };

    std::string result;
    bool inParagraph = false;
    for (size_t i = 0; i < runs.size(); ++i) {
        const size_t to = i + 1 < runs.size() ? static_cast<size_t>(runs[i + 1].from) : units.size();
        for (size_t at = static_cast<size_t>(runs[i].from); at < to;) {
            // A paragraph takes the alignment of the run in which it begins. It stays open when
            // the run ends inside a line, and the next run goes on in it.
            if (aligned && !std::exchange(inParagraph, true)) result += paragraph(align(runs[i]));
            // Only paragraphs have an alignment. In a text without any, line feeds stay as they are.
            const size_t end = aligned ? std::min(units.find(u'\n', at), to) : to;
            if (end > at) result += opening(runs[i].style) + piece(at, end) + closing(runs[i].style);
            at = end;
            // With one right-aligned run, "a", a line feed and "b" make `to` 3. The first pass
            // writes "a", closes the paragraph at 1 and steps over the line feed to 2. The second
            // writes "b" and leaves here at 3.
            if (at == to) break;
            result += "</p>";
            inParagraph = false;
            ++at;
        }
    }
    // Without an open paragraph the text is empty or ends with a line feed. The empty paragraph
    // stands for that last line.
    if (aligned) result += inParagraph ? "</p>" : paragraph(align(runs.back())) + "</p>";
    return result;
}

std::optional<uint32_t> color(std::string_view text)
{
    text = trimmed(text);
    const bool hex = text.starts_with('#');
    const auto value = number(text.substr(hex ? 1 : 0), hex ? 16 : 10);
    // Only the low 24 bits count: "#FF112233" gives 0x112233, and "16711680" gives 0xFF0000.
    return value ? std::optional(*value & 0xFFFFFF) : std::nullopt;
}

std::vector<std::string> families(std::string_view list)
{
    std::vector<std::string> names;
    for (const auto& name : split(list, ","))
        if (const auto family = trimmed(name); !family.empty()) names.emplace_back(family);
    return names;
}

} // namespace rt::markup
