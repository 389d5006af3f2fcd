#pragma once

#include "game/core/common/game.h"

class OneActivityIcon;

// Handles a click on an activity icon: checks whether the player may go there now, then runs the action of the icon's
// id. `refused` is called when the click leads to nothing. The icon is kept alive while a question to the player is
// open.
void onClickIcon(OneActivityIcon& icon, const Fn& refused = {});
