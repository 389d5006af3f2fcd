/*
 * Turns the server's replies about the operator's events, their gifts and the dice into model data
 * and module events. The reply with the running events rebuilds both id lists in the model,
 * updates the periods and the two icons, and only then announces the change. The other replies
 * aren't stored: their content goes straight to the listeners with the event. `addOperateHandlers`
 * registers the handlers, which is how they come to receive their packets.
 */
#include "game/features/reward/events/OperateMessages.h"

#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/clock/GameTime.h"
#include "game/core/common/Registrar.h"
#include "game/core/net/readList.h"
#include "game/core/net/writeList.h"
#include "game/features/activity/ActivityIconData.h"
#include "game/features/activity/ActivityIconType.h"
#include "game/features/reward/events/OperateInfo.h"
#include "game/features/reward/events/OperationTables.h"
#include "runtime/base/numbers.h"

namespace {

struct RunningEvent {
    int id = 0;
    bool repeats = false;
    OperateInfo::Window window;
};

RunningEvent readEvent(PackageIn& in)
{
    RunningEvent event;
    event.id = in.readInt();
    event.repeats = in.readByte() == 1;
    event.window.start = static_cast<double>(in.readNumber());
    event.window.end = static_cast<double>(in.readNumber());
    return event;
}

// Needs a row in both tables: one that marks the awards as following a merge, and one that
// describes the event itself. If either is missing, the event is treated as an ordinary one.
bool followsMerge(int id)
{
    const auto* awards = OperationInfoList::getTemplate(id);
    return awards && awards->isMerge && OperationActivityList::getTemplate(id);
}

// Cuts the given seconds off both sides: 1000 to 2000 with 10 seconds becomes 1010 to 1990. A
// period shorter than twice the seconds ends up with its end before its start.
OperateInfo::Window narrowed(const OperateInfo::Window& window, int seconds)
{
    return {.start = window.start + seconds, .end = window.end - seconds};
}

// Shows the icon anew only when there are more events than before. It then counts down to the latest end.
void updateIcon(int icon, size_t events, size_t before, double latestEnd)
{
    // With no events the second condition can't hold, so the icon stays hidden. Going from 2
    // events to 3 shows it with a new countdown, while going from 3 to 2 leaves it as it is, with
    // the countdown it had.
    if (events == 0) hideIcon(icon);
    if (events > before) showIcon(icon, {.seconds = toInt32(latestEnd - GameTime::currServerTime()), .glow = true});
}

} // namespace

void OperateActListHandler::handlePackage(PackageIn& in)
{
    const auto events = readList(in, readEvent);

    auto& model = *game().operateInfo;
    // Only the ids start afresh. The periods stay, and those of events in this reply are
    // overwritten below.
    model.actList.clear();
    model.mergeList.clear();
    double latestEnd = 0;
    double latestMergeEnd = 0;
    for (const auto& [id, repeats, window] : events) {
        if (followsMerge(id)) {
            model.mergeList.push_back(id);
            // A repeating merge event gets two entries, cut by 10 seconds here and by 5 below. The
            // icon's countdown uses the full end instead.
            if (repeats) model.timeDic[id] = narrowed(window, 10);
            model.mergeTimeDic[id] = narrowed(window, 5);
            latestMergeEnd = std::max(latestMergeEnd, window.end);
        } else {
            model.actList.push_back(id);
            if (repeats) model.timeDic[id] = window;
            latestEnd = std::max(latestEnd, window.end);
        }
    }
    // Must run before the lengths below are stored, since it compares the new numbers with those
    // of the previous reply. The lengths start at 0, so the first reply with events shows the
    // icon.
    updateIcon(ActivityIconType::YUNYING, model.actList.size(), length_, latestEnd);
    updateIcon(ActivityIconType::MERGE_SERVER, model.mergeList.size(), mergeLength_, latestMergeEnd);
    length_ = model.actList.size();
    mergeLength_ = model.mergeList.size();
    bus::operate().emit(OperateModuleEvent::ACT_UPDATE);
}

void OperateGiftStateHandler::send(const std::vector<int>& ids)
{
    if (!ids.empty()) sendPacket(code, std::span(ids));
}

void OperateGiftStateHandler::handlePackage(PackageIn& in)
{
    const auto states = list();
    for (int left = in.readShort(); left > 0; --left) {
        const int id = in.readInt();
        const int state = in.readByte();
        states->items.emplace_back(list({id, state}));
    }
    bus::operate().emit(OperateModuleEvent::GIFT_STATE_UPDATE, states);
}

void LuckyDiceGetcurHandler::handlePackage(PackageIn& in)
{
    bus::season().emit(SeasonActivityModuleEvent::LUCKY_DICE_GET_CUR, in.readInt());
}

void LuckyDiceFetchHandler::handlePackage(PackageIn& in)
{
    const auto won = list();
    for (int left = in.readShort(); left > 0; --left) {
        const int id = in.readInt();
        const int count = in.readInt();
        won->items.emplace_back(record({{"id", id}, {"count", count}}));
    }
    // Only the prizes are read from this reply, so the current luck is requested separately. Its
    // answer arrives later, as an event of its own.
    LuckyDiceGetcurHandler::send();
    bus::season().emit(SeasonActivityModuleEvent::LUCKY_DICE_FETCH, won);
}

void addOperateHandlers(Registrar& add)
{
    add.handler<OperateActListHandler>();
    add.handler<OperateGiftStateHandler>();
    add.handler<LuckyDiceGetcurHandler>();
    add.handler<LuckyDiceFetchHandler>();
}
