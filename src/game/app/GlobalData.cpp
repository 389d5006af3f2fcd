/*
 * Gives access to the current game's values and models through one PerGame holder.
 */
#include "game/app/GlobalData.h"

#include "game/common/PerGame.h"

GlobalData& game()
{
    static PerGame<GlobalData> current;
    return current();
}
