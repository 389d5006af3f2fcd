/*
 * Turns a car's quality into the single model number of its style list, and gives the standing
 * action as its default.
 */
#include "game/world/figure/CarInfo.h"

#include "game/core/common/types/CategoryType.h"
#include "game/world/figure/actionSets.h"

CarInfo::CarInfo(int quality)
{
    using namespace CategoryType;
    static constexpr int models[] = {BATTLE_FIELD_CAR,   TRANSPORT_WHITE_CAR,  TRANSPORT_GREEN_CAR,
                                     TRANSPORT_BLUE_CAR, TRANSPORT_PURPLE_CAR, TRANSPORT_ORANGE_CAR,
                                     DREAM_LAKE_CAR};
    // Quality 3 gives TRANSPORT_BLUE_CAR; 7 or -1 gives the model 0.
    style_ = {quality >= 0 && quality < std::ssize(models) ? models[quality] : 0};
}

Ref<CharacterActionInfo> CarInfo::getDefaultAction(std::string_view, int) const
{
    return SceneCarActionInfo::STAND;
}
