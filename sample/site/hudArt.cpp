// The pictures of the HUD: notification icons, countdowns, the play-time forms, and two small windows.

#include "site/frames.h"
#include "site/signs.h"

#include "game/core/common/types/EffectType.h"

using namespace paint;

namespace {

constexpr uint32_t rose = 0xB8456A;

// Draws a sign on a round plate. `room` pixels to the right of it stay free for a number.
PixelsRef badge(double side, uint32_t color, sign::Sign shown, double room = 0)
{
    // The plate and its sign are placed by `side` alone, so `room` widens the picture without
    // moving them: side 30 and room 14 give 44 by 30, with the sign at 15, 15.
    return picture(side + room, side, [&](Container& c) {
        board(shape(c), {0, 0, side, side}, color, side / 2);
        sign::draw(c, shown, {side / 2, side / 2}, side * 0.56);
    });
}

PixelsRef light(double side, uint32_t color, double strength)
{
    return picture(side, side, [&](Container& c) {
        auto& g = shape(c);
        // The opacity falls from `strength` in the middle to nothing at the rim: 0.9 gives 0.9,
        // then 0.54 about halfway, then 0. The circle fills the same square as the gradient, so no
        // hard edge shows.
        g.fillRadial({lighter(color, 0.6), color, color}, {strength, strength * 0.6, 0}, {0, 130, 255},
                     {0, 0, side, side});
        g.circle(side / 2, side / 2, side / 2);
    });
}

// Draws an envelope in a glow that swells and fades.
void envelope(Container& parent, double part)
{
    // The second argument goes 0, 1, 0 while `part` goes 0, 0.5, 1. Both ends match, so the glow
    // does not jump if the action repeats.
    auto& g = shape(parent, {glow(gold, 1 - std::abs(2 * part - 1), 8, 8, 2)});
    // In the 44 by 44 canvas that writeHudArt sets, this leaves 7 pixels at the sides and 11 above
    // and below for the glow.
    board(g, {7, 11, 30, 22}, red, 4);
    g.line(1, gold);
    g.moveTo(8, 12);
    g.lineTo(22, 18);
    g.lineTo(36, 12);
}

Bytes popUp()
{
    PackageWriter package;
    package.picture("systemOpen.FontSystemOpen", *letters(150, 20, "NOVO SISTEMA", 13));
    package.picture("systemOpen.Main", *picture(319, 147, [](Container& c) {
                        auto& g = shape(c);
                        // The gradient's area is larger than the picture and centred at 159.5, 50,
                        // so the light sits above the middle and the corners are fully dark.
                        g.fillRadial({lightWood, night}, {1, 1}, {0, 255}, {-20, -70, 359, 240});
                        g.rect(0, 0, 319, 147);
                        for (const double x : {50, 269}) lantern(c, x, 46, 40);
                    }));
    package.picture("systemOpen.Cell", *plaque(61, 61, night));
    return package.take();
}

Bytes bookmarkReward()
{
    PackageWriter package;
    package.picture("collect.title", *letters(120, 20, "FAVORITOS", 13));
    package.picture("collect.icon", *plaque(58, 58, red, 8, "★", 36, gold));
    package.picture("qorv.ui.BorderAsset001", *plaque(292, 124, 0x2E1D13));
    return package.take();
}

} // namespace

// Adds to the common package, whose writer belongs to commonArt. Pictures that are loaded as files
// of their own belong in writeHudArt instead.
void addHudArt(PackageWriter& package)
{
    package.picture("common.friendsRecommendIcon", *badge(44, jade, sign::friends));
    package.picture("qorv.common.CountDownBg", *light(110, red, 0.9));
    for (int digit = 0; digit < 10; ++digit)
        package.picture("qorv.common.CountDownTime" + std::to_string(digit),
                        *letters(56, 76, std::to_string(digit), 64, paper));
    package.picture("OtherAsset038", *letters(20, 20, "◆", 10));
    package.picture("qorv.common.EnthralTitle1Asset", *letters(200, 20, "CONFIRMAÇÃO DE IDADE", 13));
    package.picture("qorv.common.EnthralTitle2Asset", *letters(60, 20, "IDADE", 13));
    package.picture("qorv.common.CmBtnAsset", *badge(30, jade, sign::clock));
    package.picture("NewTipBg", *plaque(100, 50, night));
    package.picture("navigation.EXPFontBag", *letters(50, 16, "Bolsa", 12, paper));
}

// Writes single PNG files, three packages and the mail effect. The number of a small head holds
// both career and sex: head 5 becomes 108206, which is career 5 / 2 + 1 = 3, and the woman because
// 5 is odd.
void writeHudArt(const Folder& site)
{
    constexpr struct {
        std::string_view name;
        uint32_t color;
        sign::Sign sign;
    } notices[]{
        {"141001", blue, sign::shield},   {"82001", jade, sign::friends},  {"161001", lightWood, sign::leaf},
        {"marry_4", red, sign::rings},    {"marry_2", rose, sign::parted}, {"marry_3", rose, sign::heart},
        {"184001", 0xC07A3E, sign::cart},
    };
    for (const auto& [name, color, shown] : notices)
        site.write("artResources/ui/icon/other/" + std::string(name) + ".png", badge(30, color, shown, 14));
    site.write("artResources/ui/icon/buff/318105.png", badge(28, blue, sign::shield));
    site.write("artResources/ui/icon/navigation/Bag.png", badge(55, lightWood, sign::bag));
    // Small heads: two for each career, first the man, then the woman.
    for (int head = 0; head < 8; ++head)
        site.write("artResources/ui/icon/other/" + std::to_string(108201 + head) + ".png",
                   picture(28, 28, [&](Container& c) { portrait(c, {}, 28, head / 2 + 1, head % 2 == 0); }));
    site.write("artResources/fx/other/2001.png", light(36, gold, 1));
    site.write("artResources/ui/ui/systemOpen.swf", popUp());
    site.write("artResources/ui/ui/collect.swf", bookmarkReward());
    site.write("artResources/ui/ui/navigation.swf", PackageWriter().take()); // the main bar shows shared art only
    // The anchor is the canvas corner, so envelope can count its coordinates from the top left.
    // The frames must be added before writeEffect, and they last 20 ticks in all.
    FrameWriter mail({}, {0, 0, 44, 44});
    mail.add(-1, 20, 1, envelope);
    mail.writeEffect(site, EffectType::HAVE_MAILS);
}
