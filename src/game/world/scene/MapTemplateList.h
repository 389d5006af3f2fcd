#pragma once

#include "game/core/common/tables.h"

#include <array>
#include <optional>
#include <span>

struct MapTemplateInfo {
    enum Type {
        MAP_COMMON = 1,
        MAP_DUP_TYPE = 2,
        MAP_WORLD_BOSS_TYPE = 3,
        MAP_BATTLE_FIELD_TYPE = 4,
        MAP_SPA_TYPE = 5,
        MAP_FUMOZHEN = 6,
        MAP_MARRY = 7,
        MAP_CLUB_BATTLE_TYPE = 8,
        MAP_COPPER_DUP = 9,
        MAP_CLUB_HUNT = 10,
        MAP_TRIAL_DUP = 11,
        MAP_CS_BATTLE_FIELD_TYPE = 12, // across servers
        MAP_CLUB_PEAR_TYPE = 13,
        MAP_GODS_BF_TYPE = 14,
        MAP_GODS_BF_MS_TYPE = 15, // across servers
        MAP_DREAM_LAKE_TYPE = 16
    };

    int mapId = 0;
    std::string mapPath; // folder of its art
    int type = 0;
    std::string name;
    bool isCopy = false;
    bool isOpen = false;
    int minLevel = 0; // 0 is no limit
    int maxLevel = 0;
    int music = 0;
    std::optional<Point> defalutPoint;
    int battleBgId = 0;
    bool hasBackGroundLayer = false;
    bool hasFogLayer = false;

    // The table has no columns for these. Modules fill them through list().
    std::string requireMent;
    int mapIndex = 0;
    std::vector<Value> areaList;
    std::vector<Value> safeList;
    std::vector<Value> attackPath;
};

// Maps are keyed by id; of two rows with one id the later one counts. Tests that take no id ask about the current map.
// A map without a row is of no kind.
namespace MapTemplateList {

// Ids of dungeons.
inline constexpr int NEW_PLAYER_MAPID = 10000;
inline constexpr int SECOND_BATTLE_MAP = 752011;
// Ids of maps.
inline constexpr int NEW_PLAYER_MAPID3 = 711101;
inline constexpr int FIRST_MAP_ID = 711001;
inline constexpr int GET_SKILL_BATTLE_MAP_V3 = 711103;
inline constexpr std::array NEW_PLAYER_MAPIDS{711102, 711104};
inline constexpr std::array OVER_LOAD_MAPS{740001, 740002, 740003, 740004, 740005, 740006, 740101, 740102,
                                           740103, 740104, 740105, 740106, 750001, 750002, 750101, 750102,
                                           175001, 186101, 717001, 717002, 7165,   186102};
inline constexpr std::array<double, 8> DREAM_LAKE_SAFE_AREA{0, 1900, 1780, 1900, 1780, 4000, 0, 4000};

void parseData(ByteReader& in);
Table<int, MapTemplateInfo>& list();
const MapTemplateInfo* getMapTemplate(int mapId);
const MapTemplateInfo* getTemplateByIndex(int index);

// --- By kind ---
bool isInCommonScene();
// Whether the map is a dungeon or a trial dungeon.
bool isDupTypeMap(int mapId);
// Whether the player is in a dungeon or trial dungeon with a team.
bool isInMultiDupMap();
bool isInWorldBossMap();
bool isWorldBossMap(int mapId = -1); // −1 is no map
bool isInBattleFieldMap();
bool isBattleFieldMap(int mapId);
bool isInSpaMap();
bool getIsInSpaMap(int mapId = -1); // −1 is no map
bool needClearPath();
bool isInFumozhenMap();
bool isInMarryScene();
bool isInClubBattleMap();
bool isClubBattleMap(int mapId);
bool isInCopperDupMap();
bool isInClubHuntBattleMap(int mapId = -1); // −1 is the current map
bool isInTrialDupMap();
// Whether players of several servers meet on the current map.
bool isInCSMap();
bool isInClubPearlMap(int mapId);
bool isInGodsBFMap(int mapId);
bool isInDreamLakeMap();
bool isDreamLakeMap(int mapId);
// Whether the player is in a common scene or at the dream lake. No other map can be left on foot.
bool isInOpenCountry();

// --- By id ---
// Whether the player is in the beginners' dungeon.
bool isInFirstMap();
bool isInFirstMap3();
bool isNewHandMap();
bool isInSecondBattleMap();
bool isInThirdBattleMap();
int zhenShuiMap();
bool isZhenShuiMap();
bool isInOverLoadMap(int mapId);

// Whether the point lies inside the area, not on its edge. The area is four corners (x, y, x, y …) that run clockwise
// on the screen.
bool isInRect(std::span<const double> area, Point point);
bool isInDreamLakeSaveArea(Point point);

} // namespace MapTemplateList
