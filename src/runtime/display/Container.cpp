#include "runtime/display/Container.h"

#include "runtime/base/Error.h"
#include "runtime/display/Stage.h"
#include "runtime/event/types.h"
#include "runtime/host/errors.h"

#include <algorithm>

namespace rt {

Container::Container() = default;

Container::~Container()
{
    for (const auto& child : children_) {
        child->parent_ = nullptr;
        forgetStage(*child);
    }
}

void Container::add(DisplayObject* child)
{
    insert(child, count());
}

void Container::addAt(DisplayObject* child, int index)
{
    insert(child, index);
}

void Container::insert(DisplayObject* child, int index)
{
    if (!child) return;
    if (child->contains(this)) throw Error("an object can't be added into itself");
    if (child->parent_ == this) {
        reorder(indexOf(child), index);
        return;
    }

    // When the child leaves its old parent, listeners may drop the last reference to this container.
    const Ref<Container> self(this);
    const Ref<DisplayObject> held(child);
    child->removeFromParent();
    // A listener may have put the child somewhere else by now, or put this container into the child.
    if (child->parent_ || child->contains(this)) return;
    children_.insert(children_.begin() + std::clamp(index, 0, count()), held);
    child->parent_ = this;
    child->placeChanged();
    // A container that is about to enter the stage tells its children itself. One that has just left it tells them
    // nothing.
    if (stage() && (toldOfStage_ || asStage())) tell(child, ev::enterStage);
}

void Container::reorder(int from, int to)
{
    to = std::clamp(to, 0, count() - 1);
    if (from == to) return;
    const auto begin = children_.begin();
    if (from < to)
        std::rotate(begin + from, begin + from + 1, begin + to + 1);
    else
        std::rotate(begin + to, begin + from, begin + from + 1);
    children_[static_cast<size_t>(to)]->placeChanged();
}

void Container::remove(DisplayObject* child)
{
    take(child);
}

Ref<DisplayObject> Container::removeAt(int index)
{
    const Ref<DisplayObject> held(child(index));
    take(held.get());
    return held;
}

void Container::removeAll()
{
    const Ref<Container> self(this);
    // Each child is removed once only, as a listener may bring its object back for ever.
    const auto all = children_;
    for (auto child = all.rbegin(); child != all.rend(); ++child) {
        if ((*child)->parent_ == this) remove(*child);
        take(child->get()); // a widget that keeps some of its children loses them too
    }
}

void Container::take(DisplayObject* child)
{
    if (!child || child->parent_ != this) return;
    const Ref<Container> self(this);
    const Ref<DisplayObject> held(child);
    if (auto* stage = this->stage()) {
        stage->input().leaving(*child);
        tell(child, ev::leaveStage);
        if (child->parent_ != this || child->toldOfStage_) return; // removed already, or brought back
        stage->input().leaving(*child);                            // it may have got the focus again
        if (child->parent_ != this) return;
    }
    children_.erase(children_.begin() + indexOf(child));
    child->parent_ = nullptr;
    child->placeChanged();
    rise(child->placeStamp_);
}

void Container::tell(DisplayObject* top, EventType type)
{
    const bool enters = type == ev::enterStage;
    const auto* parent = top->parent_;
    std::vector<Ref<DisplayObject>> all{Ref<DisplayObject>(top)};
    for (size_t i = 0; i < all.size(); ++i) {
        // Whoever has moved the whole subtree meanwhile has told it, too.
        if (top->parent_ != parent || !top->stage() || (i > 0 && top->toldOfStage_ != enters)) return;
        const auto object = all[i];
        if (!top->contains(object.get())) continue;
        if (object->toldOfStage_ != enters) {
            object->toldOfStage_ = enters;
            guarded([&] { object->emit(type); });
        }
        // The children are added only now, as the listeners above may have added some.
        if (const auto* container = cast<Container>(object))
            all.insert(all.end(), container->children_.begin(), container->children_.end());
    }
}

void Container::forgetStage(DisplayObject& top)
{
    if (!std::exchange(top.toldOfStage_, false)) return;
    if (const auto* container = cast<Container>(&top))
        for (const auto& child : container->children_) forgetStage(*child);
}

DisplayObject* Container::child(int index) const
{
    return index >= 0 && index < count() ? children_[static_cast<size_t>(index)].get() : nullptr;
}

DisplayObject* Container::childByName(std::string_view name) const
{
    const auto it =
        std::find_if(children_.begin(), children_.end(), [&](const auto& child) { return child->name() == name; });
    return it == children_.end() ? nullptr : it->get();
}

int Container::indexOf(const DisplayObject* child) const
{
    if (!child || child->parent_ != this) return -1;
    return static_cast<int>(std::find(children_.begin(), children_.end(), child) - children_.begin());
}

void Container::setIndex(DisplayObject* child, int index)
{
    if (const int at = indexOf(child); at >= 0) reorder(at, index);
}

void Container::swap(DisplayObject* a, DisplayObject* b)
{
    const int first = indexOf(a);
    const int second = indexOf(b);
    if (first < 0 || second < 0 || first == second) return;
    std::swap(children_[static_cast<size_t>(first)], children_[static_cast<size_t>(second)]);
    a->placeChanged();
    b->placeChanged();
}

Graphics& Container::graphics()
{
    if (!graphics_) graphics_ = std::make_unique<Graphics>([this] { contentChanged(); });
    return *graphics_;
}

void Container::paint(Painter& painter)
{
    if (graphics_) graphics_->paint(painter);
}

Rect Container::ownBounds() const
{
    return graphics_ ? graphics_->bounds() : Rect{};
}

void Container::fillArea(cairo_t* context) const
{
    if (graphics_) graphics_->fillArea(context);
}

bool Container::fillsBounds() const
{
    return !graphics_ || graphics_->isBox();
}

bool Container::ownAreaHolds(Point point) const
{
    return graphics_ && graphics_->holds(point);
}

Rect Container::boundsThrough(const Matrix& matrix) const
{
    if (const auto clip = window()) return matrix.apply(*clip);

    const auto united = [this](const Matrix& matrix) {
        const Rect own = ownBounds();
        Rect all = own.empty() ? Rect{} : matrix.apply(own);
        for (const auto& child : children_)
            all = all.united(child->boundsThrough(child->matrixToParent().then(matrix)));
        return all;
    };
    // On a turned container, a rectangle around the whole content would be larger than the turned content needs.
    if (matrix.b != 0 || matrix.c != 0) return united(matrix);
    if (boundsStamp_ != contentStamp()) {
        bounds_ = united({});
        boundsStamp_ = contentStamp();
    }
    return bounds_.empty() ? Rect{} : matrix.apply(bounds_);
}

Shape::Shape() : graphics_([this] { contentChanged(); }) {}

void Shape::paint(Painter& painter)
{
    graphics_.paint(painter);
}

Rect Shape::ownBounds() const
{
    return graphics_.bounds();
}

void Shape::fillArea(cairo_t* context) const
{
    graphics_.fillArea(context);
}

bool Shape::fillsBounds() const
{
    return graphics_.isBox();
}

bool Shape::ownAreaHolds(Point point) const
{
    return graphics_.holds(point);
}

} // namespace rt
