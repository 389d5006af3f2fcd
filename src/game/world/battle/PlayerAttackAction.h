#pragma once

#include "game/core/common/Held.h"
#include "game/world/battle/BaseCharacterAction.h"

#include <memory>

class BaseMove;
struct IEffectPack;

class CharacterAttackAction : public BaseCharacterAction {
public:
    explicit CharacterAttackAction(const Ref<ActionViewInfo>& info) : BaseCharacterAction(info) {}

    void doInit() override;
    virtual void doAttack() {}
};

// Plays a skill's animation with its hits, its move, its vanishing and its afterimage, as the skill's row times them.
// When the role is on no scene, or the skill is no attack or has no row, nothing happens until the action is finished
// from outside. However the action ends, all its hits are delivered.
class PlayerAttackAction : public CharacterAttackAction {
public:
    explicit PlayerAttackAction(const Ref<ActionViewInfo>& info);
    ~PlayerAttackAction() override;

    // Played at the first hit, for which the record's callbacks are then not called.
    Held<IEffectPack> effectPack;
    // Carries the actor, when the skill's attack is one that moves.
    Ref<BaseMove> actionFomula;

    void doAttack() override;
    void update(int times, double dt) override;

protected:
    void end() override;

private:
    struct Schedule;

    void hit(int count);
    void show(Schedule& plan, Role& role, int elapsed) const;

    std::shared_ptr<Schedule> schedule_; // shared with a tick that the action's own hit may end
    bool hasHit_ = false;
};
