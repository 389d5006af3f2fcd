/*
 * Counts an action's life down in ticks and detaches it from its manager on disposal.
 */
#include "game/world/figure/BaseAction.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/net/PackageIn.h"

void BaseAction::update(int times, double)
{
    if (life_ != unlimited) life_ -= times;
    if (life_ <= 0) isFinished = true;
}

void BaseAction::dispose()
{
    isFinished = true;
    hasDispose_ = true;
    // Clearing manager_ first stops a nested dispose() from removing twice. The removal may
    // destroy this object, so it comes last.
    if (const auto manager = std::exchange(manager_, nullptr).lock()) manager->removeAction(this);
}

BaseSocketAction::BaseSocketAction(PackageIn* pkg) : pkg_(pkg) {}

BaseSocketAction::~BaseSocketAction() = default;

void BaseSocketAction::readPackage()
{
    if (pkg_) pkg_->setPosition(CommonConfig::PACKAGE_HEAD_SIZE + 1);
}

void BaseSocketAction::dispose()
{
    pkg_ = nullptr;
    BaseAction::dispose();
}
