#include "game/features/hud/SetBuffIcon.h"

#include "game/core/common/later.h"
#include "game/features/skill/buffs.h"

void SetBuffIcon::addIcon(const Ref<BuffItemInfo>&)
{
    later("SetBuffIcon::addIcon");
}

void SetBuffIcon::removeIcon(const Ref<BuffItemInfo>&)
{
    later("SetBuffIcon::removeIcon");
}

Ref<BuffItemInfo> SetBuffIcon::getBuffById(int)
{
    return later("SetBuffIcon::getBuffById");
}

bool SetBuffIcon::hasWorldEXPBuff()
{
    return later("SetBuffIcon::hasWorldEXPBuff");
}
