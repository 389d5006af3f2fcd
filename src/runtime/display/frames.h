#pragma once

namespace rt {

class DisplayObject;

// Who gets ev::frame: every display object with a listener for it, wherever it is, in order of beginning to listen.
namespace frames {

void listen(DisplayObject& object, bool on);

} // namespace frames

} // namespace rt
