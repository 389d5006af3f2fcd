// The common art of the widget library: buttons, tabs, lines, and the parts of the standard controls.

#include "site/site.h"

using namespace paint;

namespace {

// The order counts: the value serves as index for the colours in inState() and for the name
// endings in controlPart().
enum State { up, over, down, disabled };
using Draw = std::function<void(Container&, const Rect&, State)>;

constexpr uint32_t well = 0x24160E;

uint32_t inState(uint32_t color, State state)
{
    const uint32_t colors[]{color, lighter(color, 0.22), darker(color, 0.35), mix(color, 0x4A4540, 0.8)};
    return colors[state];
}

// Like the other makers of Draw functions, this captures by value, because the function is called
// after its maker has returned.
Draw plate(uint32_t color, double corner = 9)
{
    return [=](Container& c, const Rect& area, State state) { board(shape(c), area, inState(color, state), corner); };
}

// A tab is round at the top only, because it stands on the page that it opens.
Draw tab(uint32_t color)
{
    return [=](Container& c, const Rect& area, State state) {
        // The board reaches 9 pixels below the picture, which cuts off its lower edge and most of
        // the round corners there.
        board(shape(c), {0, 1, area.width, area.height + 8}, inState(color, state), 12);
    };
}

// Draws a triangle that points along `way`. This must be a step along one axis, since only then
// does swapping x and y give the sideways direction. With middle 10, 11, way 1, 0 and size 4, the
// tip is at 12.4, 11 and the corners are at 8, 15 and 8, 7.
void arrow(Container& c, Point middle, Point way, double size, State state)
{
    const Point side{way.y, way.x};
    auto& g = shape(c, {glow(night, 1, 2, 2, 3)});
    g.fill(state == disabled ? 0x8A8178 : paper);
    const Point tip = middle + way * (size * 0.6);
    g.moveTo(tip.x, tip.y);
    for (const double turn : {size, -size}) {
        const Point corner = middle - way * (size * 0.5) + side * turn;
        g.lineTo(corner.x, corner.y);
    }
    g.endFill();
}

// Counts from the picture's origin and ignores the area's x and y, which are 0 for what Art draws.
Point middleOf(const Rect& area)
{
    return {area.width / 2, area.height / 2};
}

Draw arrowKnob(Point way, int arrows = 1)
{
    return [=](Container& c, const Rect& area, State state) {
        board(shape(c), area, inState(lightWood, state), 6);
        // Spreads the arrows evenly around the middle, 5 apart: one stands at 0, two at -2.5 and
        // 2.5.
        for (int i = 0; i < arrows; ++i) arrow(c, middleOf(area) + way * (5 * i - 2.5 * (arrows - 1)), way, 4, state);
    };
}

// The margin shrinks the board only; the sign keeps its 8 pixels and the picture its size.
Draw signKnob(bool plus, double margin = 0)
{
    return [=](Container& c, const Rect& area, State state) {
        board(shape(c), area.grown(-margin, -margin), inState(lightWood, state), 6);
        const Point middle = middleOf(area);
        auto& g = shape(c);
        g.fill(paper);
        g.rect(middle.x - 4, middle.y - 1, 8, 2);
        if (plus) g.rect(middle.x - 1, middle.y - 4, 2, 8);
    };
}

Draw tickBox(bool ticked)
{
    return [=](Container& c, const Rect& area, State state) {
        board(shape(c), area, inState(ticked ? jade : well, state), 5);
        if (!ticked) return;
        auto& g = shape(c);
        g.line(2, paper);
        // The tick has fixed places that suit a box of 14 by 14: from 3.5 to 10.5 it is centred at
        // 7.
        g.moveTo(3.5, 7);
        g.lineTo(6, 10);
        g.lineTo(10.5, 4);
    };
}

// Unlike plate(), this changes its opacity and not its colour, so a part with an alpha of 0 is
// unseen until it is over or down. Disabled looks the same as up.
Draw wash(uint32_t color, double alpha, double alphaOver)
{
    return [=](Container& c, const Rect& area, State state) {
        auto& g = shape(c);
        g.fill(color, state == over || state == down ? alphaOver : alpha);
        g.roundRect(0, 0, area.width, area.height, 5, 5);
    };
}

// Draws a line that is brightest in the middle, with a lozenge there if there is room.
void rule(Container& c, const Rect& area, State)
{
    auto& g = shape(c);
    g.fillRadial({gold, gold}, {0.9, 0}, {60, 255}, area.grown(0, 40));
    g.rect(0, std::floor(area.height / 2), area.width, 1);
    // The line that is 11 high gets the lozenge, the one that is 3 high doesn't.
    if (area.height > 5) text(c, area, "◆", 8, gold);
}

void rim(Container& c, const Rect& area, State)
{
    auto& g = shape(c, {glow(gold, 0.9, 5, 5, 2)});
    g.line(1.5, lighter(gold, 0.6));
    g.roundRect(2, 2, area.width - 4, area.height - 4, 8, 8);
}

// Turns Draw functions into entries of a package. button() and controlPart() choose names and
// states and hand them to clip(), which adds a picture for each frame through picture() and then
// the clip that shows them. The package is held by reference and must outlive this object.
class Art {
public:
    explicit Art(PackageWriter& package) : package_(package) {}

    void picture(const std::string& name, Point size, const Draw& draw, State state = up)
    {
        const Rect area{0, 0, size.x, size.y};
        package_.picture(name, *paint::picture(size.x, size.y, [&](Container& c) { draw(c, area, state); }));
    }

    // With an inset, only the middle of the picture stretches.
    void clip(const std::string& name, Point size, const std::vector<std::pair<Draw, State>>& frames, Point inset = {})
    {
        const auto changes = record();
        // Frame 1 is the picture that the clip starts with, so only later frames are noted as
        // changes. BtnAsset1 has the pictures BtnAsset1.1 to BtnAsset1.3 and changes at "2" and
        // "3". At least one frame is needed, because the clip names ".1" in any case.
        for (int number = 1; const auto& [draw, state] : frames) {
            const std::string frame = name + "." + std::to_string(number);
            picture(frame, size, draw, state);
            if (number > 1) changes->set(std::to_string(number), record({{"picture", frame}}));
            ++number;
        }
        const auto clip = record({{"frames", frames.size()},
                                  {"size", list({size.x, size.y})},
                                  {"show", list({record({{"picture", name + ".1"}, {"at", changes}})})}});
        // The combo box of 60 by 24 with an inset of 24, 4 gets the grid 24, 4, 12, 16. An inset
        // must be less than half the size, or nothing is left to stretch.
        if (inset != Point{}) clip->set("grid", list({inset.x, inset.y, size.x - 2 * inset.x, size.y - 2 * inset.y}));
        package_.clip(name, clip);
    }

    // Adds three frames for each look: plain, under the pointer, and pressed.
    void button(const std::string& name, Point size, std::initializer_list<Draw> looks)
    {
        std::vector<std::pair<Draw, State>> frames;
        // The looks follow one another, each with its three frames: the step button has minus in 1
        // to 3 and plus in 4 to 6.
        for (const auto& draw : looks)
            for (const State state : {up, over, down}) frames.emplace_back(draw, state);
        clip(name, size, frames);
    }

    // Makes four clips of one frame rather than one clip of four. The clip control.checkBox.up,
    // for instance, shows the picture control.checkBox.up.1.
    void controlPart(const std::string& name, Point size, const Draw& draw, Point inset = {})
    {
        constexpr const char* states[]{".up", ".over", ".down", ".disabled"};
        for (const State state : {up, over, down, disabled})
            clip("control." + name + states[state], size, {{draw, state}}, inset);
    }

private:
    PackageWriter& package_;
};

void addButtons(Art& art)
{
    art.button("BtnAsset1", {94, 27}, {plate(jade)});
    art.button("BtnAsset4", {104, 31}, {plate(red, 12)});
    art.button("BtnAsset13", {70, 24}, {plate(lightWood)});
    art.button("PageBtnFirstAsset1", {21, 22}, {arrowKnob({-1, 0}, 2)});
    art.button("PageBtnPreAsset1", {21, 22}, {arrowKnob({-1, 0})});
    art.button("PageBtnNextAsset1", {21, 22}, {arrowKnob({1, 0})});
    art.button("PageBtnLastAsset1", {21, 22}, {arrowKnob({1, 0}, 2)});
    art.button("StepBtnAsset1", {20, 20}, {signKnob(false), signKnob(true)});
    art.button("SelectBtnAsset1", {24, 24}, {signKnob(false, 4), signKnob(true, 4)});
    // Tabs don't follow the frame order of button(): frame 1 is plain, 2 has the other colour, and
    // 3 and 4 are the first colour under the pointer and pressed.
    art.clip("TabBtnAsset1", {72, 26}, {{tab(wood), up}, {tab(red), up}, {tab(wood), over}, {tab(wood), down}});
    art.clip("TabBtnAsset2", {72, 24}, {{plate(wood, 20), up}, {plate(jade, 20), up}, {plate(wood, 20), over}});
    art.clip("TabBtnAsset6", {100, 33}, {{tab(wood), up}, {tab(jade), up}});
}

void addControls(Art& art)
{
    art.controlPart("checkBox", {14, 14}, tickBox(false));
    art.controlPart("checkedBox", {14, 14}, tickBox(true));
    const auto comboBox = [](Container& c, const Rect& area, State state) {
        board(shape(c), area, inState(well, state), 8);
        arrow(c, {area.width - 13, area.height / 2}, {0, 1}, 4, state);
    };
    // The wide inset keeps the arrow in a part that doesn't stretch: it covers 43 to 51, and the
    // fixed strip on the right begins at 36.
    art.controlPart("comboBox", {60, 24}, comboBox, {24, 4});
    art.controlPart("list", {40, 40}, plate(well), {8, 8});
    art.controlPart("row", {20, 20}, wash(gold, 0, 0.15), {4, 4});
    art.controlPart("selectedRow", {20, 20}, wash(jade, 0.7, 0.9), {4, 4});
    art.controlPart("upArrow", {15, 15}, arrowKnob({0, -1}), {2, 2});
    art.controlPart("downArrow", {15, 15}, arrowKnob({0, 1}), {2, 2});
    art.controlPart("thumb", {15, 17}, plate(darker(gold, 0.35), 6), {5, 6});
    art.controlPart("track", {15, 15}, wash(night, 0.7, 0.7), {4, 4});

    for (const auto& [name, way] : {std::pair{"upArrow_mainScreen", -1.0}, {"downArrow_mainScreen", 1.0}})
        art.picture(name, {19, 18}, [down = way](Container& c, const Rect& area, State state) {
            // In this lambda `down` is a direction, -1 or 1, and hides the state of that name.
            arrow(c, middleOf(area), {0, down}, 5, state);
        });
    art.clip("thumbArrow_mainScreen", {12, 17},
             {{[](Container& c, const Rect& area, State) {
                   auto& g = shape(c);
                   g.fill(gold);
                   g.roundRect(2, 0, 6, area.height, 6, 6);
               },
               up}},
             {2, 5});
    art.clip("trackArrow_mainScreen", {4, 12}, {{wash(gold, 0.25, 0.25), up}}, {1, 3});
}

void addOrnaments(Art& art)
{
    art.picture("SplitLine2Asset", {200, 3}, rule);
    art.picture("SplitLine3Asset", {200, 11}, rule);
    art.picture("MAlertDefaultTitleAsset", {70, 26},
                [](Container& c, const Rect& area, State) { text(c, area, "Aviso", 17, gold); });
    art.picture("MiddleCell", {52, 52}, plate(well));
    art.clip("NewLightBorder", {24, 24}, {{rim, up}}, {9, 9});
    art.clip("NewItemOverBorder", {24, 24}, {{rim, up}}, {9, 9});
    art.clip("BarAsset6", {40, 20}, {{wash(jade, 0.7, 0.7), up}}, {4, 4});
    art.clip("BorderAsset005", {40, 40}, {{plate(wood), up}}, {10, 10});
    art.clip("EquipCompareTip", {40, 40}, {{plate(well), up}}, {10, 10});
    art.clip("NewShopItemTitle", {60, 22}, {{plate(red), up}}, {10, 8});
}

} // namespace

void addWidgetArt(PackageWriter& package)
{
    Art art(package);
    addButtons(art);
    addControls(art);
    addOrnaments(art);
}
