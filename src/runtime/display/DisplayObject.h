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

// Anything on the display list. An object is scaled and rotated about its own origin, and then moved.
//
// Changes are found by stamps, numbers that only grow. contentChanged() gives a new stamp to the object and to
// everything above it. Whoever keeps something made from an object (its bounds, a cached picture, the stage's picture)
// compares stamps. An object that only moves gives a new contentStamp() to what lies above it and keeps its own, so its
// content isn't drawn anew.
class DisplayObject : public Dispatcher {
public:
    ~DisplayObject() override;

    // Each getter returns exactly what was set, even where the object is drawn with a clamped value. Not-a-number is
    // stored as 0. The virtual functions are those that widgets override.
    virtual double x() const { return x_; }
    virtual void setX(double x);
    virtual double y() const { return y_; }
    virtual void setY(double y);
    // Sets x and y at once.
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

    // The size in the parent's coordinates, after scale and rotation. Writing it scales the object and keeps it
    // mirrored; it does nothing while the object is empty.
    virtual double width() const;
    virtual void setWidth(double width);
    virtual double height() const;
    virtual void setHeight(double height);

    virtual std::string name() const { return name_; }
    virtual void setName(std::string_view name) { name_ = name; }

    // The matrix from this object's coordinates to its parent's. setMatrix() keeps a skew too.
    Matrix matrix() const;
    void setMatrix(const Matrix& matrix);
    ColorTransform colorTransform() const;
    void setColorTransform(const ColorTransform& transform);
    Transform transform() const { return {matrix(), colorTransform()}; }
    void setTransform(const Transform& transform);

    // The filters are applied in order to the object with its children, beyond its bounds too. They are copied: a later
    // change of one shows only after the list is set again.
    Filters filters() const;
    void setFilters(Filters filters);
    // One of "normal", "add", "layer", "erase", "multiply", "screen", "darken" and "lighten". Setting any other name
    // changes nothing.
    std::string blendMode() const;
    void setBlendMode(std::string_view name);
    BlendMode blend() const;
    // The object shows and can be hit only within the area that its mask draws, which has a hard edge. A mask serves
    // one object, and isn't drawn itself while it does. Setting nullptr removes the mask.
    DisplayObject* mask() const;
    void setMask(DisplayObject* mask);
    // The object that this one masks, or nullptr.
    DisplayObject* masked() const;
    // Shows only this rectangle of the content, at the object's own position.
    std::optional<Rect> window() const;
    void setWindow(std::optional<Rect> window);
    // Whether the object's picture is kept until something in it changes. It looks the same either way.
    bool cached() const;
    void setCached(bool cached);

    Container* parent() const { return parent_; }
    // Returns nullptr while the object is off the stage.
    Stage* stage() const;
    // Does nothing without a parent.
    void removeFromParent();
    // True for the object itself and for everything below it. To find a direct child, compare its parent().
    bool contains(const DisplayObject* object) const;

    // The content's rectangle in the coordinates of `space`, or in the object's own.
    Rect bounds(const DisplayObject* space = nullptr) const;
    // Convert between the object's coordinates and the stage's. Off the stage, the top-most parent stands in for the
    // stage.
    Point toStage(Point own) const { return stageMatrix().apply(own); }
    Point fromStage(Point stage) const { return stageMatrix().inverse().apply(stage); }
    Matrix stageMatrix() const;
    // Where the pointer is, in the object's coordinates.
    Point pointer() const;

    // Whether the pointer can hit the object itself. This doesn't affect its children. A plain node (see isPlainNode())
    // is never hit: the container that holds it is.
    bool takesPointer() const { return takesPointer_; }
    void setTakesPointer(bool takes) { takesPointer_ = takes; }
    bool handCursor() const { return handCursor_; }
    void setHandCursor(bool hand) { handCursor_ = hand; }
    bool tabEnabled() const { return tabEnabled_; }
    void setTabEnabled(bool enabled) { tabEnabled_ = enabled; }

    // Reads x, y, width, height, scaleX, scaleY, rotation, alpha, visible and name.
    Value property(std::string_view name) const override;

    // --- For node classes and for the runtime ---

    // Paints what the object draws by itself, beneath its children. This, ownBounds() and fillArea() use the object's
    // own coordinates.
    virtual void paint(Painter&) {}
    // The area that counts for the object's size, without its children.
    virtual Rect ownBounds() const { return {}; }
    // Fills all that counts as drawn when the object masks another one, without its children.
    virtual void fillArea(cairo_t* context) const;
    // Whether fillArea() fills all of ownBounds().
    virtual bool fillsBounds() const { return true; }
    // Whether the object's own area holds the point.
    virtual bool ownAreaHolds(Point) const { return false; }
    // True for Shape, BitmapView and VideoView: instead of them the pointer hits the container that holds them.
    virtual bool isPlainNode() const { return false; }
    // Whether a click or Tab can give the object the focus.
    virtual bool takesFocus() const { return tabEnabled_; }
    // Whether input methods may write into the object.
    virtual bool takesInputMethod() const { return false; }
    // Called with the text that the player types while the object has the focus.
    virtual void type(std::string_view) {}
    // Returns the rectangle around everything that counts for the object's size, after the matrix was applied to it.
    virtual Rect boundsThrough(const Matrix& matrix) const;

    // The matrix from the object's coordinates to its parent's: matrix() with the shift of the clipping window.
    Matrix matrixToParent() const;

    // The stamps of the last change to what the object shows, and to the way in which it lies in its parent.
    uint64_t contentStamp() const { return contentStamp_; }
    uint64_t placeStamp() const { return placeStamp_; }
    // The stamp of the last change to the object's own drawing, without its children.
    uint64_t drawingStamp() const { return drawingStamp_; }
    // The stamp of the last change to the object's mask: to what the mask shows, or to how the mask and the object lie
    // to each other. 0 without a mask.
    uint64_t maskStamp() const;
    // Gives a new stamp to each masked object whose mask has moved relative to it because something above only one of
    // the two has moved.
    static void followMasks();

    bool filtered() const { return extras_ && !extras_->filters.empty(); }
    // Where the object's picture is kept while the object is blended as one group.
    KeptPicture& groupPicture();

protected:
    DisplayObject();

    // To be called when what the object shows has changed.
    void contentChanged();
    // To be called when only the way in which the object lies in its parent has changed.
    void placeChanged();

    bool inTree() const override { return true; }
    Dispatcher* eventParent() const override;
    void listening(EventType type, bool any) override;

private:
    friend class Container;

    virtual Stage* asStage() const { return nullptr; }
    void rise(uint64_t stamp);

    // Properties that few objects have.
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
    bool toldOfStage_ = false; // it was told of entering the stage, and not yet of leaving it
};

} // namespace rt
