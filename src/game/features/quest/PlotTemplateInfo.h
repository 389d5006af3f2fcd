#pragma once

#include "game/core/common/game.h"

// One step of a story.
class PlotTemplateInfo : public Object {
public:
    int plotId = 0;
    int plotIndex = 0; // within its story
};
