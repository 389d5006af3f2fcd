/*
 * Parses the server's list of weekly events and keeps the last one per game, so that it can be
 * read between replies. handlePackage() builds the new list aside, puts it in place, shows the
 * notice for a claim and emits WEEKLY_UPDATE last, so listeners find the new events.
 */
#include "game/features/activity/weekly/WeeklyMessages.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/notice.h"

namespace {

struct Weekly : Model {
    std::vector<WeeklyEvent> events;
};
PerGame<Weekly> weekly;

// Notices by the result of a claim. A list that was only requested carries a higher result, for which there is no
// notice.
constexpr std::string_view claimNotices[]{
    "Não foi possível entregar a recompensa. Verifique a mochila e tente novamente.",
    "Recompensa entregue! A meta agora está marcada como COLETADO.",
    "Esta recompensa já foi coletada.",
};

WeeklyEvent::Tier readTier(PackageIn& in)
{
    WeeklyEvent::Tier tier;
    tier.threshold = in.readInt();
    tier.state = in.readUnsignedByte();
    for (int count = in.readUnsignedByte(); count > 0; --count) {
        auto& item = tier.items.emplace_back();
        item.id = in.readInt();
        item.amount = in.readInt();
    }
    return tier;
}

WeeklyEvent readEvent(PackageIn& in)
{
    WeeklyEvent event;
    event.id = in.readInt();
    event.enabled = in.readUnsignedByte() == 1;
    event.name = in.readUTF();
    event.description = in.readUTF();
    event.progress = in.readInt();
    for (int count = in.readUnsignedByte(); count > 0; --count) event.tiers.push_back(readTier(in));
    return event;
}

} // namespace

const std::vector<WeeklyEvent>& RankMultiTestHandler::weeklyEvents()
{
    return weekly->events;
}

Model& RankMultiTestHandler::weeklyDispatcher()
{
    return weekly();
}

void RankMultiTestHandler::handlePackage(PackageIn& in)
{
    const int result = in.readUnsignedByte();
    std::vector<WeeklyEvent> events;
    for (int count = in.readUnsignedShort(); count > 0; --count) events.push_back(readEvent(in));
    // Replaces the whole list, so references to single events taken from weeklyEvents() don't
    // outlive a reply.
    weekly->events = std::move(events);
    // The result is the index of the notice: 1 says that the reward was delivered, while 3 is past
    // the end and stays silent.
    if (result < std::ssize(claimNotices)) noticeText(claimNotices[result]);
    weekly->emit(WEEKLY_UPDATE);
}
