/*
 * Reads the table of maps and answers what kind of map an id or the player's current map is. Tests
 * by kind go through is(), which finds the map's row and compares its type, so they are false
 * until parseData() has brought that row. Tests by id compare numbers alone and need no row. The
 * current map and dungeon come from game() at each call; nothing is remembered here.
 */
#include "game/world/scene/MapTemplateList.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalData.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"
#include "game/features/team/TeamRoom.h"
#include "runtime/base/lists.h"
#include "runtime/base/text.h"

namespace {

PerGame<Table<int, MapTemplateInfo>> maps;

// "1,30|2,60": from level 30 to level 60.
void readLevels(MapTemplateInfo& map, std::string_view text)
{
    for (const auto& entry : split(text, "|")) {
        const auto fields = split(entry, ",");
        // An entry without a second field leaves its limit at 0. A first field of 1 sets the lower
        // limit and any other number the upper one, so "1,30|3,60" gives 30 and 60.
        if (fields.size() < 2) continue;
        (intAt(fields, 0) == 1 ? map.minLevel : map.maxLevel) = intAt(fields, 1);
    }
}

using enum MapTemplateInfo::Type;

bool is(int mapId, std::initializer_list<int> kinds)
{
    const auto* map = MapTemplateList::getMapTemplate(mapId);
    return map && holds(kinds, map->type);
}

int here()
{
    return game().currentMapId();
}

} // namespace

void MapTemplateList::parseData(ByteReader& in)
{
    // Each read takes the next column, so the order and width of the reads are the format of the
    // file. A column that nobody needs must still be read, or those after it shift.
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        MapTemplateInfo map;
        map.mapId = row.i32();
        map.mapPath = std::to_string(row.i32());
        map.type = row.i32();
        map.name = row.text();
        map.isCopy = row.flag();
        map.isOpen = row.flag();
        readLevels(map, row.text());
        map.music = row.i32();
        // Only a column with exactly two numbers gives a point. Otherwise `defalutPoint` stays
        // empty, which tells "none" from a point at 0,0.
        if (const auto point = intList(row.text()); point.size() == 2)
            map.defalutPoint = Point{1.0 * point[0], 1.0 * point[1]};
        map.battleBgId = row.i32();
        map.hasBackGroundLayer = row.i32() != 0;
        map.hasFogLayer = row.flag();
        // The key is copied first, so that it isn't read from a row that may already have been
        // moved from.
        const int id = map.mapId;
        maps->add(id, std::move(map));
    });
}

const MapTemplateInfo* MapTemplateList::getMapTemplate(int mapId)
{
    return maps->find(mapId);
}

Table<int, MapTemplateInfo>& MapTemplateList::list()
{
    return maps();
}

// parseData() leaves `mapIndex` at 0 in each row, so this search relies on a module having set it
// through list().
const MapTemplateInfo* MapTemplateList::getTemplateByIndex(int index)
{
    return firstWith(maps(), &MapTemplateInfo::mapIndex, index);
}

bool MapTemplateList::isInCommonScene()
{
    return is(here(), {MAP_COMMON});
}

bool MapTemplateList::isDupTypeMap(int mapId)
{
    return is(mapId, {MAP_DUP_TYPE, MAP_TRIAL_DUP});
}

// The team data is looked at only when the current map is a dungeon, as && stops at the first
// false.
bool MapTemplateList::isInMultiDupMap()
{
    return isDupTypeMap(here()) && game().multiDupTeamData->inTeam();
}

bool MapTemplateList::isInWorldBossMap()
{
    return isWorldBossMap(here());
}

// −1 is turned away before the lookup, so even a row with that id wouldn't count.
bool MapTemplateList::isWorldBossMap(int mapId)
{
    return mapId != -1 && is(mapId, {MAP_WORLD_BOSS_TYPE});
}

bool MapTemplateList::isInBattleFieldMap()
{
    return isBattleFieldMap(here());
}

bool MapTemplateList::isBattleFieldMap(int mapId)
{
    return is(mapId, {MAP_BATTLE_FIELD_TYPE, MAP_CS_BATTLE_FIELD_TYPE});
}

bool MapTemplateList::isInSpaMap()
{
    return getIsInSpaMap(here());
}

bool MapTemplateList::getIsInSpaMap(int mapId)
{
    return mapId != -1 && is(mapId, {MAP_SPA_TYPE});
}

bool MapTemplateList::needClearPath()
{
    return isInSpaMap();
}

bool MapTemplateList::isInFumozhenMap()
{
    return is(here(), {MAP_FUMOZHEN});
}

bool MapTemplateList::isInMarryScene()
{
    return is(here(), {MAP_MARRY});
}

bool MapTemplateList::isInClubBattleMap()
{
    return isClubBattleMap(here());
}

bool MapTemplateList::isClubBattleMap(int mapId)
{
    return is(mapId, {MAP_CLUB_BATTLE_TYPE});
}

bool MapTemplateList::isInCopperDupMap()
{
    return is(here(), {MAP_COPPER_DUP});
}

// Here −1 is replaced by the current map's id before the lookup, unlike in isWorldBossMap() and
// getIsInSpaMap().
bool MapTemplateList::isInClubHuntBattleMap(int mapId)
{
    return is(mapId == -1 ? here() : mapId, {MAP_CLUB_HUNT});
}

bool MapTemplateList::isInTrialDupMap()
{
    return is(here(), {MAP_TRIAL_DUP});
}

// The kinds overlap with other tests: the first also passes isBattleFieldMap(), the second
// isInGodsBFMap().
bool MapTemplateList::isInCSMap()
{
    return is(here(), {MAP_CS_BATTLE_FIELD_TYPE, MAP_GODS_BF_MS_TYPE});
}

bool MapTemplateList::isInClubPearlMap(int mapId)
{
    return is(mapId, {MAP_CLUB_PEAR_TYPE});
}

bool MapTemplateList::isInGodsBFMap(int mapId)
{
    return is(mapId, {MAP_GODS_BF_TYPE, MAP_GODS_BF_MS_TYPE});
}

bool MapTemplateList::isInDreamLakeMap()
{
    return isDreamLakeMap(here());
}

bool MapTemplateList::isDreamLakeMap(int mapId)
{
    return is(mapId, {MAP_DREAM_LAKE_TYPE});
}

bool MapTemplateList::isInOpenCountry()
{
    return isInCommonScene() || isInDreamLakeMap();
}

// Compares the dungeon's id, as isInSecondBattleMap() does, while isInFirstMap3() and
// isInThirdBattleMap() compare the map's.
bool MapTemplateList::isInFirstMap()
{
    return game().curDupId == NEW_PLAYER_MAPID;
}

bool MapTemplateList::isInFirstMap3()
{
    return here() == NEW_PLAYER_MAPID3;
}

bool MapTemplateList::isNewHandMap()
{
    return here() == FIRST_MAP_ID;
}

bool MapTemplateList::isInSecondBattleMap()
{
    return game().curDupId == SECOND_BATTLE_MAP;
}

bool MapTemplateList::isInThirdBattleMap()
{
    return here() == GET_SKILL_BATTLE_MAP_V3;
}

int MapTemplateList::zhenShuiMap()
{
    return game().clientVersion == CommonConfig::CLIENT_VERSION_1 ? 710003 : 711003;
}

bool MapTemplateList::isZhenShuiMap()
{
    return here() == zhenShuiMap();
}

bool MapTemplateList::isInOverLoadMap(int mapId)
{
    return holds(OVER_LOAD_MAPS, mapId);
}

bool MapTemplateList::isInRect(std::span<const double> area, Point point)
{
    if (area.size() != 8) return false;
    for (size_t i = 0; i < 8; i += 2) {
        const Point from{area[i], area[i + 1]};
        // The remainder joins the last corner to the first: for i = 6 the end point is read from 0
        // and 1.
        const Point to{area[(i + 2) % 8], area[(i + 3) % 8]};
        // Compares the two halves of a cross product; the point must lie strictly on the inner
        // side of each edge. For the top edge of DREAM_LAKE_SAFE_AREA, from 0,1900 to 1780,1900,
        // the point 100,2000 gives 0 <= −178000, which is false, so the search goes on. The point
        // 100,1900 gives 0 <= 0 and is outside.
        if ((from.x - point.x) * (to.y - from.y) <= (to.x - from.x) * (from.y - point.y)) return false;
    }
    return true;
}

bool MapTemplateList::isInDreamLakeSaveArea(Point point)
{
    return isInRect(DREAM_LAKE_SAFE_AREA, point);
}
