#pragma once

#include "game/core/common/game.h"

#include <vector>

// Which systems close when another one shows a panel. A later row replaces an earlier one.
namespace SystemMutexTemplateList {

void setup(ByteReader& in);
// None for a system that excludes no other.
const std::vector<int>* getTemplateById(int systemId);

} // namespace SystemMutexTemplateList

namespace ModuleMutex {

// For a system that is about to show a panel.
void mutex(int systemId);
// Closes one system, wherever its panels are.
void diposeModule(int systemId);

} // namespace ModuleMutex
