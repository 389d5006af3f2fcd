/*
 * Turns the server's messages about the daily guide and the login rewards into model state, icons
 * and events on bus::sign(). The replies about regained awards and sign-ins each register a new
 * request for the next daily reset, so the cycle goes on only as long as replies come. For login
 * rewards, the list sets up the model and its icon, and each successful fetch then updates both
 * until nothing is left to fetch.
 */
#include "game/features/reward/daily/DailyMessages.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/clock/GameTime.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/Registrar.h"
#include "game/core/common/notice.h"
#include "game/core/net/readList.h"
#include "game/core/net/whenConnected.h"
#include "game/features/activity/ActivityIconData.h"
#include "game/features/activity/ActivityIconType.h"
#include "game/features/reward/daily/LivenessItemList.h"
#include "game/features/reward/daily/LoginRewardInfo.h"
#include "game/features/reward/daily/SignData.h"

namespace {

// The accessors of this flag are static, so it is kept per game and not in a handler. It stays set
// until setNeedShowLetter(false) is called.
struct VersionLetter {
    bool waits = false;
};
PerGame<VersionLetter> letter;

Ref<LoginRewardItemInfo> readLoginReward(PackageIn& in)
{
    auto reward = create<LoginRewardItemInfo>();
    reward->rewardID = in.readByte();
    reward->state = in.readByte();
    return reward;
}

void askForSigns()
{
    whenConnected(GetEverydaySignSocketHandler::send);
}

// Both handlers of login rewards end here once everything is fetched, so the refresh time never
// outlives the icon.
void endLoginRewards()
{
    LoginRewardInfo::unregisterRefreshTime();
    hideIcon(ActivityIconType::LOGIN_REWARD);
}

} // namespace

// --- The daily guide ---

void LivenessGetListSocketHandler::handlePackage(PackageIn& in)
{
    LivenessItemList::inst().initData(in);
}

void RegainGetSocketHandler::handlePackage(PackageIn& in)
{
    ActivityRegainInfo::parseData(in);
    bus::sign().emit(SignModuleEvent::UPDATE_REGAIN_AWARD);
    GameTime::registerTime(CommonConfig::REFRESH_TIME_3(), {this, &RegainGetSocketHandler::resetRegainInfo});
}

// The reply registers this function again.
void RegainGetSocketHandler::resetRegainInfo()
{
    // Unregistering first leaves no timer behind while the request is under way.
    dispose();
    whenConnected(send);
}

void RegainGetSocketHandler::dispose()
{
    // The timer holds `this`, so it must be gone before the handler is.
    GameTime::unregisterTime({this, &RegainGetSocketHandler::resetRegainInfo});
}

// This reply comes last, when all three things for which the icon glows are known.
void GetEverydaySignSocketHandler::handlePackage(PackageIn& in)
{
    // The sign-in data is filled in before Today() is asked, so that the glow follows this reply.
    SignData::init(in);
    hideIcon(ActivityIconType::EVERYDAY_GUIDE);
    const bool glow = !SignData::Today() || LivenessItemList::inst().hasGet() || ActivityRegainInfo::hasRegainAward();
    showIcon(ActivityIconType::EVERYDAY_GUIDE, {.glow = glow});
    bus::sign().emit(SignModuleEvent::SIGN);
    GameTime::registerTime(CommonConfig::REFRESH_TIME_3(), askForSigns);
}

bool LetterInfoSocketHandler::needShowLetter()
{
    return letter->waits;
}

void LetterInfoSocketHandler::setNeedShowLetter(bool waits)
{
    letter->waits = waits;
}

void LetterInfoSocketHandler::handlePackage(PackageIn&)
{
    setNeedShowLetter(true);
    bus::sign().emit(SignModuleEvent::UPDATE_LETTER_INFO);
}

// --- Login rewards ---

void GetLoginRewardInfoHandler::handlePackage(PackageIn& in)
{
    const int days = in.readInt();
    auto rewards = readList(in, readLoginReward);

    const Ref<LoginRewardInfo> model = game().loginRewardInfo;
    model->totleLoginDay = days;
    model->changeRewardInfo(std::move(rewards));
    // With nothing left to fetch the icon is taken away, even if this is the first list.
    if (model->isAllRewardHadFetch()) return endLoginRewards();
    showIcon(ActivityIconType::LOGIN_REWARD, {.glow = model->hasRewardCanFetch()});
}

void FetchLoginRewardHandler::handlePackage(PackageIn& in)
{
    const int result = in.readByte();
    const int rewardID = in.readByte();
    // Result 0 is success. Result 1 shows a notice and stops, and other results stop without one.
    if (result == 1) notice("qorv.core.socketHandlers.loginReward.FetchLoginRewardHandler.lan1");
    if (result != 0) return;

    const Ref<LoginRewardInfo> model = game().loginRewardInfo;
    // The reward is marked here, so the icon can be updated without requesting the list again.
    model->changedRewardState(rewardID, LoginRewardItemInfo::HAD_FETCH);
    // If rewards remain but none can be fetched now, the icon is shown again without its glow. If
    // another can be fetched, the icon is left as it is.
    if (model->isAllRewardHadFetch())
        endLoginRewards();
    else if (!model->hasRewardCanFetch())
        showIcon(ActivityIconType::LOGIN_REWARD);
    notice("qorv.core.socketHandlers.loginReward.FetchLoginRewardHandler.lan0");
}

void UpdateLoginRewardHandler::send()
{
    whenConnected([] { sendPacket(code); });
    // The refresh time is dropped at once, without waiting for a reply.
    LoginRewardInfo::unregisterRefreshTime();
}

// UpdateLoginRewardHandler isn't added, since it handles no reply.
void addDailyHandlers(Registrar& add)
{
    add.handler<LivenessGetListSocketHandler>();
    add.handler<RegainGetSocketHandler>();
    add.handler<GetEverydaySignSocketHandler>();
    add.handler<LetterInfoSocketHandler>();
    add.handler<FetchLoginRewardHandler>();
    add.handler<GetLoginRewardInfoHandler>();
}
