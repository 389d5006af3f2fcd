#pragma once

#include "runtime/display/ColorTransform.h"
#include "runtime/display/DisplayObject.h"
#include "runtime/display/Pixels.h"

#include <optional>
#include <vector>

namespace rt {

// Pixels, shown by any number of views. Colours are straight ARGB. After dispose() every use does nothing.
class Bitmap : public Object {
public:
    struct MakeOptions {
        uint32_t fill = 0;
        // Alpha stays 255, whatever is written.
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
    // Shows the bitmap, and is told of its changes from join() to leave().
    class Viewer {
    public:
        virtual void bitmapChanged() = 0;

    protected:
        ~Viewer() = default;
    };

    // Fractions are cut. None for a side of 0 or less or above 16,384, or more than 32 million pixels.
    static Ref<Bitmap> make(double width, double height, MakeOptions options);
    static Ref<Bitmap> make(double width, double height) { return make(width, height, {}); }
    static bool fits(double width, double height);
    // Shares the pixels until one side writes.
    static Ref<Bitmap> of(PixelsRef pixels);
    explicit Bitmap(std::shared_ptr<Pixels> pixels) : pixels_(std::move(pixels)) {}

    int width() const { return pixels_ ? pixels_->width() : 0; }
    int height() const { return pixels_ ? pixels_->height() : 0; }
    bool opaque() const { return pixels_ && pixels_->opaque; }
    Rect rect() const { return {0, 0, static_cast<double>(width()), static_cast<double>(height())}; }

    // Alpha is exact, colours to within rounding. Outside reads 0 and writes nothing.
    uint32_t pixel(int x, int y) const;
    void setPixel(int x, int y, uint32_t argb);
    // Between these the views keep showing the old pixels.
    void lock();
    void unlock();

    void draw(const Bitmap& source, const DrawOptions& options);
    // From its own origin, off the stage and hidden too. Its own place, alpha, colour, blend mode and mask don't count;
    // its filters do, and all that its children have.
    void draw(DisplayObject& source, const DrawOptions& options);
    void draw(const Bitmap& source) { draw(source, {}); }
    void draw(DisplayObject& source) { draw(source, {}); }

    // What lies outside either bitmap is left out.
    void copy(const Bitmap& source, const Rect& from, Point to, Copy how = Copy::replace);
    void fill(const Rect& area, uint32_t argb);
    // Whole pixels; the uncovered strip is transparent.
    void scroll(int dx, int dy);
    void apply(const ColorTransform& color, const Rect& area);
    void apply(const Filter& filter);
    Ref<Bitmap> clone() const;
    // What lies inside, none when nothing does. Shares the pixels until one side writes, so it costs next to nothing.
    Ref<Bitmap> part(const Rect& area) const;
    // Around every pixel whose alpha isn't 0.
    Rect visibleBounds() const;

    // Frees the pixels at once; views then show nothing. For the owner only.
    void dispose();

    // What views show now.
    PixelsRef shown() const { return shown_ ? shown_ : pixels_; }
    void join(Viewer& viewer) { viewers_.push_back(&viewer); }
    void leave(Viewer& viewer) { std::erase(viewers_, &viewer); }

private:
    // The pixels for writing: copied first while somebody else holds them.
    Pixels* writable();
    // After drawing inside this area: keeps an opaque bitmap so.
    void written(const Rect& area);
    void changed();

    std::shared_ptr<Pixels> pixels_;
    PixelsRef shown_; // while locked
    std::vector<Viewer*> viewers_;
};

// Shows a bitmap; hit for its container, in its whole rectangle. The scale stays when the bitmap is replaced.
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
