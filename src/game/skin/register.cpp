/*
 * Puts off the setup of the widgets to the init moment.
 */
#include "game/skin/register.h"

#include "game/common/Registrar.h"
#include "game/skin/TarneUIManager.h"

void registerSkin(Registrar& add)
{
    add.at(Moment::init, skin::TarneUIManager::setup);
}
