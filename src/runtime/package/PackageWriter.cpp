/*
 * Gathers files in a ZIP archive and, beside them, a table of contents that notes under each given
 * name what belongs to it. Pictures, sounds and fonts go into the archive as numbered files and
 * into the table by file name; clips go into the table alone. take() writes the table as
 * package.json after the other files, because it is complete only then.
 */
#include "runtime/package/PackageWriter.h"

#include "runtime/base/Json.h"
#include "runtime/package/pictures.h"

namespace rt {

Record& PackageWriter::section(std::string_view name)
{
    if (!contents_->has(name)) contents_->set(name, record());
    return *contents_->get(name).record();
}

std::string PackageWriter::file(std::string_view ending, std::span<const uint8_t> content)
{
    // The running number keeps file names apart whatever the callers' names are: a sound that is
    // added third becomes "3.mp3".
    const std::string name = std::to_string(++files_) + std::string(ending);
    zip_.add(name, content);
    return name;
}

void PackageWriter::picture(std::string_view name, const Pixels& picture)
{
    this->picture(name, pictures::writePng(picture));
}

void PackageWriter::picture(std::string_view name, const Bytes& file)
{
    section("pictures").set(name, this->file(pictures::isPng(file) ? ".png" : ".jpg", file));
}

void PackageWriter::sound(std::string_view name, const Bytes& mp3)
{
    section("sounds").set(name, file(".mp3", mp3));
}

void PackageWriter::font(std::string_view name, const Bytes& face)
{
    section("fonts").set(name, file(".ttf", face));
}

void PackageWriter::data(std::string_view name, const Ref<Record>& data)
{
    section("data").set(name, withFiles(data));
}

void PackageWriter::clip(std::string_view name, const Ref<Record>& clip)
{
    section("clips").set(name, clip);
}

void PackageWriter::main(std::string_view clip)
{
    contents_->set("main", clip);
}

Value PackageWriter::withFiles(const Value& value)
{
    // Bytes have no form in JSON, so they move to a file of their own and a record such as
    // {"bytes": "4.bin"} takes their place. Lists and records are copied on the way down, which
    // leaves the caller's data as it was.
    if (value.kind() == Value::Kind::bytes) return record({{"bytes", file(".bin", value.bytes())}});
    if (const auto list = value.list()) {
        auto copy = create<List>();
        for (const auto& item : *list) copy->items.push_back(withFiles(item));
        return copy;
    }
    if (const auto record = value.record()) {
        auto copy = create<Record>();
        for (const auto& [key, item] : *record) copy->set(key, withFiles(item));
        return copy;
    }
    return value;
}

Bytes PackageWriter::take()
{
    // A fresh record takes the place of the old one, so that the next package begins without these
    // contents.
    const std::string contents = json::write(std::exchange(contents_, record()));
    zip_.add("package.json", Bytes(contents));
    files_ = 0;
    return zip_.take();
}

} // namespace rt
