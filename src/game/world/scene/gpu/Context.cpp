/*
 * Brings up the GPU stage with a Context as its root and ties it to the window's stage. Entry3D
 * makes the stage on the first init() and hands the container to the root once that exists. When
 * the root is added, it joins model, view and controller and starts to listen to the window, whose
 * frames drive the callbacks while no container does.
 */
#include "game/world/scene/gpu/Context.h"

#include "game/core/app/GlobalData.h"
#include "game/core/common/PerGame.h"
#include "game/world/scene/gpu/MapClicks.h"
#include "runtime/base/lists.h"

namespace acc {

Context::Context() = default;
Context::~Context() = default;

void Context::init()
{
    on(ev::added, this, &Context::added);
}

void Context::added()
{
    // Without this, being added again would create a second MapClicks and inject everything twice.
    off(ev::added, this, &Context::added);
    auto* window = Stage::current();
    if (!gpu::Stage::current() || !window) return;
    clicks_ = create<MapClicks>(this);
    mapView->inject(*mapModel, *this);
    controller_->inject(*mapModel, *mapView, *this);
    window->on(ev::frame, this, &Context::stageFrame);
    window->on(ev::activate, this, &Context::activated);
    window->on(ev::deactivate, this, &Context::deactivated);
}

void Context::setRawContainer(rt::Container* container)
{
    // The old container may still be alive, and its frames would go on running the callbacks
    // besides those of the new one.
    if (rawContainer_) rawContainer_->off(ev::frame, this, &Context::rawFrame);
    rawContainer_ = container;
    if (container) container->on(ev::frame, this, &Context::rawFrame);
}

void Context::addToRawEnterFrame(const Callback<>& call)
{
    if (!holds(rawCalls_, call)) rawCalls_.push_back(call);
}

void Context::rawFrame()
{
    // Runs over a copy, as a callback may add or remove callbacks, which would invalidate the
    // loop's iterators.
    for (const auto& call : std::vector(rawCalls_)) call();
}

void Context::stageFrame()
{
    if (!rawContainer_) rawFrame();
}

void Context::activated()
{
    // The view hears of this, and then shows and starts the GPU stage.
    if (gpu::Stage::current()) mapModel->setIsStageActive(true);
}

void Context::deactivated()
{
    if (auto* stage = gpu::Stage::current()) {
        stage->setVisible(false);
        stage->stop();
    }
}

namespace {

PerGame<Entry3D> entry;

} // namespace

Entry3D& Entry3D::instance()
{
    return entry();
}

Entry3D::Entry3D()
{
    if (entry.made()) throw Error("get instance by 'instance' property");
}

void Entry3D::init(rt::Container& container, const Rect& viewport)
{
    if (!stage_) {
        stage_ = gpu::Stage::make<Context>(&container, viewport);
        // The root comes later than this call, so the container is held weakly. If it is gone by
        // then, the root gets nullptr and runs on the stage's frames.
        stage_->once(ev::rootCreated, [stage = stage_.get(), source = Weak<rt::Container>(&container)] {
            if (auto* root = cast<Context>(stage->root())) root->setRawContainer(source.get());
        });
    }
    auto* root = context();
    if (root && !(root->rawContainer() && root->rawContainer()->stage())) root->setRawContainer(&container);
    stage_->start();
}

Context* Entry3D::context() const
{
    return stage_ ? cast<Context>(stage_->root()) : nullptr;
}

MapModel* activeMapModel()
{
    const auto* context = game().is3DAvailable ? entry->context() : nullptr;
    return context ? context->mapModel.get() : nullptr;
}

} // namespace acc
