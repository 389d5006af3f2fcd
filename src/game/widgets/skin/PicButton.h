#pragma once

#include "game/core/loader/PictureRef.h"
#include "game/widgets/skin/Component.h"
#include "runtime/display/Bitmap.h"

namespace skin {

// A downloaded picture that can be clicked. Glows under the pointer, grey when disabled.
class PicButton : public Container {
public:
    explicit PicButton(std::string url = {});

    // Holds one picture at most; none for an empty address.
    const std::string& url() const { return url_; }
    void setUrl(std::string url);

    void setEnabled(bool enabled) override;
    // Of the picture, once there is one.
    void setWidth(double width) override;
    void setHeight(double height) override;
    void dispose() override;

private:
    Ref<BitmapView> picture_ = create<BitmapView>();
    PictureRef held_;
    std::string url_;
};

} // namespace skin
