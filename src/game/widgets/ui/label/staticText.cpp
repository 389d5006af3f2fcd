/*
 * Makes the text fields and formats that labels are built from: one function creates a field that
 * ignores input, and the others refine its format, wrapping and size or read a number back from
 * it.
 */
#include "game/widgets/ui/label/staticText.h"

#include "runtime/base/numbers.h"
#include "runtime/base/text.h"

namespace ui {

Filter outline(double strength)
{
    return glow(0, 1, 2, 2, strength);
}

Filter softOutline(double strength)
{
    return glow(0x1D250E, 1, 4, 4, strength);
}

TextFormat textFormat(double size, uint32_t color, std::string_view fonts)
{
    return {.font = split(fonts, ","), .size = size, .color = color};
}

TextFormat formatWith(TextFormat format, const TextFormat& more)
{
    // `format` is a copy, so the caller's own format stays as it was.
    format.take(more);
    return format;
}

Ref<TextField> staticText(const TextFormat& format, Filters filters)
{
    auto field = create<TextField>();
    field->setSelectable(false);
    field->setTakesPointer(false);
    field->setWheelEnabled(false);
    field->setDefaultFormat(format);
    field->setFilters(std::move(filters));
    return field;
}

Ref<TextField> wrappedText(const TextFormat& format, Filters filters)
{
    auto field = staticText(format, std::move(filters));
    field->setMultiline(true);
    field->setWordWrap(true);
    return field;
}

void setWholeFormat(TextField& field, const TextFormat& format)
{
    field.setDefaultFormat(format);
    field.applyFormat(format);
}

void fitToText(TextField& field)
{
    field.setWidth(field.textWidth() + 4);
    // The height is read after the width is set, since a new width can change where wrapped lines
    // break.
    field.setHeight(field.textHeight() + 4);
}

int numberIn(const TextField& field)
{
    // The clamp comes before the conversion, so 3000000000 ends as 2147483647.
    return toInt32(std::clamp<double>(toNumber(field.text()), INT32_MIN, INT32_MAX));
}

} // namespace ui
