#pragma once

#include "game/core/common/Registrar.h"
#include "runtime/package/Zip.h"

// Spreads the loaders of the table archive over the frames: one slot after the other, and within a slot against the
// order of adding.
namespace ParseData {

// The index up to which progress is shown; later slots run without.
inline constexpr int TOTAL_FRAME = 10;

// Begins with the next ev::frame of `frames`, and ends any run before. `done` is called once, in the frame after the
// last loader.
void start(Dispatcher& frames, std::function<void()> done = {});
// Ends the run without `done`, and drops what waits.
void cancel();
void add(const Zip::Entry& file, Registrar::Table table);

// The slot whose turn it is.
int index();
// The run has come to its end.
bool over();

} // namespace ParseData
