#pragma once

#include "game/core/common/Registrar.h"

#include <filesystem>

// The one function that a module library exports and the program calls: it adds the library's classes. The number in
// its name is the version of the headers in src/. Raise it when one of them changes, and libraries that were built
// before are left out.
extern "C" void registerModule1(Registrar& add);
inline constexpr auto moduleDoor = "registerModule1";

// Loads every module library of the folder, sorted by name. They stay loaded until the program ends. A library that
// fails is left out.
void loadModuleLibraries(const std::filesystem::path& folder, Registrar& add);
