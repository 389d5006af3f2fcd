/*
 * Draws the launcher's background and buttons and the pictures for recharging, and writes them as
 * single PNG files instead of packages. The destination is the folder of files shipped with the
 * program, not the resource site. Most pictures are one board with a sign; the chests share one
 * drawing that grows with a size from 0 to 3.
 */
#include "site/site.h"

using namespace paint;

namespace {

void chest(Container& parent, int size)
{
    // The chest grows upwards from a fixed foot at y 84 and stays centred at x 67, half the
    // picture's width. Size 3 is 116 wide and 58 high, with its top at 26.
    const double width = 62 + 18 * size;
    const Rect box{67 - width / 2, 84 - width * 0.5, width, width * 0.5};
    const int stones = 4 + 2 * size;
    auto& g = shape(parent);
    for (int i = 0; i < stones; ++i) {
        // Spreads the stones evenly, 8 pixels in from both ends: size 0 has four, from x 44 to x
        // 90. There are at least four, so the divisor is never zero.
        const double x = box.x + 8 + (width - 16) * i / (stones - 1.0);
        g.fillRadial({0xE8FFF6, 0x57B394}, {1, 1}, {0, 255}, {x - 7, box.y - 10, 14, 14});
        g.circle(x, box.y - 2 - i % 2 * 4, 7);
        g.endFill();
    }
    // Drawn after the stones, so that the box hides their lower edges and they seem to lie in it.
    board(shape(parent), box, size == 3 ? red : lightWood);
    board(shape(parent), {62, box.y + box.height * 0.3, 10, 12}, gold, 3);
}

void diamond(Container& parent)
{
    auto& g = shape(parent);
    fillDown(g, 0, 54, 0xE8FFF6, jade);
    g.line(2, paper);
    polygon(g, {{46, 3}, {58, 18}, {30, 51}, {2, 18}, {14, 3}});
}

PixelsRef boardWith(std::string_view sign, double width, double height, uint32_t color)
{
    return plaque(width, height, color, 18, sign, height / 2, gold);
}

} // namespace

void writeLauncherArt(const Folder& files)
{
    files.write("login_bg.png", picture(1920, 1080, [](Container& c) { festival(c, 1920, 1080); }));
    // These pictures are twice as large as a small screen shows them.
    files.write("Login_configBtn.png", boardWith("⚙", 108, 108, wood));
    files.write("Login_socialBtn.png", boardWith("♥", 148, 108, wood));
    files.write("Login_videoBtn.png", boardWith("▶", 148, 108, wood));

    const std::string folder = "assets/recharge/";
    int size = 0;
    for (const auto* name : {"chest_small.png", "chest_medium.png", "chest_large.png", "chest_xlarge.png"}) {
        files.write(folder + name, picture(134, 88, [&](Container& c) { chest(c, size); }));
        ++size;
    }
    files.write(folder + "diamond.png", picture(60, 54, diamond));
    // The picture is a band across the middle; the card's number begins below it.
    files.write(folder + "promo_badge.png", picture(148, 72, [](Container& c) {
                    board(shape(c), {0, 12, 148, 42}, red);
                }));
    files.write(folder + "frame_card.png", boardWith("", 316, 392, lightWood));
    files.write(folder + "frame_panel.png", boardWith("", 1080, 650, darker(wood, 0.4)));
}
