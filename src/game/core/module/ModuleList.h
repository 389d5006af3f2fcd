#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

// A feature module: its package and the class with which it begins.
struct ModuleInfo {
    int moduleId;
    std::string_view mainClass;
    std::string_view art; // names of art packages, with blanks between
    std::string_view title;
    std::string_view titleKey = {}; // language key, used in place of the title

    // The module's title, as the waiting panel shows it.
    std::string name() const;
    // The package is named like the main class, without its folders.
    std::string_view packageName() const { return mainClass.substr(mainClass.rfind('.') + 1); }
};

namespace ModuleList {

std::span<const ModuleInfo> list();
// Returns nullptr for a system without a module of its own.
const ModuleInfo* getInfo(int moduleId);
// Returns the names of the art packages for a module, or for a system that other modules show.
std::string_view artOf(int moduleId);

} // namespace ModuleList

// Modules that can't be used for now.
namespace ModuleLock {

// Locks these modules and no others. Ids without a module are ignored.
void setLock(const std::vector<int>& moduleIds);
void setExceptLock(const std::vector<int>& moduleIds);
void release();
bool isLocked(int moduleId);

} // namespace ModuleLock
