/*
 * Turns the server's messages about activities into icons, scene effects and module events. A
 * single start and the full list both read their runs with readRun() and hand them to begin(),
 * which decides on the icon and notes the dates. The full list also has the bar remove what no
 * longer runs. A stop takes the icon away and resets or notifies the feature behind it. The
 * operator's extra activities bypass timers and show or hide an icon by its plain id.
 */
#include "game/features/activity/ActivityMessages.h"

#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/clock/GameTime.h"
#include "game/core/common/Registrar.h"
#include "game/core/net/readList.h"
#include "game/core/service/SharedObjectManager.h"
#include "game/core/service/settings.h"
#include "game/features/activity/ActivityIconType.h"
#include "game/features/activity/ActivityTables.h"
#include "game/features/activity/SetActivityIcon.h"
#include "game/features/deploy/PromptTipUtil.h"
#include "game/features/marriage/MarryInfo.h"
#include "game/features/reward/charge/ladders.h"
#include "game/world/scene/MapTemplateList.h"
#include "runtime/base/numbers.h"

#include <cmath>

using namespace ActivityIconType;

namespace {

// One run of a timer.
struct Run {
    int timerId = 0;
    int id = 0; // of its system
    Date start;
    Date end;
};

// None for a timer that the table lacks.
std::optional<Run> readRun(PackageIn& in)
{
    Run run;
    run.timerId = in.readInt();
    run.start = in.readDate();
    run.end = in.readDate();
    // The lookup comes after all three reads, so a run with an unknown timer is still consumed
    // whole and the next one in a list starts at the right place.
    const auto* timer = TimerTemplateList::getTemplateById(run.timerId);
    if (!timer) return {};
    run.id = timer->module_id;
    return run;
}

// Whether a run was announced as it started or came in the full list. It makes a difference for
// EVERYDAY_GIFT and YUYUE_SHENQING.
enum class Told { started, listed };

// An event whose rewards have all been fetched gets no icon.
void begin(const Run& run, Told told, bool prompt)
{
    // Dates differ in milliseconds: 90500 gives 90 seconds. A run that is already past its end
    // gives a negative number.
    const int seconds = toInt32(std::floor((run.end - GameTime::currServerDate()) / 1000));
    // These three count down to the end's time of day and start anew the next day, even if the
    // event runs for several days.
    const bool daily = run.id == EVERYDAY_CHARGE || run.id == EVERYDAY_ACC || run.id == EVERYDAY_GIFT;
    const auto showUnless = [&](bool done) {
        if (!done) showIcon(run.id, {.seconds = seconds, .daily = daily, .glow = true, .serverTimed = true});
    };
    const bool listed = told == Told::listed;
    switch (run.id) {
    case ACC_CHARGE:
        showUnless(game().accChargeInfo->getAll());
        break;
    case ACC_CHARGE_MERGE:
        showUnless(game().accChargeInfoMerge->getAll());
        break;
    case ACC_CONSUME:
        // This event has no check for fetched rewards, so its icon shows for each run.
        showUnless(false);
        game().accConsumeInfo->closeDate = run.end;
        break;
    case EVERYDAY_CHARGE:
        showUnless(game().everydayChargeInfo->state == EverydayChargeInfo::taken);
        break;
    case EVERYDAY_ACC:
        showUnless(game().everydayAccInfo->getAll());
        break;
    case EVERYDAY_GIFT:
        // A start shows the icon whatever getAll() says. The stop handler doesn't clear this info,
        // so it could still tell of an earlier run.
        showUnless(listed && game().everydayGiftInfo->getAll());
        break;
    case YUYUE_SHENQING:
        // This icon has no countdown and isn't server-timed, so dropTimed() would keep its record.
        // On a start it glows; from the list it glows until the stored flag is set.
        showIcon(run.id, {.glow = !listed || !SharedObjectManager::instance().shouFuYuYueShenQing.value});
        break;
    default:
        // Only runs that get here can prompt; the cases above ignore `prompt`.
        showIcon(run.id, {.seconds = seconds, .glow = true, .serverTimed = true, .timerId = run.timerId});
        if (prompt) PromptTipUtil::judgeActivity(run.id);
    }
    // The dates are noted even if the icon was held back above.
    game().ActivityStartDateDic[run.id] = run.start;
    game().ActivityCloseDateDic[run.id] = run.end;
}

struct ActivityOpenSocketHandler : Handler<ProtocolType::PP_ACTIVITY_START> {
    void handlePackage(PackageIn& in) override
    {
        const auto run = readRun(in);
        if (!run) return;
        // The gold effect needs a common scene and a SCENE_EFFECT setting of 0. The icon follows
        // in either case.
        if (run->id == CAISHENDAO && MapTemplateList::isInCommonScene()
            && game().setting->getById(SettingType::SCENE_EFFECT)->param() == 0)
            bus::scene().emit(SceneModuleEvent::PLAY_GOLD);
        begin(*run, Told::started, true);
    }
};

// All that runs. Only a list that is longer than the one before prompts again.
class ActivityInitSocketHandler : public Handler<ProtocolType::PP_ACTIVITY_INIT> {
public:
    void handlePackage(PackageIn& in) override
    {
        const auto runs = readList(in, readRun);
        std::vector<int> running;
        for (const auto& run : runs) {
            if (!run) continue;
            // The size counts runs with unknown timers too. After a list of 2, one of 3 prompts
            // for all its runs, not just the new one; a second list of 3 prompts for none. The
            // first list that isn't empty prompts, as the count starts at 0.
            begin(*run, Told::listed, runs.size() > lastCount_);
            running.push_back(run->id);
        }
        // This must follow the loop, which compares with the count of the previous list.
        lastCount_ = runs.size();
        SetActivityIcon::inst().removeOther(running);
    }

private:
    size_t lastCount_ = 0;
};

struct ActivityStopSocketHandler : Handler<ProtocolType::PP_ACTIVITY_STOP> {
    void handlePackage(PackageIn& in) override
    {
        const auto* timer = TimerTemplateList::getTemplateById(in.readInt());
        if (!timer) return;
        // This has to be asked before hideIcon(), after which the answer would be lost.
        const bool shown = hasIcon(timer->module_id);
        hideIcon(timer->module_id);
        PromptTipUtil::closeActivity(timer->module_id);
        switch (timer->module_id) {
        case CAISHENDAO:
            bus::scene().emit(SceneModuleEvent::CAISHEN_END);
            break;
        case SPA:
            if (shown) bus::scene().emit(SceneModuleEvent::LEAVE_SPA_COPY); // else its countdown has asked for it
            break;
        case ACC_CHARGE:
            // begin() asks getAll() of this info, so what was fetched in this run must not hold
            // back the icon of the next.
            game().accChargeInfo->clear();
            bus::accCharge().emit(AccChargeModuleEvent::UPDATE_ACC);
            break;
        case ACC_CHARGE_MERGE:
            game().accChargeInfoMerge->clear();
            bus::accCharge().emit(AccChargeModuleEvent::UPDATE_ACC);
            break;
        case EVERYDAY_CHARGE:
            game().everydayChargeInfo->state = 0;
            break;
        case EVERYDAY_ACC:
            game().everydayAccInfo->clear();
            break;
        case CONSUME_GIFT:
            game().consumeGiftInfo->clear();
            bus::operate().emit(OperateModuleEvent::UPDATE_CONSUME_GIFT);
            break;
        case MARRY_PROPOSAL:
            bus::marry().emit(MarryModuleEvent::MARRY_WEDDING_TIME_OVER);
            break;
        case SPECIAL_BRENN:
            bus::season().emit(SeasonActivityModuleEvent::SPECIAL_BRENN_CLOSE);
            break;
        case SUMMER_QUELLOR:
            bus::season().emit(SeasonActivityModuleEvent::SUMMER_QUELLOR_CLOSE);
            break;
        case GOD:
            // The timed icon has just been hidden; this one has default options, so no countdown
            // or glow, and it isn't server-timed.
            showIcon(GOD); // the tournament can be looked at between its rounds
            break;
        case LUCK_SCROLL:
        case CHRISTMAS_SCROLL:
            // Two systems share this event, so the timer id goes along to tell them apart.
            bus::season().emit(SeasonActivityModuleEvent::SCROLL_ACT_CLOSE, timer->timer_id);
            break;
        default:
            break;
        }
    }
};

// Timer, start, stop and the seconds ahead of an activity that is about to start. The client makes nothing of them.
struct ActivityNoticeSocketHandler : Handler<ProtocolType::PP_ACTIVITY_NOTICE> {};

struct AllActivityDataSocketHandler : Handler<ProtocolType::PP_ACTIVITY_LIST_INIT> {
    void handlePackage(PackageIn& in) override { AllActivityDataList::initList(in); }
};

// --- The operator's extra activities, by their plain id ---

struct ExtraActivityAdddSocketHandler : Handler<ProtocolType::PP_PLATFORM_EXTRA_ACTIVITY_ADD> {
    // No seconds and no serverTimed: the icon is meant to go by the delete message, not by a
    // countdown or the list of running timers.
    void handlePackage(PackageIn& in) override { showIcon(in.readInt(), {.glow = true}); }
};

struct ExtraActivityDelSocketHandler : Handler<ProtocolType::PP_PLATFORM_EXTRA_ACTIVITY_DEL> {
    void handlePackage(PackageIn& in) override { hideIcon(in.readInt()); }
};

} // namespace

void addActivityHandlers(Registrar& add)
{
    add.handler<ActivityOpenSocketHandler>();
    add.handler<ActivityStopSocketHandler>();
    add.handler<ActivityNoticeSocketHandler>();
    add.handler<ActivityInitSocketHandler>();
    add.handler<AllActivityDataSocketHandler>();
    add.handler<ExtraActivityAdddSocketHandler>();
    add.handler<ExtraActivityDelSocketHandler>();
}
