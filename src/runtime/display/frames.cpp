/*
 * Keeps a single list of listening objects, which listen() fills and run() walks in the loop's
 * frame step.
 */
#include "runtime/display/frames.h"

#include "runtime/display/DisplayObject.h"
#include "runtime/event/types.h"
#include "runtime/host/errors.h"
#include "runtime/host/loop.h"

#include <algorithm>
#include <vector>

namespace rt::frames {

namespace {

struct Listeners {
    std::vector<DisplayObject*> objects; // nullptr where an object has left during the frame
    bool running = false;
};

Listeners& listeners()
{
    // The list is never destroyed, so objects that leave while the program ends still find it.
    static auto& list = *new Listeners;
    return list;
}

void run()
{
    auto& list = listeners();
    list.running = true;
    const size_t count = list.objects.size(); // objects that join during this frame get the next one
    // An index stays valid when a listener makes the list grow, where an iterator would not.
    for (size_t i = 0; i < count; ++i)
        if (const Ref<DisplayObject> object = list.objects[i]) guarded([&] { object->emit(ev::frame); });
    list.running = false;
    std::erase(list.objects, nullptr);
}

} // namespace

void listen(DisplayObject& object, bool on)
{
    auto& list = listeners();
    if (on) {
        loop::hang(loop::Step::frame, run);
        list.objects.push_back(&object);
        return;
    }
    const auto it = std::find(list.objects.begin(), list.objects.end(), &object);
    if (it == list.objects.end()) return;
    // Erasing during the walk would shift the later objects, and one would miss its event. run()
    // removes the emptied places afterwards.
    if (list.running)
        *it = nullptr;
    else
        list.objects.erase(it);
}

} // namespace rt::frames
