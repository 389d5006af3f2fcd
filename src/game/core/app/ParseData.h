#pragma once

#include "game/core/common/Registrar.h"
#include "runtime/package/Zip.h"

// Loads the tables of the table archive over many frames. The slots follow in ascending order; within a slot, the table
// that was added last is loaded first.
namespace ParseData {

// The last slot for which progress is shown.
inline constexpr int TOTAL_FRAME = 10;

// Starts to load with the next ev::frame of `frames`, and ends an earlier run. `done` is called once, in the frame
// after the last table.
void start(Dispatcher& frames, std::function<void()> done = {});
// Ends the run without calling `done`. Tables that still wait are dropped.
void cancel();
void add(const Zip::Entry& file, Registrar::Table table);

// The slot that is being loaded.
int index();
// True once all tables are loaded.
bool over();

} // namespace ParseData
