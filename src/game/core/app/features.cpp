#include "game/core/app/GlobalData.h"
#include "game/core/app/PromptTemplateList.h"
#include "game/core/app/SystemDateInfo.h"
#include "game/core/art/register.h"
#include "game/core/clock/register.h"
#include "game/core/common/Registrar.h"
#include "game/core/loader/preload/register.h"
#include "game/core/loader/register.h"
#include "game/core/module/libraries.h"
#include "game/core/module/register.h"
#include "game/core/net/register.h"
#include "game/core/service/register.h"
#include "game/features/vip/register.h"
#include "game/widgets/skin/register.h"
#include "game/world/scene/register.h"

#include <filesystem>

namespace {

void registerApp(Registrar& add)
{
    add.table("PromptTemplateList.txt", 2, PromptTemplateList::setup);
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
    loadModuleLibraries(std::filesystem::read_symlink("/proc/self/exe").parent_path() / "modules", registrar);
    return registrar;
}

} // namespace

Registrar& features()
{
    static Registrar registrar = openDoors();
    return registrar;
}
