#pragma once

#include "game/core/clock/ITick.h"
#include "runtime/display/Bitmap.h"
#include "runtime/display/Container.h"

class RichTextField;

// The pictures that all speech bubbles share, from the lowest to the highest. They are nullptr when the art lacks the
// bubble.
class PaopaoSoure : public Object {
public:
    void init() override;

    Ref<Bitmap> bgAsset1;
    Ref<Bitmap> bgAsset2;
    Ref<Bitmap> bgAsset3;
    Ref<Bitmap> bgAsset4;
};

// A speech bubble above a figure, for five seconds.
class PaopaoPanel : public Object, public ITick, public virtual IDispose {
public:
    PaopaoPanel();
    ~PaopaoPanel() override;

    // `message` is in message markup. A new message replaces the old one, and shows for the whole time.
    void show(std::string_view message, Container* parent, Point offset = {});
    void hide();
    void update(int times, double dt) override;
    void dispose() override;

private:
    Ref<RichTextField> text_;
    Ref<BitmapView> background_;
    int64_t shownAt_ = 0;
};
