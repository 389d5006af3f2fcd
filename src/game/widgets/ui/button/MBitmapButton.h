#pragma once

#include "game/widgets/ui/button/MAssetButton.h"
#include "runtime/display/Bitmap.h"

// Buttons out of pictures, which stay their callers'. A missing picture shows nothing.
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

// A picture in place of the glow.
class MBitmapButton2 : public MBitmapButton {
public:
    MBitmapButton2(const Ref<Bitmap>& normal, Ref<Bitmap> over) : MBitmapButton(normal), over_(std::move(over)) {}

protected:
    void overHandler() override { follow(over_.get()); }
    void outHandler() override { follow(normal()); }
    // The pointer did what leads to that picture.
    virtual void follow(Bitmap* picture) { showPicture(picture); }

    Ref<Bitmap> over_;
};

// And one in place of the shift.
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

// And one that stays while it is selected; without one of its own, that of the press.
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

// Keeps its place, and carries an overlay that sinks deeper than itself.
class MBitmapButtonTask : public MBitmapButton2 {
public:
    MBitmapButtonTask(const Ref<Bitmap>& normal, Ref<Bitmap> over, double x, double y,
                      Ref<DisplayObject> overlay = nullptr);
    void init() override;

    // False keeps the picture for the pointer showing for good; true ends that.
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
