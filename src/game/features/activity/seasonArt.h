#pragma once

#include "runtime/base/text.h"

// The art files with which the seasonal module opens for that icon, in their order. None for an icon that is no
// seasonal event.
rt::Texts seasonArtFiles(int iconId);
