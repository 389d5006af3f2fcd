#pragma once

#include "game/core/bus/DataEvent.h"

// Records that the battle module fills from the battle report and hands to the actions.

class BaseSceneObjInfo;
struct SkillActionTemplateInfo;

class BaseActionInfo : public Model {};

class BaseBattleActionInfo : public BaseActionInfo {
public:
    static constexpr int MODEL_FX = 100;

    int skill = 0;

    const SkillActionTemplateInfo* getTemplate() const;
    // These take a SkillPhraseType. They return the SkillActionType of that phase and the number of its model effect,
    // or 0 when the skill has no row.
    int getActType(int phase) const { return mode(phase) % MODEL_FX; }
    int getModelFx(int phase) const { return mode(phase) / MODEL_FX; }

    bool chargeIsMove() const;
    bool attackIsMove() const;
    bool retreatIsMove() const;

private:
    int mode(int phase) const;
};

// One attack on one target.
class AttackActionInfo : public BaseBattleActionInfo {
public:
    int64_t actorId = 0;
    int actorType = 0;
    std::string actorName;
    int level = 0;
    int64_t targetId = 0;
    int targetType = 0;
    double targetX = 0;
    double targetY = 0;
    int hp = 0;
    int dhp = 0;
    int dFury = 0;
    int attackResultType = 0;
    bool isCritical = false;
    int blockDamage = 0;
    int comboCount = 0;
    int comboDamage = 0;
    int casePriorityFlag = 1;
    bool actorDead = false;
    bool targetDead = false;
    std::vector<Value> beHitInfos;
    std::vector<Value> firstPriorityTargetBuffs;
    std::vector<Value> targetBuffs;
};

// How one use of a skill is shown.
class ActionViewInfo : public BaseBattleActionInfo, public virtual IDispose {
public:
    explicit ActionViewInfo(int skillId);
    ~ActionViewInfo() override;

    // `hitCallback` is called at the first hit; `countCallback` at every hit, once for each target.
    Fn hitCallback;
    std::function<void(bool isSkip, int64_t targetId, int count)> countCallback;
    int direct = 0;
    int64_t actorId = 0;
    Ref<BaseSceneObjInfo> actor;
    std::vector<int64_t> targetIds;

    // Sets `direct` so that the actor faces the target.
    void setPoint(Point selfPoint, Point targetPoint);
    void addTargets(int64_t id) { targetIds.push_back(id); }
    // Whether the skill has effects, all of them exist, and the player wants to see them.
    bool hasEffect() const;
    void dispose() override;
};

class CastActionInfo : public BaseActionInfo, public virtual IDispose {
public:
    int classes = 1;

    // Sets what doCast() calls, in place of an earlier call.
    void addCastCallBack(Fn call) { castCallBack_ = std::move(call); }
    void doCast() const;
    void dispose() override { castCallBack_ = nullptr; }

private:
    Fn castCallBack_;
};
