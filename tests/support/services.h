#pragma once

namespace rt {
class Container;
}

// Gives the game the services on which its code relies, with the layers in `root`. The connection, the loaders, the
// modules, boxes, notices and the waiting panel are fakes, all others are real. A test replaces those that it wants to
// look at, and has to add the frame clock itself.
void startServices(rt::Container& root);
// Does the same for a game that isn't shown.
void startServices();
