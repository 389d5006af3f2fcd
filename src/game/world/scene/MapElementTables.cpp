/*
 * Reads the tables of doors, map effects and objects, and looks up their rows by id or by map.
 * Each list class fills its table in setup() or parseData(), which must run before its getters can
 * find a row. Fields are read in the order of the stream, so no two reads may change places. The
 * effects and objects of a map pass through current(), which drops replaced rows and applies a
 * test; the doors of a map are handed out by reference, as stored.
 */
#include "game/world/scene/MapElementTables.h"

#include "game/core/common/PerGame.h"
#include "game/world/figure/actionSets.h"
#include "game/world/scene/RowsByMap.h"
#include "runtime/base/text.h"

namespace {

PerGame<RowsByMap<DoorTemplateInfo>> doors;
PerGame<RowsByMap<MapEffectTemplateInfo>> effects;
PerGame<RowsByMap<IAObjectTemplateInfo>> objects;

// Returns the rows of a map that no later row has replaced and that pass the test.
template <class Row, class Test> std::vector<Ref<Row>> current(const RowsByMap<Row>& rows, int mapId, Test test)
{
    // This is a copy, so erasing leaves the table itself whole. A row that was replaced under its
    // id, perhaps by one on another map, fails the comparison with find().
    auto found = rows.onMap(mapId);
    std::erase_if(found, [&](const Ref<Row>& row) { return row != rows.find(row->id) || !test(*row); });
    return found;
}

std::optional<IAObjectScript::Step> readStep(const Texts& fields)
{
    IAObjectScript::Step step;
    step.excuteType = intAt(fields, 0);
    // An EX_JUMP_TO step with 300, 400, 350, 200 and 12 after its type gets x 300, y 400, controlX
    // 350, controlY 200 and t 12. The ZJJ kinds first take dir from field 6, then fall through to
    // the same five.
    switch (step.excuteType) {
    case PlayerSpecMoveType::EX_JUMP_ON_ZJJ:
    case PlayerSpecMoveType::EX_FLY_ZJJ:
    case PlayerSpecMoveType::EX_JUMP_OFF_ZJJ:
        step.dir = numberAt(fields, 6);
        [[fallthrough]];
    case PlayerSpecMoveType::EX_JUMP_TO:
        step.x = numberAt(fields, 1);
        step.y = numberAt(fields, 2);
        step.controlX = numberAt(fields, 3);
        step.controlY = numberAt(fields, 4);
        step.t = numberAt(fields, 5);
        return step;
    case IAObjectType::TRANSPORT:
        step.attachData1 = textAt(fields, 1);
        step.attachData2 = textAt(fields, 2);
        return step;
    default:
        // parse() adds this empty entry to the script all the same, so later steps keep their
        // places, and a user has to test each step.
        return {};
    }
}

} // namespace

void DoorTemplateList::setup(ByteReader& in)
{
    readVersionedTable(in, [](ByteReader& row) {
        const auto door = create<DoorTemplateInfo>();
        door->templateId = row.i32();
        door->mapId = row.i32();
        door->nextMapId = row.i32();
        door->toDoorId = row.i16();
        // x and y are read in statements of their own, because C++ doesn't fix the order in which
        // the arguments of a call are evaluated.
        const int x = row.i16();
        const int y = row.i16();
        door->setScenePos(x, y);
        doors->add(door->templateId, door->mapId, door);
    });
}

DoorTemplateInfo* DoorTemplateList::getDoorTemplate(int id)
{
    return doors->find(id);
}

const std::vector<Ref<DoorTemplateInfo>>& DoorTemplateList::sceneDoorList(int mapId)
{
    return doors->onMap(mapId);
}

void MapEffectTemplateList::parseData(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        const auto effect = create<MapEffectTemplateInfo>();
        effect->id = row.i32();
        effect->movieId = row.i32();
        effect->mapId = row.i32();
        effect->orgScenePos.x = row.i32();
        effect->orgScenePos.y = row.i32();
        effect->layer = row.i8();
        effect->type = row.i8();
        effect->addType = row.i8();
        effect->clipName = row.text();
        for (auto& [key, value] : keyValues(row.text(), Pair::exact)) effect->params[key] = std::move(value);
        effect->resetPos();
        effects->add(effect->id, effect->mapId, effect);
    });
}

MapEffectTemplateInfo* MapEffectTemplateList::getTemplate(int id)
{
    return effects->find(id);
}

std::vector<Ref<MapEffectTemplateInfo>> MapEffectTemplateList::getTemplateByMapId(int mapId)
{
    return current(effects(), mapId, [](const auto& effect) { return effect.addType == 0; });
}

IAObjectScript IAObjectScript::parse(std::string_view text)
{
    IAObjectScript script;
    const Texts head = split(text, ",");
    // Only the first three fields count, so it doesn't matter that the split also cuts up the
    // braces: 10,20,30,{...} gives x 10, y 20 and r 30.
    script.triggerScript = {.x = numberAt(head, 0), .y = numberAt(head, 1), .r = numberAt(head, 2)};
    for (const auto& step : braceRuns(text, Empty::skip)) script.excuteScript.push_back(readStep(split(step, ",")));
    return script;
}

Ref<CharacterActionInfo> IAObjectTemplateInfo::getDefaultAction(std::string_view, int) const
{
    return SceneCharacterActions::battleStand();
}

void IAObjectTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        const auto object = create<IAObjectTemplateInfo>();
        object->id = row.i32();
        object->name = row.text();
        object->picType = row.i8();
        object->picPath = row.i32();
        object->mouseIconPath = row.text();
        object->copyId = row.i32();
        object->mapId = row.i32();
        object->posX = row.i32();
        object->posY = row.i32();
        object->offsetX = row.i32();
        object->offsetY = row.i32();
        object->nameY = row.i32();
        object->type = row.i8();
        object->collectTime = row.i32();
        object->script = IAObjectScript::parse(row.text());
        // The picture goes into the first style slot, which is where figureParts looks for the
        // model of a figure.
        object->setStyle({object->picPath});
        objects->add(object->id, object->mapId, object);
    });
}

const Table<int, Ref<IAObjectTemplateInfo>>& IAObjectTemplateList::list()
{
    return objects->byId;
}

IAObjectTemplateInfo* IAObjectTemplateList::getTemplate(int id)
{
    return objects->find(id);
}

std::vector<Ref<IAObjectTemplateInfo>> IAObjectTemplateList::getTemplateByMap(int mapId, bool)
{
    return current(objects(), mapId, [](const auto& object) { return IAObjectType::isLocal(object.type); });
}
