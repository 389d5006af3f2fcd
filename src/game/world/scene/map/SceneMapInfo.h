#pragma once

#include "game/core/bus/DataEvent.h"

class MonsterTemplateInfo;
class NpcRoleInfo;
struct MapTemplateInfo;

// The kinds of cells of the walk grid. Any other value is walkable.
namespace MapDataType {

enum : int { EMPTY = 0, FULL = 1, ALPHA = 2, LINK = 16 }; // blocked, walkable, walkable behind something, blocked

// Returns the colour of a kind in an overlay that shows the grid.
constexpr uint32_t getColor(int kind)
{
    if (kind == FULL) return 0x00FFFF;
    return kind == ALPHA ? 0x00FF00 : 0;
}

} // namespace MapDataType

struct SceneMapInfoUpdateEvent {
    static constexpr std::string_view SETDATA_COMPLETE = "setDataComplete";
    static constexpr std::string_view CREATE_NPC_FLOT = "createNPCForPlot"; // only the scene module uses it
};

// One loaded map: where one can walk, in cells of 40 pixels, and its NPCs.
class SceneMapInfo : public Model {
public:
    using Npcs = std::vector<Ref<NpcRoleInfo>>;

    explicit SceneMapInfo(int id);
    ~SceneMapInfo() override;

    std::string name;
    int width = 0; // pixels
    int height = 0;
    int maxGridCountX = 0;
    int maxGridCountY = 0;
    int maxServerGridCountX = 0; // cells of scene objects
    int maxServerGridCountY = 0;
    std::vector<std::vector<int8_t>> gridSource; // by row, then column
    Npcs npcList;

    int mapId() const { return mapId_; }
    void setMapId(int id);
    int preMapId() const { return preMapId_; }
    // Returns nullptr until setMapId() is called, and for an unknown map.
    const MapTemplateInfo* mapTemplate() const { return mapTemplate_; }

    // Reads the grid file as it is downloaded, and lists the map's NPCs. A damaged file throws and changes nothing.
    // Unless `isBattleMap` is set, this becomes the game's current map.
    void setData(const Bytes& file, bool isBattleMap = false);
    // Reads only the grid from such a file.
    void readGrid(const Bytes& file);
    void clear();

    // Returns column and row. They are rounded toward zero, so the first cell also holds the 39 pixels before it.
    static Point pixelToGrid(Point pixel);
    // False outside the grid.
    bool isCanMove(int sceneX, int sceneY) const;
    bool isAlpha(int sceneX, int sceneY) const { return kindAt(sceneX, sceneY) == MapDataType::ALPHA; }

    // Returns the NPCs that are shown at this time.
    Npcs showNpcList() const;
    const std::vector<Ref<MonsterTemplateInfo>>& getSceneMonsterIds() const;
    // Updates the quest marks of all NPCs. `npcId` has no effect.
    void updateNpcState(int npcId = 0);
    // Opens the dialogue of an NPC if it has a quest to give or a finished one to take. With 0, opens that of the first
    // NPC near the player that has a main quest to give or a finished one to take.
    void checkNpcState(int npcId = 0) const;
    bool needShowSwithMapEff() const;

private:
    int kindAt(int sceneX, int sceneY) const;

    int mapId_;
    int preMapId_;
    const MapTemplateInfo* mapTemplate_ = nullptr;
};
