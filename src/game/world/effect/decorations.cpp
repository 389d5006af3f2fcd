/*
 * Builds the default text filters and spells numbers in words. The shade's distance is shared
 * state: addFilters() sets it, and later calls of defaultFilters() read it.
 */
#include "game/world/effect/decorations.h"

#include "game/core/common/PerGame.h"
#include "game/core/service/LanguageManager.h"
#include "runtime/text/TextField.h"

namespace {

struct Shade {
    double distance = 15;
};

struct NumeralWords {
    Texts postChar = split(LanguageManager::getWord("tarne.utils.character.postChar"), ",");
    Texts chineseChar = split(LanguageManager::getWord("tarne.utils.character.chineseChar"), ",");
};

PerGame<Shade> shade;
PerGame<NumeralWords> words;

} // namespace

Filters FilterUtil::defaultFilters()
{
    return {gradientGlow(shade->distance, 90, {0xFF0000, 0x000000}, {0, 0.3}, {0, 255}, 10, 10, 20, 2, true),
            glow(0xFFFFFF, 1, 3, 3, 15, 3)};
}

void FilterUtil::addFilterToChildren(Container* target, bool onlyTextField, const std::optional<Filters>& filters)
{
    if (!target) return;
    for (const auto& child : target->children())
        if (!onlyTextField || cast<TextField>(child)) child->setFilters(filters ? *filters : defaultFilters());
}

void FilterUtil::addFilters(DisplayObject* target, const std::optional<Filters>& filters)
{
    if (!target) return;
    // This is set even when the caller brings its own filters, so it also changes the defaults
    // that addFilterToChildren() gives out afterwards.
    shade->distance = target->height() / 2;
    target->setFilters(filters ? *filters : defaultFilters());
}

std::string CharacterUtils::digitToChinese(uint32_t digi)
{
    const std::string digits = std::to_string(digi);
    std::string text;
    size_t place = digits.size();
    for (const char digit : digits) {
        // `place` drops here, before both lookups: for 102 it runs 2, 1, 0. The place word is
        // added even where the zero is left out, so 10 gives the words for 1, ten, unit.
        if (--place % 4 != 0 || digit != '0') text += textAt(words->chineseChar, digit - '0');
        text += textAt(words->postChar, place);
    }
    return text;
}
