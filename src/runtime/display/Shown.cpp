/*
 * Finds out which parts of a picture have changed by comparing a tree of records with the display
 * objects. An update walks from the top object down through its children, narrowing the clip on
 * the way, and unites their areas on the way back. Stamps and matrices tell whether a branch can
 * be skipped. Old areas go to the Damage before a record is overwritten, new ones after it.
 */
#include "runtime/display/Shown.h"

#include "runtime/display/Container.h"

#include <algorithm>
#include <limits>
#include <unordered_map>

namespace rt {

namespace {

bool showsAnything(const DisplayObject& object)
{
    return object.visible() && object.alpha() > 0 && !object.masked();
}

// Returns the area with one pixel more on each side, as drawings and groups are moved to the nearest whole pixel.
Rect roomFor(const Rect& area)
{
    // An empty area must stay empty, or growing it would make something out of nothing.
    return area.empty() ? Rect{} : area.grown(1, 1).wholePixels();
}

// Whether something in the container erases parts of the container's picture. What erases only inside a layer of its
// own doesn't count.
bool holdsEraser(const DisplayObject& object)
{
    const auto* container = cast<const Container>(&object);
    if (!container) return false;
    const auto& children = container->children();
    return std::any_of(children.begin(), children.end(), [](const auto& child) {
        if (!showsAnything(*child)) return false;
        return child->blend() == BlendMode::erase || (child->blend() != BlendMode::layer && holdsEraser(*child));
    });
}

bool isErased(const DisplayObject& object)
{
    return object.blend() == BlendMode::layer && holdsEraser(object);
}

double sizeOf(const Rect& area)
{
    return area.width * area.height;
}

} // namespace

// Unites rectangles when one around both is no larger than the two together. Two 10x10 squares
// side by side make 200 of 200 and are united; with a gap of 10 they would make 300 and stay
// apart. The kept areas may still overlap.
void Damage::add(const Rect& area)
{
    constexpr size_t most = 16;

    if (area.empty()) return;
    Rect grown = area;
    for (size_t i = 0; i < areas_.size();) {
        const Rect both = areas_[i].united(grown);
        if (sizeOf(both) > sizeOf(areas_[i]) + sizeOf(grown)) {
            ++i;
            continue;
        }
        grown = both;
        areas_.erase(areas_.begin() + static_cast<ptrdiff_t>(i));
        // The grown area may now absorb rectangles that were passed over before, so the search
        // starts again. It ends because each union removes one.
        i = 0;
    }
    areas_.push_back(grown);
    if (areas_.size() <= most) return;

    // There is one area too many, so the new one is united with the area that grows least by it.
    areas_.pop_back();
    Rect* best = nullptr;
    double least = std::numeric_limits<double>::infinity();
    for (auto& other : areas_) {
        const double growth = sizeOf(other.united(grown)) - sizeOf(other);
        if (growth >= least) continue;
        least = growth;
        best = &other;
    }
    *best = best->united(grown);
}

// Goes through the visible children, whatever their alpha, and cuts the result with the window
// last, so that the window also limits the children.
Rect maskArea(const DisplayObject& mask, const Matrix& matrix)
{
    const Rect own = mask.ownBounds();
    Rect area = own.empty() ? Rect{} : matrix.apply(own);
    if (const auto* container = cast<const Container>(&mask))
        for (const auto& child : container->children())
            if (child->visible()) area = area.united(maskArea(*child, child->matrixToParent().then(matrix)));
    const auto window = mask.window();
    return window ? area.intersection(matrix.apply(*window)) : area;
}

Matrix maskToMasked(const DisplayObject& mask, const DisplayObject& masked)
{
    const auto* parent = masked.parent();
    // With a common parent, one step up and one down is enough: a mask at x 30 over an object at x
    // 10 begins at 20 in that object's coordinates.
    if (mask.parent() == parent || !mask.parent()) return mask.matrixToParent().then(masked.matrixToParent().inverse());
    return mask.stageMatrix().then(masked.stageMatrix().inverse());
}

// A new matrix isn't reported as damage to the top object's own drawing, so the matrix should stay
// the same between calls that pass `damage`.
void Shown::updateTop(DisplayObject& top, const Matrix& newMatrix, const Rect& clip, Damage* damage)
{
    object = &top;
    matrix = newMatrix;
    erased = isErased(top);
    updateContent(throughWindow(clip), damage);
    area = throughWindow(content);
}

void Shown::update(DisplayObject& now, const Matrix& parentMatrix, const Rect& clip, Damage* damage)
{
    const auto damaged = [&] {
        if (damage) damage->add(area.intersection(clip));
    };
    if (!showsAnything(now)) {
        damaged();
        *this = {};
        // The object is noted again after the reset, so that the parent still finds its children
        // in the same order. The empty area adds no damage while the object stays hidden.
        object = &now;
        return;
    }

    const Matrix newMatrix = now.matrixToParent().then(parentMatrix);
    // The new matrix includes those of all ancestors, so a move further up counts as well.
    const bool moved =
        object != &now || placeStamp != now.placeStamp() || maskStamp != now.maskStamp() || !(matrix == newMatrix);
    // This skips the whole branch, so the content stamp has to change with everything that changes
    // below the object.
    if (!moved && contentStamp == now.contentStamp()) return;

    const bool wasErased = std::exchange(erased, isErased(now));
    // A filter carries a change to places around the object, so all of it counts as changed.
    const bool whole = moved || now.filtered() || erased != wasErased;
    // `area` still holds the old place here. The new place is added at the end, and between them
    // the children get no damage list, as both areas already cover them.
    if (whole) damaged();
    object = &now;
    placeStamp = now.placeStamp();
    maskStamp = now.maskStamp();
    matrix = newMatrix;
    // Window and mask are looked up through `object` and `matrix`, which therefore must be set by
    // now.
    updateContent(throughMask(throughWindow(clip)), whole ? nullptr : damage);
    area = throughMask(throughWindow(content));
    if (whole) damaged();
}

Rect Shown::throughWindow(const Rect& part) const
{
    const auto window = object->window();
    return window ? part.intersection(roomFor(matrix.apply(*window))) : part;
}

Rect Shown::throughMask(const Rect& part) const
{
    const auto* mask = object->mask();
    return mask ? part.intersection(roomFor(maskArea(*mask, maskToMasked(*mask, *object).then(matrix)))) : part;
}

void Shown::updateContent(const Rect& clip, Damage* damage)
{
    contentStamp = object->contentStamp();
    const bool redrawn = drawingStamp != object->drawingStamp();
    // The old drawing has to be reported before `drawing` is replaced, or its remains would stay
    // in the picture.
    if (redrawn && damage) damage->add(drawing.intersection(clip));
    drawingStamp = object->drawingStamp();
    drawing = roomFor(matrix.apply(object->ownBounds()));
    if (redrawn && damage) damage->add(drawing.intersection(clip));

    updateChildren(clip, damage);
    content = drawing;
    for (const auto& child : children) content = content.united(child.area);
    // The two lengths are the pixels per unit along each axis, whatever the rotation: a quarter
    // turn at scale 2 has a = 0 and b = 2, which gives 2.
    if (object->filtered() && !content.empty())
        content = filterArea(content, object->filters(), std::hypot(matrix.a, matrix.b), std::hypot(matrix.c, matrix.d))
                      .wholePixels();
}

void Shown::updateChildren(const Rect& clip, Damage* damage)
{
    const auto* container = cast<Container>(object);
    // A new object may stand at the address of a container that is gone.
    if (!container) return children.clear();
    const auto& now = container->children();

    const bool sameOrder = std::equal(children.begin(), children.end(), now.begin(), now.end(),
                                      [](const Shown& was, const auto& child) { return was.object == child.get(); });
    // Records follow their objects into the new order, so children that stayed keep their history.
    // A new child gets an empty record, which its update treats as moved.
    if (!sameOrder) {
        std::unordered_map<const DisplayObject*, Shown> before;
        for (auto& child : children) before.emplace(child.object, std::move(child));
        children.clear();
        children.reserve(now.size());
        for (const auto& child : now) {
            const auto found = before.extract(child.get());
            children.push_back(found ? std::move(found.mapped()) : Shown{});
        }
        // Extracting took out every child that is still there, so what remains in the map has left
        // the container.
        if (damage)
            for (const auto& [gone, shown] : before) damage->add(shown.area.intersection(clip));
    }
    for (size_t i = 0; i < now.size(); ++i) children[i].update(*now[i], matrix, clip, damage);
}

} // namespace rt
