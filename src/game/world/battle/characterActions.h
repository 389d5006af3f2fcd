#pragma once

#include "game/world/battle/BaseCharacterAction.h"

// Actions for casting, waiting, being hit, dying and winning. Those that a battle module makes run the callback that
// was added last first.

namespace rt {
class Container;
}

class BaseLoadEffect;
class BaseMove;

// Charging up for a skill; lasts until it is finished from outside.
class BaseCastAction : public BaseCharacterAction {
public:
    explicit BaseCastAction(Ref<BaseActionInfo> info, int career = 0);
    ~BaseCastAction() override;

    void doInit() override;

protected:
    virtual void doCast() {}
    // Shows the aura of the career, a part under the role and a part over it.
    void showCastEffects();
    void end() override;

    int career_;
    Ref<BaseLoadEffect> castEffectLower_;
    Ref<BaseLoadEffect> castEffectUpper_;
};

// Calls the record's cast callback and takes the ready pose. Career 0 has no aura.
class PlayerCastAction : public BaseCastAction {
public:
    explicit PlayerCastAction(Ref<BaseActionInfo> info, int career = 0);

    // Lets the loader drop the art of all auras shown so far.
    static void clearEffect();

    void reInit() override;

protected:
    void doCast() override;
};

// Shows only the aura. The figure goes on as it is.
class PartnerCastAction : public BaseCastAction {
public:
    PartnerCastAction(Ref<BaseActionInfo> info, int career);

protected:
    void doCast() override { showCastEffects(); }
};

// Lasts until its manager ends it.
class CharacterWaitAttackAction : public BaseCharacterAction {
public:
    explicit CharacterWaitAttackAction(const Ref<AttackActionInfo>& info) : BaseCharacterAction(info) {}

    void doInit() override;

protected:
    virtual void doWaiting() {}
};

class CharacterBeHitAction : public BaseCharacterAction {
public:
    explicit CharacterBeHitAction(const Ref<AttackActionInfo>& info) : BaseCharacterAction(info) {}

    AttackActionInfo* getAttackInfo() const { return cast<AttackActionInfo>(actionInfo_); }
    void doInit() override;

protected:
    virtual void doBeHit() {}
};

// The role is knocked back and comes forward again, or stays back if it dies. Further hits merge into this action and
// shake the role.
class PlayerBehitAction : public CharacterBeHitAction {
public:
    static constexpr double OFFSET = 40;
    // Ticks.
    static constexpr int PAUSE_LIFE = 2;
    static constexpr int BACK_LIFE = 6;
    static constexpr int BACK_DELAY_LIFE = 4;
    static constexpr int ADVANCE_LIFE = 4;
    static constexpr int TOTAL_LIFE = PAUSE_LIFE + BACK_LIFE + BACK_DELAY_LIFE + ADVANCE_LIFE;

    explicit PlayerBehitAction(const Ref<AttackActionInfo>& info, bool isDead = false);
    ~PlayerBehitAction() override;

    bool isDead() const { return isDead_; }
    void update(int times, double dt) override;
    bool mergeSame(IAction& action) override;

protected:
    void doBeHit() override;
    void end() override;

private:
    struct Layer {
        Ref<Container> view;
        double restX;
    };

    void flinch() const;
    void putBack();

    std::vector<Layer> layers_;
    Ref<BaseMove> knockBack_;
    int side_ = 1;
    int shakes_ = 0;
    bool isDead_;
};

// Monsters and partners die in the pose of a hit, all others fall.
class CharacterDeadActions : public BaseCharacterAction {
public:
    explicit CharacterDeadActions(Ref<BaseActionInfo> info) : BaseCharacterAction(std::move(info)) {}

    void doInit() override;

protected:
    virtual void doDead();
};

// Its end starts the effect that takes the figure apart; after that the role's deadComplete() is called.
class MonsterDeadAction : public CharacterDeadActions {
public:
    // With any other value the figure falls apart or is blown away, by chance.
    enum DeadType : int { CUT_OFF = 1, BEAT_AWAY = 2, DIFFUSE = 4 };

    // `dir` is 1 or −1: the side to which it is thrown.
    explicit MonsterDeadAction(Ref<BaseActionInfo> info, int dir = 1, int deadType = 0);

protected:
    void end() override;

private:
    int dir_;
    int deadType_;
};

// The role lies dead for two seconds; then its deadComplete() is called.
class PlayerDeadAction : public CharacterDeadActions {
public:
    explicit PlayerDeadAction(Ref<BaseActionInfo> info);

protected:
    void end() override;
};

// Plays the figure's victory animation, and lasts as long.
class PlayerVictoryAction : public BaseCharacterAction {
public:
    PlayerVictoryAction() : BaseCharacterAction(create<BaseActionInfo>()) {}

    void doInit() override;
};
