/*
 * Loads a picture, optionally with an animation in its place meanwhile, and fits both to the set
 * size. Each load first clears the former one, and loadComplete() then swaps the animation for the
 * picture and runs the callback.
 */
#include "game/widgets/cell/LoadingImg.h"

#include "game/core/common/types/EffectType.h"
#include "game/widgets/ui/layout.h"
#include "game/world/effect/BaseLoadEffect.h"
#include "runtime/base/numbers.h"

LoadingImg::LoadingImg(bool showLoading, Container* container) : container_(showLoading ? container : nullptr) {}

LoadingImg::~LoadingImg() = default;

void LoadingImg::loadingImg(const std::string& path, Fn callBack)
{
    clear();
    // The animation and callback must be in place before load(), which may finish inside the call.
    if (container_) startAnimation();
    callBack_ = std::move(callBack);
    picture_.load(path, [this](const Ref<Bitmap>& picture) { loadComplete(picture); });
}

void LoadingImg::startAnimation()
{
    const auto effect = create<BaseLoadEffect>(MovieTemplateList::getMovie(EffectType::ITEM_LOADING));
    loadingAsset_ = effect;
    // Beside the picture in the same container, the animation goes directly beneath it; in another
    // container it goes on top.
    container_->addAt(effect, container_ == parent() ? container_->indexOf(this) : container_->count());
    adjustSize();
    effect->play();
}

void LoadingImg::endAnimation()
{
    ui::disposePart(loadingAsset_);
}

void LoadingImg::loadComplete(const Ref<Bitmap>& picture)
{
    endAnimation();
    setBitmap(picture);
    adjustSize();
    // Emptied before the call, because the callback may start another load and set a new one.
    if (const auto callBack = std::exchange(callBack_, nullptr)) callBack();
}

void LoadingImg::move(double x, double y)
{
    BitmapView::move(x, y);
    adjustSize();
}

void LoadingImg::setSize(double width, double height)
{
    size_ = {width, height};
    adjustSize();
}

void LoadingImg::adjustSize()
{
    // Centres the animation: a width of 61 leaves 61 - 39 = 22, so it stands 11 right of x. A
    // negative size leaves that coordinate alone.
    if (loadingAsset_)
        loadingAsset_->move(size_.x < 0 ? loadingAsset_->sceneX() : x() + halfDown(size_.x - LOADING_ASSET_SIZE),
                            size_.y < 0 ? loadingAsset_->sceneY() : y() + halfDown(size_.y - LOADING_ASSET_SIZE));
    const Rect own = ownBounds();
    // Without a picture there is no size to divide by.
    if (own.empty()) return;
    setScaleX(size_.x < 0 ? 1 : size_.x / own.width);
    setScaleY(size_.y < 0 ? 1 : size_.y / own.height);
}

void LoadingImg::clear()
{
    picture_.release();
    endAnimation();
    callBack_ = nullptr;
    setBitmap(nullptr);
}

void LoadingImg::dispose()
{
    clear();
    removeFromParent();
}
