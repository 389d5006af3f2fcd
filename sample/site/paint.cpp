/*
 * Draws the scenery, figures and labels of the sample world as vector shapes and turns them into
 * pixels where a finished picture is needed. Colours are 0xRRGGBB numbers, and the drawing
 * functions derive their lights and shadows by mixing them. A drawing function adds shapes to the
 * container it is given, so the order of calls decides what covers what. picture() lends such a
 * function a temporary container and returns the pixels, and festival() builds a whole scene from
 * back to front with one shared sequence of random numbers.
 */
#include "site/paint.h"

#include "runtime/display/Bitmap.h"
#include "runtime/text/TextField.h"

namespace paint {

uint32_t mix(uint32_t from, uint32_t to, double part)
{
    uint32_t color = 0;
    for (const int shift : {16, 8, 0}) {
        // The shift binds tighter than the mask, so one channel is moved down and then cut out:
        // 0x17100D with shift 8 gives 0x10, which is 16.
        const double a = from >> shift & 0xFF;
        const double b = to >> shift & 0xFF;
        // Channels are rounded but not clamped, so `part` has to stay between 0 and 1, or a
        // channel could spill into its neighbour. Halfway from 0 to 255 is 127.5, which becomes
        // 128. The top byte stays 0.
        color |= static_cast<uint32_t>(std::lround(a + (b - a) * part)) << shift;
    }
    return color;
}

uint32_t lighter(uint32_t color, double part)
{
    // The target is a warm cream, not white: gold's blue channel of 74 rises by a quarter of the
    // way to 160 and becomes 96.
    return mix(color, 0xFFDCA0, part);
}

uint32_t darker(uint32_t color, double part)
{
    // The target is the night colour, so even `part` 1 does not give pure black.
    return mix(color, night, part);
}

PixelsRef picture(double width, double height, const std::function<void(Container&)>& draw)
{
    const auto content = create<Container>();
    draw(*content);
    // A width or height below 1 is raised to 1, so an empty area still gives a bitmap.
    const auto bitmap = Bitmap::make(std::max(width, 1.0), std::max(height, 1.0));
    bitmap->draw(*content, {.smooth = true});
    return bitmap->shown();
}

Graphics& shape(Container& parent, const Filters& filters)
{
    const auto made = create<Shape>();
    made->setFilters(filters);
    // The local handle ends with this call, so the returned graphics depends on the parent holding
    // the shape.
    parent.add(made);
    return made->graphics();
}

void fillDown(Graphics& g, double from, double to, uint32_t top, uint32_t bottom)
{
    // Fractions are cut off, and an empty or reversed range still gets one row.
    const int height = std::max(static_cast<int>(to - from), 1);
    const auto column = Bitmap::make(1, height);
    // Dividing by height - 1 makes the last row exactly `bottom`: three rows get the parts 0, 0.5
    // and 1. The inner maximum avoids 0 / 0 for a single row. mix() leaves the top byte empty, so
    // the opacity is added here.
    for (int y = 0; y < height; ++y)
        column->setPixel(0, y, 0xFF000000 | mix(top, bottom, y / std::max(height - 1.0, 1.0)));
    // The column is one pixel wide and relies on the fill repeating it sideways. The matrix puts
    // its first row at `from`.
    g.fillBitmap(column.get(), Matrix::moving(0, from));
}

void board(Graphics& g, const Rect& area, uint32_t color, double corner)
{
    // The edge is 1.5 wide and reaches 0.75 beyond its outline, so an inset of 1 keeps it inside
    // the area.
    const Rect inside = area.grown(-1, -1);
    g.line(1.5, darker(gold, 0.2));
    fillDown(g, area.y, area.bottom(), lighter(color, 0.18), darker(color, 0.25));
    g.roundRect(inside.x, inside.y, inside.width, inside.height, corner, corner);
    g.endFill();
    const Rect line = area.grown(-3, -3);
    // Low boards have no room for the inner line: one that is 17 high has 11 left and stops here.
    if (line.height < 12) return;
    g.line(1, lighter(color, 0.55), 0.35);
    // This outline lies 2 further in than the first, so its corners are 2 smaller and run
    // parallel. The fill has ended, so only the line is drawn.
    g.roundRect(line.x, line.y, line.width, line.height, corner - 2, corner - 2);
    g.line();
}

void lantern(Container& parent, double x, double y, double size, uint32_t color)
{
    auto& light = shape(parent);
    // The halo is a shape of its own, added before the body so that it lies behind it. Its
    // gradient fades to nothing exactly at the circle's edge.
    light.fillRadial({0xFFD27A, 0xFF9A3C}, {0.5, 0}, {0, 255},
                     {x - size * 1.6, y - size * 1.6, size * 3.2, size * 3.2});
    light.circle(x, y, size * 1.6);

    auto& g = shape(parent);
    const double width = size * 1.1;
    const double height = size * 0.9;
    // The gradient is 1.2 times as large as the body, so the rim is reached before the darkest
    // shade.
    g.fillRadial({0xFFF0B0, lighter(color, 0.3), darker(color, 0.25)}, {1, 1, 1}, {0, 110, 255},
                 {x - width * 0.6, y - height * 0.5, width * 1.2, height * 1.2});
    g.ellipse(x - width / 2, y - height / 2, width, height);
    g.fill(gold);
    g.rect(x - size * 0.2, y - height / 2 - size * 0.07, size * 0.4, size * 0.12);
    g.rect(x - size * 0.2, y + height / 2 - size * 0.05, size * 0.4, size * 0.12);
    g.endFill();
    g.line(std::max(size * 0.03, 0.5), darker(color, 0.4), 0.7);
    // A quadratic curve gets only halfway to its control point. A bend of 0.9 therefore passes at
    // 0.45 of the width, just inside the rim at 0.5.
    for (const double bend : {-0.9, -0.35, 0.35, 0.9}) {
        g.moveTo(x, y - height / 2);
        g.curveTo(x + bend * width, y, x, y + height / 2);
    }
    g.line(std::max(size * 0.05, 0.5), gold);
    g.moveTo(x, y + height / 2);
    g.lineTo(x, y + height / 2 + size * 0.4);
    g.line();
}

void text(Container& parent, const Rect& area, std::string_view text, double size, uint32_t color)
{
    const auto field = create<TextField>();
    field->setAutoSize(TextField::AutoSize::left);
    field->setDefaultFormat({.size = size, .color = color, .bold = true});
    field->setText(text);
    // The field's size depends on its format and text, so it is centred after both are set. Text
    // larger than the area sticks out equally on both sides.
    field->move(area.x + (area.width - field->width()) / 2, area.y + (area.height - field->height()) / 2);
    field->setFilters({glow(night, 1, 3, 3, 4)});
    parent.add(field);
}

void polygon(Graphics& g, std::initializer_list<Point> corners)
{
    // Starting at the last corner closes the outline without repeating a point: for a, b, c the
    // pen goes from c to a, b and c. The list must not be empty, and the caller begins the fill.
    g.moveTo(std::rbegin(corners)->x, std::rbegin(corners)->y);
    for (const Point corner : corners) g.lineTo(corner.x, corner.y);
    g.endFill();
}

PixelsRef letters(double width, double height, std::string_view words, double size, uint32_t color)
{
    // Capturing by reference works because picture() runs the lambda before it returns.
    return picture(width, height, [&](Container& c) { text(c, {0, 0, width, height}, words, size, color); });
}

PixelsRef plaque(double width, double height, uint32_t color, double corner, std::string_view words, double size,
                 uint32_t ink)
{
    return picture(width, height, [&](Container& c) {
        board(shape(c), {0, 0, width, height}, color, corner);
        if (!words.empty()) text(c, {0, 0, width, height}, words, size, ink);
    });
}

uint32_t careerColor(int career)
{
    constexpr uint32_t clothes[]{red, jade, blue, gold};
    // Career 1 is at index 0. The caller must keep to the range, since 0 or 5 would read outside
    // the table.
    return clothes[career - 1];
}

void portrait(Container& parent, Point at, double size, int career, bool male)
{
    const uint32_t color = careerColor(career);
    auto& g = shape(parent);
    // Positions and sizes are fractions of `size`, counted from the top left corner `at`. Later
    // ellipses cover earlier ones.
    const auto add = [&](uint32_t fill, double x, double y, double width, double height) {
        g.fill(fill);
        g.ellipse(at.x + size * x, at.y + size * y, size * width, size * height);
        g.endFill();
    };
    // Hair stays above the chin. A woman's is tied up in two buns, a man's in one.
    for (const double x : male ? std::vector{0.39} : std::vector{0.12, 0.66})
        add(hairColor, x, male ? 0.02 : 0.1, 0.22, 0.22);
    add(hairColor, 0.21, 0.14, 0.58, 0.52);
    add(color, 0.12, 0.76, 0.76, 0.24); // shoulders
    add(darker(skinColor, 0.12), 0.43, 0.68, 0.14, 0.17);
    // The face covers most of the hair behind it, and the fringe drawn next covers the forehead.
    add(skinColor, 0.27, 0.26, 0.46, 0.5);
    for (const double x : {0.25, 0.47}) add(hairColor, x, 0.2, 0.28, 0.19);
    for (const double x : {0.37, 0.57}) add(hairColor, x, 0.47, 0.06, 0.08);
    add(0xC0584A, 0.45, 0.64, 0.1, male ? 0.025 : 0.045);
    // A man gets a headband and is finished; cheeks and hair ornaments follow only for a woman.
    if (male) return add(color, 0.39, 0.16, 0.22, 0.06);
    for (const double x : {0.3, 0.61}) add(0xF0A088, x, 0.57, 0.09, 0.05);
    for (const double x : {0.22, 0.68}) add(lighter(color), x, 0.22, 0.1, 0.1);
}

void house(Container& parent, double x, double y, double size, uint32_t wall)
{
    auto& g = shape(parent);
    g.fill(darker(wall, 0.3));
    g.rect(x - size * 0.42, y - size * 0.5, size * 0.84, size * 0.5);
    g.fill(0xFFC765, 0.95);
    // Three windows of 0.14 with gaps of 0.07 run from -0.28 to 0.28, so they are centred on the
    // house.
    for (const double at : {-0.28, -0.07, 0.14}) g.rect(x + size * at, y - size * 0.36, size * 0.14, size * 0.2);
    fillDown(g, y - size, y - size * 0.4, lighter(wood, 0.2), night);
    g.moveTo(x - size * 0.68, y - size * 0.5);
    g.curveTo(x - size * 0.3, y - size * 0.58, x - size * 0.16, y - size * 0.92);
    g.lineTo(x + size * 0.16, y - size * 0.92);
    g.curveTo(x + size * 0.3, y - size * 0.58, x + size * 0.68, y - size * 0.5);
    g.endFill();
    g.line(size * 0.025, gold, 0.8);
    g.moveTo(x - size * 0.68, y - size * 0.5);
    g.lineTo(x + size * 0.68, y - size * 0.5);
    g.line();
}

void tree(Container& parent, double x, double y, double size, uint32_t leaves)
{
    auto& g = shape(parent);
    g.fill(night, 0.35);
    g.ellipse(x - size * 0.5, y - size * 0.12, size, size * 0.3);
    g.fill(darker(lightWood));
    g.rect(x - size * 0.06, y - size * 0.5, size * 0.12, size * 0.5);
    g.endFill();
    for (const Point at : {Point{-0.22, -0.6}, Point{0.22, -0.62}, Point{0, -0.88}}) {
        const Rect crown{x + at.x * size - size * 0.3, y + at.y * size - size * 0.3, size * 0.6, size * 0.6};
        g.fillRadial({lighter(leaves, 0.2), leaves, darker(leaves, 0.5)}, {1, 1, 1}, {0, 120, 255}, crown);
        // The crown's radius is half its gradient's box, so the darkest shade falls on the rim.
        g.circle(crown.x + crown.width / 2, crown.y + crown.height / 2, size * 0.3);
        g.endFill();
    }
}

namespace {

void hill(Graphics& g, double width, double height, double top, double swing, uint32_t color)
{
    // The gradient starts above the crests, which rise only half of `swing` because the curves get
    // halfway to their control points. A negative `swing` begins with a dip instead of a crest.
    fillDown(g, top - std::abs(swing), height, color, darker(color, 0.6));
    g.moveTo(0, height);
    g.lineTo(0, top);
    constexpr int waves = 4;
    for (int i = 0; i < waves; ++i) {
        const double x = width * i / waves;
        g.curveTo(x + width / waves / 2, top + (i % 2 == 0 ? -swing : swing), x + width / waves, top);
    }
    g.lineTo(width, height);
    g.endFill();
}

void sky(Container& parent, double width, double height, Chance& chance)
{
    auto& g = shape(parent);
    fillDown(g, 0, height, 0x120E1C, 0x6A3A22);
    g.rect(0, 0, width, height);
    g.endFill();
    for (int i = 0; i < 140; ++i) {
        g.fill(0xFFF3D0, chance(0.15, 0.8));
        g.circle(chance(0, width), chance(0, height * 0.55), chance(0.4, 1.4));
        g.endFill();
    }
    const double size = height * 0.09;
    const Point moon{width * 0.78, height * 0.2};
    // The moon has its own shape so that the glow does not touch the stars.
    auto& light = shape(parent, {glow(0xFFE3A0, 0.7, 60, 60, 1.4, 2)});
    light.fillRadial({0xFFFBE8, 0xFBE3A8}, {1, 1}, {0, 255}, {moon.x - size, moon.y - size, size * 2, size * 2});
    light.circle(moon.x, moon.y, size);
}

void stringOfLanterns(Container& parent, double left, double width, double height)
{
    auto& g = shape(parent);
    g.line(1.5, gold, 0.6);
    g.moveTo(left, height * 0.05);
    g.curveTo(left + width / 2, height * 0.3, left + width, height * 0.05);
    for (int i = 1; i < 6; ++i) {
        const double t = i / 6.0;
        // The string hangs at 0.05 + 0.5 * t * (1 - t) of the height, and 0.045 more puts the
        // lantern below it. In the middle that is 0.175 for the string and 0.22 for the lantern.
        lantern(parent, left + width * t, height * (0.095 + 0.5 * t * (1 - t)), height * 0.055,
                i % 2 == 0 ? red : jade);
    }
}

} // namespace

void festival(Container& parent, double width, double height)
{
    // All random places come from this one sequence, so an added or removed draw shifts everything
    // drawn after it.
    Chance chance;
    sky(parent, width, height, chance);
    hill(shape(parent), width, height, height * 0.62, height * 0.16, 0x33202A);
    hill(shape(parent), width, height, height * 0.74, height * -0.1, 0x2B2420);
    for (int i = 0; i < 9; ++i) {
        const double x = width * (i + 0.5) / 9 + chance(-20, 20);
        // The feet lie between 0.8 and 0.86 of the height: below the surface of the second hill,
        // which dips to 0.79, and above the front hill, whose crests reach 0.875.
        house(parent, x, height * chance(0.8, 0.86), height * chance(0.12, 0.18), lightWood);
    }
    hill(shape(parent), width, height, height * 0.9, height * 0.05, 0x1E2A22);

    stringOfLanterns(parent, 0, width / 2, height);
    stringOfLanterns(parent, width / 2, width / 2, height);
    for (int i = 0; i < 26; ++i) // lanterns that fly
        lantern(parent, chance(0, width), height * chance(0.25, 0.72), height * chance(0.008, 0.024), 0xC8642A);
}

} // namespace paint
