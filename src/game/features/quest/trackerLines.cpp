// What the tracker shows of a quest, and where its links lead.

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalData.h"
#include "game/core/common/ObjectUtil.h"
#include "game/core/common/characters.h"
#include "game/core/module/ModuleType.h"
#include "game/core/service/LanguageManager.h"
#include "game/features/deploy/DeployEventManager.h"
#include "game/features/dungeon/DungeonPlaces.h"
#include "game/features/dungeon/DungeonProgress.h"
#include "game/features/dungeon/DungeonTables.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/quest/CollectTables.h"
#include "game/features/quest/TaskItemList.h"
#include "game/world/scene/MapTemplateList.h"
#include "game/world/scene/NpcTemplateList.h"

namespace {

using namespace DeployEventType;

// A map and a point on it, as a teleport needs them.
struct Place {
    int mapId = 0;
    Point point;
};

// What a line does, and where its target is.
struct Lead {
    // Null for a line that does nothing when clicked.
    Ref<DeployItemInfo> deploy;
    // Without a place the line gets no teleport.
    std::optional<Place> place = {};
};

// The number directly follows the event's name, so number 2 gives "event:taskDetailLink2". The
// caption is inserted as it is, markup included.
std::string link(const std::string& number, const std::string& caption)
{
    return "<a href='event:taskDetailLink" + number + "'><u>" + caption + "</u></a>";
}

// Returns the teleport beside a line, or nullptr when there is none. After landing, the player goes on as after a click
// on the line.
Ref<DeployItemInfo> transferFor(const Lead& lead)
{
    // The level must be above the minimum; a player exactly at it gets no teleport.
    if (!lead.place || selfPlayer().level() <= PlayerConfig::NOT_AUTO_FIND_PATH_MIN_LEVEL
        || MapTemplateList::isDreamLakeMap(lead.place->mapId))
        return nullptr;
    auto transfer = DeployItemInfo::make(TASK_TRANSFER, lead.place->mapId);
    transfer->param2 = lead.place->point.x;
    transfer->param3 = lead.place->point.y;
    // Holds its own reference to the line's action, which has to outlive this list of lines.
    transfer->param = functionOf([deploy = lead.deploy] { DeployEventManager::handle(deploy); });
    return transfer;
}

// The three lists run in parallel: index n in each belongs to the same line. Null actions and null
// teleports are therefore stored too, as leaving one out would shift the later ones.
void addLine(TaskTargetLines& lines, std::string text, const Lead& lead)
{
    lines.links.push_back(std::move(text));
    lines.deploys.push_back(lead.deploy);
    lines.transfers.push_back(transferFor(lead));
}

Lead toQuestPanel(TaskItemInfo& task)
{
    const auto open = DeployItemInfo::make(OPEN_MODULE, ModuleType::TASK);
    open->param = &task;
    return {open};
}

// An unknown NPC gives none, which makes getTargetDeloyList() leave the line out.
std::optional<Lead> toNpc(double npcId)
{
    const auto* npc = NpcTemplateList::getNpc(toInt32(npcId));
    if (!npc) return std::nullopt;
    return Lead{DeployItemInfo::make(TASK_NPC, npcId), Place{npc->sceneId, npc->scenePos()}};
}

// A requirement without a dungeon of its own means the highest one open to the player: with
// requireMapID 0 and highest copyId 105 the result is 105, and 0 if none is open.
double dungeonOf(const TaskRequireTemplateInfo& require)
{
    if (require.requireMapID != 0) return require.requireMapID;
    const auto* highest = game().singleDupList->getHighestOpenDup();
    return highest ? highest->copyId : 0;
}

// Returns none when the requirement's NPC or gather point is unknown.
std::optional<Lead> leadOf(TaskItemInfo& task, const TaskRequireTemplateInfo& require)
{
    // The order of these two tests matters: a quest that starts at once opens the panel even if it
    // has a target event, and a target event overrides the type of the requirement.
    if (TaskAcceptEventType::startsAtOnce(task.getTemplate()->acceptEventType)) return toQuestPanel(task);
    if (!require.targetEvent.empty()) return Lead{DeployItemInfo::parseTargetEvent(require.targetEvent)};

    switch (require.requireType) {
    case TaskConditionType::KILLMONSTER: {
        Lead lead{DeployItemInfo::make(TASK_DUP_MONSTER, dungeonOf(require))};
        // An unknown door costs only the teleport; the line itself remains.
        if (const auto* door = DuplicateDoorTempList::getItemByDupId(toInt32(lead.deploy->param1)))
            lead.place = {door->curMapId, door->scenePos()};
        return lead;
    }
    case TaskConditionType::COLLECT_ITEM: {
        const auto* point = CollectTemplateList::getCollect(toInt32(require.unitId));
        if (!point) return std::nullopt;
        return Lead{DeployItemInfo::make(TASK_COLLECT, require.unitId), Place{point->sceneId, point->center()}};
    }
    case TaskConditionType::DIALOG:
        return toNpc(require.unitId);
    case TaskConditionType::TRANSPORT:
        // Unlike a dialog, an escort gets no place and thus no teleport, and its line stays even
        // if the NPC is unknown.
        return Lead{DeployItemInfo::make(TASK_NPC, require.unitId)};
    case TaskConditionType::KILL_NPC:
    case TaskConditionType::COPPER_DUP:
    case TaskConditionType::ACTIVITY_TRANSPORT:
        // These types keep the NPC's id in `requireMapID`.
        return toNpc(require.requireMapID);
    case TaskConditionType::SINGLE_DUPE: {
        // Inside the dungeon this event attacks, outside it opens the door.
        const auto enter = DeployItemInfo::make(MODULE_EVENT, 1);
        enter->param2 = 0;
        enter->param3 = dungeonOf(require);
        return Lead{enter};
    }
    case TaskConditionType::LAUNCHER:
    case TaskConditionType::BOX:
        return toQuestPanel(task);
    default:
        // Still gives a line, but one without an action.
        return Lead{};
    }
}

// Adds exactly one line, numbered 0. Reward quests lead to the award panel, and quests without an
// NPC to the quest panel.
void addHandInLine(TaskTargetLines& lines, TaskItemInfo& task)
{
    const auto add = [&](const std::string& caption, const Lead& lead) { addLine(lines, link("0", caption), lead); };
    const auto& quest = *task.getTemplate();
    if (quest.type == TaskType::REWARD)
        return add(LanguageManager::getWord("qorv.followTask.archor.openForAwardPanel"),
                   {DeployItemInfo::make(OPEN_MODULE, ModuleType::AWARD_TASK)});

    const auto* npc = NpcTemplateList::getNpc(toInt32(quest.submitNpc));
    // Minor quests differ in two ways: an unknown NPC sends them to the quest panel, and a known
    // one gives them a walk without a teleport.
    const bool minor = quest.type == TaskType::BRANCHLINE || task.isFinishDailyTask() || task.isFinishActivityTask();
    if (quest.submitNpc == 0 || (minor && !npc))
        return add(LanguageManager::getWord("qorv.followTask.archor.openForTaskPanel"), toQuestPanel(task));

    Lead walk{DeployItemInfo::make(TASK_NPC, static_cast<double>(quest.submitNpc))};
    // The name also serves as the caption's argument below.
    if (npc) walk.deploy->descript = npc->name;
    if (!minor && game().clientVersion == CommonConfig::CLIENT_VERSION_3
        && quest.taskId == TaskItemList::SPECIAL_WALK_TASK) {
        walk.deploy->type = SPECIAL_TASK_NPC;
        walk.deploy->param2 = TaskItemList::SPECIAL_WALK_TASK;
    }
    if (!minor && npc && !quest.isTransportTask()) walk.place = {npc->sceneId, npc->getTransPoint()};
    add(LanguageManager::getWord("qorv.followTask.archor.goForSubmitTask", walk.deploy->descript), walk);
}

} // namespace

// A finished quest gets its hand-in line, a running one a line for each open requirement that has
// a lead. Other states give empty lists.
TaskTargetLines TaskItemInfo::getTargetDeloyList()
{
    TaskTargetLines lines;
    if (state_ == TaskStateType::FINISHNOTSUBMIT && getTemplate()) addHandInLine(lines, *this);
    if (state_ != TaskStateType::ACCEPTNOTFINISH) return lines;

    std::string lineBreak;
    for (size_t i = 0; i < requirements().size(); ++i) {
        if (isTargetFinish(i)) continue;
        // The link carries the requirement's index, not the line's position. If the first of three
        // requirements is done, the links are numbered 1 and 2 but stand at positions 0 and 1.
        if (const auto lead = leadOf(*this, requirements()[i]))
            addLine(lines, lineBreak + link(std::to_string(i), getTargetAt(i)), *lead);
        // Finished requirements skip this, so they put no break before the first open one.
        lineBreak = "<br>";
    }
    return lines;
}

// A quest without a link event gives an empty result. Otherwise the parsed event supplies both the
// caption and the action, and the link carries no number.
TaskLink TaskItemInfo::getLinkDeployList() const
{
    if (row().linkEvent.empty()) return {};
    const auto deploy = DeployItemInfo::parseLinkEvent(row().linkEvent);
    return {link("", deploy->descript), deploy};
}

bool TaskItemInfo::isFinishDailyTask() const
{
    return row().type == TaskType::DAILY && !row().isTransportTask() && state_ == TaskStateType::FINISHNOTSUBMIT;
}

// Unlike the test for daily quests, this one requires that there is no NPC to hand in to.
bool TaskItemInfo::isFinishActivityTask() const
{
    return row().type == TaskType::ACTIVITY && !row().isTransportTask() && state_ == TaskStateType::FINISHNOTSUBMIT
           && row().submitNpc == 0;
}
