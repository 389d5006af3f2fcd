#include "game/core/loader/files/ZipLoader.h"

#include "runtime/host/errors.h"
#include "runtime/host/worker.h"

namespace {

struct Checked {
    std::optional<Zip> zip; // none when it can't be read at all
    std::string error;      // what is wrong with it
};

Checked check(const Bytes& file)
{
    Checked result;
    try {
        result.zip.emplace(file);
        for (const auto& entry : *result.zip) entry.bytes();
        if (!result.zip->entries().empty()) return result;
        result.error = "an empty directory";
    } catch (const std::exception& error) {
        result.error = error.what();
    }
    result.zip.reset();
    try {
        Zip zip = Zip::lenient(file);
        if (zip.entries().empty()) throw BadData("unsupported or unknow format");
        result.zip = std::move(zip);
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
                    if (!self || !self->isStart()) return;
                    if (!checked->zip) return self->refuse(checked->error);
                    if (!checked->error.empty()) trace("archive taken in spite of: " + checked->error);
                    self->zip_ = std::move(checked->zip);
                    self->accept();
                });
}

void ZipLoader::dispose()
{
    zip_.reset();
    BytesLoader::dispose();
}
