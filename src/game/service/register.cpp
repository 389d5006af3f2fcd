#include "game/service/register.h"

#include "game/common/Registrar.h"
#include "game/service/settings.h"

void registerServices(Registrar& add)
{
    add.table("SettingPayTemplateList.txt", 3, SettingTemplateList::parseData);
}
