/*
 * Keeps what stands on dungeon maps: doors, buildings, caves and boxes, each in its own list per
 * game. The first three come from table files through load, which empties the list before it
 * reads, so a second load replaces the first. Boxes arrive map by map and are appended instead.
 * Look-ups scan the lists from the front and return either one raw pointer, whose object the list
 * owns, or a list of shared references.
 */
#include "game/features/dungeon/DungeonPlaces.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"
#include "game/core/common/tables.h"
#include "runtime/base/lists.h"
#include "runtime/base/numbers.h"

namespace {

template <class Row> using Rows = std::vector<Ref<Row>>;

struct Places {
    Rows<DupDoorTemplateItem> doors;
    Rows<DupBuildingTemplateInfo> buildings;
    Rows<DupCaveTemplateInfo> caves;
    Rows<DupBoxTemplateInfo> boxes;
};
PerGame<Places> places;

// The six fields with which doors, buildings and caves begin.
void readPlace(ByteReader& row, MapElementInfo& place, std::string& name, std::string& picPath, int& mapId)
{
    // The reads follow the order of the columns, and the caller goes on reading where this stops,
    // so the order must not change.
    place.templateId = row.i32();
    name = row.text();
    picPath = row.text();
    mapId = row.i32();
    const int x = row.i32();
    const int y = row.i32();
    place.setScenePosWhitoutDispath(x, y);
}

// The member pointer lets one loader serve rows whose parsing methods have different names. Each
// row becomes an object of its own, so its address stays the same while the vector grows.
template <class Row> void load(ByteReader& in, AlertTitle title, Rows<Row>& rows, void (Row::*read)(ByteReader&))
{
    rows.clear();
    readTable(in, title, [&](ByteReader& row) {
        const auto place = create<Row>();
        std::invoke(read, *place, row);
        rows.push_back(place);
    });
}

template <class Row> Row* byId(const Rows<Row>& rows, int id)
{
    return firstWith(rows, &Row::templateId, id);
}

// The caller names the field that holds the map, as doors use curMapId and boxes use sceneId. The
// result shares the objects with the table and is empty if nothing matches.
template <class Row> Rows<Row> onMap(const Rows<Row>& rows, int Row::*map, int mapId)
{
    Rows<Row> found;
    for (const auto& row : rows)
        if (std::invoke(map, *row) == mapId) found.push_back(row);
    return found;
}

} // namespace

// --- Doors ---

void DupDoorTemplateItem::parseData(ByteReader& row)
{
    readPlace(row, *this, doorName, picPath, curMapId);
    duplicateIdArr = split(row.text(), "|");
    // Compares the ids as numbers although they are kept as text: "10|9" becomes 9, 10, where a
    // comparison of text would leave 10 first.
    std::ranges::stable_sort(duplicateIdArr, {}, [](const std::string& dupId) { return toInt(dupId); });
}

void DuplicateDoorTempList::parseData(ByteReader& in)
{
    load(in, AlertTitle::common, places->doors, &DupDoorTemplateItem::parseData);
}

std::vector<Ref<DupDoorTemplateItem>> DuplicateDoorTempList::getDoorsByMapId(int mapId)
{
    return onMap(places->doors, &DupDoorTemplateItem::curMapId, mapId);
}

DupDoorTemplateItem* DuplicateDoorTempList::getItemByDoorId(int id)
{
    return byId(places->doors, id);
}

DupDoorTemplateItem* DuplicateDoorTempList::getItemByDupId(int dupId)
{
    // The ids are text, so the number is converted once and compared with whole entries: 12 finds
    // "12" but not "120".
    const std::string wanted = std::to_string(dupId);
    return firstWhere(places->doors, [&](const auto& door) { return holds(door.duplicateIdArr, wanted); });
}

int DuplicateDoorTempList::getDoorByDupId(int dupId)
{
    const auto* door = getItemByDupId(dupId);
    return door ? door->templateId : -1;
}

// --- Buildings ---

void DupBuildingTemplateInfo::setData(ByteReader& row)
{
    readPlace(row, *this, buildName, picPath, mapId);
    row.text(); // both reserved
    row.i32();
}

void DupBuildingTemplateList::setUp(ByteReader& in)
{
    load(in, AlertTitle::none, places->buildings, &DupBuildingTemplateInfo::setData);
}

DupBuildingTemplateInfo* DupBuildingTemplateList::getBuildingById(int buildId)
{
    return byId(places->buildings, buildId);
}

// --- Caves ---

void DupCaveTemplateInfo::setData(ByteReader& row)
{
    readPlace(row, *this, caveName, picPath, mapId);
}

void DupCaveTemplateList::setUp(ByteReader& in)
{
    load(in, AlertTitle::none, places->caves, &DupCaveTemplateInfo::setData);
}

DupCaveTemplateInfo* DupCaveTemplateList::getCaveById(int caveId)
{
    return byId(places->caves, caveId);
}

// --- Boxes ---

void DupBoxTemplateList::setTemplaeInfo(ByteReader& in, int mapId)
{
    // "5,100,200|6,300,400|" gives box 5 at (100, 200) and box 6 at (300, 400). The last "|"
    // leaves an empty piece, which is skipped; without that test it would be read as a box too.
    for (const auto& piece : split(in.text(), "|")) {
        if (piece.empty()) continue;
        const Texts fields = split(piece, ",");
        const auto box = create<DupBoxTemplateInfo>();
        box->sceneId = mapId;
        box->templateId = intAt(fields, 0);
        box->setScenePosWhitoutDispath(intAt(fields, 1), intAt(fields, 2));
        // Added without clearing the list, so the boxes of maps read earlier stay.
        places->boxes.push_back(box);
    }
}

std::vector<Ref<DupBoxTemplateInfo>> DupBoxTemplateList::getMapBox(int mapId)
{
    return onMap(places->boxes, &DupBoxTemplateInfo::sceneId, mapId);
}

DupBoxTemplateInfo* DupBoxTemplateList::getTemplateInfo(int id)
{
    return byId(places->boxes, id);
}
