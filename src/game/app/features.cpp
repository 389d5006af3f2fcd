#include "game/common/Registrar.h"
#include "game/module/libraries.h"

#include <filesystem>

void registerClock(Registrar&);
void registerModules(Registrar&);
void registerLoader(Registrar&);
void registerNet(Registrar&);
void registerScene(Registrar&);
void registerServices(Registrar&);

namespace {

// The doors of all features; their start steps run in this order.
Registrar openDoors()
{
    Registrar registrar;
    registerClock(registrar);
    registerModules(registrar);
    registerLoader(registrar);
    registerNet(registrar);
    registerScene(registrar);
    registerServices(registrar);
    loadModuleLibraries(std::filesystem::read_symlink("/proc/self/exe").parent_path() / "modules", registrar);
    return registrar;
}

} // namespace

Registrar& features()
{
    static Registrar registrar = openDoors();
    return registrar;
}
