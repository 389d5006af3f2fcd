/*
 * Orders and pages the guilds that a player can apply to, and keeps the player's own applications,
 * which decide that order. A changed application re-sorts the list before the event goes out, so a
 * listener that reads a page then gets the new order.
 */
#include "game/features/guild/membership/ClubListInfo.h"

#include "game/core/app/GlobalData.h"
#include "game/core/common/rows.h"
#include "game/features/guild/ClubEvents.h"
#include "runtime/base/lists.h"

void ClubListInfo::sortListItems()
{
    const auto appliedTo = [&own = *game().selfClubRequestInfo](const ClubListItemInfo& guild) {
        // An applied guild gives true, which desc() puts in front; rank and then level decide
        // among the rest.
        return own.hasClubRequest(guild.clubID);
    };
    sortBy(listItemsInfo, desc(appliedTo), asc(&ClubListItemInfo::rank), asc(&ClubListItemInfo::clubLevel));
}

ClubListInfo::Items ClubListInfo::getPageInfo(int page, int pageSize) const
{
    const int64_t size = std::ssize(listItemsInfo);
    // Without guilds there would be 0 pages, and clamp() must not get an upper bound below its
    // lower one.
    if (size == 0 || pageSize <= 0) return {};
    // Rounds up: 21 guilds at 10 a page make 3 pages, so page 5 gives the third and page 0 the
    // first.
    const int64_t pages = (size + pageSize - 1) / pageSize;
    return pageOf(listItemsInfo, pageSize, std::clamp<int64_t>(page, 1, pages) - 1);
}

ClubListItemInfo* ClubListInfo::findFirst(const std::function<bool(const ClubListItemInfo&)>& visit) const
{
    return firstWith(listItemsInfo, visit, true);
}

ClubListItemInfo* ClubListInfo::getClubListItemInfo(int64_t clubID) const
{
    return firstWith(listItemsInfo, &ClubListItemInfo::clubID, clubID);
}

bool SelfClubRequestInfo::hasClubRequest(int64_t clubID) const
{
    return requests && requests->contains(clubID) && requests->at(clubID);
}

int SelfClubRequestInfo::getRequestNum() const
{
    if (!requests) return 0;
    // Withdrawn applications stay in the map as false, so its size would count too many.
    return static_cast<int>(std::ranges::count_if(*requests, [](const auto& entry) { return entry.second; }));
}

void SelfClubRequestInfo::updateSelfRequest(int64_t clubID, bool isRequest, bool isDispatch)
{
    if (clubID <= 0 || !requests) return;
    (*requests)[clubID] = isRequest;
    game().clubListInfo->sortListItems();
    if (isDispatch) emit(ClubDataEvent(ClubDataEvent::SELF_APPLY_DATA_CHANGED, CHANGED_REQUEST, clubID));
}

void SelfClubRequestInfo::cleanRequest()
{
    requests.emplace();
    game().clubListInfo->sortListItems();
    emit(ClubDataEvent(ClubDataEvent::SELF_APPLY_DATA_CHANGED, CLEAR_REQUEST));
}
