/*
 * Merges text formats and keeps the tag rules of a style sheet. take() lays one format over
 * another and keepCommon() reduces one to what two share, both through eachMember(). parse() fills
 * a format per block by setProperty() and merges it into the rule of each tag named, under the
 * lower-case key that find() looks up.
 */
#include "runtime/text/TextFormat.h"

#include "runtime/base/numbers.h"
#include "runtime/base/text.h"
#include "runtime/text/markup.h"

#include <cmath>
#include <glib.h>

namespace rt {

namespace {

// A new member of TextFormat must be listed here too, or take() and keepCommon() pass over it.
template <class Act> void eachMember(Act act)
{
    act(&TextFormat::font);
    act(&TextFormat::size);
    act(&TextFormat::color);
    act(&TextFormat::bold);
    act(&TextFormat::italic);
    act(&TextFormat::underline);
    act(&TextFormat::align);
    act(&TextFormat::indent);
    act(&TextFormat::leading);
    act(&TextFormat::letterSpacing);
}

void setProperty(TextFormat& format, std::string_view name, std::string_view value)
{
    const double number = leadingNumber(value);
    if (name == "font-family") format.font = markup::families(value);
    if (name == "font-size" && !std::isnan(number)) format.size = number;
    if (name == "leading" && !std::isnan(number)) format.leading = number;
    if (name == "color") format.color = markup::color(value);
    // Other weights store false instead of leaving the member unset, so take() can switch bold
    // off.
    if (name == "font-weight") format.bold = value == "bold";
}

} // namespace

void TextFormat::take(const TextFormat& other)
{
    eachMember([&](auto member) {
        if (other.*member) this->*member = other.*member;
    });
}

void TextFormat::keepCommon(const TextFormat& other)
{
    eachMember([&](auto member) {
        // Set on one side only also counts as different: size 12 against none ends up unset.
        if (this->*member != other.*member) (this->*member).reset();
    });
}

void StyleSheet::parse(std::string_view rules)
{
    for (size_t open; (open = rules.find('{')) != std::string_view::npos;) {
        // A block without "}" reaches to the end of the rules.
        const size_t close = std::min(rules.find('}', open), rules.size());
        TextFormat format;
        for (const auto& line : split(rules.substr(open + 1, close - open - 1), ";")) {
            const size_t colon = line.find(':');
            if (colon == std::string::npos) continue;
            const std::string_view all = line;
            setProperty(format, lower(trimmed(all.substr(0, colon))), trimmed(all.substr(colon + 1)));
        }
        // For "font, a {…}" both tags get the format. A tag named again keeps its earlier members
        // unless the later block sets them.
        for (const auto& tag : split(rules.substr(0, open), ",")) rules_[lower(trimmed(tag))].take(format);
        rules.remove_prefix(std::min(close + 1, rules.size()));
    }
}

void StyleSheet::set(std::string_view tag, const TextFormat& format)
{
    // Replaces the tag's whole rule, where parse() merges.
    rules_[lower(tag)] = format;
}

const TextFormat* StyleSheet::find(std::string_view tag) const
{
    const auto it = rules_.find(lower(tag));
    return it == rules_.end() ? nullptr : &it->second;
}

} // namespace rt
