/*
 * Gives the code access to the logged-in player, without a null check.
 */
#include "game/features/player/ISelfPlayer.h"

#include "game/core/app/GlobalData.h"

ISelfPlayer& selfPlayer()
{
    if (!game().selfPlayer) throw Error("nobody is logged in");
    return *game().selfPlayer;
}
