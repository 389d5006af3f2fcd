/*
 * Turns a tree of shown objects into a flat list of sprites, back to front, and lets composite()
 * put them onto a picture. Flattener walks the tree with the current matrix, colour change, blend
 * mode and clip. Each object's paint() calls back into image(), fill() or draw(), which add
 * sprites under that state. An object that must act as one picture is drawn by a second Flattener
 * into pixels of its own, which are kept with the object and used again while they still fit. All
 * nested drawing takes from one allowance of pixels, and what exceeds it is left out of the
 * picture.
 */
#include "runtime/display/render.h"

#include "runtime/display/Container.h"
#include "runtime/display/Painter.h"
#include "runtime/display/Shown.h"

#include <algorithm>
#include <cmath>

namespace rt {

namespace {

// Returns the whole pixel at which a drawing or group begins. So it stays sharp, and needn't be drawn anew while it
// moves. A turned one keeps its fraction.
Point wholePixel(const Matrix& m)
{
    return upright(m) ? Point{nearestPixel(m.tx), nearestPixel(m.ty)} : Point{std::floor(m.tx), std::floor(m.ty)};
}

// Takes the whole pixels out of the shift. A shift of 10.3 becomes 0 when upright and 0.3 when
// turned.
Matrix fromWholePixel(const Matrix& m)
{
    const Point at = wholePixel(m);
    return upright(m) ? Matrix{m.a, m.b, m.c, m.d, 0, 0} : m.then(Matrix::moving(-at.x, -at.y));
}

// The shift of an upright matrix is rounded, so 10.3 becomes 10. A turned one stays as it was.
Matrix onWholePixel(const Matrix& m)
{
    const Point at = wholePixel(m);
    return fromWholePixel(m).then(Matrix::moving(at.x, at.y));
}

// Returns the pixels whose centre lies inside the area, for areas with hard edges.
Rect pixelsInside(const Rect& area)
{
    // An area from 0.5 to 2.5 gives pixels 0 and 1. A centre on the left edge counts and one on
    // the right edge doesn't, so two areas that meet share no pixel.
    const double left = std::ceil(area.x - 0.5);
    const double top = std::ceil(area.y - 0.5);
    return {left, top, std::ceil(area.right() - 0.5) - left, std::ceil(area.bottom() - 0.5) - top};
}

// Fills the object's area and those of its visible children, each cut to the windows above it.
// cairo_set_matrix() replaces the matrix of the parent, so each call needs the full matrix to the
// picture.
void fillAreas(const DisplayObject& object, const Matrix& matrix, cairo_t* context)
{
    if (!matrix.invertible()) return; // scaled to nothing; Cairo would draw nothing more at all
    cairo_save(context);
    const auto toPicture = cairoMatrix(matrix);
    cairo_set_matrix(context, &toPicture);
    if (const auto window = object.window()) {
        cairo_rectangle(context, window->x, window->y, window->width, window->height);
        cairo_clip(context);
    }
    object.fillArea(context);
    if (const auto* container = cast<const Container>(&object))
        for (const auto& child : container->children())
            if (child->visible()) fillAreas(*child, child->matrixToParent().then(matrix), context);
    cairo_restore(context);
}

// The most that one frame may draw anew: half a gigabyte, or some forty pictures of the largest stage. All of them are
// held until the frame is put together.
constexpr double mostDrawnPixels = 1 << 27;

// The state belongs to the object being shown. show() puts back the clip and the blend mode
// itself, but leaves the colour to its caller.
class Flattener final : public Painter {
public:
    // `pixelsLeft` is how many pixels the frame may still draw anew, groups included.
    Flattener(const Rect& picture, const Rect& clip, bool smooth, double& pixelsLeft)
        : picture_(picture), clip_{clip, nullptr, {}}, smooth_(smooth), pixelsLeft_(pixelsLeft)
    {
    }

    // Shows the object with its filters, but without its place among others.
    void showTop(const Shown& top)
    {
        narrowToWindow(top);
        // As a group, the top has pixels of its own from which its children can erase. Otherwise
        // show() skips children that erase.
        if (top.object->filtered() || top.erased)
            showGroup(top, top.erased);
        else
            showContent(top, false);
    }

    // Shows the object's own drawing and its children, without the filters.
    void showContent(const Shown& shown, bool inLayer)
    {
        // The object paints before its children, because they overwrite matrix_ and nobody puts it
        // back.
        if (shown.drawing.intersects(clip_.area)) {
            matrix_ = shown.matrix;
            shown.object->paint(*this);
        }
        const auto color = color_;
        for (const auto& child : shown.children) {
            show(child, inLayer);
            color_ = color;
        }
    }

    void image(const PixelsRef& pixels, const Matrix& toNode, bool smooth) override
    {
        put({.pixels = pixels, .matrix = toNode.then(matrix_), .smooth = smooth && smooth_});
    }

    void fill(const Rect& area, uint32_t color, double alpha) override
    {
        // The edges of a turned or skewed area don't follow the pixel grid, so Cairo has to draw
        // it.
        if (matrix_.b != 0 || matrix_.c != 0) {
            draw(area, [&](cairo_t* context) {
                setColor(context, color, alpha);
                cairo_rectangle(context, area.x, area.y, area.width, area.height);
                cairo_fill(context);
            });
            return;
        }
        // The area is cut into the whole pixels inside it and up to four sides that are covered in part.
        const Rect exact = onWholePixel(matrix_).apply(area).intersection(clip_.area.grown(1, 1));
        // An area from 1.25 to 4.5 is cut at 1, 2, 4 and 5, and its columns are covered by 0.75, 1
        // and 0.5. One from 1.25 to 1.75 has nothing inside: the cuts are 1, 2, 2 and 2, and only
        // the first column is left, covered by 0.5.
        const Rect inside{std::ceil(exact.x), std::ceil(exact.y), std::floor(exact.right()) - std::ceil(exact.x),
                          std::floor(exact.bottom()) - std::ceil(exact.y)};
        const Rect outside = exact.wholePixels();
        const double xs[] = {outside.x, inside.x, std::max(inside.right(), inside.x), outside.right()};
        const double ys[] = {outside.y, inside.y, std::max(inside.bottom(), inside.y), outside.bottom()};
        for (int row = 0; row < 3; ++row)
            for (int column = 0; column < 3; ++column) {
                const Rect part{xs[column], ys[row], xs[column + 1] - xs[column], ys[row + 1] - ys[row]};
                const Rect covered = part.intersection(exact);
                // Columns and rows without width or height end here, before the division by their
                // size.
                if (covered.empty()) continue;
                const double share = covered.width * covered.height / (part.width * part.height);
                fillPixels(part, color, alpha * share);
            }
    }

    void draw(const Rect& area, const std::function<void(cairo_t*)>& draw) override
    {
        // The extra pixel on each side leaves room for smoothed edges. The result is placed by
        // whole pixels, so composite() needn't scale it.
        const Matrix matrix = onWholePixel(matrix_);
        const Rect part = matrix.apply(area).grown(1, 1).wholePixels().intersection(clip_.area);
        if (part.empty() || !affords(part)) return;
        auto pixels = std::make_shared<Pixels>(static_cast<int>(part.width), static_cast<int>(part.height));
        drawWith(*pixels, matrix.then(Matrix::moving(-part.x, -part.y)), draw);
        put({.pixels = std::move(pixels), .matrix = Matrix::moving(part.x, part.y)});
    }

    std::vector<Sprite> sprites;

private:
    Point scale() const override { return {std::hypot(matrix_.a, matrix_.b), std::hypot(matrix_.c, matrix_.d)}; }

    bool affords(const Rect& pixels) override
    {
        // A piece that is refused takes nothing from the allowance, so smaller ones after it can
        // still be drawn.
        const double size = pixels.width * pixels.height;
        if (size > pixelsLeft_) return false;
        pixelsLeft_ -= size;
        return true;
    }

    void put(Sprite sprite)
    {
        const Rect covered = coveredPixels(*sprite.pixels, sprite.matrix);
        sprite.clip = clip_;
        sprite.clip.area = clip_.area.intersection(covered);
        // composite() inverts the matrix of a scaled picture, so one without an inverse must not
        // get into the list.
        if (sprite.clip.area.empty() || !sprite.matrix.invertible()) return;
        sprite.color = color_;
        sprite.blend = blend_;
        sprites.push_back(std::move(sprite));
    }

    void fillPixels(const Rect& area, uint32_t color, double alpha)
    {
        // This also cuts off the extra pixel around the clip that fill() lets through. An alpha of
        // 0.5 becomes an opacity of 128.
        const Rect part = area.intersection(clip_.area);
        const auto opacity = static_cast<uint32_t>(std::lround(std::clamp(alpha, 0.0, 1.0) * 255));
        const uint32_t argb = premultiplied(recolored(opacity << 24 | (color & 0xFFFFFF), color_));
        if (part.empty() || argb == 0) return;
        sprites.push_back({.fill = argb, .blend = blend_, .clip = {part, clip_.shape, clip_.shapeAt}});
    }

    void show(const Shown& shown, bool inLayer)
    {
        if (!shown.area.intersects(clip_.area)) return;
        auto& object = *shown.object;
        const BlendMode blend = object.blend();
        // Erasing takes away whatever the target already holds. Outside a layer that would include
        // the objects beneath.
        if (blend == BlendMode::erase && !inLayer) return;

        const auto outerClip = clip_;
        const auto outerBlend = blend_;
        narrowToMask(object, shown.matrix);
        narrowToWindow(shown);
        auto color = object.colorTransform();
        // Capped before the outer colour joins in, so an alpha of 2 can't make up for a parent's
        // 0.5.
        color.alpha = std::min(color.alpha, 1.0);
        color_ = color.then(color_);
        if (blend != BlendMode::normal && blend != BlendMode::layer) blend_ = blend;
        if (isGroup(shown))
            showGroup(shown, inLayer || shown.erased);
        else
            showContent(shown, inLayer);
        clip_ = outerClip;
        blend_ = outerBlend;
    }

    // Needs color_ as show() has just set it. Without children, the blend mode goes straight to
    // the object's own sprites.
    bool isGroup(const Shown& shown) const
    {
        const auto& object = *shown.object;
        if (object.filtered()) return true;
        if (shown.children.empty()) return false;
        if (object.cached()) return true;
        // Drawn one by one at half alpha, overlapping children would show through each other.
        // Without a colour change or erasing, a layer looks the same either way and needs no
        // picture.
        if (object.blend() == BlendMode::layer) return shown.erased || !(color_ == ColorTransform{});
        return object.blend() != BlendMode::normal;
    }

    // Draws the object once, and then shows it as one picture until something in it changes.
    void showGroup(const Shown& shown, bool inLayer)
    {
        auto& object = *shown.object;
        const Point at = wholePixel(shown.matrix);
        const Matrix matrix = fromWholePixel(shown.matrix);
        const Point scale{std::hypot(matrix.a, matrix.b), std::hypot(matrix.c, matrix.d)};
        // A group too large to keep whole is drawn only where it meets the picture. The clip would
        // be too narrow a limit, as it may hold no more than the areas changed in this frame.
        const bool huge = shown.content.width * shown.content.height > mostKeptPixels;
        Rect room = huge ? shown.content.intersection(picture_) : shown.content;
        if (room.empty()) return;
        room = room.moved(-at.x, -at.y);

        auto& kept = object.groupPicture();
        // Packs three things into one number: stamp 5, in a layer and not smoothed, gives 22. A
        // change in one of them gives another number, and the group is drawn anew.
        const uint64_t version = 4 * object.contentStamp() + (inLayer ? 2 : 0) + (smooth_ ? 1 : 0);
        PixelsRef pixels = kept.find(matrix, room, version);
        if (!pixels) {
            // The filters also need what lies just outside the picture.
            if (huge) room = filterArea(room, object.filters(), scale.x, scale.y);
            room = room.wholePixels().grown(1, 1); // still enough when the object has moved by less than a pixel
            // With the allowance used up, the whole group stays out of this frame.
            if (!affords(room)) return;
            Pixels drawn(static_cast<int>(room.width), static_cast<int>(room.height));
            const Rect all = drawn.rect();
            Shown inside;
            // The outer Shown has the target's coordinates, so the object is laid out again for
            // the group's own picture.
            inside.updateTop(object, matrix.then(Matrix::moving(-room.x, -room.y)), all);
            // Starts without colour change, blend mode or outer clip. These are applied once, by
            // put() below, to the finished picture.
            Flattener group(all, all, smooth_, pixelsLeft_);
            group.showContent(inside, inLayer);
            composite(drawn, group.sprites, {all});
            // The filters work on the finished group, and the kept picture includes their result.
            applyFilters(drawn, object.filters(), scale.x, scale.y);
            pixels = kept.keep(drawn, matrix, room, version);
        }
        put({.pixels = std::move(pixels), .matrix = kept.toNode().then(shown.matrix)});
    }

    void narrowToMask(const DisplayObject& object, const Matrix& toPicture)
    {
        const auto* mask = object.mask();
        if (!mask) return;
        const Matrix matrix = maskToMasked(*mask, object).then(toPicture);
        const auto* container = cast<const Container>(mask);
        // A childless mask that fills its bounds is a plain rectangle. When upright, it only
        // narrows the area, and no shape has to be drawn.
        const bool box = mask->fillsBounds() && (!container || container->count() == 0);
        narrow(maskArea(*mask, matrix), box && upright(matrix),
               [&](cairo_t* context) { fillAreas(*mask, matrix, context); });
        narrowToMask(*mask, matrix); // the mask may have a mask itself
    }

    void narrowToWindow(const Shown& shown)
    {
        const auto window = shown.object->window();
        if (!window) return;
        narrow(shown.matrix.apply(*window), upright(shown.matrix), [&](cairo_t* context) {
            const auto toPicture = cairoMatrix(shown.matrix);
            cairo_set_matrix(context, &toPicture);
            cairo_rectangle(context, window->x, window->y, window->width, window->height);
            cairo_fill(context);
        });
    }

    // Cuts the clip to what `fill` draws inside the bounds. With `all` everything inside them stays.
    template <class Fill> void narrow(const Rect& bounds, bool all, Fill fill)
    {
        clip_.area = clip_.area.intersection(pixelsInside(bounds));
        // An earlier shape remains valid here: shapeAt still says where it lies, and the area is
        // now just a smaller part of it.
        if (clip_.area.empty() || all) return;
        const Rect& area = clip_.area;
        const std::shared_ptr<cairo_surface_t> shape(
            cairo_image_surface_create(CAIRO_FORMAT_A8, static_cast<int>(area.width), static_cast<int>(area.height)),
            cairo_surface_destroy);
        // Lets `fill` draw in the picture's coordinates: with the area at 100, 50, that point
        // falls on the shape's first pixel. The offset remains in force when `fill` sets a matrix
        // of its own.
        cairo_surface_set_device_offset(shape.get(), -area.x, -area.y);
        auto* context = cairo_create(shape.get());
        cairo_set_antialias(context, CAIRO_ANTIALIAS_NONE);
        fill(context);
        // Keeps only what both shapes cover. The matrix is reset because `fill` may have left its
        // own, and the device offsets of the two surfaces then line them up.
        if (clip_.shape) {
            cairo_identity_matrix(context);
            cairo_set_operator(context, CAIRO_OPERATOR_DEST_IN);
            cairo_set_source_surface(context, clip_.shape.get(), 0, 0);
            cairo_paint(context);
        }
        cairo_destroy(context);
        // composite() reads the bytes directly, so Cairo has to finish its drawing first.
        cairo_surface_flush(shape.get());
        // The old shape is replaced, not drawn on, since earlier sprites and the outer clip may
        // still hold it.
        clip_.shape = shape;
        clip_.shapeAt = {area.x, area.y};
    }

    Rect picture_;
    Matrix matrix_;
    ColorTransform color_;
    BlendMode blend_ = BlendMode::normal;
    VisiblePart clip_;
    bool smooth_;
    // Refers to the frame's one counter, which nested groups use up too.
    double& pixelsLeft_;
};

} // namespace

std::vector<Sprite> flatten(const Shown& top, const Rect& picture, const std::vector<Rect>& areas, bool smooth)
{
    // One rectangle around all areas: 0 to 10 and 90 to 100 give 0 to 100. Sprites in between may
    // be listed too, but composite() draws only inside the areas.
    Rect clip;
    for (const auto& area : areas) clip = clip.united(area);
    double pixelsLeft = mostDrawnPixels;
    Flattener flattener(picture, clip, smooth, pixelsLeft);
    flattener.showTop(top);
    return std::move(flattener.sprites);
}

void render(DisplayObject& object, Pixels& picture, const Matrix& matrix, const Rect& clip, bool smooth)
{
    const Rect area = clip.wholePixels().intersection(picture.rect());
    if (area.empty()) return;
    DisplayObject::followMasks();
    Shown top;
    top.updateTop(object, matrix, area);
    // The area stands for the whole picture too, so a huge group is drawn only around it. Without
    // a ground colour, what the picture already holds stays beneath.
    composite(picture, flatten(top, area, {area}, smooth), {area});
}

} // namespace rt
