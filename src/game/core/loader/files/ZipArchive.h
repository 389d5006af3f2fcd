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

    // Loads a picture or an art package of the archive, and then emits ZIP_CONTENT_LOADED with the picture or with the
    // package's main clip. Does nothing when the archive lacks the file.
    void getBitmapByName(std::string_view name);
};
