/*
 * Shows the player's quests in two places: a small tracker with the next step, and a dialog for
 * taking a quest or handing it in. The tracker rebuilds itself from the task list whenever a quest
 * changes state. The dialog changes no quest itself: it sends the answer to the server and closes.
 */
#include "questViews.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/features/deploy/DeployEventManager.h"
#include "game/features/deploy/DeployEventType.h"
#include "game/features/deploy/DeployItemInfo.h"
#include "game/features/loot/DropTemplateList.h"
#include "game/features/quest/TaskItemList.h"
#include "game/features/quest/TaskMessages.h"
#include "game/widgets/ui/button/buttons.h"
#include "game/widgets/ui/label/staticText.h"
#include "game/world/scene/NpcTemplateList.h"
#include "game/world/scene/objects/roleInfos.h"
#include "game/world/scene/objects/sceneObjEvents.h"
#include "runtime/base/numbers.h"
#include "runtime/event/types.h"

namespace {

constexpr uint32_t gold = 0xFFE3A0;

// The text is read as HTML, so links work in it and a plain "<" would start a tag. The field grows
// to the right from its place.
Ref<TextField> line(std::string_view html, uint32_t color, Point at = {})
{
    auto field = ui::staticText({.size = 13, .color = color});
    field->setAutoSize(TextField::AutoSize::left);
    field->setHtmlText(html);
    field->move(at);
    return field;
}

std::string rewardOf(const TaskTemplateInfo& quest)
{
    // A quest without a reward template gives an empty line; one with 50 copper gives "Prêmio: 50
    // moedas".
    const auto* reward = DropTemplateList::getTemplate(quest.taskAwardId());
    return reward ? "Prêmio: " + std::to_string(reward->copper()) + " moedas" : "";
}

} // namespace

// --- QuestTracker ---

void QuestTracker::init()
{
    graphics().fill(0x101820, 0.6);
    graphics().roundRect(0, 0, trackerWidth, trackerHeight, 10, 10);
    bus::task().on(TaskModuleEvent::TASK_SETSTATE, this, &QuestTracker::refresh);
    bus::task().on(TaskModuleEvent::TASK_FINISH, this, &QuestTracker::finished);
    refresh();
}

// Looks for something to show in a fixed order: an accepted quest, then one that can be accepted,
// then the closing text with the last reward.
void QuestTracker::refresh()
{
    removeAll();
    if (const auto task = game().taskInfo->getAcceptedTipTask()) {
        const auto lines = task->getTargetDeloyList();
        // Links and deploys are parallel lists, so the first link goes with the first deploy. A
        // quest without links falls through to the next offer.
        if (!lines.links.empty()) return show(task->getTemplate()->title, lines.links.front(), lines.deploys.front());
    }
    const auto quest = game().taskInfo->getCanAcceptTipTask();
    const auto* npc = quest ? NpcTemplateList::getNpc(toInt32(quest->acceptNpc)) : nullptr;
    // The reward has no link in it, so the null deploy never gets to the handler.
    if (!npc) return show("A vila está em paz", lastReward_, nullptr);
    show(quest->title, "<a href='event:npc'><u>Fale com " + npc->name + "</u></a>",
         DeployItemInfo::make(DeployEventType::TASK_NPC, npc->templateId));
}

void QuestTracker::show(std::string_view title, std::string_view link, const Ref<DeployItemInfo>& deploy)
{
    add(line(title, gold, {8, 5}));
    const auto step = line(link, 0xB8F58C, {8, 27});
    step->setTakesPointer(true);
    step->on(ev::link, [deploy] { DeployEventManager::handle(deploy); });
    add(step);
}

void QuestTracker::finished(DataEvent& event)
{
    // Keeps the text only; it appears once a refresh finds no quest to show.
    lastReward_ = rewardOf(*event.data.as<TaskItemInfo>()->getTemplate());
}

// --- QuestDialog ---

Ref<QuestDialog> QuestDialog::at(int npcId)
{
    // Quests to hand in come before new offers, and just the first of either list is shown.
    if (const auto done = game().taskInfo->getTaskNotSubmitByNpcId(npcId).first; !done.empty())
        return create<QuestDialog>(done.front()->getTemplate(), true);
    const auto offered = game().taskInfo->getCanAcceptTaskByNpcId(npcId);
    return offered.empty() ? nullptr : create<QuestDialog>(offered.front(), false);
}

// The base class is built before quest_, so the title is read while `quest` still holds its
// template.
QuestDialog::QuestDialog(Ref<TaskTemplateInfo> quest, bool done)
    : MPanel(line(quest->title, gold), true, -1, true, false, false), quest_(std::move(quest)), done_(done)
{
}

// Defined here because the header only declares TaskTemplateInfo, while this file knows the whole
// type.
QuestDialog::~QuestDialog() = default;

void QuestDialog::configUI()
{
    constexpr double width = 360;
    MPanel::configUI();
    setContentSize(width, 112);
    move(halfDown(config().GAME_WIDTH - width), halfDown(config().GAME_HEIGHT) + 50);
    addContent(line(textAt(done_ ? quest_->submitDialog : quest_->acceptDialog, 0), 0xFFF4DC, {16, 12}));
    addContent(line(rewardOf(*quest_), gold, {16, 38}));

    const auto button = create<ui::MCacheAsset1Btn>(0, done_ ? "Entregar" : "Aceitar");
    button->move(halfDown(width - button->width()), 72);
    button->on(ev::click, this, &QuestDialog::answer);
    addContent(button);
    game().selfScenePlayerInfo->on(BaseSceneObjInfoUpdateEvent::MOVE, this, &QuestDialog::dispose);
}

void QuestDialog::answer()
{
    if (done_)
        TaskSubmitSocketHandler::sendSubmit(quest_->taskId);
    else
        TaskAcceptSocketHandler::sendAccept(quest_->taskId);
    // Closes without waiting for a reply, so one dialog sends one answer.
    dispose();
}
