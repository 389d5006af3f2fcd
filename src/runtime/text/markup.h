#pragma once

#include "runtime/text/TextFormat.h"

namespace rt {

// How a stretch of text looks, and where a click on it leads. A link of "" leads nowhere.
struct TextStyle {
    TextFormat format;
    std::string link;

    bool operator==(const TextStyle&) const = default;
};

// A run reaches up to the next one's begin. Positions count UTF-16 units, and the first run begins at 0. A text always
// has at least one run.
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

// Never fails: tags that aren't understood are left out or stand as they are. `base` gives what the markup leaves open.
Reading read(std::string_view markup, const TextFormat& base, const StyleSheet* sheet = nullptr);
// Writes markup that reads back as this text with these runs.
std::string write(std::string_view text, const TextRuns& runs);

// Reads "#e900" as hexadecimal, with any number of digits, and a bare number as decimal. Anything else gives none.
std::optional<uint32_t> color(std::string_view text);
// Splits a list of family names at its commas.
std::vector<std::string> families(std::string_view list);

} // namespace markup

} // namespace rt
