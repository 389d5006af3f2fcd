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

// Hands the pointer's events that rise to a view on to the surface sprite that they were sent to; there they end.
class SurfaceButtonBinder : public Object {
public:
    using Kinds = std::vector<EventType>; // of pointerOver, pointerOut, pointerDown and pointerUp; none: all

    static SurfaceButtonBinder& inst();
    void bind(Dispatcher& target, const Kinds& events = {});
    void unbind(Dispatcher& target, const Kinds& events = {});

private:
    void relay(Event& event);
};

class MSurfaceSprite : public Container, public virtual ISurfaceSprite, public virtual IDispose {
public:
    void init() override { setChildrenTakePointer(false); }

    // Cut to whole pixels.
    using Container::move;
    void move(double x, double y) override;
    void doMouseOver() override { doOverAction(); }
    void doMouseOut() override { doOutAction(); }
    void dispose() override { removeFromParent(); }

protected:
    virtual void doOverAction() {}
    virtual void doOutAction() {}
};

// Draws its three faces itself. Without the second it glows, without the third it shifts by a pixel.
class MSurfaceButton : public MSurfaceSprite, public ISurfaceButton {
public:
    // When glow and shift happen; any other value is never.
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
    // At the start, and again at the end.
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
    // Where the tip hangs on an owner of that size.
    Point getLocByDir(int width = 0, int height = 0) const;
};

class MSurfaceCoreButton;

struct SurfaceHandlerInfo {
    Callback<MSurfaceCoreButton&> click;
    Callback<MSurfaceCoreButton&> down;
};

// With a tip, a label and the sound of a click.
class MSurfaceCoreButton : public MSurfaceButton {
public:
    using MSurfaceButton::MSurfaceButton;

    bool enabled() const { return enabled_; }
    void setEnabled(bool enabled);
    Filters defaultOverFilters() const override { return overFilters_; }
    void setDefaultOverFilters(Filters filters) { overFilters_ = std::move(filters); }
    // In the middle.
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
