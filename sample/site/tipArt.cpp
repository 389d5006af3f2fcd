// The small pictures of tips and menus, and the guide arrow.

#include "site/site.h"

using namespace paint;

namespace {

// Writes starBg.png and star0.png to star4.png, numbered in the order of the colours. The
// background leaves 4 pixels free at either end of its 212.
void writeStars(const Folder& site)
{
    const std::string folder = "artResources/ui/icon/other/star";
    site.write(folder + "Bg.png", picture(212, 19, [](Container& c) {
                   auto& g = shape(c);
                   g.fill(lightWood, 0.45);
                   g.roundRect(4, 0, 204, 19, 10, 10);
                   g.endFill();
               }));
    int look = 0;
    // The values in this list must share one type, hence the U on the literals beside gold.
    for (const uint32_t color : {0x77706AU, 0x7BE08AU, 0x8FC8FFU, 0xE19BFFU, gold})
        site.write(folder + std::to_string(look++) + ".png", picture(12, 12, [color](Container& c) {
                       auto& g = shape(c);
                       fillDown(g, 0, 12, lighter(color), color);
                       polygon(g, {{6, 0},
                                   {7.6, 4},
                                   {12, 4.4},
                                   {8.6, 7.2},
                                   {9.7, 11.5},
                                   {6, 9},
                                   {2.3, 11.5},
                                   {3.4, 7.2},
                                   {0, 4.4},
                                   {4.4, 4}});
                   }));
}

// Adds a speech bubble whose tail points to its origin. `way` is the direction from there to the body.
void addBubble(PackageWriter& package, const std::string& side, Point way, double rotation)
{
    constexpr Point size{150, 52};
    constexpr double tail = 10;
    // For the bubble "left" the way is 1, 0: the middle lies at 75 + 10 = 85, 0 and the corner at
    // 10, -26. The tail is 11 long, so it overlaps the body by one pixel and no gap shows.
    const Point middle{way.x * (size.x / 2 + tail), way.y * (size.y / 2 + tail)};
    const Point corner = middle - size * 0.5;
    package.clip(
        "qorv.common.GuideTipAsset3_" + side,
        record({{"show", list({record({{"clip", "guide.body"}, {"name", "tipMc"}, {"x", corner.x}, {"y", corner.y}}),
                               record({{"clip", "guide.tail"}, {"rotation", rotation}})})}}));
}

// Makes the body and the tail once; the four bubbles only place and turn them. The body's size of
// 150 by 52 stands both here and in addBubble(), so the two must change together.
void addBubbles(PackageWriter& package)
{
    package.picture("guide.board", *plaque(150, 52, darker(jade), 12));
    // The text field is centred on the board: 8 + 134 + 8 = 150 across and 16 + 20 + 16 = 52 down.
    const auto words = record({{"text", ""},
                               {"name", "txt"},
                               {"x", 8},
                               {"y", 16},
                               {"width", 134},
                               {"height", 20},
                               {"color", "#F6E7C1"},
                               {"align", "centre"},
                               {"wrap", true}});
    package.clip("guide.body", record({{"show", list({record({{"picture", "guide.board"}}), words})}}));
    package.picture("guide.point", *picture(11, 16, [](Container& c) {
                        auto& g = shape(c);
                        g.fill(gold);
                        // The tip is at 0, 8, and the clip below lifts the picture by 8. So the
                        // tip lies on the clip's origin and stays there at any rotation.
                        polygon(g, {{0, 8}, {11, 0}, {11, 16}});
                    }));
    package.clip("guide.tail", record({{"show", list({record({{"picture", "guide.point"}, {"y", -8}})})}}));
    // The name tells where the tail points, so the body lies the opposite way.
    addBubble(package, "left", {1, 0}, 0);
    addBubble(package, "up", {0, 1}, 90);
    addBubble(package, "right", {-1, 0}, 180);
    addBubble(package, "down", {0, -1}, -90);
}

// Makes a clip in which one property of a picture swells from `rest` by `swing` and goes back.
Ref<Record> swinging(std::string_view name, std::string_view property, double rest, double swing)
{
    constexpr int frames = 20;
    const auto later = record();
    // The first frame gets no entry, so the picture's own value must equal `rest` there. Frame 11
    // has the full swing, as the sine of half pi is 1. Frame 20 is close to rest again, so
    // starting over makes no jump: with a swing of 14, x goes from 14 back to 2.2 and then to 0.
    for (int frame = 2; frame <= frames; ++frame)
        later->set(std::to_string(frame),
                   record({{std::string(property), rest + swing * std::sin((frame - 1) * std::numbers::pi / frames)}}));
    return record({{"frames", frames}, {"show", list({record({{"picture", name}, {"at", later}})})}});
}

Bytes guide()
{
    PackageWriter package;
    package.picture("guide.frame", *picture(32, 32, [](Container& c) {
                        auto& g = shape(c);
                        // Half of the line's 3 pixels lies outside its path, so the path is set in
                        // by 1.5 to keep the line within the picture.
                        g.line(3, lighter(gold));
                        g.roundRect(1.5, 1.5, 29, 29, 12, 12);
                    }));
    const auto light = swinging("guide.frame", "alpha", 1, -0.6);
    light->set("size", list({32, 32}));
    // The outer 10 pixels keep their shape and the 12 between them stretch, so the round corners
    // stay intact at other sizes.
    light->set("grid", list({10, 10, 12, 12}));
    package.clip("qorv.common.GuideTipAsset4", light);

    package.picture("guide.arrow", *picture(40, 30, [](Container& c) {
                        auto& g = shape(c);
                        g.line(1, paper);
                        fillDown(g, 0, 30, lighter(gold), red);
                        polygon(g, {{1, 15}, {19, 1}, {19, 9}, {39, 9}, {39, 21}, {19, 21}, {19, 29}});
                    }));
    package.clip("qorv.common.GuideTipAsset2", swinging("guide.arrow", "x", 0, 14));
    addBubbles(package);
    return package.take();
}

} // namespace

void addTipArt(PackageWriter& package)
{
    package.picture("NewTipGemPic", *picture(15, 15, [](Container& c) {
                        auto& g = shape(c);
                        g.line(1, darker(gold));
                        g.fill(night);
                        g.circle(7.5, 7.5, 6);
                        g.endFill();
                    }));
    package.picture("SelectBgAsset", *picture(6, 12, [](Container& c) {
                        auto& g = shape(c);
                        g.fill(gold);
                        polygon(g, {{0, 1}, {6, 6}, {0, 11}});
                    }));
    package.picture("MysteryPlace.EXPTitleIcon", *picture(14, 16, [](Container& c) { lantern(c, 7, 8, 12); }));
}

// The stars become single pictures and the guide a package of its own, while addTipArt() adds to a
// package of its caller.
void writeTipArt(const Folder& site)
{
    writeStars(site);
    site.write("artResources/ui/ui/guide.swf", guide());
}
