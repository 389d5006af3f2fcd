#pragma once

#include "game/world/battle/actionInfos.h"
#include "game/world/figure/BaseAction.h"

#include <deque>

class CharacterActionInfo;
class Role;

// Something that one role does in a battle. An action doesn't keep its role alive, and copes with a role that is gone
// or disposed of.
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

    // Callbacks run once, when the action has finished. Only a battle's manager runs them.
    void addCallBack(Fn call) { callbacks_.push_back(std::move(call)); }
    void addCallBack(std::function<void(const Value&)> call, Value argument);
    void removeCallBacks() { callbacks_.clear(); }
    void callBack() override;

    // Does nothing while the callbacks run.
    void dispose() final;

protected:
    enum class Order { firstFirst, lastFirst };

    // The subclass's own part of dispose(). It is called once, while role and record are still there.
    virtual void end() {}

    // Returns nullptr while the role stands on no scene.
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
