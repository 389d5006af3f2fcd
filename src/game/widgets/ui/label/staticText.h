#pragma once

#include "game/core/common/game.h"
#include "game/core/service/FontType.h"
#include "runtime/text/TextField.h"

namespace ui {

// The dark rim of nearly all texts.
Filter outline(double strength = 4);
// The wider, dark green one of names, titles and numbers that stand on pictures.
Filter softOutline(double strength = 4);
// `fonts` is one of FontType.
TextFormat textFormat(double size, uint32_t color, std::string_view fonts = FontType::DEFAULT_FONT);
// The same with more: formatWith(textFormat(12, 0xFFFFFF), {.bold = true}).
TextFormat formatWith(TextFormat format, const TextFormat& more);

// Not selectable, no pointer, no wheel.
Ref<TextField> staticText(const TextFormat& format, Filters filters = {outline()});
// The same with lines that break at its width.
Ref<TextField> wrappedText(const TextFormat& format, Filters filters = {outline()});
// For the text that is there, and for what is set later.
void setWholeFormat(TextField& field, const TextFormat& format);
// As large as its text, with the free rim.
void fitToText(TextField& field);
// Its text as a whole number: 0 for what is none, the largest there is for what is too large.
int numberIn(const TextField& field);

} // namespace ui
