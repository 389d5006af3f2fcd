/*
 * Checks a downloaded archive through worker::run() and then accepts or refuses it. The two steps
 * share a Checked object, so the first never touches the loader.
 */
#include "game/core/loader/ZipLoader.h"

#include "runtime/host/worker.h"

namespace {

struct Checked {
    std::optional<Zip> zip;
    std::string error;
};

Checked check(const Bytes& file)
{
    Checked result;
    try {
        result.zip.emplace(file);
        if (result.zip->entries().empty()) result.error = "an empty archive";
        // Reads each entry once, so that a damaged one is found here and not at its first use.
        for (const auto& entry : *result.zip) entry.bytes();
    } catch (const std::exception& error) {
        result.error = error.what();
    }
    return result;
}

} // namespace

void ZipLoader::read(const Bytes& file)
{
    const auto checked = std::make_shared<Checked>();
    worker::run([checked, file] { *checked = check(file); },
                [checked, loader = Weak<ZipLoader>(this)] {
                    const auto self = loader.lock();
                    // The loader may have ended or been disposed of during the check.
                    if (!self || !self->isStart()) return;
                    if (!checked->error.empty()) return self->refuse(checked->error);
                    self->zip_ = std::move(checked->zip);
                    self->accept();
                });
}

void ZipLoader::dispose()
{
    zip_.reset();
    BytesLoader::dispose();
}
