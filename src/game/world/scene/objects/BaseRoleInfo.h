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
    // Makes a role that doesn't walk.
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
    // Whether this is the own player. The id alone doesn't tell: monsters, carriages and other operators' players may
    // share it.
    bool isSelf() const;
    bool isBattleRole() const { return isBattleRole_; }

    // --- Life and stamina ---
    // Not-a-number until it is set.
    double currentHp() const { return currentHp_; }
    // Cuts the life to the total. It may be negative.
    void setCurrentHp(double hp);
    double totalHp() const { return totalHp_; }
    void setTotalHp(double hp);
    int currentPhysical() const { return currentPhysical_; }
    void setCurrentPhysical(int physical);
    int maxPhysical() const { return maxPhysical_; }
    void setMaxPhysical(int physical);
    // These store both values unchecked and emit no event.
    void updateHP(double current, double total);
    void updatePhysical(int current, int max);

    int getHpPercent() const;
    int getMpPercent() const;

    // --- Buffs and actions ---
    void addBuff(const Ref<BuffItemInfo>& buff);
    void removeBuff(int templateId);
    BuffItemInfo* getBuff(int templateId) const;
    virtual BuffItemInfo* getBuffByType(int) const { return nullptr; }
    // Hands the action to the role's view, which plays it.
    void addAction(const Ref<BaseCharacterAction>& action);

    // --- Walking ---
    // Pixels per step of 40 ms.
    double speed() const { return speed_; }
    void setSpeed(double speed);
    // Changes the speed for a while. setMultiSpeed(preSpeed()) restores it.
    void setMultiSpeed(double speed);
    double preSpeed() const { return preSpeed_; }
    bool getCanWalk() const { return !(state->getActing() || state->getMarrying() || state->getMarryParading()); }
    bool getIsCommon() const { return state->getCommon(); }
    void updateDir(int direction);
    // Announces DO_WALK_ACTION. A walk calls this once in every frame.
    void doWalkAction();
    // Ends a walk: calls the path's callback, then announces WALK_COMPLETE, at which the role stands. A walk that the
    // callback starts is therefore stopped at once; start the next walk after WALK_COMPLETE.
    virtual void walkComplete();
    // Stops the role where it is, without calling the path's callback. The path stays.
    void setStand() override;

protected:
    void startWalk() override;

    int64_t id_ = 0;
    bool isBattleRole_ = false; // such a role never reports its steps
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
