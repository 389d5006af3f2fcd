#pragma once

#include "game/core/module/SystemOpenTemplateList.h"

// Systems have opened, an activity among them, and their icons are on the bar. Those that have a pop-up fly in from it,
// and run their deploy actions when they land; without any pop-up all actions run at once.
void introduceSystems(const SystemOpenTemplateList::Templates& systems);
