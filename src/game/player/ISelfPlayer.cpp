/*
 * Gives access to the logged-in player, and throws rather than return a reference to nothing.
 */
#include "game/player/ISelfPlayer.h"

#include "game/app/GlobalData.h"

ISelfPlayer& selfPlayer()
{
    if (!game().selfPlayer) throw Error("nobody is logged in");
    return *game().selfPlayer;
}
