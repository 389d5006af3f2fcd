/*
 * Reads whole files and replaces them through POSIX calls, turning errno into Error. replaceFile()
 * writes a temporary file beside the target and renames it over the target, so a reader finds the
 * old content or the new.
 */
#include "runtime/storage/files.h"

#include <cerrno>
#include <cstdlib>
#include <cstring>
#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

namespace rt {

namespace {

// Takes the reason from errno, so no other call that may set it can come between the failure and
// this one.
[[noreturn]] void fail(const std::filesystem::path& path)
{
    throw Error(path.string() + ": " + std::strerror(errno));
}

// Owns the descriptor. When the constructor throws for a negative one, the destructor doesn't run,
// so -1 is never closed.
struct File {
    File(int descriptor, const std::filesystem::path& path) : descriptor(descriptor)
    {
        if (descriptor < 0) fail(path);
    }
    ~File() { close(descriptor); }
    File(const File&) = delete;
    File& operator=(const File&) = delete;

    int descriptor;
};

void writeAll(int descriptor, std::span<const uint8_t> content, const std::filesystem::path& path)
{
    while (!content.empty()) {
        const ssize_t written = write(descriptor, content.data(), content.size());
        if (written < 0 && errno == EINTR) continue;
        if (written < 0) fail(path);
        content = content.subspan(static_cast<size_t>(written));
    }
}

} // namespace

Bytes readFile(const std::filesystem::path& path)
{
    const File file(open(path.c_str(), O_RDONLY | O_CLOEXEC), path);
    struct stat status;
    if (fstat(file.descriptor, &status) != 0) fail(path);

    std::vector<uint8_t> content(static_cast<size_t>(status.st_size));
    size_t filled = 0;
    while (filled < content.size()) {
        const ssize_t got = read(file.descriptor, content.data() + filled, content.size() - filled);
        if (got < 0 && errno == EINTR) continue;
        if (got < 0) fail(path);
        // The file has become shorter since fstat(); the resize below cuts off the unfilled zeros.
        if (got == 0) break;
        filled += static_cast<size_t>(got);
    }
    content.resize(filled);
    return Bytes(std::move(content));
}

void replaceFile(const std::filesystem::path& path, std::span<const uint8_t> content, bool lasting)
{
    std::error_code error;
    std::filesystem::create_directories(path.parent_path(), error);
    if (error) throw Error(path.parent_path().string() + ": " + error.message());

    // In the target's own folder, because rename() can't move a file to another file system.
    std::string fresh = path.string() + ".XXXXXX";
    {
        const File file(mkostemp(fresh.data(), O_CLOEXEC), path);
        try {
            writeAll(file.descriptor, content, path);
            // Before the renaming: after a power cut there is the old file or the new one, never an empty one.
            if (lasting && fsync(file.descriptor) != 0) fail(path);
        } catch (...) {
            unlink(fresh.c_str());
            throw;
        }
    }
    if (std::rename(fresh.c_str(), path.c_str()) != 0) {
        // unlink() may overwrite errno, and fail() is to report why the renaming failed.
        const int reason = errno;
        unlink(fresh.c_str());
        errno = reason;
        fail(path);
    }
}

} // namespace rt
