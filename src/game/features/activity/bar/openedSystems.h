#pragma once

#include "game/core/module/SystemOpenTemplateList.h"

// Introduces systems that have just opened. Their icons must be on the bar already. Icons of systems with a pop-up fly
// in from it and run their deploy actions when they land. When no system has a pop-up, all deploy actions run at once.
void introduceSystems(const SystemOpenTemplateList::Templates& systems);
