#include "game/features/hud/SceneCDGlobal.h"

#include "game/core/common/later.h"

void SceneCDGlobal::addCD(const SceneCDinfo&)
{
    later("SceneCDGlobal::addCD");
}

int SceneCDGlobal::getCDTime(int)
{
    return later("SceneCDGlobal::getCDTime");
}

void SceneCDGlobal::setColor(int, uint32_t)
{
    later("SceneCDGlobal::setColor");
}
