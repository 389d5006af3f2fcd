#pragma once

#include "game/core/common/game.h"
#include "runtime/base/Callback.h"
#include "runtime/display/Bitmap.h"
#include "runtime/display/Container.h"

// Light widgets for views that hold many: none listens to the pointer, SurfaceButtonBinder does that for all.
namespace ui {

struct ISurfaceSprite {
    virtual ~ISurfaceSprite() = default;
    virtual void doMouseOver() = 0;
    virtual void doMouseOut() = 0;
};

struct ISurfaceButton : virtual ISurfaceSprite {
    virtual void doMouseDown() = 0;
    virtual void doMouseUp() = 0;
    virtual bool isMouseDown() const = 0;
};

// Listens to a whole view for the surface sprites in it. Each pointer event that was sent to a sprite is passed on to
// that sprite, and goes no further.
class SurfaceButtonBinder : public Object {
public:
    // Some of pointerOver, pointerOut, pointerDown and pointerUp. An empty list stands for all of them.
    using Kinds = std::vector<EventType>;

    static SurfaceButtonBinder& inst();
    void bind(Dispatcher& target, const Kinds& events = {});
    void unbind(Dispatcher& target, const Kinds& events = {});

private:
    void relay(Event& event);
};

class MSurfaceSprite : public Container, public virtual ISurfaceSprite, public virtual IDispose {
public:
    void init() override { setChildrenTakePointer(false); }

    // Fractions of a pixel are cut off.
    using Container::move;
    void move(double x, double y) override;
    void doMouseOver() override { doOverAction(); }
    void doMouseOut() override { doOutAction(); }
    void dispose() override { removeFromParent(); }

protected:
    virtual void doOverAction() {}
    virtual void doOutAction() {}
};

// A button with three faces: at rest, under the pointer, pressed. Without the second it glows, without the third it
// shifts by a pixel.
class MSurfaceButton : public MSurfaceSprite, public ISurfaceButton {
public:
    // When the button glows and shifts. Any other value counts as `never`.
    enum : int { withoutFace = 0, always = 1, never = 2 };
    static const Filters DEFAULT_OVER_FILTERS;
    static const Filters DEFAULT_OUT_FILTERS;

    explicit MSurfaceButton(Ref<Bitmap> common = nullptr, Ref<Bitmap> over = nullptr, Ref<Bitmap> down = nullptr);
    void init() override;

    void setSource(Ref<Bitmap> common = nullptr, Ref<Bitmap> over = nullptr, Ref<Bitmap> down = nullptr);
    virtual Filters defaultOverFilters() const { return DEFAULT_OVER_FILTERS; }

    void doMouseOver() override;
    void doMouseOut() override;
    void doMouseDown() override;
    void doMouseUp() override;
    bool isMouseDown() const override { return isMouseDown_; }
    void dispose() override;

    bool forceReplace = false; // a missing face shows nothing, instead of the last one
    int enableDefaultOver = withoutFace;
    int enableDefaultDown = withoutFace;

protected:
    // Sets the fields to their first values. Called by init(), and again by dispose().
    virtual void initBaseData();
    void doOverAction() override;
    void doOutAction() override;
    virtual void doDownAction();
    virtual void doUpAction();
    virtual void doClickAction() {}

    virtual void doDefaultOverAction() { setFilters(defaultOverFilters()); }
    virtual void doDefaultOutAction() { setFilters(DEFAULT_OUT_FILTERS); }
    virtual void doDefaultDownAction() { Container::move(x() + 1, y() + 1); } // NOLINT(bugprone-parent-virtual-call)
    virtual void doDefaultUpAction() { Container::move(x() - 1, y() - 1); }   // NOLINT(bugprone-parent-virtual-call)

private:
    void drawFace(const Ref<Bitmap>& face);

    Ref<Bitmap> common_;
    Ref<Bitmap> over_;
    Ref<Bitmap> down_;
    bool isMouseDown_ = false;
};

struct SurfaceTipInfo {
    std::string tip; // marked up
    int tipDir = 0;  // one of DirectType; any other is the top left corner
    Point tipOffset;

    bool canShow() const { return !tip.empty(); }
    // Returns where the tip belongs on an owner of that size, in the owner's coordinates.
    Point getLocByDir(int width = 0, int height = 0) const;
};

class MSurfaceCoreButton;

struct SurfaceHandlerInfo {
    Callback<MSurfaceCoreButton&> click;
    Callback<MSurfaceCoreButton&> down;
};

// A surface button with a tip, a label and the sound of a click.
class MSurfaceCoreButton : public MSurfaceButton {
public:
    using MSurfaceButton::MSurfaceButton;

    bool enabled() const { return enabled_; }
    void setEnabled(bool enabled);
    Filters defaultOverFilters() const override { return overFilters_; }
    void setDefaultOverFilters(Filters filters) { overFilters_ = std::move(filters); }
    // The label stands in the middle of the button.
    DisplayObject* label() const { return label_.get(); }
    void setLabel(Ref<DisplayObject> label);
    void dispose() override;

    SurfaceTipInfo tip;
    SurfaceHandlerInfo handler;

protected:
    void initBaseData() override;
    void doOverAction() override;
    void doOutAction() override;
    void doDownAction() override;
    void doClickAction() override;

private:
    Filters overFilters_;
    Ref<DisplayObject> label_;
    bool enabled_ = true;
};

class MSurfaceTipSprite : public MSurfaceSprite {
public:
    explicit MSurfaceTipSprite(SurfaceTipInfo tip = {}) : tip(std::move(tip)) {}

    SurfaceTipInfo tip;

protected:
    void doOverAction() override;
    void doOutAction() override;
};

} // namespace ui
