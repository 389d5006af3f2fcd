/*
 * Turns the names of shipped files into paths below one folder and reads them. read() goes through
 * path(), so both refuse the same names.
 */
#include "runtime/storage/AppFiles.h"

#include "runtime/base/lists.h"
#include "runtime/storage/files.h"

namespace rt {

namespace {

std::filesystem::path& folder()
{
    static std::filesystem::path path = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "files";
    return path;
}

} // namespace

Bytes AppFiles::read(std::string_view name)
{
    return readFile(path(name));
}

std::filesystem::path AppFiles::path(std::string_view name)
{
    // Drops a leading slash, so "/a.txt" means a.txt in the folder. Otherwise the / operator would
    // replace the folder with it.
    const auto inside = std::filesystem::path(name).relative_path();
    if (inside.empty() || name.find('\0') != std::string_view::npos || holds(inside, ".."))
        throw Error("no shipped file can be named \"" + std::string(name) + '"');
    return folder() / inside;
}

void AppFiles::setFolder(std::filesystem::path path)
{
    folder() = std::move(path);
}

} // namespace rt
