#pragma once

#include "game/core/common/Registrar.h"

#include <filesystem>

// What a module library has, and all that the program calls in it: it adds the library's classes. The number is that of
// the headers in src/; raise it here when one of them changes, and libraries that were built before are left out.
extern "C" void registerModule1(Registrar& add);
inline constexpr auto moduleDoor = "registerModule1";

// Loads every module library in the folder, by name, for as long as the program runs. An error costs that library only.
void loadModuleLibraries(const std::filesystem::path& folder, Registrar& add);
