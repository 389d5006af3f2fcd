#pragma once

#include "game/core/bus/DataEvent.h"
#include "runtime/package/Zip.h"

struct ZipEvent {
    static constexpr std::string_view ZIP_CONTENT_LOADED = "zip_content_loaded"; // with a display object
};

// A downloaded archive, or one that is made here.
class ZipArchive : public Model, public Zip {
public:
    explicit ZipArchive(Zip files = {}) : Zip(std::move(files)) {}

    // Announces the picture, or the main clip of the art package, once it is loaded. Nothing happens without the file.
    void getBitmapByName(std::string_view name);
};
