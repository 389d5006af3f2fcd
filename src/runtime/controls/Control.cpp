/*
 * Keeps the looks and the marks from which controls are drawn. invalidate() records what has
 * changed, and ask() queues the control once for the frame's pass; pass() then calls draw() by way
 * of drawMarked(), and the base's draw() clears the marks. Off the stage a control waits for
 * enterStage instead of queueing. Styles are looked up in the control's own table first, then
 * along its chain of classes. A registry of live controls lets a changed class mark those built on
 * it.
 */
#include "runtime/controls/Control.h"

#include "runtime/base/lists.h"
#include "runtime/event/types.h"
#include "runtime/host/errors.h"
#include "runtime/host/loop.h"
#include "runtime/text/TextField.h"

#include <algorithm>
#include <unordered_set>

namespace rt {

namespace {

std::unordered_set<Control*>& registry()
{
    // Never deleted, so that a control destroyed while the program exits can still take itself
    // out.
    static auto& live = *new std::unordered_set<Control*>;
    return live;
}

// The controls that are to be drawn in the next pass.
std::vector<Weak<Control>>& asking()
{
    static auto& list = *new std::vector<Weak<Control>>;
    return list;
}

const Style* findIn(const Styles& styles, std::string_view name)
{
    const auto it = styles.find(name);
    return it == styles.end() ? nullptr : &it->second;
}

} // namespace

// --- Looks ---

void ControlClass::set(std::string_view name, Style style)
{
    set_.insert_or_assign(std::string(name), std::move(style));
    for (auto* control : registry())
        if (control->styleClass().isBuiltOn(*this)) control->invalidate("styles");
}

const Style* ControlClass::find(std::string_view name) const
{
    // Values given by set() are searched along the whole chain before any definition. So a value
    // set on a base class beats a definition of the same name in a class derived from it.
    for (const auto* type = this; type; type = type->base_)
        if (const auto* style = findIn(type->set_, name)) return style;
    for (const auto* type = this; type; type = type->base_)
        if (const auto* style = findIn(type->definition_, name)) return style;
    return nullptr;
}

bool ControlClass::isBuiltOn(const ControlClass& other) const
{
    const auto* type = this;
    while (type && type != &other) type = type->base_;
    return type != nullptr;
}

ControlClass& Control::classStyles()
{
    static ControlClass styles(nullptr, {{"textFormat", TextFormat{.size = 12, .color = 0xE8E8E8}},
                                         {"disabledTextFormat", TextFormat{.size = 12, .color = 0x8C8C8C}},
                                         {"textPadding", 2}});
    return styles;
}

const Style* Control::findStyle(std::string_view name) const
{
    const auto* own = findIn(styles_, name);
    return own ? own : styleClass().find(name);
}

Style Control::style(std::string_view name) const
{
    const auto* found = findStyle(name);
    return found ? *found : Style();
}

void Control::setStyle(std::string_view name, Style style)
{
    const auto* own = findIn(styles_, name);
    // Only the control's own value is compared. A value equal to the class's is stored all the
    // same, and holds when the class changes later.
    if (own && *own == style) return;
    styles_.insert_or_assign(std::string(name), std::move(style));
    invalidate("styles");
}

void Control::clearStyle(std::string_view name)
{
    const auto it = styles_.find(name);
    if (it == styles_.end()) return;
    styles_.erase(it);
    invalidate("styles");
}

void Control::leaveRegistry()
{
    // Stops only the marking by ControlClass::set(). Lookups still go to the class, so a draw for
    // another reason takes up its new looks.
    registry().erase(this);
}

// --- Control ---

Control::Control()
{
    registry().insert(this);
}

Control::~Control()
{
    leaveRegistry();
}

void Control::init()
{
    configUI();
    invalidate();
}

void Control::move(double x, double y)
{
    setX(std::round(x));
    setY(std::round(y));
}

void Control::setSize(double width, double height)
{
    if (width == width_ && height == height_) return;
    width_ = width;
    height_ = height;
    placeChanged();
    invalidate("size");
}

Rect Control::boundsThrough(const Matrix& matrix) const
{
    // The children don't count here: without a window, the size given by setSize() is the area.
    const Rect area = window().value_or(Rect{0, 0, width_, height_});
    return area.empty() ? Rect{} : matrix.apply(area);
}

void Control::setEnabled(bool enabled)
{
    if (enabled == enabled_) return;
    enabled_ = enabled;
    invalidate("state");
}

// --- Passes ---

void Control::invalidate(std::string_view kind, bool ask)
{
    if (!holds(marks_, kind)) marks_.emplace_back(kind);
    if (ask) this->ask();
}

bool Control::isInvalid(std::string_view kind) const
{
    return std::any_of(marks_.begin(), marks_.end(), [&](const auto& mark) { return mark == kind || mark == "all"; });
}

void Control::draw()
{
    dropMarks();
}

void Control::drawLine(TextField& field, double left, double right)
{
    const auto format = style(enabled_ ? "textFormat" : "disabledTextFormat").format();
    const double padding = style("textPadding").number();
    field.setDefaultFormat(format);
    field.applyFormat(format);
    field.setX(left + padding);
    field.setWidth(std::max(0.0, right - left - 2 * padding));
    // A text 15 high gives a field 19 high; in a control 22 high it lies at floor(1.5) = 1.
    field.setHeight(field.textHeight() + 4);
    field.setY(std::floor((height_ - field.height()) / 2));
}

void Control::ask()
{
    if (asked_) return;
    if (!stage()) return on(ev::enterStage, this, &Control::ask);
    off(ev::enterStage, this, &Control::ask);
    loop::hang(loop::Step::controls, pass);
    asked_ = true;
    asking().emplace_back(this);
}

void Control::drawMarked()
{
    // Reset before draw(), so that a change made while drawing can queue the control again.
    asked_ = false;
    // drawNow() may have drawn the control since it was queued.
    if (marks_.empty()) return;
    if (stage())
        draw();
    else
        ask();
}

// Draws the marked controls. Those that are marked meanwhile get another round, up to 8 rounds; the rest waits for the
// next frame.
void Control::pass()
{
    for (int round = 0; round < 8 && !asking().empty(); ++round) {
        const auto now = std::exchange(asking(), {});
        for (const auto& control : now)
            if (const auto held = control.lock()) guarded([&] { held->drawMarked(); });
    }
}

} // namespace rt
