/*
 * Paints pictures from shapes and text and writes them to a folder, either as single images or in
 * packages. Within a package, clips are put together from records that refer by name to pictures
 * and clips added before them. Each of the public functions writes one group of files and reads
 * nothing that another has written. The loading background and the launcher use the same festival
 * picture, and the role creation and the common heads use the same portrait routine.
 */
#include "site/site.h"

#include "runtime/display/Bitmap.h"

using namespace paint;

namespace {

constexpr Point screen{1920, 1080};

// Painted at the first call and kept; later calls return the same pixels, so callers must not
// change them.
PixelsRef festivalPicture()
{
    static const auto made = picture(screen.x, screen.y, [](Container& c) { festival(c, screen.x, screen.y); });
    return made;
}

// All measures are fractions of `size`, so one drawing serves heads of 60 and of 110 pixels.
// `career` must be 1 to 4, as it picks the colour from `hats`. The ellipses go from back to front;
// the hat comes last to cover the top of the hair.
void portrait(Container& parent, double size, int career, bool male)
{
    constexpr uint32_t hats[]{red, jade, 0x3A5F8A, gold};
    auto& g = shape(parent);
    const auto ellipse = [&](uint32_t color, double x, double y, double width, double height) {
        g.fill(color);
        g.ellipse(size * x, size * y, size * width, size * height);
        g.endFill();
    };
    ellipse(hats[career - 1], 0.12, 0.72, 0.76, 0.6);
    // A man's hair ends at 0.69 of the size, above the chin at 0.76; a woman's goes down to 0.92.
    ellipse(0x2A1A14, 0.2, 0.14, 0.6, male ? 0.55 : 0.78);
    ellipse(0xF2CFA4, 0.27, 0.24, 0.46, 0.52);
    ellipse(0x2A1A14, 0.36, 0.47, 0.07, 0.07);
    ellipse(0x2A1A14, 0.57, 0.47, 0.07, 0.07);
    ellipse(0xC0584A, 0.44, 0.62, 0.12, 0.04);
    ellipse(hats[career - 1], 0.2, 0.14, 0.6, 0.2);
}

// Digits of one kind of combat numbers.
void addNumbers(PackageWriter& package, const std::string& prefix, std::string_view signs, double size, uint32_t color)
{
    // Takes the signs byte by byte, so they must be ASCII. Each gets a picture of its own, named
    // by the prefix and the sign, such as "qorv.common.r7".
    for (const char sign : signs) {
        // Rounded up to whole pixels: size 24 gives 18 by 32.
        const Rect area{0, 0, std::ceil(size * 0.72), std::ceil(size * 1.3)};
        package.picture(prefix + sign, *picture(area.width, area.height, [&](Container& c) {
                            text(c, area, {&sign, 1}, size, color);
                        }));
    }
}

// Makes one entry of a clip's "show" list. Only texts and boxes take the width and height of
// `area`; for a clip just its position counts.
Ref<Record> part(std::string_view kind, const Value& what, std::string_view name, const Rect& area)
{
    const auto made = record({{std::string(kind), what}, {"x", area.x}, {"y", area.y}});
    if (!name.empty()) made->set("name", name);
    if (kind == "text" || kind == "box") {
        made->set("width", area.width);
        made->set("height", area.height);
    }
    return made;
}

Ref<Record> caption(std::string_view text, std::string_view name, const Rect& area, double size, std::string_view color)
{
    const auto made = part("text", text, name, area);
    made->set("fontSize", size);
    made->set("color", color);
    made->set("align", "centre");
    return made;
}

// A clip that shows one picture: it takes clicks.
void button(PackageWriter& package, const std::string& name, double width, double height,
            const std::function<void(Container&)>& draw)
{
    package.picture(name + "Picture", *picture(width, height, draw));
    package.clip(name, record({{"show", list({record({{"picture", name + "Picture"}})})}}));
}

} // namespace

void writeLoadingArt(const Folder& site)
{
    constexpr double width = 600;
    const Rect bar{(screen.x - width) / 2, 800, width, 14};
    // These two hide the paint colours of the same names, because records take colours as text.
    // The painting further down therefore has to write paint::gold.
    const std::string gold = "#E2AE4A";
    const std::string paper = "#F6E7C1";

    PackageWriter loading;
    constexpr int frames = 100;
    const auto growing = record();
    // The frame number is the percentage: frame 50 scales the box to 0.5, or 300 pixels. Frame 1
    // is left out, since the box starts at 0.01.
    for (int i = 2; i <= frames; ++i) growing->set(std::to_string(i), record({{"scale", list({i / 100.0, 1})}}));
    const auto filled = part("box", gold, "", {0, 0, width, bar.height});
    filled->set("scale", list({0.01, 1}));
    filled->set("at", growing);
    loading.clip("Bar", record({{"frames", frames},
                                {"show", list({part("box", "#3B2416", "", {0, 0, width, bar.height}), filled})}}));
    // Stands first in the list below, so that it lies behind the bar and both tips. It reaches 30
    // pixels past the bar on each side.
    const auto shade = part("box", "#17100D", "", {bar.x - 30, bar.y - 24, width + 60, 110});
    shade->set("alpha", 0.75);
    loading.clip("qorv.login.LoadingViewAsset",
                 record({{"show", list({shade, part("clip", "Bar", "progressBar", bar),
                                        caption("", "tip2", {bar.x, bar.y + 22, width, 24}, 15, paper),
                                        caption("", "tip3", {bar.x, bar.y + 48, width, 22}, 13, gold)})}}));
    site.write("swf/loading.swf", loading.take());

    PackageWriter background;
    background.picture("Festival", *festivalPicture());
    background.clip("qorv.login.LoadingViewBg", record({{"show", list({record({{"picture", "Festival"}})})}}));
    site.write("artResources/ui/loading/loadingBg.swf", background.take());

    PackageWriter creation;
    constexpr Rect whole{0, 0, 760, 480};
    creation.picture("Board", *picture(whole.width, whole.height, [&](Container& c) {
                         board(shape(c), whole, wood, 20);
                         board(shape(c), whole.grown(-12, -12), darker(wood, 0.5), 14);
                         text(c, {0, 24, whole.width, 40}, "Quem vem à festa?", 28, paint::gold);
                         for (const double x : {52.0, whole.width - 52}) lantern(c, x, 50, 36);
                         text(c, {0, 312, whole.width, 20}, "Seu nome", 15, paint::gold);
                         board(shape(c), {230, 335, 300, 40}, darker(lightWood), 8);
                     }));
    // Later entries lie above earlier ones, so the board has to be first.
    const auto show = list({record({{"picture", "Board"}})});
    constexpr std::string_view careers[]{"Guerreiro", "Arqueira", "Mago"};
    for (int i = 0; i < 3; ++i) {
        const std::string name = "career" + std::to_string(i + 1);
        button(creation, name, 170, 170, [&](Container& c) {
            board(shape(c), {0, 0, 170, 170}, lightWood, 14);
            // The portrait draws from its own origin, so it gets a container that can be moved. An
            // x of 30 centres 110 pixels in the 170 of the button.
            const auto head = create<Container>();
            portrait(*head, 110, i + 1, i != 1);
            head->setX(30);
            head->setY(10);
            c.add(head);
            text(c, {0, 130, 170, 34}, careers[i], 18);
        });
        // The buttons start at 95, 295 and 495. The last ends at 665, which leaves 95 on the right
        // as well.
        show->items.push_back(part("clip", name, name, {95 + 200.0 * i, 80, 0, 0}));
    }
    // Uses the size of `area` for the picture, which is painted from 0, 0, and its position for
    // the place on the board.
    const auto addButton = [&](const std::string& name, std::string_view title, const Rect& area, uint32_t color) {
        button(creation, name, area.width, area.height, [&](Container& c) {
            const Rect own{0, 0, area.width, area.height};
            board(shape(c), own, color, 10);
            text(c, own, title, 17);
        });
        show->items.push_back(part("clip", name, name, area));
    };
    addButton("male", "Homem", {230, 270, 140, 40}, lightWood);
    addButton("female", "Mulher", {390, 270, 140, 40}, lightWood);
    // Has to stay inside the field painted on the board: that spans 230 to 530 across, this text
    // 240 to 520.
    show->items.push_back(caption("", "nick", {240, 342, 280, 28}, 20, paper));
    show->items.push_back(caption("", "error", {80, 378, 600, 22}, 14, gold));
    addButton("create", "Entrar na festa", {280, 408, 200, 46}, red);
    // Comes after all additions, so that the list is complete when the package gets it.
    creation.clip("RoleCreateView", record({{"show", show}}));
    site.write("swf/tarneRoleCreate.swf", creation.take());
}

void writeCommonArt(const Folder& site)
{
    PackageWriter common;
    constexpr std::string_view heads[]{"wuShen", "feiYu", "tiShi"};
    const auto addHead = [&](const std::string& name, int career, bool male) {
        common.picture("common." + name, *picture(60, 60, [&](Container& c) { portrait(c, 60, career, male); }));
    };
    // The position in `heads` plus 1 is the career. The suffix is 1 for the man's head and 2 for
    // the woman's; the fourth career, below, has one head without a suffix.
    for (int i = 0; i < 3; ++i) {
        addHead(std::string(heads[i]) + "HeadIcon1", i + 1, true);
        addHead(std::string(heads[i]) + "HeadIcon2", i + 1, false);
    }
    addHead("tianZunHeadIcon", 4, true);
    site.write("artResources/ui/ui/common.swf", common.take());

    PackageWriter numbers;
    const std::string folder = "qorv.common.";
    constexpr std::string_view digits = "0123456789";
    addNumbers(numbers, folder + "r", digits, 24, 0xFF6A4A);
    addNumbers(numbers, folder + "g", "0123456789+", 24, 0x7BE08A);
    addNumbers(numbers, folder + "b", digits, 24, 0x8FC8FF);
    addNumbers(numbers, folder + "c", digits, 30, gold);
    addNumbers(numbers, folder + "x", digits, 34, gold);
    addNumbers(numbers, folder + "ct", digits, 36, 0xFFB02E);
    addNumbers(numbers, folder + "p", digits, 28, paper);
    // With the bare folder as prefix, this picture is named "qorv.common.X".
    addNumbers(numbers, folder, "X", 34, gold);
    const auto addWord = [&](const std::string& name, std::string_view word, uint32_t color) {
        const Rect area{0, 0, 110, 34};
        numbers.picture(folder + name,
                        *picture(area.width, area.height, [&](Container& c) { text(c, area, word, 24, color); }));
    };
    addWord("crit", "Crítico", 0xFFB02E);
    addWord("block", "Defesa", 0x8FC8FF);
    site.write("artResources/ui/ui/bloods.swf", numbers.take());

    // A lantern that laughs, blinks and glows: each face is a run of these frames.
    PackageWriter faces;
    constexpr int frames = 238;
    constexpr double side = 24;
    ByteWriter places;
    places.text("face");
    // The count goes before the entries, so it must match the number of rounds below, each of
    // which adds four numbers.
    places.i16(frames);
    for (int i = 0; i < frames; ++i) {
        for (const int number : {0, 0, 24, 24}) places.i16(number);
        faces.picture("face" + std::to_string(i), *picture(side, side, [&](Container& c) {
                          // The colour repeats after 3 frames, the eyes after 2 and the mouth
                          // after 4, so frame 12 looks like frame 0 again.
                          lantern(c, side / 2, side / 2, side * 0.8, i % 3 == 0 ? red : i % 3 == 1 ? jade : gold);
                          auto& g = shape(c);
                          g.fill(night);
                          for (const double x : {8.0, 14.0}) g.ellipse(x, 9, 2, i % 2 == 0 ? 3 : 1);
                          g.ellipse(10, 14, 4, 1 + i % 4);
                          g.endFill();
                      }));
    }
    faces.data("EffectSourceData_987000", record({{"data", places.take()}}));
    site.write("artResources/ui/ui/987000.swf", faces.take());

    site.write("sound/sound.swf", PackageWriter().take());
}

void writeMap(const Folder& site)
{
    constexpr int columns = 8;
    constexpr int rows = 5;
    constexpr int side = 300;
    const std::string folder = "artResources/map/1001/";
    // The land is painted once, 2400 by 1500 pixels, and then cut, so that neighbouring tiles fit
    // together. The row comes first in a tile's name: "2_5.jpg" starts at x 1500 and y 600.
    const auto whole =
        Bitmap::of(picture(columns * side, rows * side, [](Container& c) { land(c, columns * side, rows * side); }));
    for (int row = 0; row < rows; ++row)
        for (int column = 0; column < columns; ++column)
            site.write(folder + std::to_string(row) + "_" + std::to_string(column) + ".jpg",
                       *whole->part({1.0 * column * side, 1.0 * row * side, side, side})->shown());
    // A tenth of the map, 240 by 150; the size and the scaling in the next line must change
    // together.
    const auto preview = Bitmap::make(columns * side / 10, rows * side / 10);
    preview->draw(*whole, {.matrix = Matrix::scaling(0.1, 0.1), .smooth = true});
    site.write(folder + "pre.jpg", *preview->shown());
}

void writeLauncherArt(const Folder& files)
{
    files.write("login_bg.png", *festivalPicture());
    const auto addButton = [&](const std::string& name, double width, std::string_view sign) {
        const Rect area{0, 0, width * 2, 108}; // twice as large as it is shown on small screens
        files.write("Login_" + name + "Btn.png", *picture(area.width, area.height, [&](Container& c) {
                        board(shape(c), area, wood, 24);
                        text(c, area, sign, 56, gold);
                    }));
    };
    addButton("config", 54, "⚙");
    addButton("social", 74, "♥");
    addButton("video", 74, "▶");

    const std::string folder = "assets/recharge/";
    constexpr std::string_view sizes[]{"small", "medium", "large", "xlarge"};
    for (int i = 0; i < 4; ++i)
        files.write(folder + "chest_" + std::string(sizes[i]) + ".png", *picture(134, 88, [&](Container& c) {
                        // The chests are 62, 80, 98 and 116 wide and half as high. Each is centred
                        // at 67, the middle of the picture, and stands on the same ground at 84.
                        const double width = 62 + 18 * i;
                        const Rect chest{67 - width / 2, 84 - width * 0.5, width, width * 0.5};
                        auto& stones = shape(c);
                        for (int j = 0; j < 4 + 2 * i; ++j) {
                            // The divisor is the number of stones less one, so the first and last
                            // lie 8 pixels inside the chest's edges. In the small chest, 4 stones
                            // run from 44 to 90.
                            const double x = chest.x + 8 + (width - 16) * j / (3.0 + 2 * i);
                            stones.fillRadial({0xE8FFF6, 0x57B394}, {1, 1}, {0, 255}, {x - 7, chest.y - 10, 14, 14});
                            // Every second stone lies 4 pixels higher, which makes the heap
                            // uneven.
                            stones.circle(x, chest.y - 2 - j % 2 * 4, 7);
                            stones.endFill();
                        }
                        // Painted after the stones, so that it hides their lower parts and they
                        // seem to lie inside.
                        board(shape(c), chest, i == 3 ? red : lightWood, 8);
                        board(shape(c), {62, chest.y + chest.height * 0.3, 10, 12}, gold, 3);
                    }));
    files.write(folder + "diamond.png", *picture(60, 54, [](Container& c) {
                    auto& g = shape(c);
                    fillDown(g, 0, 54, 0xE8FFF6, jade);
                    g.line(2, paper);
                    g.moveTo(14, 3);
                    // The last point repeats the start, which closes the outline as well as the
                    // filling.
                    for (const Point p : {Point{46, 3}, Point{58, 18}, Point{30, 51}, Point{2, 18}, Point{14, 3}})
                        g.lineTo(p.x, p.y);
                    g.endFill();
                }));
    const auto addBoard = [&](const std::string& name, const Rect& area, uint32_t color) {
        files.write(folder + name,
                    *picture(area.width, area.height, [&](Container& c) { board(shape(c), area, color, 14); }));
    };
    addBoard("promo_badge.png", {0, 0, 148, 72}, red);
    addBoard("frame_card.png", {0, 0, 316, 392}, lightWood);
    addBoard("frame_panel.png", {0, 0, 1080, 650}, darker(wood, 0.4));
}
