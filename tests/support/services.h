#pragma once

namespace rt {
class Container;
}

// Gives the game the services that its code counts on, with the layers in `root`: fakes for the connection, the site,
// the modules, boxes, notices and the waiting panel, else the real ones. A test puts its own in place of those that it
// wants to look at, and brings the frame clock.
void startServices(rt::Container& root);
// For a game that nobody sees.
void startServices();
