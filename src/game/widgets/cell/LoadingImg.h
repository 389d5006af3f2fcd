#pragma once

#include "game/core/loader/PictureRef.h"
#include "runtime/display/Bitmap.h"
#include "runtime/display/Container.h"

class BaseLoadEffect;

// A downloaded picture, scaled to the size that its owner sets. It can be used again after dispose(), and keeps that
// size.
class LoadingImg : public BitmapView, public virtual IDispose {
public:
    static constexpr int LOADING_ASSET_SIZE = 39;

    // With `showLoading`, an animation shows in `container` while a picture is loading.
    explicit LoadingImg(bool showLoading = false, Container* container = nullptr);
    ~LoadingImg() override;

    // Loads a picture in place of the earlier one. `callBack` runs once when the new picture shows, which may be inside
    // this call.
    void loadingImg(const std::string& path, Fn callBack = {});

    using BitmapView::move;
    void move(double x, double y) override;
    // −1 stands for the picture's own width or height.
    void setSize(double width, double height);
    void setWidth(double width) override { setSize(width, size_.y); }
    void setHeight(double height) override { setSize(size_.x, height); }

    void clear();
    void dispose() override;

private:
    void startAnimation();
    void endAnimation();
    void loadComplete(const Ref<Bitmap>& picture);
    void adjustSize();

    Point size_{-1, -1};
    Weak<Container> container_; // where the animation shows; empty when there is none
    Ref<BaseLoadEffect> loadingAsset_;
    PictureRef picture_;
    Fn callBack_;
};
