#pragma once

#include "game/core/common/contracts.h"
#include "game/world/scene/objects/BaseSceneObjInfo.h"
#include "game/world/scene/objects/PlayerState.h"

#include <map>

class BaseCharacterAction;
class BuffItemInfo;
class CharacterWalkActionII;

// The record of whatever has life, buffs, a speed and a walk: players, NPCs, monsters, the fighters of a battle.
class BaseRoleInfo : public BaseSceneObjInfo, public IComparable {
public:
    // A role that doesn't walk.
    BaseRoleInfo();
    explicit BaseRoleInfo(Ref<CharacterWalkActionII> walkAction);
    ~BaseRoleInfo() override;
    void init() override;
    void dispose() override;

    std::string platform; // the operator; "" is the own one
    const Ref<PlayerState> state = create<PlayerState>();
    std::map<int, Ref<BuffItemInfo>> buffs; // outside battles, by template id

    int64_t digiId() const override { return id_; }
    const std::string& stringId() const override { return platform; }
    virtual int getCareer() const { return 0; }
    virtual bool getSex() const { return false; }
    // The own player. The id alone doesn't tell: monsters, carriages and other operators' players may share it.
    bool isSelf() const;
    bool isBattleRole() const { return isBattleRole_; }

    // --- Life and stamina ---
    // Not-a-number until it is set.
    double currentHp() const { return currentHp_; }
    // At most the total; it may be negative.
    void setCurrentHp(double hp);
    double totalHp() const { return totalHp_; }
    void setTotalHp(double hp);
    int currentPhysical() const { return currentPhysical_; }
    void setCurrentPhysical(int physical);
    int maxPhysical() const { return maxPhysical_; }
    void setMaxPhysical(int physical);
    // As given, and in silence.
    void updateHP(double current, double total);
    void updatePhysical(int current, int max);
    int getHpPercent() const;
    int getMpPercent() const;

    // --- Buffs and actions ---
    void addBuff(const Ref<BuffItemInfo>& buff);
    void removeBuff(int templateId);
    BuffItemInfo* getBuff(int templateId) const;
    virtual BuffItemInfo* getBuffByType(int) const { return nullptr; }
    // For the role's view to play.
    void addAction(const Ref<BaseCharacterAction>& action);

    // --- Walking ---
    // Pixels per step of 40 ms.
    double speed() const { return speed_; }
    void setSpeed(double speed);
    // For a while: setMultiSpeed(preSpeed()) ends it.
    void setMultiSpeed(double speed);
    double preSpeed() const { return preSpeed_; }
    bool getCanWalk() const { return !(state->getActing() || state->getMarrying() || state->getMarryParading()); }
    bool getIsCommon() const { return state->getCommon(); }
    void updateDir(int direction);
    // Once in every frame of a walk.
    void doWalkAction();
    // The path's callback runs before the role stands, so a walk that it starts is stopped at once. Start the next one
    // after WALK_COMPLETE.
    virtual void walkComplete();
    // Stops where it is, without a callback; the path stays.
    void setStand() override;

protected:
    void startWalk() override;

    int64_t id_ = 0;
    bool isBattleRole_ = false; // never reports its steps
    int roleSceneState_ = BaseRoleStateType::COMMON;

private:
    double currentHp_ = std::numeric_limits<double>::quiet_NaN();
    double totalHp_ = 0;
    int currentPhysical_ = 0;
    int maxPhysical_ = 0;
    double preSpeed_ = 6;
    double speed_ = 6;
    Ref<CharacterWalkActionII> walkAction_;
};
