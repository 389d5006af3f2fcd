#pragma once

#include "game/core/bus/DataEvent.h"
#include "game/features/quest/TaskTemplateInfo.h"
#include "game/widgets/ui/pane/accordionData.h"

// On a quest.
struct TaskItemInfoUpdateEvent {
    static constexpr std::string_view TASKINFO_UPDATE = "taskInfoUpdate"; // its counters
    static constexpr std::string_view TASK_ENTRUST_UPDATE = "taskEntrustUpdate";
};

// What the tracker shows of a quest: three lists with one entry for each line.
struct TaskTargetLines {
    Texts links;          // marked up; a link's number is the place of its requirement
    DeployList deploys;   // what a click does, or none
    DeployList transfers; // the teleport beside it, or none
};

struct TaskLink {
    std::string link;
    Ref<DeployItemInfo> deploy;
};

// One quest of the player. Its setters act when the value changes, so the order in which they are called matters. A
// quest that the table doesn't know has no requirements, steps or award.
class TaskItemInfo : public Model, public ui::IAccordionItemData {
public:
    explicit TaskItemInfo(int64_t taskId = 0) : taskId(taskId) {}

    int64_t taskId;
    std::vector<int> requireCount; // a counter for each requirement; a missing one is 0
    int acceptIndex = 0;           // order of arrival
    Date acceptDate;
    // Whether its being taken, and its being handed in, are news: set before setExist(true) and setFinish(true).
    bool isNew = false;
    bool isNewFinish = false;

    // Of the entrust service; the modules keep them.
    Date finishDate;
    int dayLeftCount = 0;
    Date entrustEndTime;
    int entrustCount = 0;

    TaskTemplateInfo* getTemplate() const;
    int sortId() const;

    // A TaskStateType.
    int state() const { return state_; }
    void setState(int state);
    // Taken, and not handed in. As news it starts the quest's guide.
    bool isExist() const { return exists_; }
    void setExist(bool exists);
    // Handed in. As news it runs the template's last steps.
    bool isFinish() const { return finished_; }
    void setFinish(bool finished);
    bool isEntrusting() const { return entrusting_; }
    void setEntrusting(bool entrusting);
    // Its counters have changed.
    void update() { emit(TaskItemInfoUpdateEvent::TASKINFO_UPDATE); }
    // It follows the announcements of steps no longer.
    void endGuide();

    // --- Requirements ---
    Texts getTargets() const;
    std::string getTargetAt(size_t index) const;
    bool isTargetFinish(size_t index) const;
    // How many are still missing; −1 when no such requirement has a counter.
    int getTargetCountByTypeAndID(int type, int64_t unitId) const;
    // The first talk whose counter hasn't gone beyond its count.
    const TaskRequireTemplateInfo* getRequire() const;
    // The server counts what is gathered.
    void checkCollect() const {}

    bool getCanAccept() const { return true; }
    bool getCanReset() const { return !entrusting_; }
    // With the factors of escorts and bounties.
    int getTaskAwardMoneyByType(int moneyType) const;

    // --- For the tracker and the quest log ---
    // A line for each open requirement, or the one for handing in.
    TaskTargetLines getTargetDeloyList();
    // The template's extra link; empty when it has none.
    TaskLink getLinkDeployList() const;
    bool isFinishDailyTask() const;
    bool isFinishActivityTask() const;
    Ref<DisplayObject> getAccordionItem(int width) override;
    Value property(std::string_view name) const override;

    // The template's.
    const std::vector<TaskRequireTemplateInfo>& requirements() const { return row().requireList; }

private:
    // The template, or a blank one.
    const TaskTemplateInfo& row() const;
    int counter(size_t index) const { return index < requireCount.size() ? requireCount[index] : 0; }
    void runStep(size_t step);
    void nextStep(DataEvent& event);
    void previousStep(DataEvent& event);

    int state_ = TaskStateType::ERROR;
    bool exists_ = false;
    bool finished_ = false;
    bool entrusting_ = false;
    size_t step_ = 0; // of the guide, the last that ran
    mutable Ref<TaskTemplateInfo> template_;
};
