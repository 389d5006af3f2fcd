#pragma once

#include "map/Actor.h"

#include "game/widgets/ui/bar/ProgressBar.h"
#include "game/world/battle/BattleActionManager.h"

class BaseCharacterAction;
struct SkillActionTemplateInfo;

// One side of a battle: its figure and its bar of life, in the layers that the battle's actions move.
class Fighter : public Actor, public IBattleSceneObj {
public:
    struct Blow {
        int skill = 0;
        int damage = 0;
        bool critical = false;
    };

    // `side` 1 stands on the left and looks right, −1 stands on the right and looks left.
    Fighter(Ref<BaseRoleInfo> info, Look look, int side) : Actor(std::move(info), std::move(look)), side_(side) {}
    void dispose() override;

    // Runs up, strikes and runs back, then calls `done`.
    void strike(Fighter& target, const Blow& blow, const Fn& done);
    void celebrate(const Fn& done);
    bool isAlive() const { return getBaseRoleInfo()->currentHp() > 0; }

    Container* getRoleLayer(int index) override { return layers_.at(static_cast<size_t>(index)).get(); }
    void showHitShine(double seconds) override;
    void deadComplete() override { setVisible(false); }
    bool isAttacking() const override { return attacking_; }
    void setIsAttacking(bool attacking) override;
    int side() const override { return side_; }

protected:
    void build() override;
    void layout() override;
    void infoUpdateHandler() override;
    Ref<CharacterActionInfo> actionFor(bool walking) const override;

private:
    void play(const Ref<BaseCharacterAction>& action, const Fn& done = {});
    void attack(Fighter& target, const Blow& blow, const SkillActionTemplateInfo& skill, const Fn& done);
    void suffer(const Blow& blow, const SkillActionTemplateInfo& skill);
    void showEffect(int id, int layer);
    void faceEnemy() { updateDir(side_ > 0 ? DirectType::RIGHT : DirectType::LEFT); }

    const int side_;
    bool attacking_ = false;
    std::array<Ref<Container>, 11> layers_;
    Ref<ui::ProgressBar> bar_;
    const Ref<BattleActionManager> actions_ = create<BattleActionManager>();
};
