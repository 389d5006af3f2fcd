/*
 * Picks the car's model by the parade's type and gives the same standing action for every layer
 * and scene. A type outside the table, negative ones included, is caught before the lookup and
 * gets model 0.
 */
#include "game/features/marriage/MarryParadeCarInfo.h"

#include "game/core/common/types/CategoryType.h"
#include "game/world/figure/actionSets.h"

MarryParadeCarInfo::MarryParadeCarInfo(int type)
{
    using namespace CategoryType;
    static constexpr int models[]{0, MARRY_PARADE_CAR_SMALL, MARRY_PARADE_CAR_MIDDLE, MARRY_PARADE_CAR_BIG};
    style_ = {type >= 0 && type < std::ssize(models) ? models[type] : 0};
}

Ref<CharacterActionInfo> MarryParadeCarInfo::getDefaultAction(std::string_view, int) const
{
    return SceneMarryWeddingActions::stand();
}
