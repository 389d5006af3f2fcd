#pragma once

#include "runtime/base/Bytes.h"
#include "runtime/base/Date.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace rt {

// A ZIP archive in memory. Iterating gives its entries in the order in which they lie in the archive.
class Zip {
public:
    enum Method : uint16_t { STORED = 0, DEFLATED = 8 };

    class Entry {
    public:
        explicit Entry(std::string name = {}, Bytes content = {});

        std::string name;
        size_t size = 0; // unpacked
        uint32_t crc32 = 0;
        uint16_t version = 20; // the version of the format that a reader has to know, times 10
        uint16_t flag = 0;
        uint16_t compressionMethod = STORED;
        uint32_t dostime = 0x210000; // 1 January 1980
        Bytes extra;

        size_t compressedSize() const { return packed_.size(); }
        bool encrypted() const;
        // The local time, in steps of two seconds.
        Date date() const;
        void setDate(Date date);

        // Unpacks the content and checks it. Throws BadData when it is damaged.
        Bytes bytes() const;
        // A description for traces.
        std::string toString() const;

    private:
        friend class Zip;

        Bytes packed_;
    };

    static constexpr size_t mostUnpacked = size_t{256} << 20;

    // Makes an empty archive.
    Zip() = default;
    // `nameCharset` is for names that don't say that they are UTF-8. Throws BadData for cut and damaged archives, and
    // for those that say that they unpack to more than 256 MiB.
    explicit Zip(const Bytes& archive, std::string_view nameCharset = {});
    // Reads entry by entry from the first byte on, until something follows that is no entry. Ignores the directory, and
    // what an entry says of its checksum and size. Throws BadData when an entry is cut or can't be unpacked.
    static Zip lenient(const Bytes& archive);

    const std::vector<Entry>& entries() const { return entries_; }
    auto begin() const { return entries_.begin(); }
    auto end() const { return entries_.end(); }
    // The last entry of that name, or nullptr.
    const Entry* find(std::string_view name) const;

    // Adds the file at that place, or behind the others.
    void addFile(Entry file, int index = -1);
    // Content that is packed as zlib data is unpacked first. Throws Error when the name is taken.
    void addFileFromBytes(const std::string& name, const Bytes& content, int index = -1);
    void addFileFromString(const std::string& name, std::string_view content, int index = -1)
    {
        addFileFromBytes(name, Bytes(content), index);
    }
    std::optional<Entry> removeFileByName(std::string_view name);
    std::optional<Entry> removeFileAt(int index);
    // Returns the archive as a file, or nothing when it is empty. Throws BadData when an entry is damaged.
    Bytes output(Method method = DEFLATED) const;
    // A description for traces.
    std::string toString() const;

private:
    void readDirectory(const Bytes& archive, std::string_view nameCharset);
    void noteNames();

    std::vector<Entry> entries_;
    std::map<std::string, size_t, std::less<>> byName_;
};

class ZipWriter {
public:
    // The content is deflated where that makes it smaller.
    void add(std::string_view name, std::span<const uint8_t> content);
    void add(const Zip::Entry& file, Zip::Method method);
    // Returns the archive and begins a new one.
    Bytes take();

private:
    void write(const Zip::Entry& head, std::span<const uint8_t> content, Zip::Method method);

    ByteWriter archive_{Endian::little};
    ByteWriter directory_{Endian::little};
    uint16_t count_ = 0;
};

} // namespace rt
