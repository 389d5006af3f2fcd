/*
 * Takes the server's messages about the mystery place and writes them to MysteryPlaceModel, whose
 * setters tell the views. A battle's start and its result both bring the floor, and the result
 * also queues a panel. The rewards on that panel come from the local tables.
 */
#include "game/features/tower/MysteryPlaceMessages.h"

#include "game/core/app/GlobalData.h"
#include "game/core/common/Registrar.h"
#include "game/features/loot/DropTemplateList.h"
#include "game/features/result/resultPanels.h"
#include "game/features/tower/MysteryPlaceModel.h"
#include "game/features/tower/MysteryPlaceTemplate.h"

namespace {

// Returns the floor's certain drops, with today's buffs. The server doesn't send the rewards.
RewardList rewardsOf(int floor)
{
    const auto* row = MysteryPlaceTemplate::getInfoByFloor(floor);
    // A floor without a row, or a row without a drop template, gives an empty list, so the panel
    // still appears.
    if (!row || !row->itemTemplate) return {};
    RewardList rewards;
    for (const auto& drop : row->itemTemplate->certainDropList)
        if (drop.info()) rewards.push_back({.templateID = drop.itemID, .num = drop.num()});
    return rewards;
}

// The result panel is held back until the battle has been shown.
struct MysteryPlaceBattleResultHandler : Handler<ProtocolType::MYSTERY_PLACE_BATTLE_RESULT> {
    void handlePackage(PackageIn& in) override
    {
        const int result = in.readByte();
        const int floor = in.readInt();
        auto& place = *game().mysteryPlaceModel;
        // Level and result are stored before the battle is marked as over, so both are already
        // current when setInBattle emits its event.
        place.setCurrentLevel(floor);
        place.setBattleResult(result);
        place.setInBattle(false);
        const bool won = result == EnumMysteryTower::BATTLE_RESULT_WIN;
        queueResult(create<PveBattleResultPanel>(), won ? rewardsOf(floor) : RewardList());
    }
};

} // namespace

void MysteryPlaceInfoHandler::handlePackage(PackageIn& in)
{
    auto& place = *game().mysteryPlaceModel;
    place.setCurrentLevel(in.readInt());
    // This is a plain field without an event, and it is set only after the level has been written.
    place.infoInit = true;
}

void MysteryPlaceStartBattleHandler::handlePackage(PackageIn& in)
{
    const int floor = in.readInt();
    auto& place = *game().mysteryPlaceModel;
    place.setInBattle(true);
    place.setCurrentLevel(floor);
}

void addMysteryPlaceHandlers(Registrar& add)
{
    add.handler<MysteryPlaceBattleResultHandler>();
    add.handler<MysteryPlaceInfoHandler>();
    add.handler<MysteryPlaceStartBattleHandler>();
}
