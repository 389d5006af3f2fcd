#pragma once

#include "game/core/common/game.h"

#include <array>

// The systems of the game, as battles name them.
namespace SystemType {

enum : int {
    MULTI_DUNGEON = 1,
    SINGLE_ARENA = 2,
    DUEL = 3,
    GUILD = 4,
    MATRIX = 5,
    PARTNER = 6,
    BATTLE_FIELD = 7,
    HUNT_SOUL = 8,
    ALCHEMY = 9,
    SHOP = 10,
    RIDDER = 11,
    TOWER = 12,
    WORLD_BOSS = 13,
    ESCORT = 14,
    MULTI_ARENA = 15,
    BLACKSMITH = 16,
    BAG = 17,
    SINGLE_DUNGEON = 18,
    HOT_SPRING = 19,
    GEM = 20,
    SIT = 21,
    GARDEN = 22,
    CULTIVATE = 23,
    MYSTERIOUS = 24,
    ROUTIEN_GUIDE = 25,
    EIGHT_GODS = 26,
    DEMON_HUNT = 27,
    GUILD_FIGHT = 28,
    BLACKSMITH_UPGRADE = 29,
    WEDDING = 30,
    CRUISE = 31,
    COPPER_DUNGEON = 33,
    MULTI_TEST = 37,
    HEAVEN_PALACE = 38,
    CROSS_SERVER_BATTLE_FIELD = 39,
    CROSS_SERVER_MULTI_ARENA = 40,
    GOD = 42,
    TASK = 43,
    GODS_WAR = 46,
    TOWER_2 = 48,
    SAINT_BEAST = 53,
    SAINT_BEAST_ILLUSION = 60,
    DREAM_LAKE = 61,
    ABYSS = 62,
    GUILD_FIGHT_XS = 101,
    TEST_CROSS_PLATFORM = 999
};

} // namespace SystemType

struct BattleBackgroundTemplateInfo {
    int sysId = 0; // a SystemType
    int bgId = 0;
    int isDefaultPanel = 0;
};

// The background of each system's battles. Of two rows for one system the later one counts.
namespace BattleBackgroundTemplateList {

// The systems whose battles take their background from here.
inline constexpr std::array<int, 3> mapInTemplateSysId{SystemType::MULTI_DUNGEON, SystemType::SINGLE_DUNGEON,
                                                       SystemType::ABYSS};

void setup(ByteReader& in);
const BattleBackgroundTemplateInfo* getBgTemplateInfo(int sysId);

} // namespace BattleBackgroundTemplateList
