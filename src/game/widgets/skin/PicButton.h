#pragma once

#include "game/core/loader/PictureRef.h"
#include "game/widgets/skin/Component.h"
#include "runtime/display/Bitmap.h"

namespace skin {

// A downloaded picture that can be clicked. It glows under the pointer and is grey when disabled.
class PicButton : public Container {
public:
    explicit PicButton(std::string url = {});

    // The picture's address. An empty one shows no picture.
    const std::string& url() const { return url_; }
    void setUrl(std::string url);

    void setEnabled(bool enabled) override;
    // Resizes the picture that shows, if there is one.
    void setWidth(double width) override;
    void setHeight(double height) override;
    void dispose() override;

private:
    Ref<BitmapView> picture_ = create<BitmapView>();
    PictureRef held_;
    std::string url_;
};

} // namespace skin
