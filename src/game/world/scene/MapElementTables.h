#pragma once

#include "game/core/common/tables.h"
#include "game/world/figure/BodyCharacterInfo.h"
#include "game/world/scene/objects/BaseSceneObjInfo.h"

// The tables of what is fixed on maps: doors, effects, and objects that react to the player. Of two rows with one id
// the later one is found by id.

// A door goes by its `templateId`, also in MapEnterSocketHandler::sendMapEnter(). Its `id` is always 0.
class DoorTemplateInfo : public MapElementInfo {
public:
    int mapId = 0;
    int nextMapId = 0;
    int toDoorId = 0;             // the door at which the player arrives
    std::vector<Point> rndPoints; // for modules to fill

    int getObjType() const override { return MapElementType::DOOR; }
    Point getAPoint() const { return anyPoint(rndPoints, scenePos()); }
    bool canTo() const { return true; }
};

namespace DoorTemplateList {

void setup(ByteReader& in);
DoorTemplateInfo* getDoorTemplate(int id);
// Returns all doors of a map in file order, also those whose id a later row has taken.
const std::vector<Ref<DoorTemplateInfo>>& sceneDoorList(int mapId);

} // namespace DoorTemplateList

class MapEffectTemplateInfo : public BaseSceneObjInfo {
public:
    enum Type { PUT = 0, POINT_FLY = 1, VECTER = 2, CLUB_PREAL = 3 };

    int id = 0;
    int movieId = 0;
    int mapId = 0;
    Point orgScenePos;
    int layer = 0;
    int type = PUT;
    std::map<std::string, std::string, std::less<>> params;
    int addType = 0; // getTemplateByMapId() returns only effects with 0 here
    std::string clipName;

    void resetPos() { setScenePosWhitoutDispath(orgScenePos.x, orgScenePos.y); }
};

namespace MapEffectTemplateList {

void parseData(ByteReader& in);
MapEffectTemplateInfo* getTemplate(int id);
std::vector<Ref<MapEffectTemplateInfo>> getTemplateByMapId(int mapId);

} // namespace MapEffectTemplateList

namespace IAObjectType {

enum : int { GEAR = 4, DUP_CHEST = 11, JUMP = 101, TRANSPORT = 110 };

// Whether the client itself places objects of this type.
constexpr bool isLocal(int type)
{
    return type == GEAR || type == DUP_CHEST || type == JUMP || type == TRANSPORT;
}
constexpr bool isMouseAvoid(int type)
{
    return type == JUMP;
}
constexpr bool isNotShowShadow(int type)
{
    return type == JUMP;
}

} // namespace IAObjectType

// What happens when the player comes into a circle. A number that is missing or unreadable is not-a-number.
struct IAObjectScript {
    struct Trigger {
        double x = 0;
        double y = 0;
        double r = 0;
    };
    struct Step {
        int excuteType = 0; // a PlayerSpecMoveType, or IAObjectType::TRANSPORT
        // These fields belong to moves.
        double x = 0;
        double y = 0;
        double controlX = 0;
        double controlY = 0;
        double t = 0;
        double dir = 0; // only for moves with the carrier
        // These fields belong to transports.
        std::string attachData1;
        std::string attachData2;
    };

    // Reads the trigger's x, y and radius, then one step in each pair of braces:
    // "500,600,80,{1,700,650,600,400,20}{110,12,3}"
    static IAObjectScript parse(std::string_view text);

    Trigger triggerScript;
    std::vector<std::optional<Step>> excuteScript; // none for a step of an unknown kind
};

class IAObjectTemplateInfo : public Model, public BodyCharacterInfo {
public:
    int id = 0;
    int type = 0;
    std::string name;
    int copyId = 0;
    int mapId = 0;
    int posX = 0;
    int posY = 0;
    int offsetX = 0;
    int offsetY = 0;
    int nameY = 0;
    int picType = 0;
    int picPath = 0;
    std::string mouseIconPath;
    int collectTime = 0;
    IAObjectScript script;

    int64_t characterId() const override { return id; }
    // Returns the table's picture until a module sets another.
    const std::vector<int>& style() const override { return style_; }
    void setStyle(std::vector<int> style) { style_ = std::move(style); }
    int getPicHeight(std::string_view) const override { return usualPicSize; }
    Ref<CharacterActionInfo> getDefaultAction(std::string_view layerType, int sceneType = 0) const override;

private:
    std::vector<int> style_;
};

namespace IAObjectTemplateList {

void setup(ByteReader& in);
const Table<int, Ref<IAObjectTemplateInfo>>& list();
IAObjectTemplateInfo* getTemplate(int id);
// Returns the objects of a map that the client places itself. `isLoc` has no effect.
std::vector<Ref<IAObjectTemplateInfo>> getTemplateByMap(int mapId, bool isLoc = true);

} // namespace IAObjectTemplateList
