/*
 * Registers the keyboard, log and focus managers under their class names, and the settings table
 * with its parser. The setup of the small text animations waits for the init moment.
 */
#include "game/service/register.h"

#include "game/common/Registrar.h"
#include "game/service/FaceManager.h"
#include "game/service/KeyboardManager.h"
#include "game/service/LoggerManager.h"
#include "game/service/MyFocusManager.h"
#include "game/service/settings.h"

void registerServices(Registrar& add)
{
    add.type<KeyboardManager>("qorv.keyboard.KeyboardManager");
    add.type<LoggerManager>("qorv.log.LoggerManager");
    add.type<MyFocusManager>("qorv.focus.MyFocusManager");
    add.table("SettingPayTemplateList.txt", 3, SettingTemplateList::parseData);
    add.at(Moment::init, FaceManager::setup);
}
