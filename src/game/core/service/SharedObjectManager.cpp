/*
 * Keeps the player's hiding switches, tells the scene when one changes, and carries some of them
 * over in a local store. init() has to come first, since it opens the store and reads the kept
 * values, without emitting events. If opening fails, store_ stays empty and the hiding switches
 * work in memory only.
 */
#include "game/core/service/SharedObjectManager.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/bus/bus.h"
#include "game/core/common/PerGame.h"
#include "runtime/base/lists.h"
#include "runtime/host/errors.h"

namespace {

template <class Call> void attempt(Call call)
{
    try {
        call();
    } catch (const Error& error) {
        trace(error);
        if (config().ISDEBUG) throw;
    }
}

} // namespace

SharedObjectManager& SharedObjectManager::instance()
{
    static PerGame<SharedObjectManager> current;
    return current();
}

void SharedObjectManager::init()
{
    attempt([this] {
        store_ = Store::open("sharedobject");
        for (auto* flag : {&hidePlayerCharacter, &hideMonsterCharacter, &shouFuYuYueShenQing})
            if (store_->has(flag->key)) flag->value = store_->get(flag->key).truth();
    });
}

void SharedObjectManager::set(SharedObjectInfo& flag, bool value, std::string_view event)
{
    // Setting a switch to the value it already has emits nothing, so resetSystemSetting()
    // announces only switches that were on.
    if (changed(flag.value, value)) bus::scene().emit(event);
}

void SharedObjectManager::resetSystemSetting()
{
    setHidePlayer(false);
    setHidePartner(false);
    setHideCar(false);
    setHideBfCar(false);
    setHideDLCar(false);
    setHidePlayerCharacter(false);
    setHidePlayerName(false);
    setHidePlayerTitle(false);
    setHideMonsterCharacter(false);
}

void SharedObjectManager::setShouFuYuYueShenQing(bool opened)
{
    if (!store_) return;
    attempt([&] {
        store_->set(shouFuYuYueShenQing.key, opened);
        store_->flush();
        // Comes last, so that a failed write leaves the switch as it was.
        shouFuYuYueShenQing.value = opened;
    });
}

void SharedObjectManager::save()
{
    if (!store_) return;
    for (const auto* flag : {&hidePlayerCharacter, &hideMonsterCharacter}) store_->set(flag->key, flag->value);
}
