/*
 * Holds the walk grid and the NPCs of one map and answers questions about them. The id has to be
 * right before setData() runs, because the NPCs and the game's current map follow from the id, not
 * from the file. setData() decodes the file through readGrid(), fills the NPC list and announces
 * SETDATA_COMPLETE last, so that listeners find both ready. Movement checks then go through
 * kindAt(), which turns map pixels into a cell, and the quest checks walk the NPC list.
 */
#include "game/world/scene/map/SceneMapInfo.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalData.h"
#include "game/core/bus/SceneModuleEvent.h"
#include "game/core/bus/bus.h"
#include "game/features/guild/ClubMainInfo.h"
#include "game/world/scene/MapTemplateList.h"
#include "game/world/scene/MonsterTables.h"
#include "game/world/scene/NpcTemplateList.h"
#include "game/world/scene/objects/roleInfos.h"
#include "game/world/scene/render/SceneConfig.h"

namespace {

constexpr int longestSide = 65536;               // pixels
constexpr size_t largestGrid = size_t{4} << 20U; // bytes; such a map has 2.7 million cells

} // namespace

SceneMapInfo::SceneMapInfo(int id) : mapId_(id), preMapId_(id) {}
SceneMapInfo::~SceneMapInfo() = default;

// The id that is replaced becomes preMapId(), so setting the same id twice makes both equal and
// the map that was left is forgotten.
void SceneMapInfo::setMapId(int id)
{
    preMapId_ = std::exchange(mapId_, id);
    mapTemplate_ = MapTemplateList::getMapTemplate(id);
}

void SceneMapInfo::readGrid(const Bytes& file)
{
    ByteReader in(inflate(file, Packing::raw, largestGrid));
    in.skip(4);
    std::string title = in.text();
    const int across = in.i32();
    const int down = in.i32();
    const int columns = in.i16();
    const int rows = in.i16();
    if (std::min({across, down, columns, rows}) < 0 || std::max(across, down) > longestSide)
        throw BadData("a map of impossible size");
    // The file must hold one byte for each cell. This is checked before anything is stored, so a
    // file that is cut short leaves the old grid whole: 100 columns and 50 rows need 5000 bytes.
    in.need(int64_t{columns} * rows);

    gridSource.assign(static_cast<size_t>(rows), std::vector<int8_t>(static_cast<size_t>(columns)));
    for (auto& row : gridSource)
        for (auto& kind : row) kind = in.i8();
    name = std::move(title);
    width = across;
    height = down;
    maxGridCountX = columns;
    maxGridCountY = rows;
    const auto cells = MapCellRange::ofMap(width, height, SceneConfig::BROST_WIDTH, SceneConfig::BROST_HEIGHT);
    maxServerGridCountX = cells.endCol;
    maxServerGridCountY = cells.endRow;
}

void SceneMapInfo::setData(const Bytes& file, bool isBattleMap)
{
    // This comes first because it may throw; the current map and the NPC list are then still
    // untouched.
    readGrid(file);
    if (!isBattleMap) game().setCurrentMapId(mapId_);

    npcList.clear();
    for (const auto& row : NpcTemplateList::sceneNpcs(mapId_)) {
        npcList.push_back(create<NpcRoleInfo>(row));
        row->resetPos();
    }
    const bool ofGuilds = MapTemplateList::isInClubHuntBattleMap(mapId_) || MapTemplateList::isInClubPearlMap(mapId_);
    if (ofGuilds && game().clubInfo) game().clubInfo->dispatchAcitityTipEvt();
    emit(SceneMapInfoUpdateEvent::SETDATA_COMPLETE);
}

// Name, sizes and ids stay. With the grid empty, kindAt() answers EMPTY everywhere, so nothing is
// walkable until a file is read again.
void SceneMapInfo::clear()
{
    gridSource.clear();
    npcList.clear();
}

Point SceneMapInfo::pixelToGrid(Point pixel)
{
    return {std::trunc(pixel.x / CommonConfig::GRID_SIZE), std::trunc(pixel.y / CommonConfig::GRID_SIZE)};
}

int SceneMapInfo::kindAt(int sceneX, int sceneY) const
{
    // A negative quotient becomes a huge size_t, so the one comparison with the size catches both
    // ends. With cells of 40 pixels, x = 95 gives column 2, x = -39 gives column 0, and x = -40
    // gives -1, which lies outside.
    const auto row = static_cast<size_t>(sceneY / CommonConfig::GRID_SIZE);
    const auto column = static_cast<size_t>(sceneX / CommonConfig::GRID_SIZE);
    if (row >= gridSource.size() || column >= gridSource[row].size()) return MapDataType::EMPTY;
    return gridSource[row][column];
}

bool SceneMapInfo::isCanMove(int sceneX, int sceneY) const
{
    const int kind = kindAt(sceneX, sceneY);
    return kind != MapDataType::EMPTY && kind != MapDataType::LINK;
}

SceneMapInfo::Npcs SceneMapInfo::showNpcList() const
{
    Npcs shown = npcList;
    std::erase_if(shown, [](const auto& npc) { return !npc->npcTemplate->npcCanShow(); });
    return shown;
}

const std::vector<Ref<MonsterTemplateInfo>>& SceneMapInfo::getSceneMonsterIds() const
{
    return MonsterTemplateList::mapMonsterList(mapId_);
}

void SceneMapInfo::updateNpcState(int)
{
    for (const auto& npc : Npcs(npcList)) { // a listener may leave the map
        // Tasks in hand come first: whether the NPC has a new one to offer is checked only if this
        // leaves it without a mark.
        npc->checkNotSubmitTask();
        if (npc->taskState() == NpcRoleInfo::NO_TASK) npc->checkCanAcceptTask();
    }
}

void SceneMapInfo::checkNpcState(int npcId) const
{
    const BaseRoleInfo* player = game().selfScenePlayerInfo.get();
    // An NPC asked for by id also speaks for an ordinary quest, at any distance. Without an id the
    // quest must be urgent and the player near. The first match in list order wins, not the
    // nearest.
    const auto speaks = [&](const Ref<NpcRoleInfo>& npc) {
        const int mark = npc->taskState();
        const bool urgent = mark == NpcRoleInfo::CAN_SUBMIT || mark == NpcRoleInfo::CAN_ACCEPT_MAINLINE;
        if (npcId != 0) return npc->getObjId() == npcId && (urgent || mark == NpcRoleInfo::CAN_ACCEPT);
        return urgent && player && npc->getDistance(player->scenePos()) <= CommonConfig::NPC_PANEL_DISTANCE;
    };
    if (const auto npc = std::ranges::find_if(npcList, speaks); npc != npcList.end())
        bus::scene().emit(SceneModuleEvent::SHOW_NPC_DIALOG, (*npc)->getObjId());
}

bool SceneMapInfo::needShowSwithMapEff() const
{
    const auto [from, to] = MapTemplateList::NEW_PLAYER_MAPIDS;
    return preMapId_ == from && mapId_ == to && game().clientVersion == CommonConfig::CLIENT_VERSION_3;
}
