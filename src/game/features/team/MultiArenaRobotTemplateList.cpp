/*
 * Loads the robots of the team arena into a table by id and finds one of them by that id.
 */
#include "game/features/team/MultiArenaRobotTemplateList.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/tables.h"

namespace {

PerGame<Table<int, MultiArenaRobotTemplateInfo>> robots;

} // namespace

void MultiArenaRobotTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        MultiArenaRobotTemplateInfo robot;
        robot.templateId = row.i32();
        robot.name = row.text();
        robot.cloth = row.i32();
        robot.weapon = row.i32();
        // This column and the next are read as 8-bit numbers, unlike the 32-bit ones before them,
        // though the fields are plain ints.
        robot.sex = row.i8();
        robot.carrer = row.i8();
        robots->add(robot.templateId, robot);
    });
}

const MultiArenaRobotTemplateInfo* MultiArenaRobotTemplateList::getRobotInfo(int robotId)
{
    return robots->find(robotId);
}
