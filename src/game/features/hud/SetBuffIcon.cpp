#include "game/features/hud/SetBuffIcon.h"

#include "game/core/common/later.h"

void SetBuffIcon::addIcon(const Ref<BuffItemInfo>&)
{
    later("SetBuffIcon::addIcon");
}

bool SetBuffIcon::hasWorldEXPBuff()
{
    return later("SetBuffIcon::hasWorldEXPBuff");
}
