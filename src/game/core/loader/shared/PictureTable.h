#pragma once

#include "game/core/loader/loadedFiles.h"
#include "runtime/base/Class.h"

#include <functional>

// The pictures of a package with their places: 8 bytes each for x, y, width and height. Picture i is named by a prefix
// and i. They are taken a few at a time, so that no frame stands still.
class PictureTable {
public:
    using Find = std::function<Ref<Class>(const std::string& name)>;

    PictureTable() = default;
    // Throws BadData when the table is cut or a picture is missing. What has no size has no picture.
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
