/*
 * Records areas and lines as a list of pieces, and later paints, measures and tests them with
 * Cairo. A fill or a pen starts a new piece; the path calls then extend the current area and the
 * current pen together. Path calls that draw end in change(), which drops the kept picture and
 * tells the owner. bounds() measures pieces when needed and stores the result in them, and holds()
 * and paint() build on that. Measuring goes through one shared context, so it must not run on two
 * threads at once.
 */
#include "runtime/display/Graphics.h"

#include "runtime/display/Bitmap.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <variant>

namespace rt {

namespace {

struct Color {
    uint32_t rgb = 0;
    double alpha = 1;
};

// The matrix leads from the bitmap's pixels to the coordinates of the shape.
struct BitmapFill {
    Ref<Bitmap> bitmap;
    Matrix matrix;
    bool repeat;
    bool smooth;
};

// Ratio 0 is the middle of the box, and 255 is the ellipse that touches its sides.
struct RadialFill {
    std::vector<uint32_t> colors;
    std::vector<double> alphas;
    std::vector<int> ratios;
    Rect box;
};

using Paint = std::variant<Color, BitmapFill, RadialFill>;

// A quadratic curve; a straight line has its control point in the middle.
struct Step {
    Point control;
    Point end;
    bool straight;
};

struct Outline {
    Point start;
    std::vector<Step> steps;

    // Where the next step begins. An outline without steps is still at its start.
    Point last() const { return steps.empty() ? start : steps.back().end; }
    void line(Point to) { steps.push_back({(last() + to) * 0.5, to, true}); }
    void curve(Point control, Point to) { steps.push_back({control, to, false}); }

    // Tells by its sign which way round the outline runs. The square (0,0), (2,0), (2,2), (0,2)
    // gives 8 / 2 = 4, and the other way round -4. Curves count as two edges through their control
    // point, which is close enough for the direction.
    double signedArea() const
    {
        double twice = 0;
        Point from = start;
        const auto edge = [&](Point to) {
            twice += from.x * to.y - to.x * from.y;
            from = to;
        };
        for (const auto& step : steps) {
            if (!step.straight) edge(step.control);
            edge(step.end);
        }
        // An open outline is measured as if it were closed, just as it is filled.
        edge(start);
        return twice / 2;
    }

    // Goes through the steps backwards. Each keeps its control point and ends where it used to
    // begin; the first one used to begin at `start`.
    Outline reversed() const
    {
        Outline back{last(), {}};
        for (size_t i = steps.size(); i-- > 0;)
            back.steps.push_back({steps[i].control, i > 0 ? steps[i - 1].end : start, steps[i].straight});
        return back;
    }
};

// Areas drawn with one fill, or lines drawn with one pen.
struct Piece {
    Paint paint;
    double thickness = 0; // 0 for an area
    std::vector<Outline> outlines;
    // Empty until bounds() measures the piece, and again after each new step.
    Rect bounds;

    bool isLine() const { return thickness > 0; }
    // Looks for one area with four straight sides, by turns level and upright, that ends exactly
    // where it starts. paint() can then fill a plain rectangle without tracing a path.
    bool isBox() const
    {
        if (isLine() || outlines.size() != 1) return false;
        const auto& [start, steps] = outlines.front();
        if (steps.size() != 4 || !(steps.back().end == start)) return false;
        Point from = start;
        bool across = steps.front().end.x != start.x;
        for (const auto& step : steps) {
            if (!step.straight || (across ? step.end.y != from.y : step.end.x != from.x)) return false;
            across = !across;
            from = step.end;
        }
        return true;
    }
};

void trace(cairo_t* context, const Outline& outline)
{
    cairo_move_to(context, outline.start.x, outline.start.y);
    Point from = outline.start;
    for (const auto& [control, end, straight] : outline.steps) {
        if (straight) {
            cairo_line_to(context, end.x, end.y);
        } else {
            // Cairo has only cubic curves. The same curve results when both control points lie two
            // thirds of the way to the quadratic one: from 0 over 3 to 6 they are 2 and 4.
            const Point first = from + (control - from) * (2.0 / 3);
            const Point second = end + (control - end) * (2.0 / 3);
            cairo_curve_to(context, first.x, first.y, second.x, second.y, end.x, end.y);
        }
        from = end;
    }
}

void trace(cairo_t* context, const Piece& piece)
{
    for (const auto& outline : piece.outlines) {
        // All areas are traced the same way round. So overlapping ones never cut holes into each other.
        if (!piece.isLine() && outline.signedArea() < 0)
            trace(context, outline.reversed());
        else
            trace(context, outline);
        // Lines stay open, so that Cairo draws no extra side and puts caps on their ends.
        if (!piece.isLine()) cairo_close_path(context);
    }
}

void setSource(cairo_t* context, const Color& color)
{
    setColor(context, color.rgb, color.alpha);
}

void setSource(cairo_t* context, const BitmapFill& fill)
{
    const auto pixels = fill.bitmap->shown();
    // After a pattern that is scaled to nothing, Cairo would draw nothing more at all.
    if (!pixels || !fill.matrix.invertible()) {
        // A transparent source replaces the one of the piece before, which would otherwise fill
        // this piece too.
        setColor(context, 0, 0);
        return;
    }
    auto* surface = surfaceOf(*pixels);
    auto* pattern = cairo_pattern_create_for_surface(surface);
    // Cairo wants the way from the shape to the bitmap, hence the inverse.
    const auto matrix = cairoMatrix(fill.matrix.inverse());
    cairo_pattern_set_matrix(pattern, &matrix);
    cairo_pattern_set_extend(pattern, fill.repeat ? CAIRO_EXTEND_REPEAT : CAIRO_EXTEND_PAD);
    cairo_pattern_set_filter(pattern, fill.smooth ? CAIRO_FILTER_BILINEAR : CAIRO_FILTER_NEAREST);
    cairo_set_source(context, pattern);
    // The context holds its own reference to the pattern, and the pattern one to the surface, so
    // both can be released here.
    cairo_pattern_destroy(pattern);
    cairo_surface_destroy(surface);
}

void setSource(cairo_t* context, const RadialFill& fill)
{
    // A circle of radius 1 around the origin. The matrix below fits it to the box.
    auto* pattern = cairo_pattern_create_radial(0, 0, 0, 0, 0, 1);
    const size_t stops = std::min({fill.colors.size(), fill.alphas.size(), fill.ratios.size()});
    for (size_t i = 0; i < stops; ++i)
        cairo_pattern_add_color_stop_rgba(pattern, fill.ratios[i] / 255.0, (fill.colors[i] >> 16 & 0xFF) / 255.0,
                                          (fill.colors[i] >> 8 & 0xFF) / 255.0, (fill.colors[i] & 0xFF) / 255.0,
                                          fill.alphas[i]);
    // A box without width or height would otherwise lead to a division by zero.
    const double radiusX = std::max(fill.box.width / 2, 1e-6);
    const double radiusY = std::max(fill.box.height / 2, 1e-6);
    // Leads from the shape to the unit circle. For a box at x = 10 with width 20 the radius is 10,
    // and its right side at 30 becomes (30 - 20) / 10 = 1.
    cairo_matrix_t matrix{
        1 / radiusX, 0, 0, 1 / radiusY, -(fill.box.x + radiusX) / radiusX, -(fill.box.y + radiusY) / radiusY};
    cairo_pattern_set_matrix(pattern, &matrix);
    cairo_set_source(context, pattern);
    cairo_pattern_destroy(pattern);
}

// Returns a context that draws nothing. Paths are measured and tested on it.
cairo_t* measure()
{
    static cairo_t* context = [] {
        auto* surface = cairo_image_surface_create(CAIRO_FORMAT_A8, 1, 1);
        auto* made = cairo_create(surface);
        cairo_surface_destroy(surface);
        return made;
    }();
    // The context is shared, so the path of the last caller must go first. Its pen settings
    // remain, which is why lines need setPen() each time.
    cairo_new_path(context);
    return context;
}

// Thin lines have square ends and corners, so that they cover whole pixels.
void setPen(cairo_t* context, const Piece& piece)
{
    const bool thin = piece.thickness <= 1;
    cairo_set_line_width(context, piece.thickness);
    cairo_set_line_cap(context, thin ? CAIRO_LINE_CAP_SQUARE : CAIRO_LINE_CAP_ROUND);
    cairo_set_line_join(context, thin ? CAIRO_LINE_JOIN_MITER : CAIRO_LINE_JOIN_ROUND);
    // Right angles, with a ratio of 1.41, keep their points. Corners sharper than 60 degrees
    // exceed 2 and are cut off.
    cairo_set_miter_limit(context, 2);
}

void stroke(cairo_t* context, const Piece& piece)
{
    // A line that is an odd number of pixels wide is moved by half a pixel. Around a path on whole coordinates it would
    // otherwise cover half of its outermost pixels.
    double width = piece.thickness;
    double unused = 0;
    // Turns the width into pixels. Under a rotation it has parts on both axes, so hypot() takes
    // its length.
    cairo_user_to_device_distance(context, &width, &unused);
    cairo_matrix_t matrix;
    cairo_get_matrix(context, &matrix);
    cairo_matrix_t shifted = matrix;
    // A width of 1 is odd and moves at scale 1, but at scale 2 it covers 2 pixels and stays. The
    // small amount taken off keeps a rounding error from turning 2 into 3.
    if (std::lround(std::ceil(std::hypot(width, unused) - 1e-6)) % 2 == 1) {
        // The matrix adds x0 and y0 after scaling, so these are half pixels at any scale.
        shifted.x0 += 0.5;
        shifted.y0 += 0.5;
    }
    cairo_set_matrix(context, &shifted);
    trace(context, piece);
    setPen(context, piece);
    cairo_stroke(context);
    // Later pieces must not inherit the shift.
    cairo_set_matrix(context, &matrix);
}

} // namespace

struct Graphics::Drawing final : Bitmap::Viewer {
    explicit Drawing(Graphics& graphics) : graphics(graphics) {}
    ~Drawing()
    {
        // fillBitmap() joins once for each bitmap piece, so this leaves as often. Pens have plain
        // colours and hold no bitmaps.
        for (const auto& piece : pieces)
            if (const auto* fill = std::get_if<BitmapFill>(&piece.paint)) fill->bitmap->leave(*this);
    }
    void bitmapChanged() override { graphics.change(); }

    Graphics& graphics;
    std::vector<Piece> pieces;
    // The indexes of the pieces to which the current outline belongs: an area, a line, or both. −1 is none.
    ptrdiff_t area = -1;
    ptrdiff_t pen = -1;
    Point at;
    // Kept from one paint to the next, until change() drops it.
    KeptPicture picture;

    // Adds one step to the current area and the current pen, so that both follow the same path.
    // With neither, only the position moves.
    template <class Draw> void extend(Point to, Draw draw)
    {
        for (const ptrdiff_t index : {area, pen}) {
            if (index < 0) continue;
            auto& piece = pieces[static_cast<size_t>(index)];
            // A fill or pen set in the middle of a path starts at the current position, so `at`
            // must not change before the loop is done.
            if (piece.outlines.empty()) piece.outlines.push_back({at, {}});
            draw(piece.outlines.back());
            piece.bounds = {};
        }
        at = to;
    }
    void line(Point to)
    {
        extend(to, [&](Outline& outline) { outline.line(to); });
    }
    void curve(Point control, Point to)
    {
        extend(to, [&](Outline& outline) { outline.curve(control, to); });
    }
    void begin(Point point)
    {
        at = point;
        for (const ptrdiff_t index : {area, pen}) {
            if (index < 0) continue;
            auto& outlines = pieces[static_cast<size_t>(index)].outlines;
            // Several moves in a row shift the same empty outline instead of piling up new ones.
            if (!outlines.empty() && outlines.back().steps.empty())
                outlines.back().start = point;
            else
                outlines.push_back({point, {}});
        }
    }
    // Returns an index rather than a pointer, since the list may move its pieces when it grows.
    ptrdiff_t add(Paint paint, double thickness)
    {
        pieces.push_back({std::move(paint), thickness, {}, {}});
        return static_cast<ptrdiff_t>(pieces.size()) - 1;
    }
    void beginArea(Paint paint)
    {
        area = add(std::move(paint), 0);
        if (pen < 0) return;
        // Lines lie above the area that they run around.
        const Piece& before = pieces[static_cast<size_t>(pen)];
        // The pen goes on in a new piece after the area, because later pieces are painted on top.
        // Its paint and thickness are copied before the list grows and `before` becomes invalid.
        pen = add(before.paint, before.thickness);
    }
};

Graphics::Graphics(std::function<void()> changed)
    : changed_(std::move(changed)), drawing_(std::make_unique<Drawing>(*this))
{
}

// Stands here because Drawing is only complete in this file, and the pointer needs that to delete
// it.
Graphics::~Graphics() = default;

void Graphics::change()
{
    // Comes before the callback, so that a repaint from there does not find the old picture.
    drawing_->picture.drop();
    changed_();
}

void Graphics::clear()
{
    if (drawing_->pieces.empty()) return;
    // The old Drawing leaves its bitmaps as it goes. The current fill, pen and position go with it
    // and must be set again.
    drawing_ = std::make_unique<Drawing>(*this);
    changed_();
}

void Graphics::fill(uint32_t color, double alpha)
{
    // Does not call change(), since a fill shows nothing until a path follows.
    drawing_->beginArea(Color{color & 0xFFFFFF, alpha});
}

void Graphics::fillBitmap(Bitmap* bitmap, const Matrix& matrix, bool repeat, bool smooth)
{
    // Without a bitmap the fill set before stays in use.
    if (!bitmap) return;
    drawing_->beginArea(BitmapFill{bitmap, matrix, repeat, smooth});
    bitmap->join(*drawing_);
}

void Graphics::fillRadial(std::vector<uint32_t> colors, std::vector<double> alphas, std::vector<int> ratios,
                          const Rect& box)
{
    drawing_->beginArea(RadialFill{std::move(colors), std::move(alphas), std::move(ratios), box});
}

void Graphics::endFill()
{
    // Only the area ends; the pen goes on with its outline.
    drawing_->area = -1;
}

void Graphics::line(double thickness, uint32_t color, double alpha)
{
    // A thickness of 0 or less, or one that is not a number, puts the pen away.
    drawing_->pen = thickness > 0 ? drawing_->add(Color{color & 0xFFFFFF, alpha}, thickness) : -1;
}

void Graphics::moveTo(double x, double y)
{
    drawing_->begin({x, y});
}

void Graphics::lineTo(double x, double y)
{
    drawing_->line({x, y});
    change();
}

void Graphics::curveTo(double controlX, double controlY, double x, double y)
{
    drawing_->curve({controlX, controlY}, {x, y});
    change();
}

void Graphics::rect(double x, double y, double width, double height)
{
    drawing_->begin({x, y});
    drawing_->line({x + width, y});
    drawing_->line({x + width, y + height});
    drawing_->line({x, y + height});
    // Pens need this fourth side drawn, as their outlines are not closed, and isBox() looks for
    // it.
    drawing_->line({x, y});
    change();
}

void Graphics::roundRect(double x, double y, double width, double height, double ellipseWidth, double ellipseHeight)
{
    // A corner takes at most half of each side, so that opposite corners meet but never overlap.
    const double rx = std::min(ellipseWidth / 2, width / 2);
    const double ry = std::min(ellipseHeight / 2, height / 2);
    if (!(rx > 0 && ry > 0)) {
        rect(x, y, width, height);
        return;
    }
    // A quarter of an ellipse in two curves, from one side's end to the next one's beginning.
    const auto corner = [&](double cx, double cy, double from) {
        constexpr double eighth = std::numbers::pi / 4;
        // Puts the control point where the tangents at both ends of the curve meet, at 1 /
        // cos(22.5°) = 1.082 radii. The middle of the curve then lies at 1.003 radii, 0.3 percent
        // outside the ellipse.
        const double reach = 1 / std::cos(eighth / 2);
        for (int i = 0; i < 2; ++i) {
            const double middle = from + eighth * (i + 0.5);
            const double end = from + eighth * (i + 1);
            drawing_->curve({cx + rx * reach * std::cos(middle), cy + ry * reach * std::sin(middle)},
                            {cx + rx * std::cos(end), cy + ry * std::sin(end)});
        }
    };
    constexpr double quarter = std::numbers::pi / 2;
    // Runs from the top side through the right and bottom sides to the left one. Angles grow the
    // same way, as y points down.
    drawing_->begin({x + rx, y});
    drawing_->line({x + width - rx, y});
    corner(x + width - rx, y + ry, -quarter);
    drawing_->line({x + width, y + height - ry});
    corner(x + width - rx, y + height - ry, 0);
    drawing_->line({x + rx, y + height});
    corner(x + rx, y + height - ry, quarter);
    drawing_->line({x, y + ry});
    corner(x + rx, y + ry, 2 * quarter);
    change();
}

void Graphics::circle(double x, double y, double radius)
{
    ellipse(x - radius, y - radius, 2 * radius, 2 * radius);
}

void Graphics::ellipse(double x, double y, double width, double height)
{
    // With corners as large as the box, the straight sides shrink to points and only the curves
    // remain.
    roundRect(x, y, width, height, width, height);
}

bool Graphics::empty() const
{
    // Tells whether a fill or pen has been set since the last clear(), even if no path followed.
    return drawing_->pieces.empty();
}

Rect Graphics::bounds() const
{
    Rect all;
    for (auto& piece : drawing_->pieces) {
        // Measures only pieces that have changed since the last call. Lines are measured with
        // their thickness, areas by their path alone.
        if (piece.bounds.empty() && !piece.outlines.empty()) {
            auto* context = measure();
            trace(context, piece);
            double left, top, right, bottom;
            if (piece.isLine()) {
                setPen(context, piece);
                cairo_stroke_extents(context, &left, &top, &right, &bottom);
            } else {
                cairo_path_extents(context, &left, &top, &right, &bottom);
            }
            piece.bounds = {left, top, right - left, bottom - top};
        }
        all = all.united(piece.bounds);
    }
    return all;
}

bool Graphics::holds(Point point) const
{
    // This also brings the bounds of all pieces up to date, which the loop relies on to skip
    // pieces without tracing them.
    if (!bounds().contains(point)) return false;
    for (const auto& piece : drawing_->pieces) {
        if (!piece.bounds.contains(point)) continue;
        auto* context = measure();
        trace(context, piece);
        // The test depends on thickness, caps and joins, so the pen must be set first. The paint
        // plays no part: a transparent area holds points too.
        if (piece.isLine()) setPen(context, piece);
        if (piece.isLine() ? cairo_in_stroke(context, point.x, point.y) : cairo_in_fill(context, point.x, point.y))
            return true;
    }
    return false;
}

bool Graphics::isBox() const
{
    return drawing_->pieces.size() == 1 && drawing_->pieces.front().isBox();
}

void Graphics::fillArea(cairo_t* context) const
{
    // Draws all pieces with the source that the caller has set, whatever their own paint. Lines
    // are not moved by half a pixel as in stroke().
    for (const auto& piece : drawing_->pieces) {
        trace(context, piece);
        if (piece.isLine()) setPen(context, piece);
        if (piece.isLine())
            cairo_stroke(context);
        else
            cairo_fill(context);
    }
}

void Graphics::paint(Painter& painter) const
{
    if (empty()) return;
    const auto& pieces = drawing_->pieces;
    // One coloured box needs no picture of its own. isBox() is true only for a single piece, so
    // the front one is all there is.
    if (const auto* color = std::get_if<Color>(&pieces.front().paint); color && isBox()) {
        painter.fill(bounds(), color->rgb, color->alpha);
        return;
    }
    // A pixel more, for lines that move to whole pixels.
    painter.picture(drawing_->picture, bounds().grown(1, 1), [&pieces](cairo_t* context) {
        for (const auto& piece : pieces) {
            std::visit([&](const auto& paint) { setSource(context, paint); }, piece.paint);
            if (piece.isLine()) {
                stroke(context, piece);
            } else {
                trace(context, piece);
                cairo_fill(context);
            }
        }
    });
}

} // namespace rt
