/*
 * Finds who a role sheet belongs to and copies the owner's data at that moment, so a later
 * level-up doesn't show in a result already returned.
 */
#include "game/features/player/SheetOwner.h"

#include "game/core/app/GlobalData.h"
#include "game/features/partner/PartnerInfo.h"
#include "game/features/player/SelfPlayerInfo.h"

std::optional<SheetOwner> sheetOwner(int64_t ownerId)
{
    const auto& player = selfPlayer();
    // −1 is replaced by the real user id in the result.
    if (ownerId == -1 || ownerId == player.userId)
        return SheetOwner{
            .id = player.userId, .career = player.career, .sex = player.getSex(), .level = player.level()};
    const auto* partner = game().partnerList->getPartnerById(ownerId);
    if (!partner) return std::nullopt;
    return SheetOwner{.id = ownerId, .career = partner->getCareer(), .sex = partner->getSex(), .level = partner->level};
}
