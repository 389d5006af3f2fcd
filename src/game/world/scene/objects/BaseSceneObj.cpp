/*
 * Joins a displayed object to the record it owns: position, standing and selection are passed on
 * to that record, and these calls do nothing once dispose() has let go of it.
 */
#include "game/world/scene/objects/BaseSceneObj.h"

#include "game/core/art/AssetUtil.h"
#include "game/world/scene/render/BaseScene.h"
#include "runtime/display/Bitmap.h"

BaseSceneObj::BaseSceneObj(Ref<BaseSceneObjInfo> info) : info_(std::move(info)) {}
BaseSceneObj::~BaseSceneObj() = default;

void BaseSceneObj::init()
{
    MSprite::init();
    setTakesPointer(false);
    build();
    initEvent();
}

void BaseSceneObj::dispose()
{
    const Ref<BaseSceneObj> self(this); // the container that it lies in may hold the only reference
    if (!std::exchange(disposed_, true)) removeEvent();
    scene_ = nullptr;
    shadowAsset_ = nullptr;
    // The member is emptied before the record is disposed, so code that this sets off already sees
    // an object without a record.
    if (const auto info = std::exchange(info_, nullptr)) info->dispose();
    MSprite::dispose();
}

void BaseSceneObj::setScenePos(double x, double y)
{
    if (info_) info_->setScenePosWhitoutDispath(x, y);
}

IScene* BaseSceneObj::scene() const
{
    return scene_.get();
}

void BaseSceneObj::setScene(IScene* scene)
{
    scene_ = scene;
}

void BaseSceneObj::stopMoving()
{
    if (info_) info_->setStand();
}

void BaseSceneObj::setSelected(bool selected)
{
    if (info_) info_->setSelected(selected);
}

Bitmap* BaseSceneObj::getShadowAsset()
{
    // Missing art isn't remembered, so the next call looks for it again.
    if (!shadowAsset_) shadowAsset_ = AssetUtil::getAsset<Bitmap>("qorv.scene.ShadowAsset");
    return shadowAsset_.get();
}
