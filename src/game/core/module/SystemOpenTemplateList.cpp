/*
 * Keeps the table of system templates and the list of open ids, and announces changes of that list
 * on the common bus. setup() has to fill the table first, because the tests for level, quest and
 * "open from the start" run over its rows. A full rebuild goes through initOpenSystems() and ends
 * in one SYSTEM_ALL_UPDATE; later changes go through addOpenSystem(), with a SYSTEM_OPEN for each
 * system that has a template. Both paths meet in open(), which sends the first requests.
 */
#include "game/core/module/SystemOpenTemplateList.h"

#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/Registrar.h"
#include "game/core/common/rows.h"
#include "game/core/module/ModuleType.h"
#include "game/features/activity/ActivityIconType.h"
#include "game/features/deploy/DeployItemInfo.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/quest/TaskItemList.h"
#include "game/features/tower/TowerInfo.h"
#include "runtime/base/lists.h"
#include "runtime/base/text.h"

#include <algorithm>

using namespace SystemOpenConditionType;

namespace {

struct State {
    Table<int, Ref<SystemOpenTemplate>> byId; // of two rows with one id the later one counts
    std::vector<int> open;
};
PerGame<State> state;

template <class Test> SystemOpenTemplateList::Templates templatesWhere(Test test)
{
    SystemOpenTemplateList::Templates found;
    for (const auto& [id, row] : state().byId)
        if (test(*row)) found.push_back(row);
    return found;
}

// The matching rows are collected before the first one opens, so the listeners of SYSTEM_OPEN
// don't run in the middle of a walk over the table.
template <class Test> void openWhere(Test test)
{
    for (const auto& row : templatesWhere(test)) SystemOpenTemplateList::addOpenSystem(row->systemId);
}

// Emits nothing, so that initOpenSystems() can announce its whole list with one event. The id is
// stored before the requests go out.
void open(int id)
{
    state().open.push_back(id);
    features().sendFirstRequests(id);
}

bool hasTask(const TaskItemList::Tasks& tasks, int64_t id)
{
    return std::ranges::find(tasks, id, [](const auto& task) { return task->taskId; }) != tasks.end();
}

} // namespace

void SystemOpenTemplateList::setup(ByteReader& in)
{
    state().byId.clear();
    // The columns carry no names here, so the reads have to stay in the order of the table.
    readVersionedTable(in, [](ByteReader& row) {
        auto system = create<SystemOpenTemplate>();
        system->systemId = row.i32();
        system->systemName = row.text();
        system->type = row.i32();
        system->iconPath = row.i32();
        system->iconPos = row.i32();
        system->openConditionType = row.i32();
        system->openValue = tableNumber(row);
        system->tipType = row.i32();
        system->shortCuts = row.text();
        // "a|b" gives two items. Empty pieces are skipped, so an empty column gives none.
        for (const auto& text : split(row.text(), "|")) {
            if (text.empty()) continue;
            system->deploys.push_back(create<DeployItemInfo>());
            system->deploys.back()->parseData(text);
        }
        state().byId.add(system->systemId, system);
    });
}

const Table<int, Ref<SystemOpenTemplate>>& SystemOpenTemplateList::templates()
{
    return state().byId;
}

SystemOpenTemplate* SystemOpenTemplateList::getTemplateById(int id)
{
    return rowAt(state().byId, id);
}

SystemOpenTemplateList::Templates SystemOpenTemplateList::getTemplateByType(int type)
{
    return templatesWhere([&](const auto& row) { return row.type == type; });
}

// --- What is open ---

void SystemOpenTemplateList::initOpenSystems(const std::vector<int>& ids)
{
    // Starting from an empty list drops what was open before. Systems with condition −1 come
    // first, then the ids in the order given.
    state().open.clear();
    for (const auto& row : templatesWhere([](const auto& row) { return row.openConditionType == -1; }))
        open(row->systemId);
    for (const int id : ids) open(id);
    features().sendFirstRequests(everySystem);
    bus::common().emit(CommonModuleEvent::SYSTEM_ALL_UPDATE);
}

void SystemOpenTemplateList::addOpenSystem(int id)
{
    // A system that is already open causes neither a second round of requests nor a second event.
    if (holds(state().open, id)) return;
    open(id);
    // An id without a template still counts as opened and has its requests sent; only the event is
    // left out, as there is no row to pass along.
    if (auto* row = getTemplateById(id)) bus::common().emit(CommonModuleEvent::SYSTEM_OPEN, list({row}));
}

bool SystemOpenTemplateList::isOpen(int id)
{
    if (holds(ActivityIconType::alwaysOpens, id)) return true;
    // The sky palace follows the tower's state and not the list. Without tower info it is closed.
    if (id == ModuleType::SKY_PALACE) return game().towerInfo() && game().towerInfo()->ableToEnterSkyPalace();
    return !getTemplateById(id) || holds(state().open, id);
}

const std::vector<int>& SystemOpenTemplateList::openSystems()
{
    return state().open;
}

SystemOpenTemplateList::Templates SystemOpenTemplateList::getOpenSystems(int kind)
{
    Templates found;
    // Walks the open ids and not the table, which keeps the order of opening. Ids without a
    // template are skipped, and a kind other than 0 or 1 gives an empty result.
    for (const int id : state().open) {
        auto* row = getTemplateById(id);
        if (row && ((kind == 0 && row->isNavigation()) || (kind == 1 && row->isFurnaceTab()))) found.push_back(row);
    }
    return found;
}

// --- Systems opened by the player's level and quests ---

void SystemOpenTemplateList::checkOpenSystems()
{
    const auto done = game().taskInfo->getTasksByTypeAndStateEx({TaskType::MAINLINE}, {TaskStateType::SUBMITED});
    const auto accepted = game().taskInfo->getAcceptedTasksByType(TaskType::MAINLINE);
    std::vector<int> ids;
    for (const auto& [id, row] : state().byId) {
        const int condition = row->openConditionType;
        // With openValue 120, TASK_ACCEPTE is met while quest 120 is accepted and also once it is
        // submitted; TASK_FINISH only once it is submitted. Rows with condition −1 aren't
        // gathered, because initOpenSystems() adds them itself.
        if ((condition == LEVEL && selfPlayer().level() >= row->openValue)
            || ((condition == TASK_ACCEPTE || condition == TASK_FINISH) && hasTask(done, row->openValue))
            || (condition == TASK_ACCEPTE && hasTask(accepted, row->openValue)))
            ids.push_back(id);
    }
    initOpenSystems(ids);
}

void SystemOpenTemplateList::checkBetweenLevelSystems(int oldLevel, int nowLevel)
{
    // The old level is excluded and the new one included: going from 29 to 31 opens the systems of
    // 30 and 31, so a jump over several levels skips none.
    openWhere([&](const auto& row) {
        return row.openConditionType == LEVEL && row.openValue > oldLevel && row.openValue <= nowLevel;
    });
}

void SystemOpenTemplateList::checkTaskRelatedSystems(const TaskItemInfo& task)
{
    // A quest with neither flag set opens nothing, even if its id matches.
    openWhere([&](const auto& row) {
        return row.openValue == task.taskId
               && ((task.isNew && row.openConditionType == TASK_ACCEPTE)
                   || (task.isNewFinish && row.openConditionType == TASK_FINISH));
    });
}

SystemOpenTemplate::SystemOpenTemplate() = default;
SystemOpenTemplate::~SystemOpenTemplate() = default;
