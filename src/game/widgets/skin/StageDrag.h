#pragma once

#include "game/core/common/game.h"
#include "runtime/display/Stage.h"

namespace skin {

// A drag that follows the pointer beyond the dragged object's area. Ends with the release, wherever that happens, and
// when the object leaves the stage.
class StageDrag : public Object {
public:
    // `moved` runs after each movement of the object, `ended` once at the end of each drag. Both may hold a plain
    // pointer to the owner of this object.
    explicit StageDrag(std::function<void()> moved, std::function<void()> ended = {})
        : moved_(std::move(moved)), ended_(std::move(ended))
    {
    }

    void start(DisplayObject& object, const Rect& bounds);
    void stop();
    bool running() const { return static_cast<bool>(object_); }

private:
    void move() { moved_(); }

    std::function<void()> moved_;
    std::function<void()> ended_;
    Ref<DisplayObject> object_;
    Ref<Stage> stage_;
};

} // namespace skin
