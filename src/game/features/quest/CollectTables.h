#pragma once

#include "game/core/bus/DataEvent.h"
#include "game/world/figure/BodyCharacterInfo.h"

namespace CollectType {

// Kinds of gather points.
enum : int {
    NORMAL = 0,
    TASK = 1,
    GOLD = 2,
    CANDIES = 3,
    RABBIT = 4,
    CLUB_PREARL = 5,
    MARRY_BUFF = 7,
    DREAM_LAKE = 8,
    GUILD_BATTLE_ITEM = 9,
    GUILD_BATTLE_PILLAR = 10
};
enum : int { COLLECT_START = 0, COLLECT_END = 1 };

} // namespace CollectType

// The values of a gather point in the table. ActivityCollectTemplateInfo copies them.
struct CollectRow {
    void parseData(ByteReader& row);

    int id = 0;
    int type = 0;    // a CollectType
    int sceneId = 0; // id of the map
    std::string picPath;
    int64_t effectId = 0;
    std::string name;
    std::string desript;
    int collectTime = 0;
    int rebornTime = 0;
    bool is_infinite = false;
    bool will_disappear = false;
    int centerX = 0;
    int centerY = 0;
    std::vector<Point> rndPoints;
    int dropId = 0;
    int offsetX = 0;
    int offsetY = 0;
    std::string mousePic;
    // Not in the table.
    bool hasOwnMap = true; // false when the table names no map, because activities place the point
    int minLevel = 0;
    int maxLevel = 0;
    int quality = 0;
};

// Something on a map that the player gathers, for a quest or an activity. The scene draws it as a figure.
class CollectTemplateInfo : public Model, public CollectRow, public BodyCharacterInfo {
public:
    static constexpr int ACTIVITY_MONSTER_COLLECT_TYPE = 4;

    explicit CollectTemplateInfo(CollectRow row);

    Point center() const { return {1.0 * centerX, 1.0 * centerY}; }
    // Returns a random one of `rndPoints`, or the centre when there are none.
    Point getAPoint() const;
    double getDistance(double x, double y) const { return (Point{x, y} - center()).length(); }

    int64_t characterId() const override { return id; }
    // Holds only the number of the picture.
    const std::vector<int>& style() const override { return style_; }
    void setStyle(std::vector<int> style) { style_ = std::move(style); }
    int getPicWidth(std::string_view) const override { return picSize; }
    int getPicHeight(std::string_view) const override { return picSize; }
    Ref<CharacterActionInfo> getDefaultAction(std::string_view layerType, int sceneType = 0) const override;
    int getPartStyle(int /*category*/) const { return 0; }
    int getWeaponStrength() const { return 0; }
    int getWindStrength() const { return 0; }

private:
    static constexpr int picSize = 380;

    std::vector<int> style_;
};

// Gather points are keyed by id; of two with one id the later one counts.
namespace CollectTemplateList {

void setup(ByteReader& in);
CollectTemplateInfo* getCollect(int id);
std::vector<Ref<CollectTemplateInfo>> getMapCollects(int mapId);

} // namespace CollectTemplateList

// A gather point that an activity places on a map.
class ActivityCollectTemplateInfo : public Object {
public:
    void parseData(ByteReader& row);
    // Returns a copy of the gather point that lies at this place, or nullptr for an unknown one. The first call also
    // moves the table's own gather point here if the table names no map for it, so that quests can lead to it.
    CollectTemplateInfo* collectTemplate();

    int id = 0;
    int templateId = 0;
    int mapId = 0;
    int mapX = 0;
    int mapY = 0;
    int startCollectPlotId = 0;
    int endCollectPlotId = 0;
    bool isAdd = false;    // switched on
    bool isRemove = false; // gathered, or taken away

private:
    Ref<CollectTemplateInfo> moved_;
};

// Placements are kept in the order of the file; of two with one id the first counts. Each load replaces them all.
namespace ActivityCollectTemplateList {

void setData(ByteReader& in);
ActivityCollectTemplateInfo* getTempleInfo(int id);
// Returns the placements on a map that are switched on and still there.
std::vector<Ref<ActivityCollectTemplateInfo>> getMapCollectList(int mapId);
void addCollect(int id);
void removeCollect(int id);
// Switches all placements off.
void clear();

} // namespace ActivityCollectTemplateList
