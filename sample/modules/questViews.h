#pragma once

#include "game/widgets/ui/panel/MPanel.h"

class DataEvent;
class DeployItemInfo;
class TaskTemplateInfo;

// Shows the next step of the main line as a link that leads there, and after the last step its reward.
class QuestTracker : public Container {
public:
    static constexpr double trackerWidth = 210;
    static constexpr double trackerHeight = 56;

    void init() override;

private:
    void refresh();
    void show(std::string_view title, std::string_view link, const Ref<DeployItemInfo>& deploy);
    void finished(DataEvent& event);

    std::string lastReward_;
};

// The dialog in which an NPC offers a quest or takes it back. It closes when the player walks away.
class QuestDialog : public ui::MPanel {
public:
    // Returns nullptr when the NPC has nothing to give or to take.
    static Ref<QuestDialog> at(int npcId);
    QuestDialog(Ref<TaskTemplateInfo> quest, bool done);
    ~QuestDialog() override;

protected:
    void configUI() override;

private:
    void answer();

    Ref<TaskTemplateInfo> quest_;
    bool done_;
};
