#pragma once

#include "game/core/bus/DataEvent.h"
#include "game/features/quest/TaskTemplateInfo.h"
#include "game/widgets/ui/pane/accordionData.h"

// Events of a quest.
struct TaskItemInfoUpdateEvent {
    static constexpr std::string_view TASKINFO_UPDATE = "taskInfoUpdate"; // the counters have changed
    static constexpr std::string_view TASK_ENTRUST_UPDATE = "taskEntrustUpdate";
};

// What the tracker shows of a quest: lists with one entry for each line.
struct TaskTargetLines {
    Texts links;          // marked-up texts; the number in a link is the index of the requirement
    DeployList deploys;   // what a click on the line does, or nullptr
    DeployList transfers; // the teleport beside the line, or nullptr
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
    // Set isNew before setExist(true) when the quest has just been taken, and isNewFinish before setFinish(true) when
    // it has just been handed in.
    bool isNew = false;
    bool isNewFinish = false;

    // These belong to the entrust service. The modules set them.
    Date finishDate;
    int dayLeftCount = 0;
    Date entrustEndTime;
    int entrustCount = 0;

    TaskTemplateInfo* getTemplate() const;
    int sortId() const;

    // The state is a TaskStateType.
    int state() const { return state_; }
    void setState(int state);
    // Whether the quest is taken and not handed in. With isNew, setExist(true) starts the quest's guide.
    bool isExist() const { return exists_; }
    void setExist(bool exists);
    // Whether the quest has been handed in. With isNewFinish, setFinish(true) runs the template's last steps.
    bool isFinish() const { return finished_; }
    void setFinish(bool finished);
    bool isEntrusting() const { return entrusting_; }
    void setEntrusting(bool entrusting);
    // Announces that the counters have changed.
    void update() { emit(TaskItemInfoUpdateEvent::TASKINFO_UPDATE); }
    // Ends the quest's guide: the quest no longer follows the events that lead from step to step.
    void endGuide();

    // --- Requirements ---
    Texts getTargets() const;
    std::string getTargetAt(size_t index) const;
    bool isTargetFinish(size_t index) const;
    // Returns how many are still missing, or −1 when no requirement of that type and unit has a counter.
    int getTargetCountByTypeAndID(int type, int64_t unitId) const;
    // Returns the first requirement to talk to an NPC whose counter hasn't gone beyond its count, or nullptr.
    const TaskRequireTemplateInfo* getRequire() const;
    // Does nothing, because the server counts what is gathered.
    void checkCollect() const {}

    bool getCanAccept() const { return true; }
    bool getCanReset() const { return !entrusting_; }
    // Returns the award's money of that type, multiplied by the factors of escorts and bounties.
    int getTaskAwardMoneyByType(int moneyType) const;

    // --- For the tracker and the quest log ---
    // Returns a line for each open requirement, or the line for handing the quest in.
    TaskTargetLines getTargetDeloyList();
    // Returns the template's extra link, or an empty one.
    TaskLink getLinkDeployList() const;
    bool isFinishDailyTask() const;
    bool isFinishActivityTask() const;
    Ref<DisplayObject> getAccordionItem(int width) override;
    Value property(std::string_view name) const override;

    const std::vector<TaskRequireTemplateInfo>& requirements() const { return row().requireList; }

private:
    // Returns the template, or a blank one when the table doesn't know the quest.
    const TaskTemplateInfo& row() const;
    int counter(size_t index) const { return index < requireCount.size() ? requireCount[index] : 0; }
    void runStep(size_t step);
    void nextStep(DataEvent& event);
    void previousStep(DataEvent& event);

    int state_ = TaskStateType::ERROR;
    bool exists_ = false;
    bool finished_ = false;
    bool entrusting_ = false;
    size_t step_ = 0; // step of the guide that ran last
    mutable Ref<TaskTemplateInfo> template_;
};
