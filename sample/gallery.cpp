// Shows everything that the runtime can draw, side by side: in a window, or saved as a picture without a window.
//     gallery [FILE.png]

#include "runtime/controls/ComboBox.h"
#include "runtime/controls/TextInput.h"
#include "runtime/controls/Toggle.h"
#include "runtime/display/Bitmap.h"
#include "runtime/host/TestStage.h"
#include "runtime/host/Window.h"
#include "runtime/host/loop.h"
#include "runtime/package/Clip.h"
#include "runtime/package/Package.h"
#include "runtime/package/PackageWriter.h"
#include "runtime/text/TextField.h"
#include "runtime/tween/Tween.h"

using namespace rt;

namespace {

constexpr int width = 1200;
constexpr int height = 800;

Ref<TextField> label(Container& parent, double x, double y, std::string_view html, double size = 12,
                     uint32_t color = 0xFFFFFF)
{
    auto field = create<TextField>();
    field->setSelectable(false);
    // The field grows with its text, so callers can read its width right away, as placeInRow()
    // does to centre a caption.
    field->setAutoSize(TextField::AutoSize::left);
    field->setDefaultFormat({.size = size, .color = color});
    field->setHtmlText(html);
    field->move(x, y);
    parent.add(field);
    return field;
}

Ref<Container> section(Container& stage, double x, double y, std::string_view title)
{
    auto place = create<Container>();
    place->move(x, y);
    // The title lies above the origin, so the contents of a section start at 0, 0.
    label(*place, -2, -24, std::string("<b>") + std::string(title) + "</b>", 14, 0xFFD27F);
    stage.add(place);
    return place;
}

// Draws a lantern with curves, a radial fill, transparency and lines.
Ref<Shape> lantern()
{
    // Everything is drawn around the origin, so the lantern turns and scales about its middle. It
    // reaches 24 to the sides and 25 up and down.
    auto shape = create<Shape>();
    auto& g = shape->graphics();
    g.fillRadial({0xFFE08A, 0xE2571E, 0x7A1C0C}, {1, 1, 1}, {0, 140, 255}, {-26, -26, 52, 52});
    g.ellipse(-24, -20, 48, 40);
    g.fill(0x3A2213);
    g.rect(-10, -25, 20, 5);
    g.rect(-10, 20, 20, 5);
    // Ends the fill before the ribs, which are to be lines only.
    g.endFill();
    g.line(1, 0xFFE9B0, 0.6);
    for (const double bend : {-16.0, 0.0, 16.0}) {
        // The curve reaches half as far as its control point: a bend of 16 puts that at 25.6 and
        // the rib at 12.8. A bend of 0 gives a straight line.
        g.moveTo(0, -20);
        g.curveTo(bend * 1.6, 0, 0, 20);
    }
    return shape;
}

template <class T> void place(Container& parent, const Ref<T>& object, double x, double y)
{
    object->move(x, y);
    parent.add(object);
}

// Puts the object at place `i` of a row, with its name beneath it.
template <class T> void placeInRow(Container& row, int i, const Ref<T>& object, std::string_view name)
{
    // Places are 72 apart, so the eight of a full row have their middles from 28 to 532.
    const double middle = 28 + i * 72;
    place(row, object, middle, 36);
    const auto caption = label(row, 0, 72, name, 11, 0xC8BBA5);
    // Rounded, so that the caption starts on a whole pixel.
    caption->setX(std::round(middle - caption->width() / 2));
}

void showText(Container& stage)
{
    const auto here = section(stage, 24, 44, "Text");
    const Filter rim = glow(0, 1, 2, 2, 4);
    label(*here, 0, 0, "Bem-vindo à aldeia! Ação, coração, você — ❤ ×3");
    label(*here, 0, 18, "欢迎来到仙境，勇士！副本入口在北门。");
    for (int i = 0; i < 4; ++i) {
        // Sizes 12, 16, 20 and 24. The gaps grow with them: the lines are at 42, 62, 90 and 126.
        const double size = 12 + 4 * i;
        label(*here, 0, 42 + i * 4 * (i + 4), "描边 Outline <font color='#00e900'>绿色</font>", size)
            ->setFilters({rim});
    }
    const auto wrapped = label(*here, 200, 40,
                               "<p align='center'><b>Aviso</b></p>Text that <i>wraps</i> at its <u>box</u>, with "
                               "<font color='#ffae00' size='16'>larger</font> words and a <a href='event:x'>link</a>.");
    wrapped->setWordWrap(true);
    wrapped->setWidth(170);
    // The border makes the box visible at which the text has to wrap.
    wrapped->setBorder(true);
    wrapped->setBorderColor(0x80705A);

    const auto gold = label(*here, 0, 172, "渐变标题 Dourado", 24);
    // Filters work in the order of the list, so the dark rim goes around letters that already have
    // their gradient.
    gold->setFilters(
        {gradientGlow(3, 90, {0xFFFFFF, 0xFFC030, 0xA04000}, {0, 1, 1}, {0, 128, 255}, 3, 3, 1, 1, true), rim});
}

void showControls(Container& stage)
{
    const auto here = section(stage, 420, 44, "Controls");
    // The rows differ by state: the first has the radio button selected, the second the check box,
    // and in the third the check box is disabled.
    for (int i = 0; i < 3; ++i) {
        const auto box = create<CheckBox>();
        box->setLabel("Som");
        box->setSelected(i == 1);
        box->setEnabled(i < 2);
        place(*here, box, 0, i * 24);
        const auto radio = create<RadioButton>();
        radio->setLabel("Opção");
        radio->setSelected(i == 0);
        place(*here, radio, 80, i * 24);
    }
    const auto input = create<TextInput>();
    input->setSize(150, 22);
    input->setText("输入 nome");
    place(*here, input, 0, 82);
    const auto secret = create<TextInput>();
    secret->textField().setPassword(true);
    secret->setSize(150, 22);
    secret->setText("segredo");
    place(*here, secret, 0, 110);

    const auto combo = create<ComboBox>();
    for (const auto* server : {"S1 Jade", "S2 Pérola", "S3 Âmbar", "S4 Rubi", "S5 Ônix", "S6 Safira"})
        combo->addItem(server);
    // Counts from 0, so this is "S2 Pérola". The list below likewise selects "Linha 3".
    combo->setSelectedIndex(1);
    combo->setSize(150, 22);
    place(*here, combo, 0, 138);
    const auto list = create<ListBox>();
    for (int i = 1; i <= 12; ++i) list->addItem("Linha " + std::to_string(i) + " 行");
    list->setSize(150, 160);
    list->setSelectedIndex(2);
    place(*here, list, 175, 0);
}

void showFilters(Container& stage)
{
    const auto here = section(stage, 24, 300, "Filters");
    // Each look gets a lantern of its own. The first has no filter and serves for comparison.
    const std::pair<const char*, Filters> looks[] = {
        {"none", {}},
        {"glow", {glow(0xFFF000, 1, 10, 10, 2)}},
        {"inner", {glow(0xFFFFFF, 1, 8, 8, 2, 1, true)}},
        {"knockout", {glow(0x00E900, 1, 8, 8, 3, 1, false, true)}},
        {"blur", {blur(6, 6, 2)}},
        {"grey", {colorAdjust(0)}},
        {"bright", {colorAdjust(1, 1, 1.6)}},
        {"tint", {colorAdjust(1, 1, 1, 0x02A9FF, 0.7)}},
    };
    int i = 0;
    for (const auto& [name, filters] : looks) {
        const auto shape = lantern();
        shape->setFilters(filters);
        placeInRow(*here, i++, shape, name);
    }
}

void showBlending(Container& stage)
{
    const auto here = section(stage, 24, 440, "Blend modes");
    int i = 0;
    for (const auto* mode : {"normal", "add", "multiply", "screen", "darken", "lighten", "erase", "layer"}) {
        const auto group = create<Container>();
        // The group is blended as a picture of its own, so that a mode such as "erase" affects the
        // lantern and not the background of the stage.
        group->setBlendMode("layer");
        group->add(lantern());
        const auto over = create<Shape>();
        over->graphics().fill(0x3F8FD0, 0.9);
        // The disc lies off the middle, so that part of the lantern stays uncovered and can be
        // compared with the blended part.
        over->graphics().circle(10, 8, 17);
        over->setBlendMode(mode);
        group->add(over);
        placeInRow(*here, i++, group, mode);
    }
}

void fillWithLanterns(Container& container)
{
    // The lanterns are 34 apart but 48 wide, so they overlap. The middle of the nine is at 34, 34.
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column) place(container, lantern(), column * 34, row * 34);
}

void showMasks(Container& stage)
{
    const auto here = section(stage, 660, 300, "Masks, windows, turning");
    const auto masked = create<Container>();
    fillWithLanterns(*masked);
    const auto star = create<Shape>();
    // Filled with alpha 0, so the star has an outline to cut with but no colour of its own.
    star->graphics().fill(0, 0);
    // Eleven points, 36 degrees apart, starting at the top. Even ones are tips at radius 50, odd
    // ones notches at 22, and the last falls on the first to close the star.
    for (int i = 0; i <= 10; ++i) {
        const double angle = i * std::numbers::pi / 5 - std::numbers::pi / 2;
        const double radius = i % 2 == 0 ? 50 : 22;
        const Point tip{34 + radius * std::cos(angle), 34 + radius * std::sin(angle)};
        if (i == 0)
            star->graphics().moveTo(tip.x, tip.y);
        else
            star->graphics().lineTo(tip.x, tip.y);
    }
    masked->setMask(star.get());
    // The star and the lanterns go to the same place, because the star was drawn around the middle
    // of the lanterns in their coordinates.
    place(*here, star, 14, 20);
    place(*here, masked, 14, 20);

    const auto scrolled = create<Container>();
    fillWithLanterns(*scrolled);
    // The lanterns reach from -24 to about 92, so this window cuts them on all sides.
    scrolled->setWindow(Rect{-10, -10, 80, 60});
    place(*here, scrolled, 125, 14);

    const auto turned = create<Container>();
    // Starts left of and above the origin, so that the text turns about a point within it and not
    // about its corner.
    label(*turned, -40, -10, "girado 旋转 girado", 14)->setFilters({glow(0, 1, 2, 2, 4)});
    turned->setRotation(-20);
    place(*here, turned, 280, 46);
}

// Makes an art package with a speech bubble and a wheel.
Ref<Package> art()
{
    // Paints a shape into a square picture. `x` and `y` move the shape's origin: the lantern,
    // drawn around 0, needs 26 to fit into 52, and the bubble needs none.
    const auto paint = [](Shape& shape, double x, double y, int side) {
        const auto bitmap = Bitmap::make(side, side);
        bitmap->draw(shape, {.matrix = Matrix::moving(x, y), .smooth = true});
        return *bitmap->shown();
    };
    PackageWriter package;
    const auto bubble = create<Shape>();
    bubble->graphics().line(2, 0x6B4B2A);
    bubble->graphics().fill(0xFFF6DC);
    // Half of the line's width of 2 lies outside the rectangle, so the bubble fills its picture
    // exactly from 0 to 48.
    bubble->graphics().roundRect(1, 1, 46, 46, 24, 24);
    package.picture("bubble", paint(*bubble, 0, 0, 48));
    package.picture("lantern", paint(*lantern(), 26, 26, 52));
    package.clip("Bubble", record({{"size", list({48, 48})},
                                   {"grid", list({14, 14, 20, 20})},
                                   {"show", list({record({{"picture", "bubble"}})})}}));
    const auto spokes = list();
    // Six lanterns on a circle of radius 30, each turned by its own angle: the second is at 15, 26
    // and turned by 60. The alpha rises from a sixth to 1, which shows the direction of the wheel.
    for (int i = 0; i < 6; ++i)
        spokes->items.push_back(record({{"picture", "lantern"},
                                        {"rotation", i * 60},
                                        {"x", 30 * std::cos(i * std::numbers::pi / 3)},
                                        {"y", 30 * std::sin(i * std::numbers::pi / 3)},
                                        {"scale", 0.6},
                                        {"alpha", (i + 1) / 6.0}}));
    package.clip("Wheel", record({{"show", spokes}}));
    // Written and read back, so the clips come out of a real package and not straight from the
    // shapes.
    return Package::read(package.take());
}

void showClips(Container& stage)
{
    const auto here = section(stage, 660, 440, "Clips and nine-slices");
    const auto package = art();
    const auto bubble = package->make<Clip>("Bubble");
    // The grid leaves 14 on each side of the 48 square picture. At 210 by 70 the corners keep that
    // size, and only the middle stretches, from 20 by 20 to 182 by 42.
    bubble->setWidth(210);
    bubble->setHeight(70);
    place(*here, bubble, 0, 4);
    label(*here, 14, 16, "A festa começa às 20h.<br/>今晚八点，不见不散！", 13, 0x4A3520);
    place(*here, package->make<Clip>("Wheel"), 280, 46);
}

void showTweens(Container& stage)
{
    const auto here = section(stage, 24, 580, "Tweens, half-way");
    int i = 0;
    for (const Ease curve :
         {Ease::linear, Ease::quadIn, Ease::quadOut, Ease::cubicInOut, Ease::circOut, Ease::backOut}) {
        const auto shape = lantern();
        // At half size a lantern is 25 high, which fits the rows of 26.
        shape->setScaleX(0.5);
        shape->setScaleY(0.5);
        place(*here, shape, 14, 12 + i * 26);
        // Runs for two seconds each way without end. After one second the linear one is at x =
        // 237, turned by 90 degrees and at alpha 0.7, while the other curves are ahead, behind or
        // level.
        Tween::to(shape, 2, {.x = 460, .rotation = 180, .alpha = 0.4}, {.ease = curve, .repeat = -1, .reverse = true});
        ++i;
    }
}

void showTiles(Container& stage)
{
    const auto here = section(stage, 660, 580, "Bitmaps, scaled without seams");
    const auto tile = Bitmap::make(32, 32, {.fill = 0xFF3E5B3A, .opaque = true});
    // Both products repeat after 32 steps, so the dots fall on 32 different pixels, one in each
    // row and each column.
    for (int i = 0; i < 90; ++i) tile->setPixel(i * 37 % 32, i * 53 % 32, 0xFF567A4C);
    const auto map = create<Container>();
    for (int row = 0; row < 4; ++row)
        for (int column = 0; column < 10; ++column) place(*map, create<BitmapView>(tile, true), column * 32, row * 32);
    // A tile becomes 41.6 wide and the map starts at 0.4, so the edges fall between pixels, where
    // seams would show.
    map->setScaleX(1.3);
    map->setScaleY(1.3);
    place(*here, map, 0.4, 0.4);
    const auto figure = lantern();
    // The lantern's middle goes to 30, 30, which leaves an empty rim of at least 4.
    const auto picture = Bitmap::make(60, 60);
    picture->draw(*figure, {.matrix = Matrix::moving(30, 30), .smooth = true});
    for (int i = 0; i < 5; ++i) {
        // The five views share one picture, and only their colour factors differ: the first has 1,
        // 0.4 and 0.2 for red, green and blue, the last 0.2, 1 and 1.
        const auto view = create<BitmapView>(picture, true);
        view->setColorTransform({.red = 1 - i * 0.2, .green = 0.4 + i * 0.15, .blue = 0.2 + i * 0.2});
        place(*here, view, 20 + i * 76, 50);
    }
}

void fill(Stage& stage)
{
    stage.setBackground(0x2B231C);
    showText(stage);
    showControls(stage);
    showFilters(stage);
    showBlending(stage);
    showMasks(stage);
    showClips(stage);
    showTweens(stage);
    showTiles(stage);
}

} // namespace

int main(int argc, char** argv)
{
    if (argc > 1) {
        TestStage stage(width, height);
        fill(*stage);
        // Moves the clock by one second without waiting, which is half of a tween's way.
        stage.pass(1000);
        stage.save(argv[1]);
        return 0;
    }
    const Window window("Gallery", width, height);
    fill(window.stage());
    loop::run();
    return 0;
}
