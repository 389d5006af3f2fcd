#include "runtime/package/Zip.h"

#include "runtime/base/text.h"

#include <algorithm>

namespace rt {

namespace {

constexpr uint32_t localMark = 0x04034B50;
constexpr uint32_t directoryMark = 0x02014B50;
constexpr uint32_t endMark = 0x06054B50;
constexpr size_t endSize = 22;

constexpr uint16_t encryptedFlag = 1;
constexpr uint16_t utf8Flag = 0x800;
constexpr uint16_t stored = 0;
constexpr uint16_t deflated = 8;

// The end record is the last thing in the archive, but for a comment of up to 65,535 bytes.
size_t findEnd(const Bytes& archive)
{
    constexpr std::string_view mark("PK\5\6", 4);
    const size_t at =
        archive.size() < endSize ? std::string_view::npos : archive.view().rfind(mark, archive.size() - endSize);
    if (at == std::string_view::npos || archive.size() - at > endSize + 0xFFFF)
        throw BadData("not a ZIP archive, or cut");
    return at;
}

} // namespace

Zip::Zip(const Bytes& archive, std::string_view nameCharset)
{
    try {
        readDirectory(archive, nameCharset);
    } catch (const EndOfData&) {
        throw BadData("cut or damaged ZIP archive");
    }
    for (size_t i = 0; i < entries_.size(); ++i) byName_[entries_[i].name] = i;
}

void Zip::readDirectory(const Bytes& archive, std::string_view nameCharset)
{
    ByteReader in(archive, Endian::little);
    in.setPosition(findEnd(archive) + 10);
    const size_t count = in.u16();
    in.skip(4);
    in.setPosition(in.u32());
    in.need(static_cast<int64_t>(count), 46);

    std::vector<std::pair<uint32_t, Entry>> found; // with their places in the archive
    size_t unpacked = 0;
    for (size_t i = 0; i < count; ++i) {
        if (in.u32() != directoryMark) throw BadData("damaged ZIP archive");
        Entry entry;
        in.skip(4);
        const uint16_t flags = in.u16();
        entry.encrypted_ = flags & encryptedFlag;
        entry.method_ = in.u16();
        in.skip(4);
        entry.crc_ = in.u32();
        const size_t packedSize = in.u32();
        entry.size = in.u32();
        const size_t nameLength = in.u16();
        const size_t restLength = in.u16() + size_t{in.u16()};
        in.skip(8);
        const uint32_t place = in.u32();
        entry.name = decode(in.bytes(nameLength), flags & utf8Flag ? std::string_view() : nameCharset);
        in.skip(restLength);

        unpacked += entry.size;
        if (unpacked > mostUnpacked) throw BadData("a ZIP archive that unpacks to more than 256 MiB");

        ByteReader local(archive, Endian::little);
        local.setPosition(place);
        if (local.u32() != localMark) throw BadData("damaged ZIP archive");
        local.skip(22);
        const size_t headLength = local.u16() + size_t{local.u16()};
        local.skip(headLength);
        entry.packed_ = local.bytes(packedSize);
        found.emplace_back(place, std::move(entry));
    }

    std::stable_sort(found.begin(), found.end(), [](const auto& a, const auto& b) { return a.first < b.first; });
    for (auto& [place, entry] : found) entries_.push_back(std::move(entry));
}

Zip Zip::lenient(const Bytes& archive)
try {
    Zip zip;
    size_t room = mostUnpacked;
    for (ByteReader in(archive, Endian::little); in.u32() == localMark;) {
        Entry entry;
        in.skip(4);
        const uint16_t method = in.u16();
        in.skip(8);
        const size_t packedSize = in.u32();
        in.skip(4);
        const size_t nameLength = in.u16();
        const size_t extraLength = in.u16();
        entry.name = decode(in.bytes(nameLength));
        in.skip(extraLength);

        // Kept as a stored entry that is in order.
        entry.packed_ = in.bytes(packedSize);
        if (packedSize > 0 && method != stored) {
            if (method != deflated) throw BadData("invalid compression method");
            entry.packed_ = inflate(entry.packed_, Packing::raw, room);
            room -= entry.packed_.size();
        }
        entry.size = entry.packed_.size();
        entry.crc_ = checksum(entry.packed_);
        zip.byName_[entry.name] = zip.entries_.size();
        zip.entries_.push_back(std::move(entry));
    }
    return zip;
} catch (const EndOfData&) {
    throw BadData("cut ZIP archive");
}

const Zip::Entry* Zip::find(std::string_view name) const
{
    const auto it = byName_.find(name);
    return it == byName_.end() ? nullptr : &entries_[it->second];
}

Bytes Zip::Entry::bytes() const
{
    const auto fail = [&](const char* what) { throw BadData("\"" + name + "\" in a ZIP archive is " + what); };
    if (encrypted_) fail("encrypted");
    if (method_ != stored && method_ != deflated) fail("packed in an unknown way");
    const Bytes plain = method_ == stored ? packed_ : inflate(packed_, Packing::raw, size);
    if (plain.size() != size || checksum(plain) != crc_) fail("damaged");
    return plain;
}

void ZipWriter::add(std::string_view name, std::span<const uint8_t> content)
{
    const Bytes packed = deflate(content, Packing::raw);
    const bool smaller = packed.size() < content.size();
    const std::span<const uint8_t> data = smaller ? packed : content;
    if (name.size() > 0xFFFF || content.size() > Zip::mostUnpacked || count_ == 0xFFFF)
        throw Error("too much for a ZIP archive");

    const auto place = static_cast<int64_t>(archive_.size());
    // The part that both headers share.
    const auto describe = [&](ByteWriter& out) {
        constexpr int64_t firstDay = 0x21; // 1 January 1980
        out.i16(20);
        out.i16(utf8Flag);
        out.i16(smaller ? deflated : stored);
        out.i16(0);
        out.i16(firstDay);
        out.i32(checksum(content));
        out.i32(static_cast<int64_t>(data.size()));
        out.i32(static_cast<int64_t>(content.size()));
        out.i16(static_cast<int64_t>(name.size()));
        out.i16(0);
    };
    archive_.i32(localMark);
    describe(archive_);
    archive_.raw(name);
    archive_.raw(data);

    directory_.i32(directoryMark);
    directory_.i16(20);
    describe(directory_);
    directory_.raw(std::vector<uint8_t>(10)); // no comment, first disk, no attributes
    directory_.i32(place);
    directory_.raw(name);
    ++count_;
}

Bytes ZipWriter::take()
{
    const auto directoryPlace = static_cast<int64_t>(archive_.size());
    const auto directorySize = static_cast<int64_t>(directory_.size());
    archive_.raw(directory_.take().view());
    archive_.i32(endMark);
    archive_.i32(0);
    archive_.i16(count_);
    archive_.i16(count_);
    archive_.i32(directorySize);
    archive_.i32(directoryPlace);
    archive_.i16(0);
    count_ = 0;
    return archive_.take();
}

} // namespace rt
