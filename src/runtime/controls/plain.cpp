/*
 * Draws the built-in looks of the controls from filled shapes and strokes. The public functions
 * share one signature, so a control can hand any of them to its skin, as a look for a size and a
 * state. They build on each other: arrows put a triangle on box(), check boxes and drop-downs
 * start from field(), and a chosen radio adds a dot to radio(). Nothing here clears the graphics,
 * which lets these layers add up.
 */
#include "runtime/controls/Pressable.h"

#include <algorithm>

namespace rt::plain {

namespace {

struct Colors {
    uint32_t face;
    uint32_t edge;
    uint32_t sign;
};

// The sign colour serves for arrows, and for check marks and radio dots while disabled. A state
// without its own case gets the resting colours.
Colors colorsOf(PressState state)
{
    switch (state) {
    case PressState::over:
        return {0x4A5563, 0x9AA7B8, 0xFFFFFF};
    case PressState::down:
        return {0x2A313A, 0x9AA7B8, 0xFFFFFF};
    case PressState::disabled:
        return {0x34383E, 0x4C525A, 0x6E747C};
    default:
        return {0x3C4550, 0x6F7B8A, 0xDCE3EC};
    }
}

constexpr uint32_t wellColor = 0x1E2329;
constexpr uint32_t markColor = 0xF2C14E;

// Draws a face with a frame of one pixel around it.
void framed(Graphics& graphics, double width, double height, uint32_t edge, uint32_t face, double round = 0)
{
    // The frame is no stroke but a full shape in the edge colour, which the face then covers
    // except for one pixel on each side. At 15 × 15 the face is 13 × 13 and starts at (1, 1).
    graphics.fill(edge);
    graphics.roundRect(0, 0, width, height, round, round);
    graphics.fill(face);
    graphics.roundRect(1, 1, std::max(0.0, width - 2), std::max(0.0, height - 2), round, round);
    graphics.endFill();
}

// Draws a triangle around the centre. With a negative height it points down.
void triangle(Graphics& graphics, double centreX, double centreY, double height, uint32_t color)
{
    // The base is twice as wide as the triangle is high. Height 4 around (7.5, 7.5) puts the base
    // at y 9.5 from x 3.5 to 11.5 and the tip at y 5.5; height -4 swaps the two y values.
    const double half = std::abs(height);
    graphics.fill(color);
    graphics.moveTo(centreX - half, centreY + height / 2);
    graphics.lineTo(centreX + half, centreY + height / 2);
    graphics.lineTo(centreX, centreY - height / 2);
    graphics.endFill();
}

void disc(Graphics& graphics, double width, double height, double radius, uint32_t color)
{
    graphics.fill(color);
    graphics.circle(width / 2, height / 2, radius);
    graphics.endFill();
}

} // namespace

void box(Graphics& graphics, double width, double height, PressState state)
{
    const auto colors = colorsOf(state);
    framed(graphics, width, height, colors.edge, colors.face, 4);
}

void field(Graphics& graphics, double width, double height, PressState state)
{
    const auto colors = colorsOf(state);
    // Over and down change the frame alone, since the well keeps its colour until the field is
    // disabled.
    framed(graphics, width, height, colors.edge, state == PressState::disabled ? colors.face : wellColor);
}

void row(Graphics& graphics, double width, double height, PressState state)
{
    const bool lit = state == PressState::over || state == PressState::down;
    // At rest or disabled the face has alpha 0, so whatever lies behind the row shows through.
    graphics.fill(colorsOf(state).face, lit ? 1 : 0);
    graphics.rect(0, 0, width, height);
    graphics.endFill();
}

void selectedRow(Graphics& graphics, double width, double height, PressState state)
{
    graphics.fill(state == PressState::disabled ? 0x3A3F46 : 0x2F5F8F);
    graphics.rect(0, 0, width, height);
    graphics.endFill();
}

void track(Graphics& graphics, double width, double height, PressState)
{
    framed(graphics, width, height, 0x3A414A, wellColor);
}

void upArrow(Graphics& graphics, double width, double height, PressState state)
{
    box(graphics, width, height, state);
    triangle(graphics, width / 2, height / 2, 4, colorsOf(state).sign);
}

void downArrow(Graphics& graphics, double width, double height, PressState state)
{
    box(graphics, width, height, state);
    triangle(graphics, width / 2, height / 2, -4, colorsOf(state).sign);
}

void dropDown(Graphics& graphics, double width, double height, PressState state)
{
    field(graphics, width, height, state);
    // The arrow keeps its distance from the right edge: its base runs from 15 to 7 pixels before
    // it, whatever the width.
    triangle(graphics, width - 11, height / 2, -4, colorsOf(state).sign);
}

void checkBox(Graphics& graphics, double width, double height, PressState state)
{
    field(graphics, width, height, state);
}

void checkedBox(Graphics& graphics, double width, double height, PressState state)
{
    field(graphics, width, height, state);
    graphics.line(2, state == PressState::disabled ? colorsOf(state).sign : markColor);
    // The points are fractions of the size, so the tick grows with the box. At 14 × 14 it runs
    // through about (3, 7), (6, 10) and (11, 4).
    graphics.moveTo(width * 0.22, height * 0.5);
    graphics.lineTo(width * 0.43, height * 0.72);
    graphics.lineTo(width * 0.78, height * 0.26);
    graphics.line();
}

void radio(Graphics& graphics, double width, double height, PressState state)
{
    const double radius = std::min(width, height) / 2;
    disc(graphics, width, height, radius, colorsOf(state).edge);
    // The smaller disc leaves a ring of one pixel: radius 7 and then 6 at 14 × 14.
    disc(graphics, width, height, radius - 1, state == PressState::disabled ? colorsOf(state).face : wellColor);
}

void chosenRadio(Graphics& graphics, double width, double height, PressState state)
{
    radio(graphics, width, height, state);
    const double radius = std::min(width, height) / 4;
    disc(graphics, width, height, radius, state == PressState::disabled ? colorsOf(state).sign : markColor);
}

} // namespace rt::plain
