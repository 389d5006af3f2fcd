#pragma once

#include "game/core/common/game.h"

class OneActivityIcon;

// What a click on an activity icon does: two stages of guards, then the action of its id. The click holds the icon
// while it waits for an answer. `refused` is called when the click ends without asking for anything.
void onClickIcon(OneActivityIcon& icon, const Fn& refused = {});
