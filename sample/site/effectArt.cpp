/*
 * Draws four effects as vector shapes and writes each as a package of frames, then writes two
 * packages for the battle. The drawing functions keep no state: everything in a frame follows from
 * `part`, so frames can be drawn in any number. The table in writeEffects() joins a function with
 * its id and timing, and FrameWriter calls it once per frame. writeBattleArt() works apart from
 * this and fills one PackageWriter twice.
 */
#include "atlas.h"
#include "site/frames.h"

#include <numbers>

using namespace paint;

namespace {

// An effect stands on the ground at its origin. `part` tells how much of one pass is over, from 0 to 1.

constexpr double fullTurn = 2 * std::numbers::pi;
constexpr uint32_t moonlight = 0x9FF0DC;

void ring(Graphics& g, double radius, double thickness, uint32_t color, double alpha)
{
    // The ellipse is centred on the origin and flattened to 0.42 of its width, so the ring seems
    // to lie on the ground.
    g.line(thickness, color, alpha);
    g.ellipse(-radius, -radius * 0.42, radius * 2, radius * 0.84);
    // door() goes on drawing with the same Graphics, so the line style is put back here.
    g.line();
}

void door(Container& c, double part)
{
    constexpr Rect light{-48, -120, 96, 150};
    auto& g = shape(c, {glow(0x3FD0B0, 0.9, 12, 12, 2)});
    g.fillRadial({moonlight, moonlight}, {0.45, 0}, {0, 255}, light);
    g.ellipse(light.x, light.y, light.width, light.height);
    g.endFill();
    ring(g, 62, 3, moonlight, 0.9);
    // Two rings shrink from radius 60 towards 4, half a pass apart. At part 0.75 they measure 18
    // and 46. The remainder wraps each one back to the start, so the passes join up.
    for (const double shift : {0.0, 0.5}) ring(g, 60 - 56 * std::fmod(part + shift, 1), 2, 0xFFFFFF, 0.6);
    constexpr int motes = 12;
    for (int i = 0; i < motes; ++i) {
        // Steps of 5/12 give the twelve motes twelve different heights and keep neighbours far
        // apart. A mote has faded out when it reaches the top, which hides its return to the
        // ground.
        const double risen = std::fmod(part + i * 5.0 / motes, 1);
        const double angle = fullTurn * (1.0 * i / motes + risen / 4);
        g.fill(0xFFFFFF, 1 - risen);
        g.circle(48 * std::cos(angle), 18 * std::sin(angle) - 105 * risen, 2.6);
        g.endFill();
    }
}

void click(Container& c, double part)
{
    ring(shape(c, {glow(gold, 0.8, 6, 6, 2)}), 6 + 22 * part, 2.5, paper, 1 - part);
}

// Draws a crescent in front of the attacker, from the middle of the pass on.
void slash(Container& c, double part)
{
    // With 17 frames, the first seven stay empty, since 6/17 is below 0.4. The crescent begins in
    // frame 7, and `age` then counts from 0 towards 1 over the rest.
    if (part < 0.4) return;
    const double age = (part - 0.4) / 0.6;
    const double x = 20 + 50 * age;
    auto& g = shape(c, {glow(0x3FA8FF, 1, 16, 16, 2.5)});
    g.fill(0xF2FCFF, 1 - age * age);
    g.moveTo(x - 20, -160);
    g.curveTo(x + 150, -80, x, 10);
    // The way back is a flatter curve than the way out. Its control point moves from 55 to 10
    // pixels behind the outer one, so the crescent gets thinner with age.
    g.curveTo(x + 95 + 45 * age, -80, x - 20, -160);
    g.endFill();
}

void burst(Container& c, double part)
{
    constexpr Point centre{0, -55};
    constexpr int rays = 11;
    auto& g = shape(c, {glow(0xFF7A2E, 1, 12, 12, 2.5)});
    for (int i = 0; i < rays; ++i) {
        const Point way{std::cos(fullTurn * i / rays), std::sin(fullTurn * i / rays)};
        // The inner ends move faster than the outer ones, 60 against 44, so a long ray shrinks
        // from 36 to 20 while it flies outwards.
        const Point from = centre + way * (6 + 60 * part);
        const Point to = centre + way * ((i % 2 == 0 ? 42 : 26) + 44 * part);
        g.line(5 * (1 - part), 0xFFF0B0, 1 - part * part);
        g.moveTo(from.x, from.y);
        g.lineTo(to.x, to.y);
    }
}

} // namespace

void writeEffects(const Folder& site)
{
    constexpr struct {
        int id;
        int frames, ticks;
        void (*draw)(Container&, double);
    } effects[]{
        {atlas::doorEffect, 16, 2, door},
        {atlas::clickEffect, 10, 1, click},
        {atlas::slashEffect, 17, 1, slash},
        {atlas::burstEffect, 9, 1, burst},
    };
    for (const auto& [id, frames, ticks, draw] : effects) {
        // The canvas spans -120 to 180 across and -190 to 50 down around the origin. A larger
        // effect needs a larger canvas, or it is cut off.
        FrameWriter package({}, {-120, -190, 300, 240});
        package.add(-1, frames, ticks, draw);
        package.writeEffect(site, id);
    }
}

// Writes the packages of the battle module. writeResultArt() writes the one of the results.
void writeBattleArt(const Folder& site)
{
    PackageWriter bars;
    const auto bar = [&](std::string_view name, uint32_t top, uint32_t bottom, Point size = {76, 9}) {
        bars.picture(name, *picture(size.x, size.y, [=](Container& c) {
                         auto& g = shape(c);
                         g.line(1, night);
                         fillDown(g, 0, size.y, top, bottom);
                         // The inset of half a pixel keeps the outline, one pixel wide, inside the
                         // picture: at a width of 76 it covers exactly 0 to 76.
                         g.roundRect(0.5, 0.5, size.x - 1, size.y - 1, 6, 6);
                     }));
    };
    bar("battleBar.life", 0xFF8A66, red);
    bar("battleBar.empty", night, wood);
    // These bars stand in the tips of the fighters, with numbers on them.
    bar("battleBar.blood", 0xFF8A66, red, {90, 14});
    bar("battleBar.furyLine", gold, darker(gold, 0.5), {90, 14});
    bar("battleBar.bloodPool", night, wood, {90, 14});
    for (const std::string name : {"battleBar", "battleUI"}) { // the second package has no pictures
        bars.data("boundClass_" + name, record({{"data", Bytes()}}));
        site.write("artResources/ui/ui/" + name + ".swf", bars.take());
    }
}
