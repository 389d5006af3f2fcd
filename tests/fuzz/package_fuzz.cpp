#include "runtime/base/Error.h"
#include "runtime/display/DisplayObject.h"
#include "runtime/host/loop.h"
#include "runtime/package/Package.h"
#include "runtime/package/Zip.h"
#include "runtime/package/pictures.h"

using namespace rt;

namespace {

void use(const Package& package)
{
    for (const auto& [name, type] : package.classes()) {
        const auto made = type->make();
        if (auto* object = cast<DisplayObject>(made)) {
            for (int i = 0; i < 3; ++i) loop::frame();
            object->setWidth(70);
            object->setHeight(object->height() / 2);
        }
    }
}

// Puts a list of contents into an archive. The fuzzer changes only the list, since changes to a packed archive would
// rarely reach it.
Bytes packed(const Bytes& contents)
{
    static const Bytes picture = pictures::writePng(Pixels(3, 3));
    ZipWriter zip;
    zip.add("package.json", contents);
    zip.add("p.png", picture);
    return zip.take();
}

} // namespace

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size)
{
    const Bytes input(std::vector<uint8_t>(data, data + size));
    try {
        if (pictures::isPng(input) || pictures::isJpeg(input) || pictures::isGif(input))
            pictures::read(input, 1'000'000);
        else
            use(*Package::read(input.view().starts_with("{") ? packed(input) : input));
    } catch (const BadData&) {
    }
    return 0;
}
