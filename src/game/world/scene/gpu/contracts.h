#pragma once

#include "game/core/common/game.h"

namespace rt::gpu {
class Container;
}

// The map's tiles, drawn by the graphics device beneath the display list. Off unless the scene module calls
// Entry3D::init() and sets `is3DAvailable`.
namespace acc {

struct IDispose {
    virtual ~IDispose() = default;
    virtual void dispose() = 0;
};

struct IModel : IDispose {};

struct IContext {
    virtual ~IContext() = default;
    virtual gpu::Container* getLayer(int id) = 0;
};

struct IView {
    virtual ~IView() = default;
    virtual void inject(IModel& model, IContext& context) = 0;
};

struct IController : IDispose {
    virtual void inject(IModel& model, IView& view, IContext& context) = 0;
};

} // namespace acc
