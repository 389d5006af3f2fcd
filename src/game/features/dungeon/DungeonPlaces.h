#pragma once

#include "game/world/scene/objects/BaseSceneObjInfo.h"
#include "runtime/base/text.h"

// What stands on the maps of dungeons, and the doors that lead there. All tables keep the order of the file, and
// look-ups return the first match.

struct DupDoorTemplateItem : MapElementInfo {
    void parseData(ByteReader& row);

    std::string doorName;
    std::string picPath;
    int curMapId = 0;     // where it stands
    Texts duplicateIdArr; // ids of its dungeons, ascending
};

namespace DuplicateDoorTempList {

void parseData(ByteReader& in);
std::vector<Ref<DupDoorTemplateItem>> getDoorsByMapId(int mapId);
DupDoorTemplateItem* getItemByDoorId(int id);
// These look for the first door that leads to a dungeon. They return the door or nullptr, and its id or −1.
DupDoorTemplateItem* getItemByDupId(int dupId);
int getDoorByDupId(int dupId);

} // namespace DuplicateDoorTempList

struct DupBuildingTemplateInfo : MapElementInfo {
    void setData(ByteReader& row);

    std::string buildName;
    std::string picPath;
    int mapId = 0;
};

namespace DupBuildingTemplateList {

void setUp(ByteReader& in);
DupBuildingTemplateInfo* getBuildingById(int buildId);

} // namespace DupBuildingTemplateList

// The entrance of a cave.
struct DupCaveTemplateInfo : MapElementInfo {
    void setData(ByteReader& row);

    std::string caveName;
    std::string picPath;
    int mapId = 0;
};

namespace DupCaveTemplateList {

enum : int { LUN_HUI_DAO = 732011, DU_DI_SHAN = 732012 };

void setUp(ByteReader& in);
DupCaveTemplateInfo* getCaveById(int caveId);

} // namespace DupCaveTemplateList

struct DupBoxTemplateInfo : MapElementInfo {
    int sceneId = 0; // its map
};

// No file of the archive has them: a module brings the boxes of each map.
namespace DupBoxTemplateList {

// Reads one text: "id,x,y|id,x,y|".
void setTemplaeInfo(ByteReader& in, int mapId);
std::vector<Ref<DupBoxTemplateInfo>> getMapBox(int mapId);
DupBoxTemplateInfo* getTemplateInfo(int id);

} // namespace DupBoxTemplateList
