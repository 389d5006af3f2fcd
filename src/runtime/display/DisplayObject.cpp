/*
 * Keeps where a display object lies and how it looks, and records changes as stamps that travel up
 * the tree and across masks. Setters store a value and then raise a stamp, which tells the parents
 * that what they made from the object is out of date. Coordinates are converted by chaining
 * matrixToParent() up to the top and, for another space, back down through an inverse. Rare
 * properties lie in Extras, made when first needed, so getters fall back to defaults without it.
 * The masked objects share one list, which followMasks() walks to catch moves that rise() doesn't
 * carry to them.
 */
#include "runtime/display/DisplayObject.h"

#include "runtime/base/Value.h"
#include "runtime/display/Container.h"
#include "runtime/display/Painter.h"
#include "runtime/display/Stage.h"
#include "runtime/display/frames.h"

#include <array>
#include <numbers>

namespace rt {

namespace {

// Counting starts at 1, which leaves 0 to mean "none", as in maskStamp(). All objects share the
// counter, so stamps of different objects can be compared.
uint64_t nextStamp()
{
    static uint64_t last = 0;
    return ++last;
}

// blendMode() uses the enum's value as an index here, so the order must stay that of BlendMode.
constexpr std::array<std::pair<std::string_view, BlendMode>, 8> blendNames{{
    {"normal", BlendMode::normal},
    {"add", BlendMode::add},
    {"layer", BlendMode::layer},
    {"erase", BlendMode::erase},
    {"multiply", BlendMode::multiply},
    {"screen", BlendMode::screen},
    {"darken", BlendMode::darken},
    {"lighten", BlendMode::lighten},
}};

// Not-a-number differs even from itself, so setPlace() would see a change at every call.
// Infinities pass unchanged.
double orZero(double number)
{
    return std::isnan(number) ? 0 : number;
}

std::vector<DisplayObject*>& maskedObjects()
{
    // The list is never freed, so objects destroyed while the program exits can still take
    // themselves off it.
    static auto& list = *new std::vector<DisplayObject*>;
    return list;
}

} // namespace

// Defined here because the header only declares KeptPicture, and destroying the unique_ptr needs
// the whole type.
DisplayObject::Extras::Extras() = default;
DisplayObject::Extras::~Extras() = default;

DisplayObject::DisplayObject() : contentStamp_(nextStamp()), placeStamp_(contentStamp_), drawingStamp_(contentStamp_) {}

DisplayObject::~DisplayObject()
{
    // Takes this object off maskedObjects(), which holds bare pointers, and clears the mask's
    // pointer back to it.
    setMask(nullptr);
    frames::listen(*this, false);
}

DisplayObject::Extras& DisplayObject::extras()
{
    if (!extras_) extras_ = std::make_unique<Extras>();
    return *extras_;
}

void DisplayObject::listening(EventType type, bool any)
{
    if (type == ev::frame) frames::listen(*this, any);
}

Dispatcher* DisplayObject::eventParent() const
{
    return parent_;
}

// --- Changes ---

void DisplayObject::rise(uint64_t stamp)
{
    // An object that has this stamp already has passed it on to its parents.
    for (DisplayObject* object = this; object && object->contentStamp_ != stamp; object = object->parent_) {
        // The stamp must be set before going on to the masked object. If a mask holds the object
        // that it masks, the climb from there comes back to the mask, and only the equal stamp
        // ends it.
        object->contentStamp_ = stamp;
        if (auto* shown = object->masked()) shown->rise(stamp);
    }
}

void DisplayObject::contentChanged()
{
    drawingStamp_ = nextStamp();
    rise(drawingStamp_);
}

void DisplayObject::placeChanged()
{
    placeStamp_ = nextStamp();
    if (auto* shown = masked()) shown->rise(placeStamp_);
    if (parent_) parent_->rise(placeStamp_);
}

void DisplayObject::setPlace(double& field, double value)
{
    value = orZero(value);
    if (field == value) return;
    field = value;
    placeChanged();
}

// --- Place ---

void DisplayObject::setX(double x)
{
    setPlace(x_, x);
}

void DisplayObject::setY(double y)
{
    setPlace(y_, y);
}

void DisplayObject::move(double x, double y)
{
    // Goes through the virtual setters, so a widget that overrides only those still sees the move.
    setX(x);
    setY(y);
}

void DisplayObject::setScaleX(double scale)
{
    setPlace(scaleX_, scale);
}

void DisplayObject::setScaleY(double scale)
{
    setPlace(scaleY_, scale);
}

void DisplayObject::setRotation(double degrees)
{
    setPlace(rotation_, degrees);
}

void DisplayObject::setAlpha(double alpha)
{
    setPlace(alpha_, alpha);
}

void DisplayObject::setVisible(bool visible)
{
    if (visible_ == visible) return;
    visible_ = visible;
    placeChanged();
}

Matrix DisplayObject::matrix() const
{
    const double skew = extras_ ? extras_->skew : 0;
    Matrix matrix = Matrix::placing(x_, y_, scaleX_, scaleY_, rotation_);
    // Only the y axis turns by the skew; a and b keep the plain rotation. With rotation 0, skew 45
    // and scaleY 1, c is about −0.707 and d about 0.707.
    if (skew != 0) {
        const double angle = (rotation_ + skew) * std::numbers::pi / 180;
        matrix.c = -std::sin(angle) * scaleY_;
        matrix.d = std::cos(angle) * scaleY_;
    }
    return matrix;
}

// Splits the matrix into the fields from which matrix() builds it again. They are written
// directly, without the virtual setters, so a single stamp covers them all.
void DisplayObject::setMatrix(const Matrix& matrix)
{
    const Matrix m{orZero(matrix.a), orZero(matrix.b),  orZero(matrix.c),
                   orZero(matrix.d), orZero(matrix.tx), orZero(matrix.ty)};
    constexpr double degrees = 180 / std::numbers::pi;
    double skew = 0;
    x_ = m.tx;
    y_ = m.ty;
    // Without a turn, the scales keep their own signs. A matrix with a = −1 and d = 1 gives scaleX
    // −1 and rotation 0; the other branch would give scaleY −1 and rotation 180.
    if (m.b == 0 && m.c == 0) {
        scaleX_ = m.a;
        scaleY_ = m.d;
        rotation_ = 0;
    } else {
        scaleX_ = std::hypot(m.a, m.b);
        scaleY_ = std::copysign(std::hypot(m.c, m.d), m.determinant());
        rotation_ = std::atan2(m.b, m.a) * degrees;
        // A negative scaleY already turns the y axis round, so half a turn is added to make up for
        // it. For a = 1, b = 0, c = −1, d = 1, scaleY is about 1.414, the rotation 0 and the skew
        // 45.
        const double across = std::atan2(-m.c, m.d) * degrees + (scaleY_ < 0 ? 180 : 0);
        skew = std::remainder(across - rotation_, 360);
        if (std::abs(skew) <= 1e-9) skew = 0;
    }
    // Existing Extras are written even when the skew is 0, or an earlier skew would stay.
    if (extras_ || skew != 0) extras().skew = skew;
    placeChanged();
}

ColorTransform DisplayObject::colorTransform() const
{
    ColorTransform color = extras_ ? extras_->colorTransform : ColorTransform{};
    // setAlpha() writes only alpha_, so the alpha kept in Extras may be out of date.
    color.alpha = alpha_;
    return color;
}

void DisplayObject::setColorTransform(const ColorTransform& transform)
{
    // A transform with nothing but alpha needs no Extras, but existing ones must lose their
    // earlier colours.
    if (extras_ || !transform.onlyAlpha()) extras().colorTransform = transform;
    alpha_ = orZero(transform.alpha);
    placeChanged();
}

void DisplayObject::setTransform(const Transform& transform)
{
    setMatrix(transform.matrix);
    setColorTransform(transform.colorTransform);
}

Matrix DisplayObject::matrixToParent() const
{
    if (!extras_ || !extras_->window) return matrix();
    // Moves the window's corner to the origin before anything else: with a window at (10, 20),
    // that content point lands at the object's x and y.
    return Matrix::moving(-extras_->window->x, -extras_->window->y).then(matrix());
}

Matrix DisplayObject::stageMatrix() const
{
    Matrix matrix = matrixToParent();
    for (const DisplayObject* above = parent_; above; above = above->parent_)
        matrix = matrix.then(above->matrixToParent());
    return matrix;
}

Point DisplayObject::pointer() const
{
    auto* stage = Stage::current();
    return fromStage(stage ? stage->input().pointer() : Point{});
}

// --- Size ---

Rect DisplayObject::boundsThrough(const Matrix& matrix) const
{
    if (const auto clip = window()) return matrix.apply(*clip);
    const Rect own = ownBounds();
    return own.empty() ? Rect{} : matrix.apply(own);
}

Rect DisplayObject::bounds(const DisplayObject* space) const
{
    if (!space || space == this) return boundsThrough({});
    if (space == parent_) return boundsThrough(matrixToParent());
    // Goes up to the top and down again, so both objects must be in the same tree for a meaningful
    // result.
    return boundsThrough(stageMatrix().then(space->stageMatrix().inverse()));
}

double DisplayObject::width() const
{
    return boundsThrough(matrixToParent()).width;
}

double DisplayObject::height() const
{
    return boundsThrough(matrixToParent()).height;
}

void DisplayObject::setWidth(double width)
{
    const double unscaled = boundsThrough({}).width;
    // Measured against the unscaled width, so an object scaled to 0 can get a width again. Content
    // 50 wide with scaleX −1, set to 100, gets scaleX −2.
    if (unscaled > 0 && !std::isnan(width)) setScaleX(std::copysign(width / unscaled, scaleX()));
}

void DisplayObject::setHeight(double height)
{
    const double unscaled = boundsThrough({}).height;
    if (unscaled > 0 && !std::isnan(height)) setScaleY(std::copysign(height / unscaled, scaleY()));
}

// --- Looks ---

Filters DisplayObject::filters() const
{
    return extras_ ? extras_->filters : Filters{};
}

void DisplayObject::setFilters(Filters filters)
{
    if (!extras_ && filters.empty()) return;
    if (extras().filters == filters) return;
    extras().filters = std::move(filters);
    // placeChanged() leaves the object's own contentStamp() alone, so the kept picture is dropped
    // by hand.
    extras().picture = nullptr;
    placeChanged();
}

BlendMode DisplayObject::blend() const
{
    return extras_ ? extras_->blend : BlendMode::normal;
}

std::string DisplayObject::blendMode() const
{
    return std::string(blendNames[static_cast<size_t>(blend())].first);
}

void DisplayObject::setBlendMode(std::string_view name)
{
    for (const auto& [known, mode] : blendNames) {
        if (known != name || mode == blend()) continue;
        extras().blend = mode;
        placeChanged();
    }
}

DisplayObject* DisplayObject::mask() const
{
    return extras_ ? extras_->mask.get() : nullptr;
}

DisplayObject* DisplayObject::masked() const
{
    return extras_ ? extras_->masked : nullptr;
}

void DisplayObject::setMask(DisplayObject* mask)
{
    if (mask == this) mask = nullptr;
    if (mask == this->mask()) return;
    if (const auto old = extras().mask) {
        old->extras().masked = nullptr;
        old->placeChanged();
        std::erase(maskedObjects(), this);
    }
    if (mask) {
        // The other object must let go before the new link is set, as its setMask(nullptr) clears
        // the mask's masked pointer.
        if (auto* other = mask->masked()) other->setMask(nullptr);
        mask->extras().masked = this;
        maskedObjects().push_back(this);
    }
    extras().mask = mask;
    placeChanged();
    // The mask is no longer drawn by itself, so its own parents must change too.
    if (mask) mask->placeChanged();
}

uint64_t DisplayObject::maskStamp() const
{
    const auto* mask = this->mask();
    if (!mask) return 0;
    uint64_t stamp = std::max(mask->contentStamp_, mask->placeStamp_);
    if (!mask->parent_) return stamp;
    // Both climbs stop below the first shared ancestor, since moving that moves both alike. With
    // the mask in A, the object in B, and both A and B in C, the places of A and B count, but not
    // that of C.
    for (const auto* above = mask->parent_; above && !above->contains(this); above = above->parent_)
        stamp = std::max(stamp, above->placeStamp_);
    for (const auto* above = parent_; above && !above->contains(mask); above = above->parent_)
        stamp = std::max(stamp, above->placeStamp_);
    return stamp;
}

void DisplayObject::followMasks()
{
    // Must run before stamps are compared, as moving a mask's ancestor doesn't stamp the masked
    // object. If the ancestor got 12 and the object has 9, it rises to a newer stamp, and the next
    // call finds nothing to do.
    for (auto* object : maskedObjects())
        if (object->maskStamp() > object->contentStamp_) object->rise(nextStamp());
}

std::optional<Rect> DisplayObject::window() const
{
    return extras_ ? extras_->window : std::nullopt;
}

void DisplayObject::setWindow(std::optional<Rect> window)
{
    if (window == this->window()) return;
    extras().window = window;
    // The object's own drawing stays as it is; only its cut and its shift in the parent change.
    placeChanged();
}

bool DisplayObject::cached() const
{
    return extras_ && extras_->cached;
}

void DisplayObject::setCached(bool cached)
{
    if (cached == this->cached()) return;
    extras().cached = cached;
    placeChanged();
}

KeptPicture& DisplayObject::groupPicture()
{
    // Made at first use. setFilters() destroys it, so the reference mustn't be kept across that
    // call.
    auto& picture = extras().picture;
    if (!picture) picture = std::make_unique<KeptPicture>();
    return *picture;
}

void DisplayObject::fillArea(cairo_t* context) const
{
    const Rect own = ownBounds();
    // An override that fills less than this rectangle must make fillsBounds() return false.
    cairo_rectangle(context, own.x, own.y, own.width, own.height);
    cairo_fill(context);
}

// --- Tree ---

Stage* DisplayObject::stage() const
{
    const DisplayObject* top = this;
    while (top->parent_) top = top->parent_;
    return top->asStage();
}

void DisplayObject::removeFromParent()
{
    // The parent gives up its reference and listeners may run, so a caller that still needs the
    // object must hold a Ref, as Container::insert() does.
    if (parent_) parent_->remove(this);
}

bool DisplayObject::contains(const DisplayObject* object) const
{
    while (object && object != this) object = object->parent_;
    return object != nullptr;
}

Value DisplayObject::property(std::string_view name) const
{
    // Reads through the getters, so overrides in widgets count. An unknown name gives a default
    // Value.
    if (name == "x") return x();
    if (name == "y") return y();
    if (name == "width") return width();
    if (name == "height") return height();
    if (name == "scaleX") return scaleX();
    if (name == "scaleY") return scaleY();
    if (name == "rotation") return rotation();
    if (name == "alpha") return alpha();
    if (name == "visible") return visible();
    if (name == "name") return this->name();
    return {};
}

} // namespace rt
