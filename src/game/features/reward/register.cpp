/*
 * Connects the reward features to the rest of the game through one `Registrar`. `registerReward`
 * hands over the data files with the functions that parse them, then the packet handlers, then the
 * requests tied to a module. It passes functions and does not call the parsers or send the
 * requests itself. The charge, daily, gift and operate features add their handlers through
 * functions of their own, while the remaining handlers are added here one by one.
 */
#include "game/features/reward/register.h"

#include "game/core/app/GlobalData.h"
#include "game/core/common/Registrar.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/SystemOpenTemplateList.h"
#include "game/features/reward/charge/ChargeMessages.h"
#include "game/features/reward/charge/ChargeTables.h"
#include "game/features/reward/charge/InvestModel.h"
#include "game/features/reward/daily/DailyMessages.h"
#include "game/features/reward/daily/DailyTables.h"
#include "game/features/reward/daily/LoginRewardInfo.h"
#include "game/features/reward/events/LuckTables.h"
#include "game/features/reward/events/OperateMessages.h"
#include "game/features/reward/events/OperationTables.h"
#include "game/features/reward/events/SeasonTables.h"
#include "game/features/reward/farm.h"
#include "game/features/reward/gifts.h"

namespace {

void addTables(Registrar& add)
{
    // Each line ties a file name to the parser that understands its rows. The two names often
    // differ, so go by the pairing and not by likeness: a parser given another table's file would
    // read its bytes as the wrong fields.
    add.table("ChargeFeedbackAwardTemplateList.txt", 1, FeedbackTemplateList::setup);
    add.table("AccSpendAwardList.txt", 7, AccConsumeAwardList::setup);
    add.table("CircleChargeSpendList.txt", 11, CircleChargeSpendList::setup);
    add.table("AccChargeReturnList.txt", 11, ChargeFeedbackList::setup);
    add.table("InvestmentTemplateList.txt", 7, InvestTemplate::setData);

    add.table("LivenessTemplateList.txt", 2, LivenessTemplateList::setup);
    add.table("LivenessBonusList.txt", 2, LivenessAwardTemplateList::setup);
    add.table("SignInBonusList.txt", 2, SignTemplatesList::parseData);
    add.table("LoginAwardTemplateList.txt", 6, LoginRewardTemplateList::setup);
    add.table("NyLoginAwardTemplateList.txt", 11, NewYearLoginTemplateList::setup);

    // These three fill the garden levels, the plot levels and the seeds.
    add.table("FarmlandExpTemplateList.txt", 5, GardenExpTemplateList::parseData);
    add.table("FarmlandLevelTemplateList.txt", 5, LandLevelTemplateList::parseData);
    add.table("FarmlandSeedTemplateList.txt", 5, SeedTemplatesList::parseData);

    add.table("OperationActivityList.txt", 6, OperationActivityList::setup);
    add.table("OperationInfoList.txt", 6, OperationInfoList::setup);
    add.table("IntervalConfigTemplateList.txt", 11, IntervalConfigTemplateList::setup);
    add.table("ThanksgivingRebateTabList.txt", 11, ThanksGivingRebateTabList::setup);

    add.table("TurnTableTemplateList.txt", 10, LuckScrollTemplateList::setup);
    add.table("CardAwardList.txt", 11, LuckCardTemplateList::setup);
    add.table("CardPlayList.txt", 11, LuckCardPlayTemplateList::setup);

    // `DonateActivityList` is declared beside these tables but has no line here, because its data
    // comes with the module and not from the archive.
    add.table("ActivityOnlineAwardList.txt", 11, CountDownAwardTemplateList::setup);
    add.table("ActivityFetchList.txt", 7, MotherFetchList::setup);
    add.table("SmashEggList.txt", 9, BreakEggTemplateList::setData);
    add.table("FishingAwardList.txt", 11, FishAwardTemplateList::parseData);
    add.table("FishingPointAwardList.txt", 11, FishScoreAwardTemplateList::parseData);
    // This file feeds the levels of the blessing tree and the next one the wood picking, though
    // neither file name says so.
    add.table("Servers100TemplateList.txt", 9, BlessTreeExpTemplateList::setup);
    add.table("FestivalThanksgivingDayList.txt", 9, PickWoodTemplateList::parseData);
}

void askForFeedbackPacks()
{
    // The platform is looked up when the request is due, not at registration, so the feedback
    // table must be loaded by then. A platform without packs sends nothing.
    if (FeedbackTemplateList::getPackDict(game().platform)) ChargeFeedBackInfoSocketHandler::sendInfoRequest();
}

} // namespace

void registerReward(Registrar& add)
{
    addTables(add);

    addChargeHandlers(add);
    addDailyHandlers(add);
    addGiftHandlers(add);
    addOperateHandlers(add);
    add.handler<InvestSocketHandler>();
    // The farm has no function that adds its handlers, so both are named here.
    add.handler<AssistAwardInfoHandler>();
    add.handler<AssistGardenInfohandler>();

    // The result is dropped: the call counts only for its effect at the models moment.
    add.at(Moment::models, [] { game().loginRewardInfo.get(); });

    // Three requests share this module, and each is registered separately.
    add.firstRequest(ModuleType::EVERYDAY_GUIDE, LivenessGetListSocketHandler::send);
    add.firstRequest(ModuleType::EVERYDAY_GUIDE, RegainGetSocketHandler::send);
    add.firstRequest(ModuleType::EVERYDAY_GUIDE, GetEverydaySignSocketHandler::send);
    add.firstRequest(ModuleType::LOGIN_REWARD, GetLoginRewardInfoHandler::send);
    add.firstRequest(ModuleType::OPERATE, OperateActListHandler::send);
    // This one is tied to `everySystem` and not to a module of its own, and it goes through the
    // check above instead of straight to a `send`.
    add.firstRequest(SystemOpenTemplateList::everySystem, askForFeedbackPacks);
}
