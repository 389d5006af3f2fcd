#pragma once

#include "game/features/tips/NewTipsUtil.h"

class BattleSkillItemInfo;
class SkillItemInfo;
class SkillTemplateInfo;

// A skill that the player has. The tip stays empty for a skill without a row in its table.
class SkillItemTip : public NewBaseDynamicTips {
public:
    // Shows the skill with its next level, and what that level needs.
    void setSkillIteminfo(const SkillItemInfo& skill);
    // Shows a skill in a battle.
    void setSkillBarinfo(const BattleSkillItemInfo& slot);
    // Shows a skill on the skill bar.
    void setSkillBarinfo1(const SkillItemInfo& skill);

    // Returns the battle's tip layer after setSkillBarinfo(), else the ordinary one. The present scene doesn't matter.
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

// Returns an empty result for the skill of a saint beast, and for a skill without a row in its table.
BuiltTips learnedSkillTip(const SkillItemInfo& skill);

void addSkillTips(NewTipsUtil& tips);
