#include "game/features/activity/SetActivityIcon.h"

#include "game/core/common/later.h"

void showIcon(int, const IconOptions&)
{
    later("showIcon");
}

void hideIcon(int)
{
    later("hideIcon");
}
