#include "game/world/scene/register.h"

#include "game/core/common/Registrar.h"
#include "game/world/scene/MapTemplateList.h"

void registerScene(Registrar& add)
{
    add.table("MapTemplateList.txt", 1, MapTemplateList::parseData);
}
