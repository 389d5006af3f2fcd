#include "game/core/module/ModuleOpenUtil.h"

#include "game/core/common/later.h"

void ModuleOpenUtil::open(int, const Value&)
{
    later("ModuleOpenUtil::open");
}

bool ModuleOpenUtil::judgeClubActivityCanEnter()
{
    return later("ModuleOpenUtil::judgeClubActivityCanEnter");
}
