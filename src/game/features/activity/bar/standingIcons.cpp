/*
 * Puts the standing icons on the bar and ties some of them to the models that decide whether they
 * show. show() first adds the fixed icons, then attaches the listeners and calls the same handlers
 * once by hand, so the first state and later changes go through the same code. Most handlers only
 * compute a condition and pass it to showIf(), which leaves an icon alone if the bar already has
 * its record.
 */
#include "game/features/activity/bar/standingIcons.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/clock/GameTime.h"
#include "game/core/clock/units.h"
#include "game/core/common/PerGame.h"
#include "game/core/module/SystemOpenTemplateList.h"
#include "game/core/service/PathManager.h"
#include "game/features/activity/ActivityIconType.h"
#include "game/features/activity/SetActivityIcon.h"
#include "game/features/activity/bar/IconView.h"
#include "game/features/player/PlayerCodes.h"
#include "game/features/player/PlayerEvents.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/quest/TaskAwardInfo.h"
#include "game/features/reward/charge/InvestModel.h"
#include "game/features/reward/daily/LoginRewardInfo.h"
#include "game/features/reward/gifts.h"
#include "game/features/vip/SelfVipPlayerInfo.h"
#include "game/features/vip/VipBrennModel.h"
#include "game/world/scene/objects/sceneObjEvents.h"
#include "runtime/base/text.h"

using namespace ActivityIconType;

namespace {

// A record that has come tells more.
void showUnlessKnown(int id, const IconOptions& options = {})
{
    if (!SetActivityIcon::inst().iconView()->hasRecord(id)) showIcon(id, options);
}

// Only showing depends on whether a record exists; hiding is asked for regardless.
void showIf(bool wanted, int id)
{
    wanted ? showUnlessKnown(id) : hideIcon(id);
}

class StandingIcons : public Object {
public:
    void show()
    {
        for (const int id : {TOWER, MYSTICAL_SHOP, SINGLE_JJC, DUOREN, THE_EIGHT, GOD, SINGLE_ADVENTURE})
            showUnlessKnown(id);
        // A total above 0 means that the login rewards are already known, and the icon is then not
        // touched here.
        const bool rewardsTold = game().loginRewardInfo->totleLoginDay > 0;
        if (!rewardsTold) showUnlessKnown(LOGIN_REWARD, {.glow = true});
        showUnlessKnown(ZHAOCAI, {.count = selfPlayer().zhaocaiRemainNum()});

        selfPlayer().on(SelfPlayerInfoUpdateEvent::FREE_INFO_UPDATE, this, &StandingIcons::counterChanged);
        // A new day's counters may leave the array out.
        bus::common().on(CommonModuleEvent::REFRESH_ALL_FREE_INFO, this, &StandingIcons::demonArray);
        // Must precede the first call of godsBattlefield() below, which takes this listener off
        // again if the level is already high enough.
        selfPlayer().on(BaseRoleInfoUpdateEvent::UPGRADE, this, &StandingIcons::godsBattlefield);
        for (const auto type : {InvestModel::EVENT_STATE_CHANGE, InvestModel::EVENT_GOT_INDEX_CHANGE,
                                InvestModel::EVENT_CURRENT_DAY_CHANGE})
            game().investModel->on(type, this, &StandingIcons::investment);
        game().mobileGiftModel->on(MobileGiftModel::EVENT_STATE_CHANGE, this, &StandingIcons::mobileGift);
        bus::task().on(TaskModuleEvent::UPDATE_AWARD_TASK, this, &StandingIcons::bountyBoard);

        demonArray();
        investment();
        mobileGift();
        bountyBoard();
        godsBattlefield();
        // Decided once, since it depends only on the platform.
        showIf(VipBrennInfo::isBrenn(game().platform), VIP_BRENN);
    }

private:
    void counterChanged(DataEvent& event)
    {
        const int counter = event.data.toInt();
        // NONE names no single counter, so it is treated as a possible change of this one too.
        if (counter == FreeInfoConst::NONE || counter == FreeInfoConst::FUMOZHEN_COUNT) demonArray();
    }

    // The icon shows while the counter is at 0 and goes as soon as it reaches 1.
    void demonArray() { showIf(selfPlayer().freeCount(FreeInfoConst::FUMOZHEN_COUNT) < 1, FUMOZHEN); }

    void investment()
    {
        const auto& plan = *game().investModel;
        if (plan.state() != EnumInvest::STATE_START) return hideIcon(INVESTMENT);
        // Uses showIcon() directly, because the glow must be renewed even if the icon is known.
        // With gotIndex 2 on day 3 it glows; with 3 on day 3 it does not.
        showIcon(INVESTMENT, {.glow = plan.gotIndex() < plan.currentDay()});
    }

    void mobileGift()
    {
        // In milliseconds, like the server date and OPEN_SERVER_TIME that it is compared with.
        constexpr double week = 7 * millisecondsPerDay;
        // The gift ends a week after the server's opening on this one platform; elsewhere `over`
        // stays false.
        const bool over =
            game().platform == "quimb" && GameTime::currServerDate().milliseconds > config().OPEN_SERVER_TIME + week;
        const bool started = game().mobileGiftModel->status() == EnumMobileGift::STATUS_START;
        // All three must hold: the gift has started, there is a path to send the player to, and
        // the week isn't over.
        showIf(started && !api().pathManager->getMobilePath().empty() && !over, MOBILE_GIFT);
    }

    // Shown while fewer tasks are finished than the player's VIP state allows; with a maximum of 5
    // it goes at the fifth.
    void bountyBoard() { showIf(game().awardTaskInfo->finishCount < SelfVipPlayerInfo::maxAwardTaskNum(), XUANSHANG); }

    void godsBattlefield()
    {
        const auto* system = SystemOpenTemplateList::getTemplateById(GODS_BATTLE_FIELD);
        // The listener stays attached on this return, so each level gained tries again.
        if (!system || selfPlayer().level() < system->openValue) return;
        // Once the level is reached there is nothing left to wait for.
        selfPlayer().off(BaseRoleInfoUpdateEvent::UPGRADE, this, &StandingIcons::godsBattlefield);
        showUnlessKnown(GODS_BATTLE_FIELD);
    }
};

// The object must live on after show(), because its listeners stay attached.
PerGame<StandingIcons> standingIcons;

} // namespace

void showStandingIcons()
{
    standingIcons->show();
}
