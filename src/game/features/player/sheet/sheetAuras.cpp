/*
 * Finds the suit row for a level and builds the matching aura from it, and separately picks where
 * the god-casting aura sits by career and sex.
 */
#include "game/features/player/sheet/sheetAuras.h"

#include "game/features/equip/GodcastTables.h"
#include "game/features/player/FigurePlayerInfo.h"

std::optional<Point> sheetAuras::godcastOffset(const FigurePlayerInfo& player, Point ofFirstCareerMale)
{
    const Point men[]{ofFirstCareerMale, {157, 95}, {156, 98}};
    constexpr Point women[]{{177, 99}, {177, 97}, {157, 100}};
    // Careers count from 1 and the arrays from 0, so this must precede the indexing. A woman of
    // career 2 gets {177, 97}.
    if (player.career < 1 || player.career > std::ssize(men)) return {};
    return (player.sex() ? men : women)[player.career - 1];
}

Ref<StrengthEffect> sheetAuras::strength(int level)
{
    constexpr double scale = 1.3;
    const auto* suit = StrengthenAdditionTemplateList::getTemplate(level);
    return suit ? create<StrengthEffect>(*suit, scale, scale) : nullptr;
}

Ref<GodcastEffect> sheetAuras::godcast(int level)
{
    const auto* suit = GodcastAdditionTemplateList::getTemplate(level);
    return suit ? create<GodcastEffect>(*suit) : nullptr;
}
