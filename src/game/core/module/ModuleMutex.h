#pragma once

#include "game/core/common/game.h"

#include <vector>

// Which systems close when another one shows a panel. Of two rows for one system the later one counts.
namespace SystemMutexTemplateList {

void setup(ByteReader& in);
// Returns nullptr for a system that excludes no other.
const std::vector<int>* getTemplateById(int systemId);

} // namespace SystemMutexTemplateList

namespace ModuleMutex {

// Closes the systems that `systemId` excludes. Call it before that system shows a panel.
void mutex(int systemId);
// Closes the panels of one system, whichever module holds them.
void diposeModule(int systemId);

} // namespace ModuleMutex
