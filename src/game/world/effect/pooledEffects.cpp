/*
 * Runs effects that are reused through a pool. reset() takes the template and settings, play()
 * starts the effect or the loading of its data, and collect() hands it back to its pool. dispose()
 * drops what one use has gathered. The loading effects start to tick only when their file is
 * there, and the counting effect scatters copies taken from another pool.
 */
#include "game/world/effect/pooledEffects.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/art/effectPools.h"
#include "game/core/common/types/LayerType.h"
#include "game/core/loader/ILoaderApi.h"
#include "runtime/base/clock.h"
#include "runtime/base/numbers.h"

template <class View> void PooledEffect<View>::setManager(IPoolManager* pool)
{
    poolManager_ = pool;
}

template <class View> void PooledEffect<View>::collect()
{
    // The pool is held weakly: if it is gone, or none was set, nothing happens.
    if (const auto pool = poolManager_.lock()) pool->removeObj(this);
}

template <class View> void PooledEffect<View>::stop()
{
    api().tickManager->removeTick(this);
}

template <class View> void PooledEffect<View>::takeTemplate(const Value& param)
{
    info_ = param[0].as<MovieTemplateInfo>();
    if (info_ && info_->addMode == 0) this->setBlendMode("normal");
    // Other modes leave the blend mode as the last use set it.
    if (info_ && info_->addMode == 1) this->setBlendMode("add");
}

template <class View> void PooledEffect<View>::dispose()
{
    // Leaving the parent may drop the last reference while the object is still at work.
    const Ref<View> held(this);
    info_ = nullptr;
    data_ = nullptr;
    poolManager_ = nullptr;
    stop();
    this->removeFromParent();
}

// The members are defined in a source file, so the views in use must be instantiated here.
template class PooledEffect<BitmapView>;
template class PooledEffect<Container>;

// --- BaseEffectPool ---

void BaseEffectPool::reset(const Value& param)
{
    takeTemplate(param);
    data_ = param[1].as<DataFileInfo>();
}

void BaseEffectPool::play(int, int)
{
    api().tickManager->addTick(this);
}

void BaseEffectPool::dispose()
{
    const Ref<BaseEffectPool> held(this);
    PooledEffect::dispose();
    setBitmap(nullptr);
    // Sent last, so listeners meet an effect that has already let go of everything.
    end_.send(*this);
}

// --- BaseLoadEffectPool ---

void BaseLoadEffectPool::reset(const Value& param)
{
    takeTemplate(param);
    if (info_ && info_->addMode == 2) setBlendMode("normal");
}

void BaseLoadEffectPool::play(int, int)
{
    if (!info_) return;
    // Kept apart from info_, so that dispose() can release the very file that was asked for.
    path_ = info_->packagePath();
    api().loaderAPI->getPngPackageFile(path_, toInt(info_->picPath), LayerType::EFFECT, 0,
                                       {this, &BaseLoadEffectPool::getDataComplete});
}

void BaseLoadEffectPool::getDataComplete(Ref<DataFileInfo> data)
{
    // The effect may have been disposed of while the file was loading.
    if (!info_) return;
    data_ = std::move(data);
    // Names the base class, since a virtual call could start the loading again.
    BaseEffectPool::play();
}

void BaseLoadEffectPool::dispose()
{
    // Emptying path_ first means that one request is released once, even if dispose() runs again.
    if (const auto path = std::exchange(path_, {}); !path.empty())
        api().loaderAPI->removePngPackageFile(path, {this, &BaseLoadEffectPool::getDataComplete});
    BaseEffectPool::dispose();
}

// --- BaseLoadMoveEffectPool ---

void BaseLoadMoveEffectPool::reset(const Value& param)
{
    BaseLoadEffectPool::reset(param);
    travel_ = EffectTravel(param[1].toInt(), param[2].real());
    // A reused object may still carry the scale of its last use.
    setScaleX(1);
    setScaleY(1);
}

void BaseLoadMoveEffectPool::update(int times, double)
{
    if (travel_.advance(*this, times)) collect();
}

// --- BaseCountEffectPool ---

void BaseCountEffectPool::reset(const Value& param)
{
    takeTemplate(param);
    scatter_.emplace(SPACE, Point{param[1].real(), param[2].real()},
                     [addChild = param[3]](DisplayObject* copy) { addChild({copy}); });
}

void BaseCountEffectPool::play(int, int)
{
    // The time runs from here, but ticks start in setData(), so late data shortens the show.
    startTime_ = clock::now();
}

void BaseCountEffectPool::setData(Ref<DataFileInfo> data)
{
    if (!info_) return;
    data_ = std::move(data);
    api().tickManager->addTick(this);
}

void BaseCountEffectPool::update(int times, double)
{
    if (!info_ || clock::now() - startTime_ >= info_->time) return collect();
    // dispose() empties scatter_, so it is checked before each step.
    for (; times > 0 && scatter_; --times) {
        if (!scatter_->due(*info_)) continue;
        // The list has the order that BaseEffectPool::reset() reads: template, then data.
        const auto copy = CommonEffectPoolManager::inst().baseEffectManager->get<BaseEffectPool>(list({info_, data_}));
        effects_.push_back(copy);
        copy->play();
        scatter_->place(*copy, *info_);
    }
}

void BaseCountEffectPool::dispose()
{
    const Ref<BaseCountEffectPool> held(this);
    scatter_.reset();
    PooledEffect::dispose();
    // The copies were handed to addChild and aren't children of this effect, so they must be given
    // back one by one. The list is emptied first, so a nested call finds nothing to collect twice.
    for (const auto& copy : std::exchange(effects_, {})) copy->collect();
}
