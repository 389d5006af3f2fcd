#pragma once

#include "game/core/loader/loadedFiles.h"
#include "runtime/base/Class.h"

#include <functional>

// The pictures of a package and their places. Each entry has 8 bytes: x, y, width and height. The name of picture i is
// a prefix and the number i. The pictures are taken out a few at a time, so that no frame takes too long.
class PictureTable {
public:
    using Find = std::function<Ref<Class>(const std::string& name)>;

    PictureTable() = default;
    // Throws BadData when the table is incomplete or a picture is missing. An entry without a size has no picture.
    PictureTable(ByteReader& table, const std::string& prefix, int count, const Find& find);

    std::vector<DataFileInfo::Picture> take(size_t most);
    bool empty() const { return next_ == entries_.size(); }

private:
    struct Entry {
        Ref<Class> picture;
        Rect area;
    };

    std::vector<Entry> entries_;
    size_t next_ = 0;
};
