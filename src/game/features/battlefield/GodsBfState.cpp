/*
 * Keeps players' camps, keyed by id and platform, and tells the scene of changes. The setters
 * store before they emit, so listeners already see the new value.
 */
#include "game/features/battlefield/GodsBfState.h"

#include "game/core/bus/SceneModuleEvent.h"
#include "game/core/bus/bus.h"

void GodsBfState::setSelfGodsStatu(int statu)
{
    selfGodsStatu_ = statu;
    bus::scene().emit(SceneModuleEvent::CHANGE_GODS_SELF_STATU);
}

void GodsBfState::addGodsBfCampInfo(const std::string& platform, int64_t playerId, int campType)
{
    camps_[{playerId, platform}] = campType;
    bus::scene().emit(SceneModuleEvent::CHANGE_GODS_CAMP_INFO, record({{"id", playerId}, {"platForm", platform}}));
}

int GodsBfState::getGodsBfCampType(const std::string& platform, int64_t playerId) const
{
    const auto found = camps_.find({playerId, platform});
    // noCamp differs from the −1 in myCampType, so an unknown player isn't taken for a comrade
    // while the own camp is unset.
    return found == camps_.end() ? noCamp : found->second;
}

void GodsBfState::clearGodsCampInfo()
{
    myCampType = -1;
    camps_.clear();
}
