#pragma once

namespace rt {

class DisplayObject;

// The display objects that hear ev::frame: each that has a listener for it, wherever it is, in the order in which they
// began to listen.
namespace frames {

void listen(DisplayObject& object, bool on);

} // namespace frames

} // namespace rt
