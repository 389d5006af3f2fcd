#pragma once

#include "runtime/base/Bytes.h"
#include "runtime/base/Date.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace rt {

// A ZIP archive in memory. Walks through its entries in the order in which they lie in the archive.
class Zip {
public:
    enum Method : uint16_t { STORED = 0, DEFLATED = 8 };

    class Entry {
    public:
        explicit Entry(std::string name = {}, Bytes content = {});

        std::string name;
        size_t size = 0; // unpacked
        uint32_t crc32 = 0;
        uint16_t version = 20; // of the format, times 10, that a reader has to know
        uint16_t flag = 0;
        uint16_t compressionMethod = STORED;
        uint32_t dostime = 0x210000; // 1 January 1980
        Bytes extra;

        size_t compressedSize() const { return packed_.size(); }
        bool encrypted() const;
        // Local time, in steps of two seconds.
        Date date() const;
        void setDate(Date date);

        // Unpacked and checked. Throws BadData for damaged ones.
        Bytes bytes() const;
        // For traces.
        std::string toString() const;

    private:
        friend class Zip;

        Bytes packed_;
    };

    static constexpr size_t mostUnpacked = size_t{256} << 20;

    // Empty.
    Zip() = default;
    // Names that don't say that they are UTF-8 are read in the given character set. Throws BadData for cut and damaged
    // archives, and for those that say they unpack to more than 256 MiB.
    explicit Zip(const Bytes& archive, std::string_view nameCharset = {});
    // Reads the entries from the first byte on, up to the first thing that is none. Minds neither the directory nor
    // what an entry says of its checksum and size. Throws BadData when one is cut or can't be unpacked.
    static Zip lenient(const Bytes& archive);

    const std::vector<Entry>& entries() const { return entries_; }
    auto begin() const { return entries_.begin(); }
    auto end() const { return entries_.end(); }
    // The last of equal names; none when there is none.
    const Entry* find(std::string_view name) const;

    // At that place, or behind the others.
    void addFile(Entry file, int index = -1);
    // Content that is zlib data is unpacked first. Throws Error for a name that is taken.
    void addFileFromBytes(const std::string& name, const Bytes& content, int index = -1);
    void addFileFromString(const std::string& name, std::string_view content, int index = -1)
    {
        addFileFromBytes(name, Bytes(content), index);
    }
    std::optional<Entry> removeFileByName(std::string_view name);
    std::optional<Entry> removeFileAt(int index);
    // The archive as a file; nothing for an empty one. Throws BadData for a damaged entry.
    Bytes output(Method method = DEFLATED) const;
    // For traces.
    std::string toString() const;

private:
    void readDirectory(const Bytes& archive, std::string_view nameCharset);
    void noteNames();

    std::vector<Entry> entries_;
    std::map<std::string, size_t, std::less<>> byName_;
};

class ZipWriter {
public:
    // Deflated where that makes it smaller.
    void add(std::string_view name, std::span<const uint8_t> content);
    void add(const Zip::Entry& file, Zip::Method method);
    // Ends the archive and begins a new one.
    Bytes take();

private:
    void write(const Zip::Entry& head, std::span<const uint8_t> content, Zip::Method method);

    ByteWriter archive_{Endian::little};
    ByteWriter directory_{Endian::little};
    uint16_t count_ = 0;
};

} // namespace rt
