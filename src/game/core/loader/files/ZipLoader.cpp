#include "game/core/loader/files/ZipLoader.h"

#include "runtime/host/worker.h"

namespace {

struct Checked {
    std::optional<Zip> zip;
    std::string error; // why there is none
};

// Reads the entries one after the other, because the archive's directory may leave some out. The directory is needed
// when only it tells the sizes of the entries, or when something else stands between them.
Zip allEntries(const Bytes& file)
{
    Zip listed;
    try {
        listed = Zip(file);
    } catch (const BadData&) { // the directory is damaged or missing
    }
    try {
        Zip found = Zip::lenient(file);
        if (!found.entries().empty() && found.entries().size() >= listed.entries().size()) return found;
    } catch (const BadData&) {
        if (listed.entries().empty()) throw;
    }
    if (listed.entries().empty()) throw BadData("unsupported or unknow format");
    for (const auto& entry : listed) entry.bytes();
    return listed;
}

} // namespace

void ZipLoader::read(const Bytes& file)
{
    const auto checked = std::make_shared<Checked>();
    const auto check = [checked, file] {
        try {
            checked->zip = allEntries(file);
        } catch (const std::exception& error) {
            checked->error = error.what();
        }
    };
    worker::run(check, [checked, loader = Weak<ZipLoader>(this)] {
        const auto self = loader.lock();
        if (!self || !self->isStart()) return;
        if (!checked->zip) return self->refuse(checked->error);
        self->zip_ = create<ZipArchive>(std::move(*checked->zip));
        self->accept();
    });
}

void ZipLoader::dispose()
{
    zip_ = nullptr;
    BytesLoader::dispose();
}
