#pragma once

#include "game/core/common/tables.h"

#include <optional>

struct MapTemplateInfo {
    enum Type { MAP_COMMON = 1, MAP_DUP_TYPE = 2, MAP_TRIAL_DUP = 11 };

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
};

// The maps by id; a later row replaces. A map without a row is of no kind.
namespace MapTemplateList {

inline constexpr int NEW_PLAYER_MAPID = 10000;

void parseData(ByteReader& in);
const MapTemplateInfo* getMapTemplate(int mapId);

// A dungeon, or a trial one.
bool isDupTypeMap(int mapId);
// The beginners' dungeon.
bool isInFirstMap();

} // namespace MapTemplateList
