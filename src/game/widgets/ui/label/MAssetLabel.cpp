/*
 * Puts styles on labels and remembers, per game, which named styles have been spaced. setStyle()
 * records the style's number and LabelStyle::format() looks it up, so one label's call changes
 * what later callers of format() get.
 */
#include "game/widgets/ui/label/MAssetLabel.h"

#include "game/core/common/PerGame.h"

#include <set>

namespace ui {

namespace {

PerGame<std::set<int>> spacedStyles;

} // namespace

TextFormat LabelStyle::format() const
{
    return spacedStyles->contains(number_) ? formatWith(format_, {.letterSpacing = 1}) : format_;
}

MAssetLabel::MAssetLabel(std::string_view label, const LabelStyle& labelType, AutoSize align)
{
    setText(label);
    setHeight(textHeight() + 4); // measured before the style counts; without `align` the label keeps this height
    setTakesPointer(false);
    setWheelEnabled(false);
    setStyle(labelType);
    setAutoSize(align);
}

void MAssetLabel::setStyle(const LabelStyle& style)
{
    // The named styles are shared constants, so the mark is kept outside them. Recording 0 would
    // space all unnamed styles at once.
    if (style.number_ != 0) spacedStyles->insert(style.number_);
    setWholeFormat(*this, formatWith(style.format_, {.letterSpacing = 1}));
    setFilters(style.filters());
}

void MAssetLabel::setLabelType(const LabelStyle& style)
{
    setWholeFormat(*this, style.format());
    if (!style.filters().empty()) setFilters(style.filters());
}

void MAssetLabel::setSize(int width, int height)
{
    setWidth(width);
    setHeight(height);
}

void MAssetLabel::setMouseUnable()
{
    setTakesPointer(false);
    setSelectable(false);
}

} // namespace ui
