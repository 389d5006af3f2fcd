#include "site/paint.h"

#include "runtime/display/Bitmap.h"
#include "runtime/text/TextField.h"

#include <random>

namespace paint {

uint32_t mix(uint32_t from, uint32_t to, double part)
{
    uint32_t color = 0;
    for (const int shift : {16, 8, 0}) {
        const double a = from >> shift & 0xFF;
        const double b = to >> shift & 0xFF;
        color |= static_cast<uint32_t>(std::lround(a + (b - a) * part)) << shift;
    }
    return color;
}

uint32_t lighter(uint32_t color, double part)
{
    return mix(color, 0xFFDCA0, part);
}

uint32_t darker(uint32_t color, double part)
{
    return mix(color, night, part);
}

PixelsRef picture(double width, double height, const std::function<void(Container&)>& draw)
{
    const auto content = create<Container>();
    draw(*content);
    const auto bitmap = Bitmap::make(std::max(width, 1.0), std::max(height, 1.0));
    bitmap->draw(*content, {.smooth = true});
    return bitmap->shown();
}

Graphics& shape(Container& parent, const Filters& filters)
{
    const auto made = create<Shape>();
    made->setFilters(filters);
    parent.add(made);
    return made->graphics();
}

void fillDown(Graphics& g, double from, double to, uint32_t top, uint32_t bottom)
{
    const int height = std::max(static_cast<int>(to - from), 1);
    const auto column = Bitmap::make(1, height);
    for (int y = 0; y < height; ++y)
        column->setPixel(0, y, 0xFF000000 | mix(top, bottom, y / std::max(height - 1.0, 1.0)));
    g.fillBitmap(column.get(), Matrix::moving(0, from));
}

void board(Graphics& g, const Rect& area, uint32_t color, double corner)
{
    const Rect inside = area.grown(-1, -1);
    g.line(1.5, darker(gold, 0.2));
    fillDown(g, area.y, area.bottom(), lighter(color, 0.18), darker(color, 0.25));
    g.roundRect(inside.x, inside.y, inside.width, inside.height, corner, corner);
    g.endFill();
    const Rect line = area.grown(-3, -3);
    if (line.height < 12) return;
    g.line(1, lighter(color, 0.55), 0.35);
    g.roundRect(line.x, line.y, line.width, line.height, corner - 2, corner - 2);
    g.line();
}

void lantern(Container& parent, double x, double y, double size, uint32_t color)
{
    auto& light = shape(parent);
    light.fillRadial({0xFFD27A, 0xFF9A3C}, {0.5, 0}, {0, 255},
                     {x - size * 1.6, y - size * 1.6, size * 3.2, size * 3.2});
    light.circle(x, y, size * 1.6);

    auto& g = shape(parent);
    const double width = size * 1.1;
    const double height = size * 0.9;
    g.fillRadial({0xFFF0B0, lighter(color, 0.3), darker(color, 0.25)}, {1, 1, 1}, {0, 110, 255},
                 {x - width * 0.6, y - height * 0.5, width * 1.2, height * 1.2});
    g.ellipse(x - width / 2, y - height / 2, width, height);
    g.fill(gold);
    g.rect(x - size * 0.2, y - height / 2 - size * 0.07, size * 0.4, size * 0.12);
    g.rect(x - size * 0.2, y + height / 2 - size * 0.05, size * 0.4, size * 0.12);
    g.endFill();
    g.line(std::max(size * 0.03, 0.5), darker(color, 0.4), 0.7);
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
    field->move(area.x + (area.width - field->width()) / 2, area.y + (area.height - field->height()) / 2);
    field->setFilters({glow(night, 1, 3, 3, 4)});
    parent.add(field);
}

void portrait(Container& parent, Point at, double size, int career, bool male)
{
    constexpr uint32_t clothes[]{red, jade, 0x3A5F8A, gold};
    const uint32_t color = clothes[career - 1];
    constexpr uint32_t hair = 0x2A1A14;
    auto& g = shape(parent);
    const auto add = [&](uint32_t fill, double x, double y, double width, double height) {
        g.fill(fill);
        g.ellipse(at.x + size * x, at.y + size * y, size * width, size * height);
        g.endFill();
    };
    add(color, 0.12, 0.72, 0.76, 0.28); // shoulders
    add(hair, 0.2, 0.14, 0.6, male ? 0.55 : 0.78);
    add(0xF2CFA4, 0.27, 0.24, 0.46, 0.52);
    for (const double x : {0.36, 0.57}) add(hair, x, 0.47, 0.07, 0.07);
    add(0xC0584A, 0.44, 0.62, 0.12, 0.04);
    add(color, 0.2, 0.14, 0.6, 0.2); // cap
}

namespace {

// The same picture every time.
class Chance {
public:
    double operator()(double from, double to)
    {
        return from + (to - from) * static_cast<double>(random_()) / 0xFFFFFFFFU;
    }

private:
    std::mt19937 random_{7};
};

void hill(Graphics& g, double width, double height, double top, double swing, uint32_t color)
{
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

// With its bent roof; x is the middle of the ground.
void house(Container& parent, double x, double y, double size, uint32_t wall)
{
    auto& g = shape(parent);
    g.fill(darker(wall, 0.3));
    g.rect(x - size * 0.42, y - size * 0.5, size * 0.84, size * 0.5);
    g.fill(0xFFC765, 0.95);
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
        g.circle(crown.x + crown.width / 2, crown.y + crown.height / 2, size * 0.3);
        g.endFill();
    }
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
        lantern(parent, left + width * t, height * (0.095 + 0.5 * t * (1 - t)), height * 0.055,
                i % 2 == 0 ? red : jade);
    }
}

} // namespace

void festival(Container& parent, double width, double height)
{
    Chance chance;
    sky(parent, width, height, chance);
    hill(shape(parent), width, height, height * 0.62, height * 0.16, 0x33202A);
    hill(shape(parent), width, height, height * 0.74, height * -0.1, 0x2B2420);
    for (int i = 0; i < 9; ++i) {
        const double x = width * (i + 0.5) / 9 + chance(-20, 20);
        house(parent, x, height * chance(0.8, 0.86), height * chance(0.12, 0.18), lightWood);
    }
    hill(shape(parent), width, height, height * 0.9, height * 0.05, 0x1E2A22);

    stringOfLanterns(parent, 0, width / 2, height);
    stringOfLanterns(parent, width / 2, width / 2, height);
    for (int i = 0; i < 26; ++i) // let go
        lantern(parent, chance(0, width), height * chance(0.25, 0.72), height * chance(0.008, 0.024), 0xC8642A);
}

namespace {

void meadow(Container& parent, double width, double height, Chance& chance)
{
    auto& g = shape(parent);
    g.fill(0x33482C);
    g.rect(0, 0, width, height);
    for (int i = 0; i < 900; ++i) {
        const double size = chance(20, 110);
        const Rect spot{chance(-size, width), chance(-size, height), size * 2, size};
        const uint32_t color = chance(0, 1) < 0.5 ? 0x3F5733 : 0x2A3D27;
        g.fillRadial({color, color}, {0.5, 0}, {0, 255}, spot);
        g.ellipse(spot.x, spot.y, spot.width, spot.height);
        g.endFill();
    }
}

} // namespace

void land(Container& parent, double width, double height)
{
    Chance chance;
    meadow(parent, width, height, chance);

    // A path that winds from left to right, and a river below it.
    const auto way = [&](double x) { return height * (0.3 + 0.18 * std::sin(x / width * 6 - 0.8)); };
    const double river = height * 0.3;
    const auto along = [&](double below, double size, uint32_t color, double alpha = 1) {
        auto& g = shape(parent);
        g.line(size, color, alpha);
        g.moveTo(-100, way(-100) + below);
        for (double x = -80; x < width + 100; x += 20) g.lineTo(x, way(x) + below);
    };
    along(river, 190, 0x6E5A34);
    along(river, 170, 0x1F4A50);
    along(river, 110, 0x2C6668, 0.7);
    along(river - 30, 3, 0xBFE3D2, 0.35);
    along(river + 25, 2, 0xBFE3D2, 0.3);
    along(0, 96, 0x6B5433);
    along(0, 82, 0xA98B58);

    // What stands further down is in front.
    constexpr int things = 90;
    for (int i = 0; i < things; ++i) {
        const double x = chance(0, width);
        const double y = height * (i + 6) / things;
        const double below = y - way(x);
        const bool isOnWay = below > -70 && below < 260;
        if (isOnWay || (below > river - 110 && below < river + 250)) continue;
        if (i % 7 == 0)
            house(parent, x, y, chance(150, 200), lightWood);
        else
            tree(parent, x, y, chance(80, 130), chance(0, 1) < 0.25 ? 0xA8552F : 0x3E6B3C);
    }
    for (double x = 75; x < width; x += 150)
        lantern(parent, x, way(x) - 75, 26, static_cast<int>(x / 150) % 3 == 0 ? jade : red);
}

} // namespace paint
