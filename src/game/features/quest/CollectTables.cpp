/*
 * Keeps two tables: the gather points, keyed by id, and the placements that activities put on
 * maps. A placement refers to a gather point by templateId and makes its own copy on first use, so
 * the points have to be loaded before collectTemplate() can succeed. Which placements show on a
 * map depends on the two flags that addCollect(), removeCollect() and clear() set.
 */
#include "game/features/quest/CollectTables.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"
#include "game/core/common/tables.h"
#include "game/world/figure/CharacterActionInfo.h"
#include "game/world/scene/objects/BaseSceneObjInfo.h"
#include "runtime/base/text.h"

namespace {

PerGame<Table<int, Ref<CollectTemplateInfo>>> points;
PerGame<std::vector<Ref<ActivityCollectTemplateInfo>>> placements;

} // namespace

void CollectRow::parseData(ByteReader& row)
{
    id = row.i32();
    type = row.i32();
    sceneId = row.i32();
    // Settled while the row is read, because collectTemplate() may change sceneId later and must
    // still know that the table named no map.
    hasOwnMap = sceneId != 0;
    picPath = row.text();
    effectId = tableNumber(row);
    name = row.text();
    desript = row.text();
    collectTime = row.i32();
    rebornTime = row.i32();
    is_infinite = row.flag();
    will_disappear = row.flag();
    const Texts center = split(row.text(), ",");
    centerX = intAt(center, 0);
    centerY = intAt(center, 1);
    // The text 10,20|30,40 gives two points. An empty piece is skipped, so an empty text leaves
    // the list empty and getAPoint() takes the centre.
    for (const auto& piece : split(row.text(), "|")) {
        const Texts point = split(piece, ",");
        if (!piece.empty()) rndPoints.push_back({1.0 * intAt(point, 0), 1.0 * intAt(point, 1)});
    }
    dropId = row.i32();
    offsetX = row.i32();
    offsetY = row.i32();
    mousePic = row.text();
}

CollectTemplateInfo::CollectTemplateInfo(CollectRow row)
    : CollectRow(std::move(row)), style_{toInt(replaceFirst(replaceFirst(picPath, ".png", ""), ".swf", ""))}
{
}

Point CollectTemplateInfo::getAPoint() const
{
    return anyPoint(rndPoints, center());
}

// The action lists no frames, because they come from the art package.
Ref<CharacterActionInfo> CollectTemplateInfo::getDefaultAction(std::string_view, int) const
{
    constexpr int common = -1;
    return create<CharacterActionInfo>(common, std::vector<int>(), 1, false, true, false, false);
}

void CollectTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        CollectRow values;
        values.parseData(row);
        const auto point = create<CollectTemplateInfo>(std::move(values));
        points->add(point->id, point);
    });
}

CollectTemplateInfo* CollectTemplateList::getCollect(int id)
{
    return rowAt(points(), id);
}

std::vector<Ref<CollectTemplateInfo>> CollectTemplateList::getMapCollects(int mapId)
{
    // sceneId is compared as it stands now, so a point that collectTemplate() has moved is found
    // on its new map.
    std::vector<Ref<CollectTemplateInfo>> found;
    for (const auto& [id, point] : points())
        if (point->sceneId == mapId) found.push_back(point);
    return found;
}

// --- Placed by activities ---

void ActivityCollectTemplateInfo::parseData(ByteReader& row)
{
    id = row.i32();
    templateId = row.i32();
    mapId = row.i32();
    mapX = row.i32();
    mapY = row.i32();
    startCollectPlotId = row.i32();
    endCollectPlotId = row.i32();
}

CollectTemplateInfo* ActivityCollectTemplateInfo::collectTemplate()
{
    // Once moved_ is set the lookup is skipped. An unknown templateId leaves it empty, so the next
    // call looks again.
    if (CollectRow* original = moved_ ? nullptr : CollectTemplateList::getCollect(templateId)) {
        const auto moveHere = [this](CollectRow& point) {
            point.sceneId = mapId;
            point.centerX = mapX;
            point.centerY = mapY;
        };
        moved_ = create<CollectTemplateInfo>(*original);
        moveHere(*moved_);
        // If several placements share such a point, the first call on each moves it, and it stays
        // where the last of them put it.
        if (!original->hasOwnMap) moveHere(*original);
    }
    return moved_.get();
}

void ActivityCollectTemplateList::setData(ByteReader& in)
{
    placements->clear();
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        // New placements start switched off, so addCollect() has to be called again after a load.
        const auto placement = create<ActivityCollectTemplateInfo>();
        placement->parseData(row);
        placements->push_back(placement);
    });
}

ActivityCollectTemplateInfo* ActivityCollectTemplateList::getTempleInfo(int id)
{
    return firstWith(placements(), &ActivityCollectTemplateInfo::id, id);
}

std::vector<Ref<ActivityCollectTemplateInfo>> ActivityCollectTemplateList::getMapCollectList(int mapId)
{
    std::vector<Ref<ActivityCollectTemplateInfo>> found;
    for (const auto& placement : placements())
        if (placement->mapId == mapId && placement->isAdd && !placement->isRemove) found.push_back(placement);
    return found;
}

void ActivityCollectTemplateList::addCollect(int id)
{
    auto* placement = getTempleInfo(id);
    if (!placement) return;
    placement->isAdd = true;
    // Clearing this brings back a point that was gathered before.
    placement->isRemove = false;
}

void ActivityCollectTemplateList::removeCollect(int id)
{
    if (auto* placement = getTempleInfo(id)) placement->isRemove = true;
}

void ActivityCollectTemplateList::clear()
{
    for (const auto& placement : placements()) placement->isAdd = placement->isRemove = false;
}
