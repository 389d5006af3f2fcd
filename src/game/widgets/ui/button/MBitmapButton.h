#pragma once

#include "game/widgets/ui/button/MAssetButton.h"
#include "runtime/display/Bitmap.h"

// Buttons made of pictures, which still belong to the caller. A missing picture shows nothing.
namespace ui {

class MBitmapButton : public MAssetButton {
public:
    explicit MBitmapButton(const Ref<Bitmap>& picture, Label label = "") : MAssetButton(picture, label) {}

    void setSource(const Ref<Bitmap>& picture);

protected:
    Ref<DisplayObject> createAsset() override;
    void showPicture(Bitmap* picture);
    Bitmap* normal() const { return cast<Bitmap>(source_); }
};

// A bitmap button with a second picture for the pointer above it, in place of the glow.
class MBitmapButton2 : public MBitmapButton {
public:
    MBitmapButton2(const Ref<Bitmap>& normal, Ref<Bitmap> over) : MBitmapButton(normal), over_(std::move(over)) {}

protected:
    void overHandler() override { follow(over_.get()); }
    void outHandler() override { follow(normal()); }
    // Called when the pointer has done something that leads to `picture`.
    virtual void follow(Bitmap* picture) { showPicture(picture); }

    Ref<Bitmap> over_;
};

// A bitmap button with a third picture, for the press, in place of the shift.
class MBitmapButton3 : public MBitmapButton2 {
public:
    MBitmapButton3(const Ref<Bitmap>& normal, Ref<Bitmap> over, Ref<Bitmap> down)
        : MBitmapButton2(normal, std::move(over)), down_(std::move(down))
    {
    }

protected:
    void downHandler() override { follow(down_.get()); }
    void upHandler() override { follow(over_.get()); }

    Ref<Bitmap> down_;
};

// A bitmap button with a fourth picture, which stays while the button is selected. Without one the picture of the press
// serves.
class MBitmapButton4 : public MBitmapButton3, public ISelectable {
public:
    MBitmapButton4(const Ref<Bitmap>& normal, Ref<Bitmap> over, Ref<Bitmap> down, Ref<Bitmap> selected = nullptr);

    bool selected() const override { return selected_; }
    void setSelected(bool selected) override;
    void setTextColor(uint32_t color) { setLabelColor(color); }
    void setTextFilter(Filters filters);

protected:
    void follow(Bitmap* picture) override;

private:
    Ref<Bitmap> selectedPicture_;
    bool selected_ = false;
};

// A button with an overlay. Under a press both shift, the overlay twice as far; when the pointer leaves, both return to
// their place.
class MBitmapButtonTask : public MBitmapButton2 {
public:
    MBitmapButtonTask(const Ref<Bitmap>& normal, Ref<Bitmap> over, double x, double y,
                      Ref<DisplayObject> overlay = nullptr);
    void init() override;

    // False shows the picture for the pointer above the button all the time, until this is called with true.
    void setOverStateVisible(bool flag = true) { steady_->setVisible(!flag); }

protected:
    void outHandler() override;
    void downHandler() override;
    void upHandler() override;

private:
    void centreOverlay();
    void sink(int pixels);

    Point home_;
    Point size_; // of the normal picture
    Ref<BitmapView> steady_;
    Ref<DisplayObject> overlay_;
};

} // namespace ui
