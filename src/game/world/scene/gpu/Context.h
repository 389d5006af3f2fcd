#pragma once

#include "game/world/scene/gpu/MapView.h"
#include "runtime/base/Callback.h"
#include "runtime/gpu/Stage.h"

namespace acc {

class MapClicks;

// The root of the GPU stage: owns the map, and lets the stage rest while the window is inactive.
class Context : public gpu::Container, public IContext {
public:
    // On hosts of version 11 with these minor versions, a layer of the map has to move as soon as its viewport does.
    static constexpr std::array LATE_DRAW_VERSIONS{0, 1, 2, 3};

    Context();
    ~Context() override;
    void init() override;

    const Ref<MapModel> mapModel = create<MapModel>();
    const Ref<MapView> mapView = create<MapView>();

    // Returns nullptr: the map's layers are reached through the model.
    gpu::Container* getLayer(int) override { return nullptr; }

    // The part of the display list that holds the scene. Its frames drive the callbacks below; while there is none, the
    // frames of the stage do.
    rt::Container* rawContainer() const { return rawContainer_.get(); }
    void setRawContainer(rt::Container* container);
    // The callbacks run once in every frame, in the order in which they were added. A change counts from the next
    // frame.
    void addToRawEnterFrame(const Callback<>& call);
    void removeFromRawEnterFrame(const Callback<>& call) { std::erase(rawCalls_, call); }

private:
    void added();
    void rawFrame();
    void stageFrame();
    void activated();
    void deactivated();

    Ref<MapController> controller_ = create<MapController>();
    Ref<MapClicks> clicks_;
    Weak<rt::Container> rawContainer_;
    std::vector<Callback<>> rawCalls_;
};

// Starts the GPU stage, once in a game.
class Entry3D {
public:
    static Entry3D& instance();
    // Only for instance(): throws when the game has its instance already.
    Entry3D();

    // Throws when the container is off the stage. A later call only starts the GPU stage again, and its container takes
    // the place of one that has left the stage.
    void init(rt::Container& container, const Rect& viewport);
    // Returns nullptr until the GPU stage has made its root, one turn after init().
    Context* context() const;

private:
    Ref<gpu::Stage> stage_;
};

} // namespace acc
