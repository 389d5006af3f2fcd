/*
 * Registers the preload manager under its class name, and the preloader table with its parser.
 */
#include "game/loader/preload/register.h"

#include "game/common/Registrar.h"
#include "game/loader/preload/PreLoaderManager.h"

void registerPreload(Registrar& add)
{
    add.type<PreLoaderManager>("qorv.loader.preLoader.PreLoaderManager");
    add.table("PreloaderTemplateList.txt", 0, PreLoaderTemplateList::setData);
}
