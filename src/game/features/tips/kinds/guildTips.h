#pragma once

#include "game/core/clock/ITick.h"
#include "game/core/clock/Throttle.h"
#include "game/features/tips/NewBaseTips.h"

class ClubSkillTemplateInfo;
class NewTipsUtil;

// One level of a guild skill.
class ClubSkillTip : public NewBaseDynamicTips {
public:
    ClubSkillTip() : NewBaseDynamicTips(220) {}
    void setInfo(const ClubSkillTemplateInfo& skill, bool showNext);
};

// The guild's talents that work on the player now.
class ClubTalentSkillTip : public NewBaseDynamicTips {
public:
    ClubTalentSkillTip() : NewBaseDynamicTips(210) {}
    void initTipStr();
};

// Counts down to the guild's next upkeep while it shows.
class ClubRepairTip : public NewBaseDynamicTips, public ITick {
public:
    void setInfo();
    void show(int w = -1) override;
    void update(int times, double dt) override;
    void dispose() override;

private:
    Throttle refresh_{1000, Edge::at, First::ready};
    int shownWidth_ = -1;
};

void addGuildTips(NewTipsUtil& tips);
