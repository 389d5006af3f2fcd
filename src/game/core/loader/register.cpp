/*
 * Ties the names of the loader and preloading services to their classes, and the preload table's
 * file to the function that takes its data.
 */
#include "game/core/loader/register.h"

#include "game/core/common/Registrar.h"
#include "game/core/loader/LoaderManager.h"
#include "game/core/loader/preload/PreLoaderManager.h"

void registerLoader(Registrar& add)
{
    add.type<LoaderManager>("qorv.loader.LoaderManager");
    add.type<PreLoaderManager>("qorv.loader.preLoader.PreLoaderManager");
    add.table("PreloaderTemplateList.txt", 0, PreLoaderTemplateList::setData);
}
