#pragma once

#include "runtime/display/ColorTransform.h"
#include "runtime/display/DisplayObject.h"
#include "runtime/display/Pixels.h"

#include <optional>
#include <vector>

namespace rt {

// A picture whose pixels any number of views can show. Colours are straight ARGB. After dispose() every use does
// nothing.
class Bitmap : public Object {
public:
    struct MakeOptions {
        uint32_t fill = 0;
        // every alpha stays 255, whatever is written
        bool opaque = false;
    };
    struct DrawOptions {
        Matrix matrix;
        ColorTransform color;
        BlendMode blend = BlendMode::normal;
        std::optional<Rect> clip;
        bool smooth = false;
    };
    enum class Copy { replace, over };
    // Shows a bitmap, and hears of its changes from join() to leave().
    class Viewer {
    public:
        virtual void bitmapChanged() = 0;

    protected:
        ~Viewer() = default;
    };

    // Cuts fractions off the sides. Returns nullptr for a side of 0 or less or above 16,384, and for more than 32
    // million pixels.
    static Ref<Bitmap> make(double width, double height, MakeOptions options);
    static Ref<Bitmap> make(double width, double height) { return make(width, height, {}); }
    static bool fits(double width, double height);
    // Makes a bitmap of these pixels. Both share them until one side writes.
    static Ref<Bitmap> of(PixelsRef pixels);
    explicit Bitmap(std::shared_ptr<Pixels> pixels) : pixels_(std::move(pixels)) {}

    int width() const { return pixels_ ? pixels_->width() : 0; }
    int height() const { return pixels_ ? pixels_->height() : 0; }
    bool opaque() const { return pixels_ && pixels_->opaque; }
    Rect rect() const { return {0, 0, static_cast<double>(width()), static_cast<double>(height())}; }

    // The alpha reads back exactly, colours to within rounding. Outside the bitmap a read gives 0 and a write does
    // nothing.
    uint32_t pixel(int x, int y) const;
    void setPixel(int x, int y, uint32_t argb);
    // Between these calls the views keep showing the old pixels.
    void lock();
    void unlock();

    void draw(const Bitmap& source, const DrawOptions& options);
    // Draws the source from its own origin, also when it is hidden or off the stage. Its own place, alpha, colour,
    // blend mode and mask don't count; its filters do, and all that its children have.
    void draw(DisplayObject& source, const DrawOptions& options);
    void draw(const Bitmap& source) { draw(source, {}); }
    void draw(DisplayObject& source) { draw(source, {}); }

    // Copies a part of another bitmap. What lies outside either of them is left out.
    void copy(const Bitmap& source, const Rect& from, Point to, Copy how = Copy::replace);
    void fill(const Rect& area, uint32_t argb);
    // Moves the content by whole pixels. The strip that it leaves becomes transparent.
    void scroll(int dx, int dy);
    void apply(const ColorTransform& color, const Rect& area);
    void apply(const Filter& filter);
    Ref<Bitmap> clone() const;
    // Returns the part of the bitmap inside `area`, or nullptr when there is nothing. It costs next to nothing: both
    // share the pixels until one side writes.
    Ref<Bitmap> part(const Rect& area) const;
    // The smallest rectangle around every pixel whose alpha isn't 0.
    Rect visibleBounds() const;

    // Frees the pixels at once. Views then show nothing, so only the owner may call this.
    void dispose();

    // What the views show now.
    PixelsRef shown() const { return shown_ ? shown_ : pixels_; }
    void join(Viewer& viewer) { viewers_.push_back(&viewer); }
    void leave(Viewer& viewer) { std::erase(viewers_, &viewer); }

private:
    // The pixels, ready for writing: they are copied first while somebody else holds them.
    Pixels* writable();
    // Call this after you have drawn inside the area: it keeps an opaque bitmap opaque.
    void written(const Rect& area);
    void changed();

    std::shared_ptr<Pixels> pixels_;
    PixelsRef shown_; // while locked
    std::vector<Viewer*> viewers_;
};

// Shows a bitmap. The whole rectangle takes the pointer for the container that holds the view. The scale stays when the
// bitmap is replaced.
class BitmapView : public DisplayObject, Bitmap::Viewer {
public:
    explicit BitmapView(Bitmap* bitmap = nullptr, bool smooth = false);
    template <class T> explicit BitmapView(const Ref<T>& bitmap, bool smooth = false) : BitmapView(bitmap.get(), smooth)
    {
    }
    ~BitmapView() override;

    Bitmap* bitmap() const { return bitmap_.get(); }
    void setBitmap(Bitmap* bitmap);
    template <class T> void setBitmap(const Ref<T>& bitmap) { setBitmap(bitmap.get()); }
    bool smooth() const { return smooth_; }
    void setSmooth(bool smooth);

    void paint(Painter& painter) override;
    Rect ownBounds() const override;
    bool ownAreaHolds(Point point) const override { return ownBounds().contains(point); }
    bool isPlainNode() const override { return true; }

private:
    void bitmapChanged() override { contentChanged(); }

    Ref<Bitmap> bitmap_;
    bool smooth_;
};

} // namespace rt
