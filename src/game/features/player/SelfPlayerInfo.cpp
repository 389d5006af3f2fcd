/*
 * Keeps the logged-in player's state and announces changes through events on the player, or on
 * `userMoney` for amounts of money. The setters store a value before they emit, so a listener that
 * reads the object back finds the new one. The day's counters share a map that the daily reset
 * removes and the next counter creates again; some of them also feed a plain field or another
 * object. Questions about walking and flying are answered from this state at the time of the call.
 */
#include "game/features/player/SelfPlayerInfo.h"

#include "game/core/app/GlobalData.h"
#include "game/core/bus/SceneModuleEvent.h"
#include "game/core/bus/bus.h"
#include "game/core/clock/GameTime.h"
#include "game/core/clock/InfoTicker.h"
#include "game/core/common/characters.h"
#include "game/core/common/types/CategoryType.h"
#include "game/core/module/modules.h"
#include "game/features/hud/SetBuffIcon.h"
#include "game/features/item/BagInfo.h"
#include "game/features/mount/RideInfo.h"
#include "game/features/vip/VipTemplateList.h"
#include "game/world/scene/objects/BaseSceneObj.h"
#include "runtime/base/dates.h"
#include "runtime/base/lists.h"
#include "runtime/base/numbers.h"

using Update = SelfPlayerInfoUpdateEvent;

SelfPlayerInfo& selfPlayer()
{
    return *game().selfPlayer;
}

void PlayerMoneyResInfo::updateMoney(int ingots, int coppers, int tokens, int stones)
{
    // The event below follows even when no amount has changed.
    yuanBao = std::max(ingots, 0);
    copper = std::max(coppers, 0);
    liJin = std::max(tokens, 0);
    godStone = std::max(stones, 0);
    emit(Update::MONEYUPDATE);
}

void PlayerMoneyResInfo::parseData(ByteReader& in)
{
    // The reads must keep this order, which is that of the amounts in the message.
    yuanBao = in.i32();
    copper = in.i32();
    liJin = in.i32();
}

void SelfPlayerInfo::init()
{
    // A low priority, so that the modules' own listeners run first.
    bus::scene().on(SceneModuleEvent::CHANGE_SCENE_COMPLETE, this, &SelfPlayerInfo::sceneChanged, {.priority = -1});
}

void SelfPlayerInfo::sceneChanged() const
{
    // Callbacks that are added on this map wait for the next one.
    if (sceneChangeCallBack->callBacks.empty()) sceneChangeCallBack->hasRun = true;
    // The ticker holds its own reference to the list. It tests `hasRun` again because a module may
    // have run a callback between the scene event and this tick.
    create<OnceTicker>(0, [waiting = sceneChangeCallBack] {
        if (!waiting->hasRun) waiting->excute();
    })->start();
}

// --- Setters ---

void SelfPlayerInfo::setSex(bool male)
{
    DetailPlayerInfo::setSex(male);
    emit(Update::SEX_UPDATE);
}

void SelfPlayerInfo::setZhaocaiRemainNum(int turns)
{
    // `changed` stores the new value and tells whether it differs from the old one.
    if (changed(zhaocaiRemainNum_, turns)) emit(Update::ZHAOCAI_NUM_UPDATE);
}

void SelfPlayerInfo::setJuhunRemainNum(int turns)
{
    if (changed(juhunRemainNum_, turns)) emit(Update::JUHUN_NUM_UPDATE);
}

void SelfPlayerInfo::setTodayHonor(int value)
{
    todayHonor_ = value;
    emit(Update::TODAY_HONOR_UPDATE);
}

void SelfPlayerInfo::setSpaData(Value data)
{
    spaData_ = std::move(data);
    emit(Update::SPA_DATA_UPDATE);
}

void SelfPlayerInfo::setIsFmzDead(bool dead)
{
    isFmzDead_ = dead;
    emit(Update::FUMOZHEN_STATE_UPDATE);
}

// --- Counts of the day ---

double SelfPlayerInfo::getFreeInfo(int id) const
{
    // After a reset every id gives 0. Once setFreeInfo(5, 2) has made a new map, id 5 gives 2 and
    // an id without an entry gives not-a-number.
    if (!freeInfo_) return 0;
    const auto found = freeInfo_->find(id);
    return found == freeInfo_->end() ? std::numeric_limits<double>::quiet_NaN() : static_cast<double>(found->second);
}

int SelfPlayerInfo::freeCount(int id) const
{
    return toInt32(getFreeInfo(id));
}

void SelfPlayerInfo::setFreeInfo(int id, int64_t value)
{
    if (!freeInfo_) freeInfo_.emplace();
    const auto [counter, isNew] = freeInfo_->try_emplace(id, value);
    // The first value of an id counts as a change, even when it is 0. `changed` runs only for an
    // id that already had an entry.
    const bool differs = isNew || changed(counter->second, value);

    // These follow-ups run at every call, also when the counter stays the same.
    switch (id) {
    case FreeInfoConst::MOUNT_SKILL_SCROLL_REFRESH:
        // This counter holds a time in seconds, while Date takes milliseconds. A time from another
        // day than the server's present one is stored as 0.
        if (!sameDay(Date(1000.0 * static_cast<double>(value)), Date(1000.0 * GameTime::currServerTime())))
            counter->second = 0;
        break;
    case FreeInfoConst::DAYLY_TOTAL_VIGOUS:
        // Writes the field directly, so USED_PHYSIC isn't emitted on this path.
        usedPhysic = toInt32(value);
        break;
    case FreeInfoConst::DAILY_PARTNER_FREE:
        updateTianfuFree(toInt32(value));
        break;
    case FreeInfoConst::DAILY_MOUNT_PRACTISE:
        game().rideInfo->emit(RideInfoUpdateEvent::CHANGE_PRACTISE_TIME);
        break;
    default:
        break;
    }
    // Comes last, so that listeners read the counter after the day check above.
    if (differs) emit(Update::FREE_INFO_UPDATE, id);
}

// --- VIP ---

void SelfPlayerInfo::updateVipInfo(int type, bool isVip, int vipTime)
{
    DetailPlayerInfo::updateVipInfo(type, isVip, vipTime);
    SetBuffIcon::showVipBuff();
}

void SelfPlayerInfo::updateVipAwardState(bool weekAwardState, bool buffState)
{
    vipAwardInfo.weekAwardState = weekAwardState;
    vipAwardInfo.buffState = buffState;
    emit(VipCommonEvent::AWARDSTATECHANGE);
    // Passes the tips' present values back in, so that EFFECT_TIP_CHANGED follows every change of
    // the award state.
    updateVipEffectTip(vipAwardInfo.weekAwardEffTip, vipAwardInfo.buffEffTip);
}

void SelfPlayerInfo::updateVipEffectTip(bool weekAwardEffTip, bool buffEffTip)
{
    vipAwardInfo.weekAwardEffTip = weekAwardEffTip;
    vipAwardInfo.buffEffTip = buffEffTip;
    emit(VipCommonEvent::EFFECT_TIP_CHANGED);
}

// --- Getting about ---

bool SelfPlayerInfo::canWalk() const
{
    return canWalk_ && !saintBeastsCoverMap();
}

void SelfPlayerInfo::setCanWalk(bool allowed)
{
    // Only the step from allowed to forbidden stops the figure; a second call with false does
    // nothing. The figure can be absent, hence the test.
    if (changed(canWalk_, allowed) && !allowed && game().selfScenePlayer) game().selfScenePlayer->stopMoving();
}

bool SelfPlayerInfo::canfly() const
{
    // freeCount gives 0 for a counter that hasn't come, so the free teleports are available then.
    // With not-a-number every comparison below would fail.
    const int used = freeCount(FreeInfoConst::USE_FLY_SHOE_COUNT);
    if (vipPlayerInfo.isVip && vipPlayerInfo.type > 0) {
        // −1 means no limit. With a limit of 5, a VIP who has used 4 may fly at once; after 5 the
        // general allowance and then the bag decide, as for other players.
        const int free = VipTemplateList::getVipTemplateInfo(vipPlayerInfo.type).free_fly_shoe_num;
        if (free == -1 || used < free) return true;
    }
    return used < PlayerConfig::FREE_TRANSFER_NUM || game().bagInfo->getItemCountById(CategoryType::TRANSFER) > 0;
}
