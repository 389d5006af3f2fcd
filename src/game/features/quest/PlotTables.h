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

// The steps of each story are kept in the order of the file. Each load replaces them all.
namespace PlotTemplateList {

using Steps = std::vector<Ref<PlotTemplateInfo>>;

inline constexpr int FIRST_PLOT_ID = 10101;

void setup(ByteReader& in);
// Returns nullptr for a story without steps.
const Steps* getPlotData(int plotId);

} // namespace PlotTemplateList

// Tells when a story plays in a dungeon.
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
    // Returns whether the point lies in `area` or on its edge.
    bool isInArea(Point point) const;

    int taskId = 0;
    int dupId = 0;
    int monsterId = 0;     // 0 for the types that have nothing to do with a battle
    std::vector<int> area; // left, top, right, bottom
    int type = 0;
    int plotId = 0;
};

// Rows are kept in the order of the file, and the first match counts. Each load replaces them all.
namespace DupPlotTemplateList {

void setup(ByteReader& in);
// These return the id of a story, but getTypeByTaskAndPlot() a type. All return 0 when no row matches.
int getPlot(int64_t taskId, int dupId, int monsterId, int type);
int getPlotWithoutTask(int dupId, int monsterId, int type);
int targetPlot(int64_t taskId, int dupId, Point point);
int getTypeByTaskAndPlot(int64_t taskId, int plotId);

} // namespace DupPlotTemplateList
