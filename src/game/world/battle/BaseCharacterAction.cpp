/*
 * Holds what the battle actions of one role share: callbacks for the finish, an ending that
 * happens once, and help with pose and sound. callBack() works through the list while dispose() is
 * refused, so role and record outlast the callbacks.
 */
#include "game/world/battle/BaseCharacterAction.h"

#include "game/core/service/SoundManager.h"
#include "game/world/battle/SoundTables.h"
#include "game/world/figure/ICharacter.h"
#include "game/world/scene/objects/Role.h"
#include "runtime/host/errors.h"

void BaseCharacterAction::setCharacter(Role* character)
{
    character_ = character;
}

void BaseCharacterAction::addCallBack(std::function<void(const Value&)> call, Value argument)
{
    addCallBack([call = std::move(call), argument = std::move(argument)] { call(argument); });
}

void BaseCharacterAction::callBack()
{
    if (calling_) return;
    const Ref held(this);
    calling_ = true;
    // The count is fixed at the start, so callbacks that add others can't make this endless: with
    // 2 queued, at most 2 run and the rest is dropped. The list may also be emptied on the way.
    for (size_t left = callbacks_.size(); left > 0 && !callbacks_.empty(); --left) {
        const auto next = callBackOrder_ == Order::firstFirst ? callbacks_.begin() : callbacks_.end() - 1;
        // Taken out before the call, because the callback may change the list.
        const Fn call = std::move(*next);
        callbacks_.erase(next);
        // A callback that fails must not make it impossible to dispose of the action.
        if (call) guarded(call);
    }
    callbacks_.clear();
    calling_ = false;
}

void BaseCharacterAction::dispose()
{
    // calling_ is tested first, so a refused call doesn't set ended_ and a later one still works.
    if (calling_ || std::exchange(ended_, true)) return;
    const Ref held(this);
    isFinished = true;
    end();
    soundParams = {};
    callbacks_.clear();
    character_ = nullptr;
    actionInfo_ = nullptr;
    BaseAction::dispose();
}

Ref<Role> BaseCharacterAction::roleOnScene() const
{
    return character_ && character_->scene() ? character_.lock() : nullptr;
}

void BaseCharacterAction::pose(const Ref<CharacterActionInfo>& action) const
{
    if (auto* figure = character_ ? character_->getCharacter() : nullptr) figure->doAction(action);
}

void BaseCharacterAction::playSound(int actionType) const
{
    if (soundParams.type == EnumSound::CHARACTER_TYPE_MAIN)
        SoundManager::instance().playMainCharacterSound(soundParams.sex, soundParams.career, actionType);
    else
        SoundManager::instance().playMonsterSound(soundParams.modelId, actionType);
}
