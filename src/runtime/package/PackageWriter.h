#pragma once

#include "runtime/base/Value.h"
#include "runtime/display/Pixels.h"
#include "runtime/package/Zip.h"

namespace rt {

// Makes art packages; docs/art-packages.md tells what may stand in them.
class PackageWriter {
public:
    void picture(std::string_view name, const Pixels& picture);
    // Adds a PNG or JPEG file.
    void picture(std::string_view name, const Bytes& file);
    void sound(std::string_view name, const Bytes& mp3);
    void font(std::string_view name, const Bytes& face);
    // Bytes may stand anywhere in the record.
    void data(std::string_view name, const Ref<Record>& data);
    void clip(std::string_view name, const Ref<Record>& clip);
    // Names the clip that stands for the package as a whole.
    void main(std::string_view clip);

    // Returns the package and begins a new one.
    Bytes take();

private:
    Record& section(std::string_view name);
    // Adds a file and returns its name.
    std::string file(std::string_view ending, std::span<const uint8_t> content);
    Value withFiles(const Value& value);

    ZipWriter zip_;
    Ref<Record> contents_ = record();
    int files_ = 0;
};

} // namespace rt
