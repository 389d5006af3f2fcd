#pragma once

#include "game/core/common/game.h"
#include "runtime/base/text.h"

// One step of a story.
class PlotTemplateInfo : public Object {
public:
    void parseData(ByteReader& row);

    int plotId = 0;
    int plotIndex = 0; // within its story
    int type = 0;
    std::string iconId;
    std::string name;
    Texts textArr;
    std::string effectType;
    bool canClick = false;
    int playNextTiem = 0; // the wait before the next step
    int hideMapObj = 0;
};

// The steps of each story in file order. Each load begins anew.
namespace PlotTemplateList {

using Steps = std::vector<Ref<PlotTemplateInfo>>;

inline constexpr int FIRST_PLOT_ID = 10101;

void setup(ByteReader& in);
// None for a story without steps.
const Steps* getPlotData(int plotId);

} // namespace PlotTemplateList

// When a story plays in a dungeon.
struct DupPlotTemplateInfo {
    enum : int {
        TYPE_ENTER_DUP = 0,
        TYPE_BEFORE_DUP_CLEAR = 1,
        TYPE_BEFORE_MONSTER_BATTLE = 2,
        TYPE_AFTER_MONSTER_BATTLE = 3,
        TYPE_ENTER_DUP_AREA = 4,
        TYPE_IN_BATTLE = 5
    };

    void parseData(ByteReader& row);
    // The edges belong to it.
    bool isInArea(Point point) const;

    int taskId = 0;
    int dupId = 0;
    int monsterId = 0;     // 0 for the types that have nothing to do with a battle
    std::vector<int> area; // left, top, right, bottom
    int type = 0;
    int plotId = 0;
};

// In file order; the first match answers, and none gives 0. Each load begins anew.
namespace DupPlotTemplateList {

void setup(ByteReader& in);
// Each gives a story.
int getPlot(int64_t taskId, int dupId, int monsterId, int type);
int getPlotWithoutTask(int dupId, int monsterId, int type);
int targetPlot(int64_t taskId, int dupId, Point point);
int getTypeByTaskAndPlot(int64_t taskId, int plotId);

} // namespace DupPlotTemplateList
