#pragma once

#include "runtime/display/Container.h"
#include "runtime/display/Filter.h"
#include "runtime/display/Pixels.h"

#include <random>

// Colours and drawings that give the sample world its look: a lantern festival at night, in dark wood, gold, paper and
// jade.
namespace paint {

using namespace rt;

inline constexpr uint32_t night = 0x17100D;
inline constexpr uint32_t wood = 0x3B2416;
inline constexpr uint32_t lightWood = 0x6B4426;
inline constexpr uint32_t gold = 0xE2AE4A;
inline constexpr uint32_t paper = 0xF6E7C1;
inline constexpr uint32_t jade = 0x2F7D66;
inline constexpr uint32_t red = 0xA8341F;
inline constexpr uint32_t blue = 0x3A5F8A;
inline constexpr uint32_t violet = 0x7A4A9A;
inline constexpr uint32_t skinColor = 0xF2CFA4;
inline constexpr uint32_t hairColor = 0x33211C;

// Random numbers that are the same in every run, so that the pictures are too.
class Chance {
public:
    double operator()(double from, double to)
    {
        return from + (to - from) * static_cast<double>(random_()) / 0xFFFFFFFFU;
    }

private:
    std::mt19937 random_{7};
};

// Mixes two colours: `part` 0 gives `from`, 1 gives `to`.
uint32_t mix(uint32_t from, uint32_t to, double part);
uint32_t lighter(uint32_t color, double part = 0.25);
uint32_t darker(uint32_t color, double part = 0.3);

PixelsRef picture(double width, double height, const std::function<void(Container&)>& draw);
// Adds a new shape to `parent` and returns its graphics. Filters apply to a whole shape.
Graphics& shape(Container& parent, const Filters& filters = {});

// Begins a fill that changes downwards from `top` to `bottom`, between the heights `from` and `to`.
void fillDown(Graphics& g, double from, double to, uint32_t top, uint32_t bottom);
// Draws a board of wood, jade or paper with golden edges.
void board(Graphics& g, const Rect& area, uint32_t color, double corner = 8);
void lantern(Container& parent, double x, double y, double size, uint32_t color = red);
// Centres the text in the area.
void text(Container& parent, const Rect& area, std::string_view text, double size, uint32_t color = paper);
// Closes the outline and ends the fill.
void polygon(Graphics& g, std::initializer_list<Point> corners);
// letters() makes a picture of a text alone, plaque() one of a board, with or without a text.
PixelsRef letters(double width, double height, std::string_view words, double size, uint32_t color = gold);
PixelsRef plaque(double width, double height, uint32_t color, double corner = 8, std::string_view words = {},
                 double size = 13, uint32_t ink = paper);
// Careers run from 1 to 4.
uint32_t careerColor(int career);
void portrait(Container& parent, Point at, double size, int career, bool male);
// House and tree stand on the point (x, y).
void house(Container& parent, double x, double y, double size, uint32_t wall);
void tree(Container& parent, double x, double y, double size, uint32_t leaves);

// Draws a village between hills, under the moon.
void festival(Container& parent, double width, double height);

} // namespace paint
