#pragma once

#include "game/world/battle/actionInfos.h"
#include "game/world/figure/BaseAction.h"

#include <deque>

class CharacterActionInfo;
class Role;

// What one role does in a battle. It doesn't keep its role alive, and bears one that is gone or disposed.
class BaseCharacterAction : public BaseAction {
public:
    struct SoundParams {
        int type = 0; // EnumSound: a main character sounds by sex and career, all others by model
        int sex = 0;
        int career = 0;
        int modelId = 0;
    };

    explicit BaseCharacterAction(Ref<BaseActionInfo> info = nullptr) : actionInfo_(std::move(info)) {}

    SoundParams soundParams;
    int ghostShadow = 0; // for the figure's action: see CharacterActionInfo::GhostShadow

    void setCharacter(Role* character);

    // They run once when the action has finished, under a battle's manager only.
    void addCallBack(Fn call) { callbacks_.push_back(std::move(call)); }
    void addCallBack(std::function<void(const Value&)> call, Value argument);
    void removeCallBacks() { callbacks_.clear(); }
    void callBack() override;

    // Does nothing while the callbacks run.
    void dispose() final;

protected:
    enum class Order { firstFirst, lastFirst };

    // The kind's own part of dispose(); runs once, while role and record are still there.
    virtual void end() {}

    // None while the role stands on no scene.
    Ref<Role> roleOnScene() const;
    // Hands the action to the role's figure, if there is one.
    void pose(const Ref<CharacterActionInfo>& action) const;
    void playSound(int actionType) const;

    Weak<Role> character_;
    Ref<BaseActionInfo> actionInfo_;
    Order callBackOrder_ = Order::firstFirst;

private:
    std::deque<Fn> callbacks_;
    bool calling_ = false;
    bool ended_ = false;
};
