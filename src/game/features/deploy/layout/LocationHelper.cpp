/*
 * Implements a layout editor that runs inside the live display tree. set() packs each child of a
 * container into a Wrapper, which carries the position while the element inside it carries the
 * size. A press selects a wrapper and starts a drag, pointer moves apply it, and the release
 * records an undo step; keys act on the same selection when no drag is on. One text on the stage
 * and one handle are shared, and follow the selection. Elements added through the menu are also
 * kept in added_, from which the copy methods write code.
 */
#include "game/features/deploy/layout/LocationHelper.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/display.h"
#include "game/core/common/notice.h"
#include "game/features/deploy/layout/layoutCode.h"
#include "game/features/deploy/layout/layoutMenu.h"
#include "game/widgets/ui/label/staticText.h"
#include "runtime/base/lists.h"
#include "runtime/base/numbers.h"
#include "runtime/display/Stage.h"
#include "runtime/host/clipboard.h"

#include <cmath>
#include <cxxabi.h>

namespace {

PerGame<LocationHelper> instance;

Filter selectionTint()
{
    // Four rows of five factors. The weights in each of the three colour rows add up to 0.95,
    // which turns the element nearly grey, and the last row leaves alpha as it is.
    return colorMatrix({0.26, 0.61, 0.08, 0, 1.3, 0.31, 0.56, 0.08, 0, 1.3, 0.31, 0.61, 0.03, 0, 1.3, 0, 0, 0, 1, 0});
}

Point whole(Point point)
{
    // Cuts towards zero: 3.7 becomes 3 and -3.7 becomes -3.
    return {std::trunc(point.x), std::trunc(point.y)};
}

// Returns the class name without package or namespace. For a class that isn't registered it is the compiler's name.
std::string shortClassName(const DisplayObject& object)
{
    std::string name = object.className();
    if (name.empty()) {
        // The buffer comes from malloc, so std::free must release it. If demangling fails the
        // pointer is null and the name stays empty.
        const std::unique_ptr<char, decltype(&std::free)> readable(
            abi::__cxa_demangle(typeid(object).name(), nullptr, nullptr, nullptr), std::free);
        if (readable) name = readable.get();
    }
    // Without a separator find_last_of gives npos, and adding 1 wraps to 0, so the whole name is
    // kept. "a.b::C" gives "C".
    return name.substr(name.find_last_of(".:") + 1);
}

// Puts the children of `clip` in the clip's place in its parent.
void dissolve(Container& clip)
{
    // Keeps the clip alive when its parent lets go of it at the end.
    const Ref<Container> held(&clip);
    auto* parent = clip.parent();
    if (!parent) return;
    // Each addAt takes the child out of the clip, so child(0) is then the next one. It also pushes
    // the clip up by one, which keeps the order: with the clip at 3, the first child goes to 3 and
    // the second to 4.
    while (const Ref<DisplayObject> child = clip.child(0)) {
        child->move(child->position() + clip.position());
        parent->addAt(child, parent->indexOf(&clip));
    }
    clip.removeFromParent();
}

Ref<TextField> makePositionText()
{
    auto field = create<TextField>();
    field->setInput(true);
    field->setBackground(true);
    field->setBackgroundColor(0xFFFFFF);
    field->setDefaultFormat(ui::formatWith(ui::textFormat(13, 0xFF0000), {.bold = true}));
    field->on(ev::pointerDown, [](Event& press) { press.stop(); });
    return field;
}

void copy(std::string_view code)
{
    clipboard::set(code);
    noticeText("copy");
}

} // namespace

// Carries the position of an element, and takes the pointer for its whole box.
class LocationHelper::Wrapper : public Container {
public:
    explicit Wrapper(DisplayObject& element) : element(&element) {}

    void init() override
    {
        // Must come before the element moves to 0, 0, or its place would be lost.
        move(element->position());
        setFilters(element->filters());
        setAlpha(element->alpha());
        element->move(0, 0);
        add(element);
        // Added after the element, so that it lies on top and gets the pointer.
        add(cover_);
        drawCover();
    }

    // Measures the element and not the wrapper, because a selected wrapper also holds the handle,
    // which would count towards its width and height.
    Point size() const { return {element->width(), element->height()}; }
    Rect area() const { return {x(), y(), size().x, size().y}; }
    int depth() const { return parent() ? parent()->indexOf(this) : -1; }

    // Touches only a side that changes. Going from 40 x 0 to 50 x 0 sets the width and leaves the
    // height at 0.
    void resize(Point to)
    {
        // The element stays at least 1 pixel wide and high, or nobody could click it any more.
        if (to.x != size().x) element->setWidth(std::max(to.x, 1.0));
        if (to.y != size().y) element->setHeight(std::max(to.y, 1.0));
        drawCover();
    }

    const Ref<DisplayObject> element;
    // One of these is set when the tool has added the element.
    std::string construction;
    std::optional<CachedButtonSource> button;

private:
    void drawCover() { hitArea(cover_->graphics(), {0, 0, size().x, size().y}); }

    const Ref<Shape> cover_ = create<Shape>();
};

LocationHelper& LocationHelper::getInstance()
{
    return instance();
}

LocationHelper::LocationHelper() = default;

// Removes the text, as the stage outlives the game.
LocationHelper::~LocationHelper()
{
    if (text_) text_->removeFromParent();
}

void LocationHelper::set(Container& container, Container* clip)
{
    auto* stage = container.stage();
    if (!stage) {
        // The container itself raises this event, so it exists when the callback runs. The clip
        // may be gone by then, and set() gets null for it.
        container.once(ev::enterStage,
                       [&container, clip = Weak<Container>(clip)] { instance->set(container, clip.get()); });
        return;
    }
    if (clip) dissolve(*clip);
    // Taken after the clip is dissolved, so its children are included, and before wrapping, which
    // changes the container's list.
    const auto elements = container.children();

    // Done on the first call only. A second round of stage listeners would handle each key and
    // pointer event twice.
    if (!text_) {
        text_ = makePositionText();
        stage->add(text_);
        stage->on(ev::keyDown, this, &LocationHelper::keyPressed);
        stage->on(ev::pointerMove, this, &LocationHelper::pointerMoved);
        stage->on(ev::pointerUp, this, &LocationHelper::pointerReleased);
    }
    clearText();
    if (const auto before = std::exchange(selection_, nullptr)) before->setFilters({});
    container_ = &container;
    // The old steps and added elements belong to the earlier layout.
    undoList_.clear();
    added_.clear();
    drag_ = Drag::none;
    for (const auto& element : elements) wrap(*element);

    if (handle_) handle_->removeFromParent();
    handle_ = create<Container>();
    handle_->graphics().fill(0x000000, 0.4);
    handle_->graphics().circle(0, 0, 10);
    handle_->setHandCursor(true);
    handle_->on(ev::pointerDown, this, &LocationHelper::handlePressed);
    // Comes last, so that the menu's own items don't get wrapped.
    addLayoutMenu(container);
}

LocationHelper::Wrapper& LocationHelper::wrap(DisplayObject& element)
{
    const auto wrapper = create<Wrapper>(element);
    wrapper->on(ev::pointerDown, this, &LocationHelper::elementPressed);
    // Puts the wrapper on top. Since set() wraps the children in order, they keep their order: a b
    // c becomes b c A, then c A B, then A B C.
    container_->add(wrapper);
    return *wrapper;
}

// --- Added elements and their code ---

DisplayObject& LocationHelper::addElement(DisplayObject& element, std::string construction)
{
    // Refers to the wrapper and not to its slot in the vector, so it stays valid when added_
    // grows.
    Wrapper& wrapper = *added_.emplace_back(&wrap(element));
    wrapper.construction = std::move(construction);
    return wrapper;
}

void LocationHelper::addButton(DisplayObject& button, CachedButtonSource source)
{
    added_.emplace_back(&wrap(button))->button = std::move(source);
}

void LocationHelper::copyElements() const
{
    // Sorts a copy, as added_ stays in the order of adding. The entries must run from back to
    // front to give the same depths.
    auto backToFront = added_;
    sortBy(backToFront, asc(&Wrapper::depth));
    std::string code;
    for (const auto& wrapper : backToFront)
        if (!wrapper->button)
            code += (code.empty() ? "" : ",\n") + layoutCode::backgroundEntry(wrapper->construction, wrapper->area());
    copy(code.empty() ? " " : code);
}

void LocationHelper::copyButtons() const
{
    std::vector<CachedButtonSource> sources;
    // The position is filled in now, on a copy of the source, because the button may have moved
    // since it was added.
    for (const auto& wrapper : added_)
        if (const auto& source = wrapper->button) sources.emplace_back(*source).at = wrapper->position();
    copy(layoutCode::buttons(sources));
}

// --- The selection ---

void LocationHelper::select(Wrapper& wrapper)
{
    if (selection_) selection_->setFilters({});
    selection_ = &wrapper;
    wrapper.setFilters({selectionTint()});
    // Takes the handle out of the wrapper that had it and puts it above the cover, where it can be
    // pressed.
    wrapper.add(handle_);
    placeHandle();
}

void LocationHelper::placeHandle()
{
    // The handle's position inside the wrapper stands for the element's size, and pointerMoved
    // reads it back that way.
    handle_->move(whole(selection_->size()));
}

void LocationHelper::showText()
{
    const Rect area = selection_->area();
    text_->setText(shortClassName(*selection_->element) + " " + numberText(area.x) + ", " + numberText(area.y) + ", "
                   + numberText(area.width) + ", " + numberText(area.height) + " "
                   + std::to_string(selection_->depth()));
    text_->setWidth(text_->textWidth() + 10);
    text_->setHeight(text_->textHeight() + 4);
    // The text is a child of the stage, so the point is converted. A text 60 wide and 17 high
    // starts at -30, -34 from the wrapper's corner.
    text_->move(selection_->toStage({-text_->width() / 2, -2 * text_->height()}));
}

void LocationHelper::clearText()
{
    text_->setText("");
    text_->setWidth(0);
    text_->setHeight(0);
}

// --- The pointer ---

void LocationHelper::elementPressed(Event& event)
{
    event.stop();
    select(*cast<Wrapper>(event.currentTarget()));
    beginDrag(Drag::element, *selection_);
}

void LocationHelper::handlePressed(Event& event)
{
    // The handle is a child of the selected wrapper. Without this the press would go on to
    // elementPressed and turn the sizing into a move.
    event.stop();
    beginDrag(Drag::handle, *handle_);
}

void LocationHelper::beginDrag(Drag what, DisplayObject& dragged)
{
    drag_ = what;
    // Noted before anything moves; the release stores it as the undo step.
    dragStart_ = selection_->area();
    startDrag(&dragged);
    showText();
}

void LocationHelper::pointerMoved()
{
    if (drag_ == Drag::none) return;
    if (drag_ == Drag::element)
        selection_->move(whole(selection_->position()));
    else
        selection_->resize(whole(handle_->position()));
    showText();
}

// Runs for a release anywhere on the stage, as the dragged element may lie beneath another. A click is a step too.
void LocationHelper::pointerReleased()
{
    if (drag_ == Drag::none) return;
    stopDrag();
    pointerMoved(); // the release has put it under the pointer once more
    // Not earlier, because pointerMoved does nothing once this is none.
    drag_ = Drag::none;
    // Brings the handle back to the real corner: dragged to -20, it leaves a width of 1 and has to
    // return to 1.
    placeHandle();
    undoList_.push_back({selection_, dragStart_});
}

// --- The keys ---

void LocationHelper::keyPressed(KeyEvent& event)
{
    if (!selection_ || drag_ != Drag::none) return;
    // Comes before the test for a deleted selection, so that earlier steps can still be undone
    // after a deletion.
    if (event.code == key::f1 + 1) return undo();
    if (!selection_->parent()) return; // deleted
    switch (event.code) {
    case key::del:
        return deleteSelection();
    case key::comma:
        return changeDepth(-1);
    case key::fullStop:
        return changeDepth(1);
    case key::left:
        return nudge({-1, 0}, event);
    case key::up:
        return nudge({0, -1}, event);
    case key::right:
        return nudge({1, 0}, event);
    case key::down:
        return nudge({0, 1}, event);
    default:
        return;
    }
}

void LocationHelper::nudge(Point direction, const KeyEvent& event)
{
    // Stored before the change, one step for each key event.
    undoList_.push_back({selection_, selection_->area()});
    if (event.keys.ctrl && event.keys.shift) {
        selection_->resize(selection_->size() + direction);
        placeHandle();
    } else {
        const double pixels = event.keys.shift ? 20 : event.keys.ctrl ? 5 : 1;
        selection_->move(selection_->position() + direction * pixels);
    }
    showText();
}

void LocationHelper::changeDepth(int by)
{
    // Stores no step, so undo doesn't bring back a depth.
    selection_->parent()->setIndex(selection_.get(), selection_->depth() + by);
    showText();
}

void LocationHelper::deleteSelection()
{
    // Nothing is erased for an element the container had from the start, and such an element
    // stays.
    if (std::erase(added_, selection_) == 0) return;
    selection_->element->removeFromParent();
    selection_->removeFromParent();
    undo(); // of the click that has selected it
}

void LocationHelper::undo()
{
    if (undoList_.empty()) return;
    const auto [wrapper, before] = undoList_.back();
    undoList_.pop_back();
    // The wrapper has been deleted or its panel has left the stage. The step is used up all the
    // same.
    if (!wrapper->stage()) return clearText();
    wrapper->move(before.x, before.y);
    wrapper->resize({before.width, before.height});
    // Selects after the resize, so that the handle lands on the restored corner.
    select(*wrapper);
    showText();
}
