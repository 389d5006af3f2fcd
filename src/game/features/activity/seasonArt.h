#pragma once

#include "runtime/base/text.h"

// Returns the art files that the seasonal module needs for the icon, in the order in which it takes them. The list is
// empty for an icon that is no seasonal event.
rt::Texts seasonArtFiles(int iconId);
