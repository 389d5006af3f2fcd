#pragma once

#include "runtime/base/Geometry.h"
#include "runtime/display/ColorTransform.h"
#include "runtime/display/Filter.h"
#include "runtime/event/Dispatcher.h"

#include <cairo.h>
#include <memory>
#include <optional>
#include <string>

namespace rt {

class Container;
class KeptPicture;
class Painter;
class Stage;

enum class BlendMode : uint8_t { normal, add, layer, erase, multiply, screen, darken, lighten };

// Anything on the display list. Scaled, rotated, then moved, about its own origin.
//
// A change travels up by stamps: changed() gives the object and everything above it a new, higher number, and whoever
// keeps something made from an object (bounds, a cached picture, the stage's picture) compares numbers. A moved object
// gives a new number only to what lies above it, so what it holds is never drawn anew.
class DisplayObject : public Dispatcher {
public:
    ~DisplayObject() override;

    // Read back exactly as written, shown clamped; not-a-number is stored as 0. Those that widgets keep books in are
    // virtual.
    virtual double x() const { return x_; }
    virtual void setX(double x);
    virtual double y() const { return y_; }
    virtual void setY(double y);
    // Both at once.
    virtual void move(double x, double y);
    void move(Point to) { move(to.x, to.y); }
    Point position() const { return {x(), y()}; }
    virtual double scaleX() const { return scaleX_; }
    virtual void setScaleX(double scale);
    virtual double scaleY() const { return scaleY_; }
    virtual void setScaleY(double scale);
    double rotation() const { return rotation_; }
    void setRotation(double degrees);
    double alpha() const { return alpha_; }
    void setAlpha(double alpha);
    bool visible() const { return visible_; }
    void setVisible(bool visible);

    // Size in the parent's coordinates, after scale and rotation. Writing it scales, keeping a mirror sign; on empty
    // content it does nothing.
    virtual double width() const;
    virtual void setWidth(double width);
    virtual double height() const;
    virtual void setHeight(double height);

    virtual std::string name() const { return name_; }
    virtual void setName(std::string_view name) { name_ = name; }

    // `matrix` from this object's coordinates to its parent's. A skewed one is kept as it is.
    Matrix matrix() const;
    void setMatrix(const Matrix& matrix);
    ColorTransform colorTransform() const;
    void setColorTransform(const ColorTransform& transform);
    Transform transform() const { return {matrix(), colorTransform()}; }
    void setTransform(const Transform& transform);

    // Applied in order to the object with its children, beyond its bounds too. Copied: changing one afterwards shows
    // only after setting the list again.
    Filters filters() const;
    void setFilters(Filters filters);
    // "normal", "add", "layer", "erase", "multiply", "screen", "darken", "lighten"; another name changes nothing.
    std::string blendMode() const;
    void setBlendMode(std::string_view name);
    BlendMode blend() const;
    // Only what lies under the mask's drawn areas shows and is hit, hard-edged. One mask serves one object; it is never
    // drawn itself. None frees it.
    DisplayObject* mask() const;
    void setMask(DisplayObject* mask);
    // The object that this one masks.
    DisplayObject* masked() const;
    // Shows that rectangle of the content at the object's own position.
    std::optional<Rect> window() const;
    void setWindow(std::optional<Rect> window);
    // Keeps the object's picture until something in it changes; looks the same.
    bool cached() const;
    void setCached(bool cached);

    Container* parent() const { return parent_; }
    // None while off the stage.
    Stage* stage() const;
    // Leaves its parent, if it has one.
    void removeFromParent();
    // Deep, and counts the object itself. For a direct child compare parent().
    bool contains(const DisplayObject* object) const;

    // The content's rectangle in any object's coordinates; its own without one.
    Rect bounds(const DisplayObject* space = nullptr) const;
    // Off the stage: to and from the top-most parent.
    Point toStage(Point own) const { return stageMatrix().apply(own); }
    Point fromStage(Point stage) const { return stageMatrix().inverse().apply(stage); }
    Matrix stageMatrix() const;
    // Where the pointer is, in the object's coordinates.
    Point pointer() const;

    // Whether the object itself is hit; its children are asked on their own. Plain nodes never are: their container is.
    bool takesPointer() const { return takesPointer_; }
    void setTakesPointer(bool takes) { takesPointer_ = takes; }
    bool handCursor() const { return handCursor_; }
    void setHandCursor(bool hand) { handCursor_ = hand; }
    bool tabEnabled() const { return tabEnabled_; }
    void setTabEnabled(bool enabled) { tabEnabled_ = enabled; }

    // By name: x, y, width, height, scaleX, scaleY, rotation, alpha, visible, name.
    Value property(std::string_view name) const override;

    // --- For node classes and for the runtime ---

    // What the object draws by itself, beneath its children. In its own coordinates, as are the next two.
    virtual void paint(Painter&) {}
    // The area that counts for its size, without its children.
    virtual Rect ownBounds() const { return {}; }
    // Fills all that counts as drawn when it masks another object, without its children.
    virtual void fillArea(cairo_t* context) const;
    // Whether that is all of ownBounds().
    virtual bool fillsBounds() const { return true; }
    // Whether its own area holds the point.
    virtual bool ownAreaHolds(Point) const { return false; }
    // Shape, BitmapView and VideoView are hit for their container.
    virtual bool isPlainNode() const { return false; }
    // Whether a click or Tab can give it the focus.
    virtual bool takesFocus() const { return tabEnabled_; }
    // Whether input methods may write into it; and what is typed while it has the focus, with or without them.
    virtual bool takesInputMethod() const { return false; }
    virtual void type(std::string_view) {}
    // The rectangle around all that counts, through a matrix from the object's coordinates.
    virtual Rect boundsThrough(const Matrix& matrix) const;

    // Own coordinates to the parent's: matrix() with the clipping window's shift.
    Matrix matrixToParent() const;

    // Number of the last change of what the object shows, and of how it lies in its parent.
    uint64_t contentStamp() const { return contentStamp_; }
    uint64_t placeStamp() const { return placeStamp_; }
    // Of its own drawing, without its children.
    uint64_t drawingStamp() const { return drawingStamp_; }
    // Of its mask: what that shows, and how the two lie to each other. 0 without one.
    uint64_t maskStamp() const;
    // Tells every masked object that only one of the two has moved with something above it.
    static void followMasks();

    bool filtered() const { return extras_ && !extras_->filters.empty(); }
    // Where the object's picture is kept while it is blended as one group.
    KeptPicture& groupPicture();

protected:
    DisplayObject();

    // What the object shows has changed.
    void contentChanged();
    // Only how it lies in its parent has.
    void placeChanged();

    bool inTree() const override { return true; }
    Dispatcher* eventParent() const override;
    void listening(EventType type, bool any) override;

private:
    friend class Container;

    virtual Stage* asStage() const { return nullptr; }
    void rise(uint64_t stamp);

    // Few objects have any of these.
    struct Extras {
        ColorTransform colorTransform;
        double skew = 0;
        Filters filters;
        BlendMode blend = BlendMode::normal;
        Ref<DisplayObject> mask;
        DisplayObject* masked = nullptr;
        std::optional<Rect> window;
        bool cached = false;
        std::unique_ptr<KeptPicture> picture;

        Extras();
        ~Extras();
    };
    Extras& extras();
    void setPlace(double& field, double value);

    double x_ = 0;
    double y_ = 0;
    double scaleX_ = 1;
    double scaleY_ = 1;
    double rotation_ = 0;
    double alpha_ = 1;
    uint64_t contentStamp_;
    uint64_t placeStamp_;
    uint64_t drawingStamp_;
    Container* parent_ = nullptr;
    std::unique_ptr<Extras> extras_;
    std::string name_;
    bool visible_ = true;
    bool takesPointer_ = true;
    bool handCursor_ = false;
    bool tabEnabled_ = false;
    bool toldOfStage_ = false; // of entering, and not yet of leaving
};

} // namespace rt
