#pragma once

#include "runtime/base/Bytes.h"

#include <map>
#include <string>
#include <vector>

namespace rt {

// A ZIP archive in memory. Walks through its entries in the order in which they lie in the archive.
class Zip {
public:
    class Entry {
    public:
        std::string name;
        size_t size = 0;

        // Unpacked and checked. Throws BadData for damaged ones.
        Bytes bytes() const;

    private:
        friend class Zip;

        Bytes packed_;
        uint32_t crc_ = 0;
        uint16_t method_ = 0;
        bool encrypted_ = false;
    };

    static constexpr size_t mostUnpacked = size_t{256} << 20;

    // Names that don't say that they are UTF-8 are read in the given character set. Throws BadData for cut and damaged
    // archives, and for those that say they unpack to more than 256 MiB.
    explicit Zip(const Bytes& archive, std::string_view nameCharset = {});
    // Reads the entries from the first byte on, up to the first thing that is none, and unpacks them at once. Minds
    // neither the directory nor checksums, sizes and flags. Throws BadData when one is cut or can't be unpacked.
    static Zip lenient(const Bytes& archive);

    const std::vector<Entry>& entries() const { return entries_; }
    auto begin() const { return entries_.begin(); }
    auto end() const { return entries_.end(); }
    // The last of equal names; none when there is none.
    const Entry* find(std::string_view name) const;

private:
    Zip() = default;
    void readDirectory(const Bytes& archive, std::string_view nameCharset);

    std::vector<Entry> entries_;
    std::map<std::string, size_t, std::less<>> byName_;
};

class ZipWriter {
public:
    // Deflated where that makes it smaller.
    void add(std::string_view name, std::span<const uint8_t> content);
    // Ends the archive and begins a new one.
    Bytes take();

private:
    ByteWriter archive_{Endian::little};
    ByteWriter directory_{Endian::little};
    uint16_t count_ = 0;
};

} // namespace rt
