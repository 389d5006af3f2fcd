/*
 * Keeps the list of applicants in order, drops those who have been dealt with and follows renames.
 * Removal by id looks up the names and hands them to the removal by name, which alone emits the
 * event. A rename changes the entry in place and emits nothing here.
 */
#include "game/features/guild/membership/ClubApplyInfo.h"

#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/common/rows.h"
#include "game/features/guild/ClubEvents.h"
#include "game/features/player/FigurePlayerInfo.h"
#include "runtime/base/lists.h"

std::string ClubApplyPlayerInfo::careerName() const
{
    return ::careerName(career);
}

std::string ClubApplyPlayerInfo::levelStr() const
{
    return levelText(level);
}

void ClubApplyInfo::init()
{
    bus::common().on(CommonModuleEvent::ROLE_RENAME, this, &ClubApplyInfo::renamed);
}

void ClubApplyInfo::sortApplyInfo()
{
    sortBy(applyPlayerList, asc(&ClubApplyPlayerInfo::requestTime), desc(&ClubApplyPlayerInfo::level));
}

void ClubApplyInfo::removePlayersInfo(const Texts& names)
{
    // Nothing is emitted without a match, so removing the same applicant twice announces it once.
    if (std::erase_if(applyPlayerList, [&](const auto& player) { return holds(names, player->name); }) == 0) return;
    emit(ClubDataEvent(ClubDataEvent::CLUB_APPLY_DATA_CHANGED, CHANGED_REMOVE, listOf(names)));
}

void ClubApplyInfo::removePlayersInfoEx(const std::vector<int64_t>& ids)
{
    Texts names;
    for (const auto& player : applyPlayerList)
        if (holds(ids, player->userID)) names.push_back(player->name);
    removePlayersInfo(names);
}

void ClubApplyInfo::renamed(const DataEvent& event)
{
    // A rename of somebody who hasn't applied finds no entry and is ignored.
    if (auto* player = firstWith(applyPlayerList, &ClubApplyPlayerInfo::userID, event.data["playerID"].toInt64()))
        player->name = event.data["newName"].text();
}
