/*
 * Stores a player's level and server number, and announces a level only when it replaces a known
 * one.
 */
#include "game/features/player/BasePlayerInfo.h"

#include "game/features/friend/FriendEvent.h"
#include "runtime/base/numbers.h"

void BasePlayerInfo::setLevel(int level)
{
    // The new level is stored before the event, so listeners already see it. A step from 0 to 30
    // is silent; 30 to 31 emits.
    const int before = std::exchange(level_, level);
    if (before > 0 && before != level) emit(FriendEvent::PLAYER_LEVEL_CHANGED, level);
}

void BasePlayerInfo::setSite(std::string_view site)
{
    const bool numbered = site.starts_with('S') && site.find_first_not_of("0123456789", 1) == std::string_view::npos;
    serverId_ = numbered ? toInt(site.substr(1)) : 0;
}
