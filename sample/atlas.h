#pragma once

#include "game/features/activity/ActivityIconType.h"
#include "runtime/base/Geometry.h"

// Ids and places on which the site's tables and art, the server and the road have to agree.
namespace atlas {

enum MapId : int { village = 1001, woods = 1002, battleground = 1003 };
inline constexpr int mapWidth = 2560;
inline constexpr int mapHeight = 1536;
inline constexpr rt::Point birthplace{1000, 860};
// The pond lies in the village, between the birthplace and the boar.
inline constexpr rt::Rect pond{1120, 800, 240, 120};

struct Door {
    int id;
    int map;
    rt::Point at;
    int nextMap;
    int nextDoor;
    rt::Point arrival; // place on the next map
};
inline constexpr Door doors[]{
    {1, village, {1800, 826}, woods, 2, {760, 760}},
    {2, woods, {580, 795}, village, 1, {1660, 800}},
};

inline constexpr int64_t rider = 1'000'000; // id of the other player

// The quest: the id of its row and of its reward's row, the place to which its link leads, and what it brings.
inline constexpr int hunt = 7001;
inline constexpr rt::Point boarPlace{1500, 900};
inline constexpr int huntCopper = 300;
inline constexpr int openedByHunt = ActivityIconType::TOWER;

// All activities begin at each login. There are so many that the activity bar can be folded.
struct Activity {
    int id; // id of its system and of its timer
    int minutes;
};
inline constexpr Activity activities[]{{ActivityIconType::FETE_DAY, 120},   {ActivityIconType::WORLDBOSS, 45},
                                       {ActivityIconType::MID_AUTUMN, 600}, {ActivityIconType::YUNBIAO, 60},
                                       {ActivityIconType::SPA, 90},         {ActivityIconType::CATCH_FISH, 180},
                                       {ActivityIconType::LUCK_CARD, 240}};

// Each of these ids stands for a table row and for the art of the same number.
inline constexpr int elder = 2001; // an NPC
inline constexpr int boar = 3001;  // a monster, on the map and in battle
inline constexpr int deer = 4001;  // a mount
inline constexpr int cloth = 400000;
inline constexpr int weapon = 400001;
enum Effect : int { doorEffect = 5001, clickEffect, slashEffect, burstEffect };

enum Skill : int { moonSlash = 101, tusks = 102 };
enum Reward : int { copper = 1, experience = 4, tusk = 6001 };

} // namespace atlas
