/*
 * Collects what the features register into a single Registrar, which is filled on the first call
 * of features() and shared from then on. The built-in doors come first and the module libraries
 * last, so library steps are added behind the built-in ones.
 */
#include "game/app/GlobalData.h"
#include "game/app/PromptTemplateList.h"
#include "game/app/SystemDateInfo.h"
#include "game/art/register.h"
#include "game/clock/register.h"
#include "game/common/Registrar.h"
#include "game/loader/preload/register.h"
#include "game/loader/register.h"
#include "game/module/libraries.h"
#include "game/module/register.h"
#include "game/net/register.h"
#include "game/scene/register.h"
#include "game/service/register.h"
#include "game/skin/register.h"
#include "game/vip/register.h"

#include <filesystem>

namespace {

void registerApp(Registrar& add)
{
    add.table("PromptTemplateList.txt", 2, PromptTemplateList::setup);
    // The date model is created when the init moment runs, not while the doors are being opened.
    add.at(Moment::init, [] { game().systemDate = create<SystemDateInfo>(); });
}

// The doors of all features; their start steps run in this order.
Registrar openDoors()
{
    Registrar registrar;
    registerApp(registrar);
    registerClock(registrar);
    registerModules(registrar);
    registerLoader(registrar);
    registerPreload(registrar);
    registerArt(registrar);
    registerNet(registrar);
    registerScene(registrar);
    registerServices(registrar);
    registerSkin(registrar);
    registerVip(registrar);
    // The folder is found beside the executable, not in the working directory: a program at
    // /opt/game/client loads from /opt/game/modules.
    loadModuleLibraries(std::filesystem::read_symlink("/proc/self/exe").parent_path() / "modules", registrar);
    return registrar;
}

} // namespace

Registrar& features()
{
    // If opening a door throws, the static stays uninitialized and the next call starts again with
    // a new Registrar.
    static Registrar registrar = openDoors();
    return registrar;
}
