/*
 * Registers the table of map templates with its parser.
 */
#include "game/scene/register.h"

#include "game/common/Registrar.h"
#include "game/scene/MapTemplateList.h"

void registerScene(Registrar& add)
{
    add.table("MapTemplateList.txt", 1, MapTemplateList::parseData);
}
