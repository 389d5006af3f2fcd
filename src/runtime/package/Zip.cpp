/*
 * Reads, changes and writes ZIP archives in memory. Reading follows either the directory at the
 * end or, in lenient(), the entries themselves from the front; both ways keep the packed bytes,
 * which Entry::bytes() unpacks and checks on demand. The index by name holds positions in the list
 * of entries, so noteNames() has to run after the list changes. Writing goes through ZipWriter,
 * which packs the content anew and fills the archive and its directory side by side until take()
 * joins them.
 */
#include "runtime/package/Zip.h"

#include "runtime/base/text.h"

#include <algorithm>
#include <cstdio>

namespace rt {

namespace {

constexpr uint32_t localMark = 0x04034B50;
constexpr uint32_t directoryMark = 0x02014B50;
constexpr uint32_t endMark = 0x06054B50;
constexpr size_t endSize = 22;

constexpr uint16_t encryptedFlag = 1;
constexpr uint16_t sizesFollowFlag = 8;
constexpr uint16_t utf8Flag = 0x800;

// Returns where the end record begins. Only a comment of up to 65,535 bytes may follow that record.
size_t findEnd(const Bytes& archive)
{
    constexpr std::string_view mark("PK\5\6", 4);
    // The search runs backwards from the last place where a whole record of 22 bytes still fits.
    const size_t at =
        archive.size() < endSize ? std::string_view::npos : archive.view().rfind(mark, archive.size() - endSize);
    if (at == std::string_view::npos || archive.size() - at > endSize + 0xFFFF)
        throw BadData("not a ZIP archive, or cut");
    return at;
}

// Tells how many bytes the parts of variable length take. The caller reads those parts itself,
// because in the directory more fields stand between these lengths and the name.
struct Lengths {
    size_t packed;
    size_t name;
    size_t extra;
};

// Reads the fields that stand both before an entry and in the directory.
Lengths readHead(ByteReader& in, Zip::Entry& entry)
{
    entry.version = in.u16();
    entry.flag = in.u16();
    entry.compressionMethod = in.u16();
    entry.dostime = in.u32();
    entry.crc32 = in.u32();
    const size_t packed = in.u32();
    entry.size = in.u32();
    const size_t name = in.u16();
    return {packed, name, in.u16()};
}

} // namespace

Zip::Zip(const Bytes& archive, std::string_view nameCharset)
{
    try {
        readDirectory(archive, nameCharset);
    } catch (const EndOfData&) {
        throw BadData("cut or damaged ZIP archive");
    }
    noteNames();
}

void Zip::readDirectory(const Bytes& archive, std::string_view nameCharset)
{
    ByteReader in(archive, Endian::little);
    // Ten bytes into the end record stands the number of entries. The directory's size follows and
    // is skipped, then comes the place where the directory begins.
    in.setPosition(findEnd(archive) + 10);
    const size_t count = in.u16();
    in.skip(4);
    in.setPosition(in.u32());
    // 46 bytes are the least that an entry of the directory takes: its fixed fields without name,
    // extra field and comment.
    in.need(static_cast<int64_t>(count), 46);

    std::vector<std::pair<uint32_t, Entry>> found; // with their places in the archive
    size_t unpacked = 0;
    for (size_t i = 0; i < count; ++i) {
        if (in.u32() != directoryMark) throw BadData("damaged ZIP archive");
        Entry entry;
        // The maker's version stands only in the directory, so it is passed over before the fields
        // that readHead() knows.
        in.skip(2);
        const Lengths lengths = readHead(in, entry);
        const size_t commentLength = in.u16();
        // These are the disk number and the two fields of attributes.
        in.skip(8);
        const uint32_t place = in.u32();
        entry.name = decode(in.bytes(lengths.name), entry.flag & utf8Flag ? std::string_view() : nameCharset);
        entry.extra = in.bytes(lengths.extra);
        in.skip(commentLength);

        // This adds up what the directory claims, before anything is unpacked. Entry::bytes()
        // later refuses content whose size differs from the claim.
        unpacked += entry.size;
        if (unpacked > mostUnpacked) throw BadData("a ZIP archive that unpacks to more than 256 MiB");

        ByteReader local(archive, Endian::little);
        local.setPosition(place);
        if (local.u32() != localMark) throw BadData("damaged ZIP archive");
        // With the mark, this leads to offset 26, where the lengths of name and extra field stand.
        // They are read again because the local extra field may be longer or shorter than the one
        // in the directory.
        local.skip(22);
        const size_t headLength = local.u16() + size_t{local.u16()};
        local.skip(headLength);
        // The packed length comes from the directory, as the local header may hold 0 there when
        // the sizes follow the data.
        entry.packed_ = local.bytes(lengths.packed);
        found.emplace_back(place, std::move(entry));
    }

    // A directory may list entries in another order than they lie in the archive. Entries that
    // name the same place stay in the directory's order.
    std::stable_sort(found.begin(), found.end(), [](const auto& a, const auto& b) { return a.first < b.first; });
    for (auto& [place, entry] : found) entries_.push_back(std::move(entry));
}

Zip Zip::lenient(const Bytes& archive)
try {
    Zip zip;
    // The room is shared by the packed entries: one that unpacks to 200 MiB leaves 56 MiB for
    // those behind it. Stored entries take none of it, as they are no larger than their part of
    // the archive.
    size_t room = mostUnpacked;
    for (ByteReader in(archive, Endian::little); in.u32() == localMark;) {
        Entry entry;
        const Lengths lengths = readHead(in, entry);
        // With this flag the sizes stand behind the data, so there is no telling where the data
        // ends and the next entry begins.
        if (entry.flag & sizesFollowFlag && lengths.packed == 0) throw BadData("sizes that only the directory tells");
        entry.name = decode(in.bytes(lengths.name));
        entry.extra = in.bytes(lengths.extra);
        entry.packed_ = in.bytes(lengths.packed);

        // An entry without packed data is kept as an empty stored file, which is valid.
        if (entry.packed_.empty()) entry.compressionMethod = STORED;
        Bytes content = entry.packed_;
        if (entry.compressionMethod != STORED) {
            if (entry.compressionMethod != DEFLATED) throw BadData("invalid compression method");
            content = inflate(entry.packed_, Packing::raw, room);
            room -= content.size();
        }
        // Entry::bytes() refuses an entry that has this flag, so it is cleared here.
        entry.flag &= static_cast<uint16_t>(~encryptedFlag);
        // Size and checksum are taken from the content itself, so that the test in Entry::bytes()
        // holds whatever the header said.
        entry.size = content.size();
        entry.crc32 = checksum(content);
        zip.entries_.push_back(std::move(entry));
    }
    zip.noteNames();
    return zip;
} catch (const EndOfData&) {
    throw BadData("cut ZIP archive");
}

void Zip::noteNames()
{
    // Inserting and removing shift the positions behind that place, so the index is built from
    // nothing. Of two entries with one name the later overwrites the earlier.
    byName_.clear();
    for (size_t i = 0; i < entries_.size(); ++i) {
        std::string& name = entries_[i].name;
        // The name changes in the entry itself, so an archive written from it lacks the prefix
        // too. A bare "./" stays, since nothing would be left of it.
        if (name.starts_with("./") && name != "./") name.erase(0, 2); // some programs begin every name with it
        byName_[name] = i;
    }
}

const Zip::Entry* Zip::find(std::string_view name) const
{
    const auto it = byName_.find(name);
    // The pointer leads into the list of entries and holds only until an entry is added or
    // removed.
    return it == byName_.end() ? nullptr : &entries_[it->second];
}

// Unlike addFileFromBytes(), this accepts a name that is taken; find() then gives whichever of the
// entries lies last.
void Zip::addFile(Entry file, int index)
{
    // The default of -1 and other places outside the list lead to the end.
    const bool inside = index >= 0 && index < std::ssize(entries_);
    entries_.insert(inside ? entries_.begin() + index : entries_.end(), std::move(file));
    noteNames();
}

void Zip::addFileFromBytes(const std::string& name, const Bytes& content, int index)
{
    if (find(name)) throw Error("file: " + name + " already exists.");
    // The copy stays as it is when inflate() throws, and so plain content is added unchanged.
    Bytes plain = content;
    try {
        plain = inflate(content);
    } catch (const BadData&) { // the content isn't packed
    }
    Entry file(name, plain);
    file.setDate(Date::now());
    addFile(std::move(file), index);
}

std::optional<Zip::Entry> Zip::removeFileByName(std::string_view name)
{
    const auto it = byName_.find(name);
    return it == byName_.end() ? std::nullopt : removeFileAt(static_cast<int>(it->second));
}

std::optional<Zip::Entry> Zip::removeFileAt(int index)
{
    if (index < 0 || index >= std::ssize(entries_)) return std::nullopt;
    Entry file = std::move(entries_[static_cast<size_t>(index)]);
    entries_.erase(entries_.begin() + index);
    noteNames();
    return file;
}

Bytes Zip::output(Method method) const
{
    // ZipWriter would still write an end record for no entries, so the empty case is answered
    // before it.
    if (entries_.empty()) return {};
    ZipWriter writer;
    for (const auto& file : entries_) writer.add(file, method);
    return writer.take();
}

std::string Zip::toString() const
{
    std::string lines;
    for (const auto& file : entries_) lines += file.toString() + '\n';
    return lines;
}

// --- Entries ---

Zip::Entry::Entry(std::string name, Bytes content)
    : name(std::move(name)), size(content.size()), crc32(checksum(content)), packed_(std::move(content))
{
}

bool Zip::Entry::encrypted() const
{
    return flag & encryptedFlag;
}

// Bits from the lowest: 5 for half the seconds, 6 minutes, 5 hours, 5 days, 4 months, 7 years since 1980.
Date Zip::Entry::date() const
{
    // The shift drops the lower fields and the mask drops the higher ones. For 0x210000, bits(16,
    // 5) and bits(21, 4) both give 1 and the year's bits give 0: 1 January 1980.
    const auto bits = [this](int from, int count) { return static_cast<int>(dostime >> from & ((1U << count) - 1)); };
    return Date::local({.year = 1980 + bits(25, 7),
                        .month = bits(21, 4),
                        .day = bits(16, 5),
                        .hour = bits(11, 5),
                        .minute = bits(5, 6),
                        .second = 2 * bits(0, 5)});
}

void Zip::Entry::setDate(Date date)
{
    const Date::Fields fields = date.local();
    // Seven bits reach from 1980 to 2107. A year outside becomes the nearest of these while month
    // and day stay, so 1975 turns into 1980. Seconds are halved: 59 is kept as 29 and read back as
    // 58.
    const int year = std::clamp(fields.year - 1980, 0, 127);
    dostime = static_cast<uint32_t>(year << 9 | fields.month << 5 | fields.day) << 16
              | static_cast<uint32_t>(fields.hour << 11 | fields.minute << 5 | fields.second / 2);
}

Bytes Zip::Entry::bytes() const
{
    const auto fail = [&](const char* what) { throw BadData("\"" + name + "\" in a ZIP archive is " + what); };
    if (encrypted()) fail("encrypted");
    if (compressionMethod != STORED && compressionMethod != DEFLATED) fail("packed in an unknown way");
    const Bytes plain = compressionMethod == STORED ? packed_ : inflate(packed_, Packing::raw, size);
    // Both tests apply to stored entries as well, which no unpacking has looked at.
    if (plain.size() != size || checksum(plain) != crc32) fail("damaged");
    return plain;
}

std::string Zip::Entry::toString() const
{
    char sum[9];
    std::snprintf(sum, sizeof sum, "%08X", crc32);
    return name + ", " + std::to_string(size) + " bytes, packed " + std::to_string(compressedSize()) + ", CRC-32 " + sum
           + ", " + date().text();
}

// --- Writing ---

void ZipWriter::add(std::string_view name, std::span<const uint8_t> content)
{
    write(Zip::Entry(std::string(name)), content, Zip::DEFLATED);
}

void ZipWriter::add(const Zip::Entry& file, Zip::Method method)
{
    write(file, file.bytes(), method);
}

void ZipWriter::write(const Zip::Entry& head, std::span<const uint8_t> content, Zip::Method method)
{
    const Bytes packed = method == Zip::DEFLATED ? deflate(content, Packing::raw) : Bytes();
    // Without the test of the method, the empty result for STORED would pass as the smaller one
    // and the content would be lost. Packed data of equal length isn't used either.
    const bool smaller = method == Zip::DEFLATED && packed.size() < content.size();
    const std::span<const uint8_t> data = smaller ? packed : content;
    // Lengths and the number of entries have 16 bits in the format. The test comes before the
    // first write, so a refused file leaves archive and directory as they were.
    if (std::max(head.name.size(), head.extra.size()) > 0xFFFF || content.size() > Zip::mostUnpacked
        || count_ == 0xFFFF)
        throw Error("too much for a ZIP archive");

    // The directory has to point at the first byte of the local header, so the place is noted
    // before that is written.
    const auto place = static_cast<int64_t>(archive_.size());
    // The part that both headers share.
    const auto describe = [&](ByteWriter& out) {
        out.i16(head.version);
        // The other flags of the head are dropped: the content is plain here, and its sizes stand
        // in the header.
        out.i16(utf8Flag);
        out.i16(smaller ? Zip::DEFLATED : Zip::STORED);
        out.i32(head.dostime);
        out.i32(checksum(content));
        out.i32(static_cast<int64_t>(data.size()));
        out.i32(static_cast<int64_t>(content.size()));
        out.i16(static_cast<int64_t>(head.name.size()));
        out.i16(static_cast<int64_t>(head.extra.size()));
    };
    archive_.i32(localMark);
    describe(archive_);
    archive_.raw(head.name);
    archive_.raw(head.extra);
    archive_.raw(data);

    directory_.i32(directoryMark);
    // The directory has the maker's version in front of the shared fields; the same number serves
    // for both.
    directory_.i16(head.version);
    describe(directory_);
    directory_.raw(std::vector<uint8_t>(10)); // no comment, first disk, no attributes
    directory_.i32(place);
    directory_.raw(head.name);
    directory_.raw(head.extra);
    ++count_;
}

Bytes ZipWriter::take()
{
    // Both numbers are taken before the directory is appended, as that moves the end of the
    // archive.
    const auto directoryPlace = static_cast<int64_t>(archive_.size());
    const auto directorySize = static_cast<int64_t>(directory_.size());
    archive_.raw(directory_.take().view());
    archive_.i32(endMark);
    // These are two fields of 16 bits: the number of this disk and that of the disk where the
    // directory begins.
    archive_.i32(0);
    // The format wants the entries on this disk and those on all disks, which are the same here.
    archive_.i16(count_);
    archive_.i16(count_);
    archive_.i32(directorySize);
    archive_.i32(directoryPlace);
    archive_.i16(0);
    count_ = 0;
    return archive_.take();
}

} // namespace rt
