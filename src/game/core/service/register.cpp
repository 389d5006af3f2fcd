/*
 * Hands two input services, the log, the parser of the settings table and the set-up of the faces
 * to the registrar, each with the name or the moment that it is registered for.
 */
#include "game/core/service/register.h"

#include "game/core/common/Registrar.h"
#include "game/core/service/FaceManager.h"
#include "game/core/service/LoggerManager.h"
#include "game/core/service/input/KeyboardManager.h"
#include "game/core/service/input/MyFocusManager.h"
#include "game/core/service/settings.h"

void registerServices(Registrar& add)
{
    add.type<KeyboardManager>("qorv.keyboard.KeyboardManager");
    add.type<LoggerManager>("qorv.log.LoggerManager");
    add.type<MyFocusManager>("qorv.focus.MyFocusManager");
    add.table("SettingPayTemplateList.txt", 3, SettingTemplateList::parseData);
    add.at(Moment::init, FaceManager::setup);
}
