/*
 * Holds pixels that several owners may share and copies them at the first write. Writing methods
 * cut their area to the bitmap, get the pixels through writable(), change them and end in
 * changed(), mostly by way of written(), which restores the alpha of opaque bitmaps. Viewers are
 * told unless the bitmap is locked; then shown_ keeps the old pixels for them until unlock().
 * BitmapView joins its bitmap as such a viewer and paints what shown() returns.
 */
#include "runtime/display/Bitmap.h"

#include "runtime/display/Painter.h"
#include "runtime/display/composite.h"
#include "runtime/display/render.h"

#include <algorithm>

namespace rt {

namespace {

constexpr double longestSide = 16384;
constexpr double mostPixels = 32e6;

Rect cut(const Rect& area)
{
    // Position and size are cut separately, so x 10.7 with width 5.6 becomes 10 and 5.
    return {std::trunc(area.x), std::trunc(area.y), std::trunc(area.width), std::trunc(area.height)};
}

// Draws a picture inside a part of the target.
void put(Pixels& target, const Rect& clip, Sprite sprite)
{
    // A matrix without an inverse squeezes the picture to a line or a point, so there is nothing
    // to draw.
    if (!sprite.matrix.invertible()) return;
    sprite.clip.area = coveredPixels(*sprite.pixels, sprite.matrix).intersection(clip);
    if (!sprite.clip.area.empty()) composite(target, {std::move(sprite)}, {clip});
}

} // namespace

bool Bitmap::fits(double width, double height)
{
    // Both limits are needed: 16,384 squared is about 268 million pixels, far above the total
    // allowed, while 8000 × 4000 just fits.
    return width >= 1 && height >= 1 && std::max(width, height) <= longestSide && width * height <= mostPixels;
}

Ref<Bitmap> Bitmap::make(double width, double height, MakeOptions options)
{
    const Rect area = cut({0, 0, width, height});
    if (!fits(area.width, area.height)) return nullptr;
    auto pixels = std::make_shared<Pixels>(static_cast<int>(area.width), static_cast<int>(area.height));
    pixels->opaque = options.opaque;
    auto bitmap = create<Bitmap>(std::move(pixels));
    // An opaque bitmap is filled even with 0, because fill() turns that into 0xFF000000.
    if (options.fill != 0 || options.opaque) bitmap->fill(area, options.fill);
    return bitmap;
}

Ref<Bitmap> Bitmap::of(PixelsRef pixels)
{
    // Taking off the const changes nothing for other holders, since writable() copies the pixels
    // while they are held elsewhere.
    return create<Bitmap>(std::const_pointer_cast<Pixels>(std::move(pixels)));
}

Ref<Bitmap> Bitmap::clone() const
{
    return of(pixels_);
}

Ref<Bitmap> Bitmap::part(const Rect& area) const
{
    const Rect inside = cut(area).intersection(rect());
    return inside.empty() ? nullptr : create<Bitmap>(std::make_shared<Pixels>(*pixels_, inside));
}

Pixels* Bitmap::writable()
{
    // The count reveals holders of the same Pixels object; shared() is asked as well because
    // part() makes a new object over the same pixels. There must be pixels here, so callers first
    // return on an empty area or a disposed bitmap.
    if (pixels_.use_count() > 1 || pixels_->shared()) pixels_ = std::make_shared<Pixels>(*pixels_);
    return pixels_.get();
}

void Bitmap::written(const Rect& area)
{
    // fill() and setPixel() force the alpha before they write, so they skip this and call
    // changed() directly.
    if (opaque())
        eachRow(*pixels_, area, [](uint32_t* row, int count) {
            for (int i = 0; i < count; ++i) row[i] |= 0xFF000000;
        });
    changed();
}

void Bitmap::changed()
{
    if (shown_) return;
    // A viewer must not join or leave inside bitmapChanged(), as that would alter the list during
    // the walk.
    for (auto* viewer : viewers_) viewer->bitmapChanged();
}

uint32_t Bitmap::pixel(int x, int y) const
{
    if (x < 0 || y < 0 || x >= width() || y >= height()) return 0;
    return straight(pixels_->row(y)[x]);
}

void Bitmap::setPixel(int x, int y, uint32_t argb)
{
    if (x < 0 || y < 0 || x >= width() || y >= height()) return;
    writable()->row(y)[x] = premultiplied(opaque() ? argb | 0xFF000000 : argb);
    changed();
}

void Bitmap::lock()
{
    // The second reference makes the next write copy the pixels, which leaves the shown ones
    // untouched.
    if (!shown_) shown_ = pixels_;
}

void Bitmap::unlock()
{
    const PixelsRef shown = std::exchange(shown_, nullptr);
    // Different pointers mean that something was written since lock(); without a write the views
    // need no redraw.
    if (shown && shown != pixels_) changed();
}

void Bitmap::dispose()
{
    pixels_ = nullptr;
    // Cleared before changed(), which would otherwise return early on a locked bitmap.
    shown_ = nullptr;
    changed();
}

void Bitmap::draw(const Bitmap& source, const DrawOptions& options)
{
    const Rect clip = options.clip ? cut(*options.clip).intersection(rect()) : rect();
    // This reference keeps the old pixels, so a bitmap that is drawn onto itself is read as it was before.
    const PixelsRef from = source.pixels_;
    if (!from || clip.empty()) return;
    Pixels& target = *writable();
    put(target, clip, {from, 0, options.matrix, options.color, options.blend, options.smooth});
    written(clip);
}

void Bitmap::draw(DisplayObject& source, const DrawOptions& options)
{
    const Rect clip = options.clip ? cut(*options.clip).intersection(rect()) : rect();
    if (clip.empty() || !options.matrix.invertible()) return;
    // The source may show this very bitmap, so it is drawn onto a copy.
    const auto copy = viewers_.empty() ? nullptr : std::make_shared<Pixels>(*pixels_);
    Pixels& target = copy ? *copy : *writable();
    if (options.blend == BlendMode::normal && options.color == ColorTransform{}) {
        render(source, target, options.matrix, clip, options.smooth);
    } else {
        // Colour and blend mode must act on the finished picture, not on each child, so it is
        // first rendered into a group the size of the clip. With a clip at (10, 20), group pixel
        // (0, 0) lands on target pixel (10, 20).
        const auto group = std::make_shared<Pixels>(static_cast<int>(clip.width), static_cast<int>(clip.height));
        render(source, *group, options.matrix.then(Matrix::moving(-clip.x, -clip.y)), group->rect(), options.smooth);
        put(target, clip, {group, 0, Matrix::moving(clip.x, clip.y), options.color, options.blend});
    }
    if (copy) pixels_ = copy;
    written(clip);
}

void Bitmap::copy(const Bitmap& source, const Rect& from, Point to, Copy how)
{
    const Rect part = cut(from);
    const double dx = std::trunc(to.x) - part.x;
    const double dy = std::trunc(to.y) - part.y;
    // The part is cut to the source, moved, then cut to the target. Copying (-2, 0, 10, 10) to (5,
    // 5) gives dx 7 and dy 5, so source columns 0 to 7 land at x 7 to 14. Subtracting dx and dy
    // below leads back to the source.
    const Rect area = part.intersection(source.rect()).moved(dx, dy).intersection(rect());
    if (area.empty()) return;
    if (how == Copy::over) return draw(source, {.matrix = Matrix::moving(dx, dy), .clip = area});

    // This reference keeps the old pixels, so a bitmap that is copied onto itself is read as it was before.
    const PixelsRef pixels = source.pixels_;
    Pixels& target = *writable();
    int y = static_cast<int>(area.y - dy);
    eachRow(target, area, [&](uint32_t* row, int count) {
        std::copy_n(pixels->row(y++) + static_cast<int>(area.x - dx), count, row);
    });
    written(area);
}

void Bitmap::fill(const Rect& area, uint32_t argb)
{
    const Rect part = cut(area).intersection(rect());
    if (part.empty()) return;
    const uint32_t color = premultiplied(opaque() ? argb | 0xFF000000 : argb);
    eachRow(*writable(), part, [&](uint32_t* row, int count) { std::fill_n(row, count, color); });
    changed();
}

void Bitmap::scroll(int dx, int dy)
{
    // The clone holds the old pixels, so the fill goes into a copy and the content can still be
    // read.
    const auto before = clone();
    fill(rect(), 0);
    copy(*before, rect(), {static_cast<double>(dx), static_cast<double>(dy)});
}

void Bitmap::apply(const ColorTransform& color, const Rect& area)
{
    const Rect part = cut(area).intersection(rect());
    if (part.empty()) return;
    Pixels& target = *writable();
    recolor(target, part, color);
    written(part);
}

void Bitmap::apply(const Filter& filter)
{
    if (!pixels_) return;
    Pixels& target = *writable();
    applyFilters(target, {filter});
    written(rect());
}

Rect Bitmap::visibleBounds() const
{
    return pixels_ ? visibleArea(*pixels_) : Rect{};
}

// --- The view ---

BitmapView::BitmapView(Bitmap* bitmap, bool smooth) : smooth_(smooth)
{
    setBitmap(bitmap);
}

BitmapView::~BitmapView()
{
    // The bitmap keeps bare pointers to its viewers and may outlive this view, so the view has to
    // sign off.
    if (bitmap_) bitmap_->leave(*this);
}

void BitmapView::setBitmap(Bitmap* bitmap)
{
    if (bitmap_ == bitmap) return;
    if (bitmap_) bitmap_->leave(*this);
    bitmap_ = bitmap;
    if (bitmap_) bitmap_->join(*this);
    contentChanged();
}

void BitmapView::setSmooth(bool smooth)
{
    if (smooth_ == smooth) return;
    smooth_ = smooth;
    contentChanged();
}

void BitmapView::paint(Painter& painter)
{
    if (!bitmap_) return;
    if (const PixelsRef pixels = bitmap_->shown()) painter.image(pixels, {}, smooth_);
}

Rect BitmapView::ownBounds() const
{
    return bitmap_ ? bitmap_->rect() : Rect{};
}

} // namespace rt
