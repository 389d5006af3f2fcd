/*
 * Finds the module libraries of a folder and lets each one register its classes through its
 * exported function.
 */
#include "game/core/module/libraries.h"

#include "runtime/host/errors.h"

#include <dlfcn.h>
#include <set>

namespace {

void loadLibrary(const std::filesystem::path& file, Registrar& add)
{
    // RTLD_NOW makes a library with unresolved symbols fail here and not later during play.
    void* library = dlopen(file.c_str(), RTLD_NOW | RTLD_LOCAL);
    if (!library) throw Error(dlerror());
    const auto door = reinterpret_cast<decltype(&registerModule1)>(dlsym(library, moduleDoor));
    if (!door) throw Error(file.string() + " has no " + moduleDoor + ": it was built for another version");
    door(add);
}

} // namespace

void loadModuleLibraries(const std::filesystem::path& folder, Registrar& add)
{
    std::error_code missing;
    std::set<std::filesystem::path> files;
    // With the error code, a folder that can't be opened gives an empty loop instead of an
    // exception.
    for (const auto& entry : std::filesystem::directory_iterator(folder, missing))
        if (entry.path().extension() == ".so") files.insert(entry.path());
    for (const auto& file : files) guarded([&] { loadLibrary(file, add); });
}
