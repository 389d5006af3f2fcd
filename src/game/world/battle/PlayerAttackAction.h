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

// A skill's animation with its hits, its move, its vanishing and its afterimage, as the skill's row times them. Off a
// scene, and for a skill that is no attack or has no row, nothing happens until it is finished from outside. However it
// ends, all its hits are delivered.
class PlayerAttackAction : public CharacterAttackAction {
public:
    explicit PlayerAttackAction(const Ref<ActionViewInfo>& info);
    ~PlayerAttackAction() override;

    // Played at the first hit, in place of the record's callbacks.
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
