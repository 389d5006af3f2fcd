#pragma once

#include "game/features/tips/NewTipsUtil.h"

class BattleSkillItemInfo;
class SkillItemInfo;
class SkillTemplateInfo;

// A skill that the player has. One without its row leaves the tip empty.
class SkillItemTip : public NewBaseDynamicTips {
public:
    // With its next level, and what that needs.
    void setSkillIteminfo(const SkillItemInfo& skill);
    // In a battle.
    void setSkillBarinfo(const BattleSkillItemInfo& slot);
    // On the skill bar.
    void setSkillBarinfo1(const SkillItemInfo& skill);

    // By what it shows, whatever the scene.
    Container& myParent() const override;

private:
    void addName(std::string_view key, std::string_view color, const SkillTemplateInfo& skill, int level);
    void addNextLevel(const SkillTemplateInfo& skill, int level);

    bool isBattle_ = false;
};

// A skill as the table has it, with what learning that level needs.
class SkillTemplateTip : public NewBaseDynamicTips {
public:
    void setSkillTemplate(const SkillTemplateInfo& skill, int nextLevel = 1);
};

class SaintBeastSkillTemplateTip : public NewBaseDynamicTips {
public:
    void setSkillTemplate(const SkillTemplateInfo& skill);
};

// None for that of a saint beast.
BuiltTips learnedSkillTip(const SkillItemInfo& skill);

void addSkillTips(NewTipsUtil& tips);
