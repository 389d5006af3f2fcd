#pragma once

#include "runtime/display/Stage.h"
#include "runtime/gpu/nodes.h"

#include <functional>
#include <string>

namespace rt::ev {

// Emitted by the root of the GPU stage, then by that stage itself.
inline const EventType added{"added"};
inline const EventType rootCreated{"rootCreated"};

} // namespace rt::ev

// A second, small display list, drawn by the graphics device beneath the first one. Off unless somebody makes its
// stage.
namespace rt::gpu {

// Always "": nothing here depends on the driver.
inline std::string driver()
{
    return {};
}

// A GPU stage shows wherever the display list is empty, while it is started and visible. Every call may be repeated.
class Stage : public Dispatcher, Backdrop {
public:
    // Returns nullptr before make() and after dispose().
    static Stage* current();

    // Makes the GPU stage; its root follows on a later turn. Throws Error when the object is off the stage. An older
    // GPU stage is disposed.
    template <class Root> static Ref<Stage> make(const DisplayObject* object, const Rect& viewport)
    {
        return make([]() -> Ref<Container> { return create<Root>(); }, object, viewport);
    }
    static Ref<Stage> make(std::function<Ref<Container>()> makeRoot, const DisplayObject* object, const Rect& viewport);

    void start() { set(started_, true); }
    void stop() { set(started_, false); }
    bool started() const { return started_; }
    bool visible() const { return visible_; }
    void setVisible(bool visible) { set(visible_, visible); }
    void dispose();

    // Returns nullptr before ev::rootCreated.
    Container* root() const { return root_.get(); }

    // in pixels of the display list's stage
    Rect viewport;
    // The logical size, which is stretched onto the viewport.
    double width;
    double height;

private:
    Stage(rt::Stage* stage, const Rect& viewport);

    void addRoot(Ref<Container> root);
    void set(bool& state, bool value);
    void draw(SDL_Renderer& renderer) override;
    void lost() override { Texture::leaveDevice(); }

    Weak<rt::Stage> stage_;
    Ref<Container> root_;
    bool started_ = false;
    bool visible_ = true;
};

} // namespace rt::gpu
