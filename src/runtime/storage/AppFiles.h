#pragma once

#include "runtime/base/Bytes.h"

#include <filesystem>
#include <string_view>

namespace rt {

// The files shipped with the program, in the folder "files" beside it. Names can't leave that folder.
class AppFiles {
public:
    // These throw Error when there is no such file.
    static Bytes read(std::string_view name);
    static std::filesystem::path path(std::string_view name);

    static void setFolder(std::filesystem::path folder);
};

} // namespace rt
