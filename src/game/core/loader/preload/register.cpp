/*
 * Ties the preloading service's name to its class, and the table file to the function that takes
 * its data.
 */
#include "game/core/loader/preload/register.h"

#include "game/core/common/Registrar.h"
#include "game/core/loader/preload/PreLoaderManager.h"

void registerPreload(Registrar& add)
{
    add.type<PreLoaderManager>("qorv.loader.preLoader.PreLoaderManager");
    add.table("PreloaderTemplateList.txt", 0, PreLoaderTemplateList::setData);
}
