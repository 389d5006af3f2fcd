#include "game/features/activity/ActivityIconData.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/later.h"

std::vector<Ref<ActivityIconData>>& ActivityIconDataList::rewardList()
{
    static PerGame<std::vector<Ref<ActivityIconData>>> icons;
    return icons();
}

void showIcon(int, const IconOptions&)
{
    later("showIcon");
}

void hideIcon(int)
{
    later("hideIcon");
}
