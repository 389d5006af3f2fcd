/*
 * Keeps matching, phase and room consistent, and emits an event only when a value really changes.
 * It also adds up the bets and builds the server label of a player.
 */
#include "game/features/arena/GodInfo.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/module/IModuleManager.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/SetModuleUtils.h"
#include "game/core/service/LanguageManager.h"
#include "game/features/arena/GodPlayerInfo.h"
#include "runtime/base/lists.h"

GodInfo::GodInfo() = default;
GodInfo::~GodInfo() = default;

void GodInfo::setPhrase(int phase)
{
    // Passing the current flag again tests it against the new phase: going from PHRASE_PRE to
    // PHRASE_GAP while matching sets it to false and emits MATCH_STATUS_UPDATE.
    if (changed(phrase_, phase)) setIsStart(isStart_);
}

void GodInfo::setIsStart(bool matching)
{
    using namespace GodPhraseType;
    const bool possible = phrase_ == PHRASE_PRE || phrase_ == PHRASE_FINAL;
    if (changed(isStart_, matching && possible)) emit(GodInfoEvent::MATCH_STATUS_UPDATE);
}

void GodInfo::setIsInRoom(bool inRoom)
{
    constexpr int roomView = 3;

    if (!changed(isInRoom_, inRoom)) return;
    // The condition reads the room flag anew instead of capturing it, so it turns false once the
    // player has left.
    if (inRoom && !api().moduleManager->getModule(ModuleType::GOD))
        SetModuleUtils::addGod(record({{"id", roomView}}), [] { return game().godInfo->isInRoom(); });
    else
        emit(GodInfoEvent::ROOM_INFO_UPDATE);
}

MyProphet* GodInfo::getMyProphet(int slot)
{
    switch (slot) {
    case ProphetType::TOP1:
        return &myProphet1;
    case ProphetType::TOP2:
        return &myProphet2;
    case ProphetType::TOP3:
        return &myProphet3;
    default:
        return nullptr;
    }
}

int64_t GodInfo::prophetCost() const
{
    // Widening the first operand makes the sum 64-bit: three bets of 1,000,000,000 would overflow
    // an int.
    return int64_t{myProphet1.prophetCost} + myProphet2.prophetCost + myProphet3.prophetCost;
}

std::string GodPlayerInfo::platServerStr() const
{
    const std::string ofOperator = game().godInfo->isSinglePlatform ? "" : platformCode + '-';
    return '[' + ofOperator + std::to_string(serverId()) + LanguageManager::getWord("qorv.common.serverShort") + ']';
}
