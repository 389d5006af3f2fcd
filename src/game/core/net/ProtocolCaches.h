#pragma once

#include "game/core/app/CommonConfig.h"
#include "game/core/net/ProtocolType.h"

#include <algorithm>
#include <iterator>

// The packets that wait while a battle is shown.
namespace ProtocolCaches {

// Whether packets of a code wait: never, always, or when their first byte isn't 0.
enum Type { TYPE_NOT_CHCHE, TYPE_DIRECT, TYPE_SWITCH };
// The battle module recalls packets by kind: results and rewards, or map entries and messages.
enum Kind { CLICK_AND_DISCONFIG, DISCONFIG_AND_CALL };

struct Entry {
    int code;
    Type type = TYPE_DIRECT;
    Kind kind = CLICK_AND_DISCONFIG;
};

inline constexpr Entry entries[] = {
    {ProtocolType::PP_GUILD_HUNT_WIN},
    {ProtocolType::MYSTERY_PLACE_BATTLE_RESULT},
    {ProtocolType::SKY_PALACE_BATTLE_RESULT},
    {ProtocolType::PP_TOWER_CHALLENGE_RESULT},
    {ProtocolType::MAP_ENTER, TYPE_DIRECT, DISCONFIG_AND_CALL},
    {ProtocolType::PP_MULTI_ARENA_BATTLE_RESULT},
    {ProtocolType::PP_SINGLE_ARENA_JOIN_AWARD},
    {ProtocolType::PP_WORLD_BOSS_ATTACK_BOSS_RESULT},
    {ProtocolType::PP_8_IMMORTALS_CHALLENGE_RESULT},
    {ProtocolType::PLAYER_TRANSPORT_ROB},
    {ProtocolType::PP_HEAVEN_BATTLE_RESULT},
    {ProtocolType::PP_SABEAST_TOWER_BATTLE_RESULT},
    {ProtocolType::PP_SABEAST_ILLUSION_REWARD},
    {ProtocolType::PP_DREAM_LAKE_BATTLE_REWARD},
    {ProtocolType::SYS_MESS, TYPE_SWITCH, DISCONFIG_AND_CALL},
};

constexpr const Entry* find(int code)
{
    const auto* entry = std::ranges::find(entries, code, &Entry::code);
    return entry == std::end(entries) ? nullptr : entry;
}

constexpr Type isCache(int code)
{
    const auto* entry = find(code);
    return entry ? entry->type : TYPE_NOT_CHCHE;
}

// Returns −1 for a code that never waits.
constexpr int cacheType(int code)
{
    const auto* entry = find(code);
    return entry ? entry->kind : -1;
}

// Returns where a packet's message begins. The byte that makes some packets wait is no part of the message.
constexpr size_t payloadStart(int code)
{
    return isCache(code) == TYPE_SWITCH ? CommonConfig::PACKAGE_CACHE_SWITCH_SIZE : CommonConfig::PACKAGE_HEAD_SIZE;
}

} // namespace ProtocolCaches
