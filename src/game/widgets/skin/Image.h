#pragma once

#include "game/widgets/skin/Component.h"
#include "runtime/display/Bitmap.h"

namespace skin {

// A picture for each state of its node. While the art is missing it shows nothing, but keeps its room: it can be
// measured and clicked.
class Image : public BitmapView, public ISkinnable, public virtual IDispose {
public:
    const NodeRef& skin() const override { return skin_; }
    void setSkin(NodeRef node) override;

    // "normal" at first. A state that the node lacks changes nothing.
    const std::string& state() const { return state_; }
    void setState(std::string_view name);
    // The same for one that was resized: it keeps its factors.
    void changeState(std::string_view name);

    void dispose() override { removeFromParent(); }

    Rect ownBounds() const override;

protected:
    virtual void show(const Look& look);
    // An empty picture is as large as the room.
    void setPicture(const Ref<Bitmap>& picture, Point room);
    const Look* look() const { return skin_ ? skin_->state(state_) : nullptr; }

private:
    NodeRef skin_;
    std::string state_;
    Point room_;
    Point ownScale_{1, 1}; // of the state's own size
};

// A picture that is stretched between its insets. Every new size is drawn anew: don't let one grow frame by frame.
class ScaleImage : public Image {
public:
    void setSize(double width, double height);
    void setWidth(double width) override;
    void setHeight(double height) override;
    // Of the state's own size.
    double scaleX() const override { return scale_.x; }
    void setScaleX(double scale) override;
    double scaleY() const override { return scale_.y; }
    void setScaleY(double scale) override;

protected:
    void show(const Look& look) override;

private:
    Point scale_{1, 1};
};

} // namespace skin
