/*
 * Keeps the two sets of bits and announces their changes. The setters for single bits go through
 * write(), whose result tells whether there is anything to announce. setCallBack() works only
 * after setFindPath() has switched the walk on.
 */
#include "game/world/scene/objects/PlayerState.h"

#include "game/features/player/SelfPlayerInfo.h"
#include "game/world/scene/objects/sceneObjEvents.h"

bool PlayerState::write(int& set, int bit, bool value)
{
    constexpr int MAX = 4095; // the lowest 12 bits; clearing any bit also clears all above these
    if (((set & bit) != 0) == value) return false;
    // To clear 4 in 5: 5 & (4095 - 4) is 1.
    set = value ? set | bit : set & (MAX - bit);
    return true;
}

void PlayerState::setState(int bits)
{
    server_ = bits;
    emit(PlayerStateUpdateEvent::STATE_CHANGE);
}

void PlayerState::setCommon(bool value)
{
    if (write(server_, COMMON, value)) emit(PlayerStateUpdateEvent::STATE_CHANGE);
}

void PlayerState::setFindPath(bool value, bool dispatch)
{
    dispatch_ = dispatch;
    // The bit is written before `dispatch` is looked at, so a silent change still takes effect.
    if (write(client_, AUTO_FIND_PATH, value && selfPlayer().canWalk()) && dispatch)
        emit(PlayerStateUpdateEvent::CLIENT_STATE_CHANGE);
}

void PlayerState::setCallBack(Arrival call, const Value& first, const Value& second)
{
    if (!getFindPath()) return;
    arrival_ = std::move(call);
    arguments_ = {first, second};
    // An argument after a gap is lost: (nothing, 5) leaves an empty list.
    arguments_.erase(std::ranges::find_if(arguments_, &Value::isNothing), arguments_.end());
}

void PlayerState::executeCallBack()
{
    const Ref<PlayerState> self(this);
    // Copies: the call may replace both.
    if (const Arrival call = arrival_) call(std::vector(arguments_));
    setFindPath(true, dispatch_);
}

void PlayerState::clearCallBack()
{
    arguments_.clear();
    arrival_ = nullptr;
}
