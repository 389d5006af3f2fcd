/*
 * Keeps at most one current GPU stage and hangs it behind the display list's stage as a backdrop.
 * make() replaces the current stage and posts the making of the root to the loop. Starting,
 * stopping and visibility pass through set(), which puts the backdrop in or takes it out.
 */
#include "runtime/gpu/Stage.h"

#include "runtime/base/numbers.h"
#include "runtime/gpu/Drawing.h"
#include "runtime/host/errors.h"
#include "runtime/host/loop.h"

#include <cmath>
#include <utility>

namespace rt::gpu {

namespace {

Ref<Stage>& currentStage()
{
    static auto& stage = *new Ref<Stage>;
    return stage;
}

// Returns the pixels whose centre lies inside the area, as the display list's clipping windows do.
SDL_Rect pixels(const Rect& area)
{
    // A centre on the left edge counts, one on the right edge doesn't: from 0.5 to 2.5 the edges
    // become 0 and 2, which covers pixels 0 and 1.
    const auto edge = [](double place) { return toInt32(std::ceil(place - 0.5)); };
    const int left = edge(area.x);
    const int top = edge(area.y);
    return {left, top, edge(area.right()) - left, edge(area.bottom()) - top};
}

} // namespace

Stage* Stage::current()
{
    return currentStage().get();
}

Ref<Stage> Stage::make(std::function<Ref<Container>()> makeRoot, const DisplayObject* object, const Rect& viewport)
{
    if (!object || !object->stage()) throw Error("the GPU stage needs an object on the stage");
    if (current()) current()->dispose();
    const auto stage = Ref<Stage>::adopt(new Stage(object->stage(), viewport));
    currentStage() = stage;
    loop::post([stage, makeRoot = std::move(makeRoot)] {
        // Another make() or a dispose() may have come before this turn; then no root is made.
        if (stage == current()) stage->addRoot(makeRoot());
    });
    return stage;
}

Stage::Stage(rt::Stage* stage, const Rect& area) : viewport(area), width(area.width), height(area.height), stage_(stage)
{
}

void Stage::addRoot(Ref<Container> root)
{
    root_ = std::move(root);
    guarded([this] { root_->emit(ev::added); });
    emit(ev::rootCreated);
}

void Stage::set(bool& state, bool value)
{
    state = value;
    const auto stage = stage_.lock();
    if (!stage) return;
    // A disposed or replaced stage can still be started by whoever holds it, but it no longer
    // becomes the backdrop.
    if (started_ && visible_ && current() == this) {
        stage->setBackdrop(this);
    } else if (stage->backdrop() == this) {
        stage->setBackdrop(nullptr);
        Texture::leaveDevice(); // this stage won't hear any more when the device is lost
    }
}

void Stage::dispose()
{
    // currentStage() may hold the last reference, so this one keeps the object alive until the
    // end.
    const Ref<Stage> self(this);
    if (current() == this) currentStage() = nullptr;
    stop();
    root_ = nullptr;
}

void Stage::draw(SDL_Renderer& renderer)
{
    if (!root_ || !(width > 0 && height > 0)) return;
    const SDL_Rect clip = pixels(viewport);
    SDL_RenderSetClipRect(&renderer, &clip);
    {
        // The block ends before the clip is lifted, because the last quads are sent by this
        // object's destructor.
        Drawing drawing(renderer);
        root_->show(drawing, {viewport.width / width, 0, 0, viewport.height / height, viewport.x, viewport.y}, 1);
    }
    SDL_RenderSetClipRect(&renderer, nullptr);
}

} // namespace rt::gpu
