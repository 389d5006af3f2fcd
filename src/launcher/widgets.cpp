/*
 * Builds the launcher's labels, input fields, buttons and boxes, and loads pictures into them.
 * Controls are drawn with plain shapes at once, and pictures are added when their files arrive, so
 * a control is usable before its picture is there or without it. The buttons share one builder,
 * which relies on the box drawing to leave no line style behind. Clicks are stopped at the
 * control, so that they don't also reach what holds it.
 */
#include "launcher/widgets.h"

#include "runtime/display/Bitmap.h"
#include "runtime/display/Stage.h"
#include "runtime/event/types.h"
#include "runtime/package/Package.h"

#include <limits>

namespace launcher {

Ref<TextField> mobileLabel(std::string_view text, const Rect& place, const LabelStyle& style)
{
    auto label = create<TextField>();
    label->setSelectable(false);
    label->setTakesPointer(false);
    label->setMultiline(true);
    label->setWordWrap(true);
    label->setDefaultFormat({.font = {{style.font}},
                             .size = style.size,
                             .color = style.color,
                             .bold = style.bold,
                             .align = style.centred ? Align::centre : Align::left});
    label->setText(text);
    label->move(place.x, place.y);
    label->setWidth(place.width);
    label->setHeight(place.height);
    // The text height is known only now that the width has set the line breaks. With y = 8, a
    // height of 34 and text 26 high, the label moves down by (34 - 30) / 2 = 2 to y = 10 and gets
    // the height 32, so its lower edge stays at 42. The minimum keeps a text that is too tall from
    // rising above its place.
    if (style.centred) {
        constexpr double margins = 4;
        const double height = std::min(label->textHeight() + margins, place.height);
        label->setY(place.y + std::floor((place.height - height) / 2));
        label->setHeight(place.height - (label->y() - place.y));
    }
    return label;
}

// --- Input ---

MobileInput::MobileInput(std::string_view hint, bool secret, int maxChars) : hint_(hint), secret_(secret)
{
    setInput(true);
    setWidth(300);
    setHeight(32);
    setMaxChars(maxChars);
    setDefaultFormat({.font = {{"Times New Roman"}}, .size = 20});
    show(hint_, true);
    on(ev::focusIn, this, &MobileInput::focused);
    on(ev::focusOut, this, &MobileInput::left);
}

// The hint is the field's real text while nothing is entered, so it has to be filtered out here. A
// typed text equal to the hint counts as empty too.
std::string MobileInput::value() const
{
    return text() == hint_ ? std::string() : text();
}

void MobileInput::setValue(std::string_view value)
{
    show(value.empty() ? hint_ : value, value.empty());
}

// The hint stays readable even in a secret field; masking applies only to what is entered.
void MobileInput::show(std::string_view text, bool isHint)
{
    setPassword(secret_ && !isHint);
    setTextColor(isHint ? look::paper : look::white);
    setText(text);
}

// Also switches the masking on before the first letter is typed.
void MobileInput::focused()
{
    if (text() == hint_) show("", false);
}

void MobileInput::left()
{
    if (text().empty()) show(hint_, true);
}

// --- Boxes and buttons ---

void blackOut(Graphics& g, Point size)
{
    // Without this, each repeated call, for example after a change of size, would add another
    // rectangle.
    g.clear();
    g.fill(0);
    g.rect(0, 0, size.x, size.y);
    g.endFill();
}

// Doesn't clear the graphics, so several boxes can be drawn on one object.
void drawBox(Graphics& g, const Rect& box, uint32_t fill, double alpha, double inset)
{
    g.line(2, look::gold);
    g.fill(fill, alpha);
    g.rect(box.x, box.y, box.width, box.height);
    g.endFill();
    g.line(1, look::gold, 0.45);
    g.rect(box.x + inset, box.y + inset, box.width - 2 * inset, box.height - 2 * inset);
    // Ends the line style, or else shapes drawn afterwards, such as the lighter half of a button,
    // would get an outline.
    g.line();
}

void drawMobileInputFrame(Container& target, const Rect& box)
{
    drawBox(target.graphics(), box, 0, 0.72);
}

void onClick(Container& control, std::function<void()> act)
{
    control.on(ev::click, [act = std::move(act)](Event& event) {
        // Stopped before the action runs, so that it holds even if the action removes the control.
        event.stop();
        act();
    });
}

// Presses and releases are stopped ahead of listeners with a lower priority, but clicks only after
// the control's own listeners. A guarded control must therefore act on clicks, not on presses.
void guardGameButton(Container& control)
{
    const auto stop = [](Event& event) { event.stopNow(); };
    control.setTakesPointer(true);
    control.setChildrenTakePointer(true);
    control.on(ev::pointerDown, stop, {.priority = std::numeric_limits<int32_t>::max()});
    control.on(ev::pointerUp, stop, {.priority = std::numeric_limits<int32_t>::max()});
    control.on(ev::click, stop, {.priority = -1000}); // after the control's own listeners
}

namespace {

Ref<Container> button(std::string_view label, double width, double height, uint32_t color, double inset,
                      const LabelStyle& style)
{
    auto button = create<Container>();
    button->setHandCursor(true);
    drawBox(button->graphics(), {0, 0, width, height}, color, 0.95, inset);
    // Makes the upper half lighter.
    button->graphics().fill(look::white, 0.07);
    // A button of 326 by 74 with an inset of 8 gets a strip of 310 by 29.
    button->graphics().rect(inset, inset, width - 2 * inset, (height - 2 * inset) / 2);
    button->graphics().endFill();
    // The label is the only child, since the boxes are graphics; createImageButton() relies on
    // finding it at index 0.
    button->add(mobileLabel(label, {0, 0, width, height}, style));
    return button;
}

} // namespace

Ref<Container> createSmallButton(std::string_view label, double width, double height, double size)
{
    return button(label, width, height, look::wood, 4,
                  {.size = size, .color = look::white, .bold = true, .centred = true});
}

Ref<Container> createMobilePlayButton(std::string_view label)
{
    return button(label, 326, 74, look::lantern, 8,
                  {.size = 36, .color = look::white, .bold = true, .centred = true, .font = "Times New Roman"});
}

// Shows the letter until a picture is there, and keeps it if neither path can be loaded. The path
// is tried as given, then under "assets/".
Ref<Container> createImageButton(const std::string& file, double width, double height, std::string_view letter)
{
    auto made = createSmallButton(letter, width, height, 22);
    const Ref<DisplayObject> label(made->child(0));
    loadPicture(*made, {file, "assets/" + file}, {0, 0, width, height}, PictureFit::stretch,
                [label] { label->removeFromParent(); });
    return made;
}

// --- Pictures ---

void fitPicture(DisplayObject& picture, const Rect& box, PictureFit fit)
{
    // The measured size includes the present scale, so the scale is reset before the factors are
    // worked out.
    picture.setScaleX(1);
    picture.setScaleY(1);
    if (picture.width() <= 0 || picture.height() <= 0) return;
    double across = box.width / picture.width();
    double down = box.height / picture.height();
    if (fit != PictureFit::stretch)
        across = down = fit == PictureFit::cover ? std::max(across, down) : std::min(across, down);
    // A picture of 40 by 40 in a box of 100 by 50 has the factors 2.5 and 1.25. The fit cover
    // takes 2.5, inside takes 1.25, and atMost stays at 1.
    if (fit == PictureFit::atMost) across = down = std::min(across, 1.0);
    picture.setScaleX(across);
    picture.setScaleY(down);
    // The size now includes the new scale. With cover, the picture reaches beyond the box equally
    // on both sides.
    picture.move(box.x + (box.width - picture.width()) / 2, box.y + (box.height - picture.height()) / 2);
}

// Tries the files in order: an error starts the function again with those that are left. When none
// is left it ends silently, and `shown` isn't called.
void loadPicture(Container& holder, Texts files, const Rect& box, PictureFit fit, const Callback<>& shown)
{
    if (files.empty()) return;
    const auto loader = create<PackageLoader>();
    const std::string file = "files:/" + files.front();
    // Must be done before the listeners below copy the list, or the same file would be tried
    // without end.
    files.erase(files.begin());
    // Keeps the holder alive while the file is loading, even if it has been removed from the
    // display.
    const Ref<Container> held(&holder);
    loader->on(ev::complete, [=, running = loader.get()] {
        const auto picture = Ref<BitmapView>(cast<BitmapView>(running->content()));
        if (!picture) return;
        picture->setSmooth(true);
        fitPicture(*picture, box, fit);
        held->add(picture);
        shown();
    });
    loader->on(ev::ioError, [=](TextEvent&) { loadPicture(*held, files, box, fit, shown); });
    loader->load(file);
}

Point stageSize(const DisplayObject& object)
{
    const auto* stage = object.stage();
    // An object that isn't on a stage yet gets this size, so a layout can be worked out without
    // dividing by zero.
    if (!stage) return {1200, 800};
    return {static_cast<double>(stage->stageWidth()), static_cast<double>(stage->stageHeight())};
}

} // namespace launcher
