#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

// A feature module: a package of its own, with the class that it begins with.
struct ModuleInfo {
    int moduleId;
    std::string_view mainClass;
    std::string_view art; // names of art packages, with blanks between
    std::string_view title;
    std::string_view titleKey = {}; // in place of the title

    // As the waiting panel shows it.
    std::string name() const;
    // The package is named like the main class, without its folders.
    std::string_view packageName() const { return mainClass.substr(mainClass.rfind('.') + 1); }
};

namespace ModuleList {

std::span<const ModuleInfo> list();
// None for a system without a module of its own.
const ModuleInfo* getInfo(int moduleId);
// The art of a module, or of a system that others show.
std::string_view artOf(int moduleId);

} // namespace ModuleList

// Modules that can't be used for now.
namespace ModuleLock {

// Only these. Ids without a module are left out.
void setLock(const std::vector<int>& moduleIds);
// All but these.
void setExceptLock(const std::vector<int>& moduleIds);
void release();
bool isLocked(int moduleId);

} // namespace ModuleLock
