#include "game/clock/register.h"
#include "game/common/Registrar.h"
#include "game/module/libraries.h"
#include "game/module/register.h"
#include "game/net/register.h"
#include "game/scene/register.h"
#include "game/service/register.h"
#include "game/vip/register.h"

Registrar& features()
{
    static Registrar registrar = [] {
        Registrar add;
        registerClock(add);
        registerModules(add);
        registerNet(add);
        registerScene(add);
        registerServices(add);
        registerVip(add);
        loadModuleLibraries(std::filesystem::read_symlink("/proc/self/exe").parent_path() / "modules", add);
        return add;
    }();
    return registrar;
}
