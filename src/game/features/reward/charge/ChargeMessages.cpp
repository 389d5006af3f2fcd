/*
 * Turns the server's replies about top-up and spending rewards into model state, icons and events.
 * The five ladder replies share readLadder(), which takes from ruleOf() the model to fill, the
 * step format, the choice of the next step and the event to send. The other handlers read their
 * own short formats. Where a reply changes a model, the event comes after the change, so that
 * listeners find the new values. The order of the reads is the message format and can't be changed
 * here alone.
 */
#include "game/features/reward/charge/ChargeMessages.h"

#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/common/Registrar.h"
#include "game/core/common/rows.h"
#include "game/core/net/readList.h"
#include "game/features/activity/ActivityIconData.h"
#include "game/features/activity/ActivityIconType.h"
#include "game/features/reward/charge/ladders.h"
#include "runtime/base/numbers.h"

#include <algorithm>

namespace {

using Step = ChargeInfoBase::Step;
// Steps with their indexes, in the order of the message.
using Steps = std::vector<std::pair<int, Step>>;

// --- How a step is written ---

Steps::value_type numberedStep(PackageIn& in, int /*position*/)
{
    // The message carries the index itself, so the position in the list isn't needed.
    const int index = in.readByte();
    Step step;
    step.state = in.readByte();
    step.dropId = in.readInt();
    step.needYuanBao = in.readInt();
    step.value = in.readInt();
    return {index, step};
}

Steps::value_type dailyStep(PackageIn& in, int position)
{
    // This format has no index, so the position, counted from 0, takes its place. It has no
    // `value` either, and that field keeps its default.
    Step step;
    step.dropId = toInt32(in.readNumber());
    step.state = in.readByte();
    step.needYuanBao = in.readInt();
    return {position, step};
}

// --- Which step is the next ---

int lowestNotReached(const Steps& steps, int /*before*/)
{
    int next = 6; // when all five are reached
    // Taking the minimum makes the order of the steps irrelevant: if 4 and 3 aren't reached, the
    // result is 3. An empty list gives 6 as well.
    for (const auto& [index, step] : steps)
        if (step.state == ChargeInfoBase::NOT_FIT) next = std::min(next, index);
    return next;
}

// Returns the step after the last reached one, but never goes beyond the last step.
int afterLastReached(const Steps& steps, int before)
{
    // Without a reached step the former index stays.
    int next = before;
    // The loop runs to the end, so the last reached step decides. With steps 0 to 3, reaching 0
    // and 1 gives 2, and reaching all gives min(4, 3) = 3.
    for (const auto& [index, step] : steps)
        if (step.state != ChargeInfoBase::NOT_FIT) next = std::min(index + 1, steps.back().first);
    return next;
}

// --- The ladders ---

struct LadderRule {
    // A reference into the game's data, so readLadder() changes the model itself.
    ChargeInfoBase& ladder;
    Steps::value_type (*readStep)(PackageIn& in, int position);
    int (*nextIndex)(const Steps& steps, int before) = nullptr; // none: the next step never changes
    int* bonusType = nullptr;                                   // set if the message ends with a bonus type
    int icon = 0;                                               // hidden when all is claimed
    Model& channel;
    std::string_view event;
};

// Builds the rule anew for each reply, from the current game data. The designated initialisers
// must keep the field order of LadderRule, and a field left out takes its default: no next index,
// no bonus type or no icon. A new LadderHandler needs a case here, or its replies end in the
// exception.
LadderRule ruleOf(int code)
{
    auto& data = game();
    switch (code) {
    case AccChargeInfoHandler::code:
        return {.ladder = *data.accChargeInfo,
                .readStep = numberedStep,
                .nextIndex = lowestNotReached,
                .bonusType = &data.accChargeInfo->bonusType,
                .icon = ActivityIconType::ACC_CHARGE,
                .channel = bus::accCharge(),
                .event = AccChargeModuleEvent::UPDATE_ACC};
    // This ladder shares channel and event with the one above. The event carries no data, so a
    // listener can't tell from it which of the two has changed.
    case AccChargeMergeInfoHandler::code:
        return {.ladder = *data.accChargeInfoMerge,
                .readStep = numberedStep,
                .nextIndex = lowestNotReached,
                .icon = ActivityIconType::ACC_CHARGE_MERGE,
                .channel = bus::accCharge(),
                .event = AccChargeModuleEvent::UPDATE_ACC};
    case ConsumeGiftInfoHandler::code:
        return {.ladder = *data.consumeGiftInfo,
                .readStep = numberedStep,
                .nextIndex = lowestNotReached,
                .bonusType = &data.consumeGiftInfo->bonusType,
                .channel = bus::operate(),
                .event = OperateModuleEvent::UPDATE_CONSUME_GIFT};
    // Without `nextIndex` this ladder keeps the next step it has.
    case EverydayAccInfoHandler::code:
        return {.ladder = *data.everydayAccInfo,
                .readStep = dailyStep,
                .icon = ActivityIconType::EVERYDAY_ACC,
                .channel = bus::operate(),
                .event = OperateModuleEvent::UPDATE_EVERYDAY_ACC};
    case EverydayGiftInfoHandler::code:
        return {.ladder = *data.everydayGiftInfo,
                .readStep = dailyStep,
                .nextIndex = afterLastReached,
                .icon = ActivityIconType::EVERYDAY_GIFT,
                .channel = bus::operate(),
                .event = OperateModuleEvent::UPDATE_EVERYDAY_GIFT};
    default:
        throw Error("no ladder has this code");
    }
}

Ref<FeedbackPackInfo> readPack(PackageIn& in)
{
    auto pack = create<FeedbackPackInfo>();
    pack->index = in.readInt();
    pack->times = in.readInt();
    return pack;
}

// The state of the first top-up. Model, icon and event get one more than the server has sent.
struct FirstChargeInfoHandler : Handler<ProtocolType::PP_FIRST_CHARGE> {
    void handlePackage(PackageIn& in) override
    {
        constexpr int claimed = 2;
        const int state = in.readByte();
        // With 0 from the server, model, icon and event get 1. With 2 the model and icon are left
        // alone, and just the event goes out, with 3.
        if (state != claimed) {
            game().firstChargeState = state + 1;
            showIcon(ActivityIconType::FIRST_CHARGE, {.param = state + 1, .glow = true});
        }
        bus::firstCharge().emit(FirstChargeModuleEvent::STATE_UPDATE, record({{"type", state + 1}}));
    }
};

} // namespace

void readLadder(int code, PackageIn& in)
{
    const LadderRule rule = ruleOf(code);
    auto& ladder = rule.ladder;
    if (const int isOpen = in.readByte(); isOpen != 1) {
        // The reply is read no further in this case, and the former total and steps stay in the
        // model.
        ladder.isOpen = isOpen; // without an event: the views keep what they show
        return;
    }
    const int total = in.readInt();
    Steps steps;
    for (int position = 0, count = in.readShort(); position < count; ++position)
        steps.push_back(rule.readStep(in, position));
    // The bonus type follows the steps in the message, so it can't be read before the loop has
    // ended.
    if (rule.bonusType) *rule.bonusType = in.readByte();

    // The reading is done by now. If a read above throws, the ladder still has its former total,
    // steps and next index.
    ladder.isOpen = 1;
    ladder.accCount = total;
    // Steps are replaced by index, so one that the message leaves out keeps its former state.
    for (const auto& [index, step] : steps) ladder.awardDic[index] = step;
    if (rule.nextIndex) ladder.nextIndex = rule.nextIndex(steps, ladder.nextIndex);
    // getAll() has to see the new steps, so this comes after they are stored. An icon of 0 means
    // that the ladder has none to hide.
    if (rule.icon != 0 && ladder.getAll()) hideIcon(rule.icon);
    rule.channel.emit(rule.event);
}

void EverydayChargeInfoHandler::handlePackage(PackageIn& in)
{
    auto& offer = *game().everydayChargeInfo;
    offer.state = in.readByte();
    offer.curValue = in.readInt();
    offer.dropId = toInt32(in.readNumber());
    offer.maxValue = in.readInt();
    // The icon is hidden just for the taken state, but the event below goes out for every state.
    if (offer.state == EverydayChargeInfo::taken) hideIcon(ActivityIconType::EVERYDAY_CHARGE);
    bus::operate().emit(OperateModuleEvent::UPDATE_EVERYDAY_CHARGE);
}

void AccConsumeInfoHandler::handlePackage(PackageIn& in)
{
    // The value isn't used, but it must be read so that the next read starts at the amount.
    in.readShort(); // the kind that was asked for
    bus::accConsume().emit(AccConsumeModuleEvent::UPDATE_ACC_CONSUME, in.readInt());
}

void ChargeFeedBackInfoSocketHandler::handlePackage(PackageIn& in)
{
    const auto packs = listOf(readList(in, readPack));
    // The icon is shown for an empty list too, then without glow. Icon and event get the same
    // list.
    showIcon(ActivityIconType::CHARGE_FEEDBACK_ZENFO, {.data = packs, .glow = packs->size() > 0});
    bus::season().emit(SeasonActivityModuleEvent::CHARGE_FEEDBACK_INFO_UPDATE, packs);
}

void addChargeHandlers(Registrar& add)
{
    // Each reply needs its handler added here to be read. FirstChargeInfoHandler is local to this
    // file, so it can't be added from elsewhere.
    add.handler<AccChargeInfoHandler>();
    add.handler<AccChargeMergeInfoHandler>();
    add.handler<ConsumeGiftInfoHandler>();
    add.handler<EverydayAccInfoHandler>();
    add.handler<EverydayGiftInfoHandler>();
    add.handler<EverydayChargeInfoHandler>();
    add.handler<FirstChargeInfoHandler>();
    add.handler<AccConsumeInfoHandler>();
    add.handler<ChargeFeedBackInfoSocketHandler>();
}
