/*
 * Looks up values of the game's site and configuration, and escapes names for use in message
 * tokens.
 */
#include "game/core/common/texts.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalData.h"
#include "runtime/base/numbers.h"
#include "runtime/base/text.h"

#include <cmath>

std::string siteNumber()
{
    return std::string(inner(game().tmpSite, 1, 0));
}

std::string configValue(std::string_view key)
{
    return config().document.child("config").child(key).attribute("value");
}

std::string escapeTokens(std::string_view name, bool parameter)
{
    const std::string escaped = replaceAll(replaceAll(name, "{", "｛"), "}", "｝");
    if (!parameter) return escaped;
    const Texts pieces = split(escaped, "-");
    std::string joined = pieces[0];
    // As a parameter, "a-b-12" becomes "a-b－12": only the hyphen before a number is replaced.
    for (size_t i = 1; i < pieces.size(); ++i) joined += (endsName(pieces[i]) ? "－" : "-") + pieces[i];
    return joined;
}

bool endsName(std::string_view piece)
{
    // An empty piece is ruled out before the conversion, so both hyphens of "a--b" stay.
    return !piece.empty() && !std::isnan(toNumber(piece));
}
