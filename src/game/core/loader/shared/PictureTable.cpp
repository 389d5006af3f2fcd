/*
 * Reads a table of rectangles, pairs each with the class of its picture, and makes the bitmaps
 * later in portions. The constructor does the checking and makes no bitmap; take() goes on where
 * the last call stopped.
 */
#include "game/core/loader/shared/PictureTable.h"

PictureTable::PictureTable(ByteReader& table, const std::string& prefix, int count, const Find& find)
{
    // An entry is four 16-bit numbers, so 8 bytes. With 20 bytes left there is room for 2 entries,
    // and a count of 3 throws before any is read.
    if (table.available() / 8 < static_cast<size_t>(count)) throw BadData("a cut table of pictures");
    for (int i = 0; i < count; ++i) {
        Rect area;
        area.x = table.i16();
        area.y = table.i16();
        area.width = table.u16();
        area.height = table.u16();
        const std::string name = prefix + std::to_string(i);
        // An empty rectangle stands for no picture. It still uses up its number and its place, so
        // later names and positions don't shift.
        auto picture = area.empty() ? nullptr : find(name);
        if (!area.empty() && (!picture || picture->kind() != Class::Kind::picture)) throw BadData("no picture " + name);
        entries_.push_back({std::move(picture), area});
    }
}

std::vector<DataFileInfo::Picture> PictureTable::take(size_t most)
{
    std::vector<DataFileInfo::Picture> pictures;
    for (; pictures.size() < most && !empty(); ++next_) {
        const auto& [picture, area] = entries_[next_];
        pictures.push_back({picture ? Ref<Bitmap>(cast<Bitmap>(picture->make())) : nullptr, area});
    }
    return pictures;
}
