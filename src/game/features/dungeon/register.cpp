/*
 * Registers everything the dungeon feature needs at start: its tables with their parsers, its
 * message handlers, a starting demon hunt object and the first request for the training house.
 * None of the parsers looks into another table, so parsing doesn't depend on their order here.
 */
#include "game/features/dungeon/register.h"

#include "game/core/app/GlobalData.h"
#include "game/core/common/Registrar.h"
#include "game/core/module/ModuleType.h"
#include "game/features/dungeon/DungeonMessages.h"
#include "game/features/dungeon/DungeonPlaces.h"
#include "game/features/dungeon/DungeonTables.h"
#include "game/features/dungeon/demonHunt.h"
#include "game/features/dungeon/trainingHouse.h"

void registerDungeon(Registrar& add)
{
    add.table("DuplicateTemplateList.txt", 2, CopyTemplateList::parseData);
    add.table("DuplicateDoorTemplateList.txt", 2, DuplicateDoorTempList::parseData);
    add.table("DuplicateBuildingTemplateList.txt", 3, DupBuildingTemplateList::setUp);
    add.table("DuplicateCaveTemplateList.txt", 3, DupCaveTemplateList::setUp);
    addDungeonHandlers(add);

    add.table("DemonHuntMonsTemplateList.txt", 7, DemonHuntTemplateList::setup);
    add.handler<EnterFumozhenHandler>();
    add.handler<LeaveFumozhenHandler>();
    add.at(Moment::models, [] {
        // The test keeps a run that an enter reply has already stored; a new object would wipe its
        // deadline and level.
        if (!game().fumozhenInfo) game().fumozhenInfo = create<FumozhenInfo>();
    });

    add.table("TrainingHouseTemplateList.txt", 2, ExerciseTemplateList::setup);
    add.table("TrainingHouseExpTemplateList.txt", 2, ExpTemplateList::setup);
    add.handler<ExerciseListSocketHandler>();
    // Wrapped in a lambda because send takes a request type, which is left at its default here.
    add.firstRequest(ModuleType::EXERCISE, [] { ExerciseListSocketHandler::send(); });
}
