#pragma once

#include "game/core/clock/Cooldown.h"
#include "game/features/skill/SkillTemplateList.h"

struct SkillItemInfoUpdateEvent {
    static constexpr std::string_view LOCKUPDATE = "lockUpdate";
    static constexpr std::string_view COOLDOWN_UPDATE = "cooldownUpdate"; // when forced: the begin time
    static constexpr std::string_view FURY_UPDATE = "furyUpdate";
    static constexpr std::string_view SKILL_UPGRADE = "skillUpgrade";
    static constexpr std::string_view NEED_FURY_UPDATE = "needFuryUpdate";
    static constexpr std::string_view PICK = "pick";
};

// What a learned skill and a skill's slot in a battle have in common: cooldown, lock and fury.
class UsableSkill : public Model {
public:
    // Returns nullptr when the table has no row for the skill. Such a skill has no cooldown.
    virtual SkillTemplateInfo* getTemplate() const = 0;

    // The time is in milliseconds of the system date. Set it before the cooldown begins.
    double lastUseTime() const { return cooldown_.lastUse; }
    void setLastUseTime(double time) { cooldown_.lastUse = time; }
    bool isInCooldown() const { return cooldown_.running(); }
    // Emits an event only for a change. The cooldown ends by itself, 200 ms after the time that the template gives.
    void setInCooldown(bool running);
    // Emits an event at every call.
    void setInCooldownForce(bool running, double beginTime);

    bool lock() const { return lock_; }
    // Emits an event only for a change.
    void setLock(bool lock);
    bool isFuryEnough() const { return furyEnough_; }
    // Emits an event at every call.
    void setFuryEnough(bool enough);

protected:
    UsableSkill();

private:
    Cooldown cooldown_;
    bool lock_ = false;
    bool furyEnough_ = false;
};

// A skill that somebody has learned.
class SkillItemInfo : public UsableSkill {
public:
    explicit SkillItemInfo(int templateId = 0, int level = 0) : templateId(templateId), level(level) {}

    int skillId() const;
    SkillTemplateInfo* getTemplate() const override { return SkillTemplateList::getSkillById(skillId()); }
    // Unlocks the skill and ends its cooldown, because the battle is over.
    void cooldownInBattleFin();
    void dataUpdate() { emit(SkillItemInfoUpdateEvent::SKILL_UPGRADE); }

    int templateId;
    int level;
    bool isInCommon = false;
};

// A skill's slot in a battle.
class BattleSkillItemInfo : public UsableSkill {
public:
    explicit BattleSkillItemInfo(int skillId);

    SkillTemplateInfo* getTemplate() const override { return tempalteInfo.get(); }
    int needFury() const { return needFury_; }
    // Emits an event at every call.
    void setNeedFury(int fury);
    void pick() { emit(SkillItemInfoUpdateEvent::PICK); }
    static bool getCanUse() { return true; }

    // Replacing the template doesn't change needFury().
    Ref<SkillTemplateInfo> tempalteInfo;

private:
    int needFury_;
};
