#pragma once

#include "runtime/text/TextFormat.h"

namespace rt {

// How a stretch of text looks, and where a click on it leads; "" is no link.
struct TextStyle {
    TextFormat format;
    std::string link;

    bool operator==(const TextStyle&) const = default;
};

// Each run goes on to the next one's begin, in UTF-16 units; the first begins at 0. There is always one.
struct TextRun {
    int from;
    TextStyle style;

    bool operator==(const TextRun&) const = default;
};
using TextRuns = std::vector<TextRun>;

namespace markup {

struct Reading {
    std::string text;
    TextRuns runs;
};

// Never fails: what isn't understood is left out, or stands as it is. `base` fills what the markup leaves open.
Reading read(std::string_view markup, const TextFormat& base, const StyleSheet* sheet = nullptr);
// Markup that reads as this text with these runs.
std::string write(std::string_view text, const TextRuns& runs);

// "#e900" is hexadecimal with any count of digits, a bare number decimal; unset for anything else.
std::optional<uint32_t> color(std::string_view text);
// Names at commas.
std::vector<std::string> families(std::string_view list);

} // namespace markup

} // namespace rt
