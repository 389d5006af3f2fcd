#pragma once

#include "game/common/game.h"

// Where everything lies that the game fetches.
class PathManager : public Object {};
