#pragma once

#include <functional>

namespace rt::worker {

// Runs `work` on another thread, then `done` on the program's own thread, on a later turn. What `work` holds is
// released before `done` runs. `done` is never copied, so it may hold references.
void run(std::function<void()> work, std::function<void()> done);

} // namespace rt::worker
