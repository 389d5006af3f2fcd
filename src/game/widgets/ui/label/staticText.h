#pragma once

#include "game/core/common/game.h"
#include "game/core/service/FontType.h"
#include "runtime/text/TextField.h"

namespace ui {

// The dark rim of nearly all texts.
Filter outline(double strength = 4);
// The wider, dark green rim of names, titles and numbers that stand on pictures.
Filter softOutline(double strength = 4);
// `fonts` is one of FontType.
TextFormat textFormat(double size, uint32_t color, std::string_view fonts = FontType::DEFAULT_FONT);
// Returns `format` with all that `more` sets, as in formatWith(textFormat(12, 0xFFFFFF), {.bold = true}).
TextFormat formatWith(TextFormat format, const TextFormat& more);

// Makes a text field that can't be selected and takes neither the pointer nor the wheel.
Ref<TextField> staticText(const TextFormat& format, Filters filters = {outline()});
// Makes a static text whose lines break at the width of the field.
Ref<TextField> wrappedText(const TextFormat& format, Filters filters = {outline()});
// Sets the format of the present text and of all text that is set later.
void setWholeFormat(TextField& field, const TextFormat& format);
// Makes the field as large as its text and the free rim around that.
void fitToText(TextField& field);
// Returns the field's text as a whole number: 0 if it isn't a number, the largest int if it is too large.
int numberIn(const TextField& field);

} // namespace ui
