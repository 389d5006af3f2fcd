#include "game/world/scene/MapTemplateList.h"

#include "game/core/app/GlobalData.h"
#include "game/core/common/PerGame.h"
#include "runtime/base/text.h"

namespace MapTemplateList {

namespace {

PerGame<Table<int, MapTemplateInfo>> maps;

// "1,30|2,60": from level 30 to level 60.
void readLevels(MapTemplateInfo& map, std::string_view text)
{
    for (const auto& entry : split(text, "|")) {
        const auto fields = split(entry, ",");
        if (fields.size() < 2) continue;
        (intAt(fields, 0) == 1 ? map.minLevel : map.maxLevel) = intAt(fields, 1);
    }
}

} // namespace

void parseData(ByteReader& in)
{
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
        if (const auto point = intList(row.text()); point.size() == 2)
            map.defalutPoint = Point{1.0 * point[0], 1.0 * point[1]};
        map.battleBgId = row.i32();
        map.hasBackGroundLayer = row.i32() != 0;
        map.hasFogLayer = row.flag();
        const int id = map.mapId;
        maps->add(id, std::move(map));
    });
}

const MapTemplateInfo* getMapTemplate(int mapId)
{
    return maps->find(mapId);
}

bool isDupTypeMap(int mapId)
{
    const auto* map = getMapTemplate(mapId);
    return map && (map->type == MapTemplateInfo::MAP_DUP_TYPE || map->type == MapTemplateInfo::MAP_TRIAL_DUP);
}

bool isInFirstMap()
{
    return game().curDupId == NEW_PLAYER_MAPID;
}

} // namespace MapTemplateList
