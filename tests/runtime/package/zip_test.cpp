/*
 * Builds archives in memory, reads them back, edits them and damages them byte by byte. The damage
 * goes to fixed offsets of the ZIP headers, found by their signatures, so that one field lies
 * while the rest stays valid. The tests thereby also settle when a lie is noticed: some make
 * opening the archive fail, others come out only when an entry's bytes are unpacked.
 */
#include "runtime/package/Zip.h"

#include <gtest/gtest.h>

using namespace rt;

namespace {

Bytes archive(std::initializer_list<std::pair<std::string_view, std::string_view>> files)
{
    ZipWriter zip;
    for (const auto& [name, content] : files) zip.add(name, Bytes(content));
    return zip.take();
}

// Replaces some bytes of the archive, `offset` bytes behind the first `mark`.
Bytes changed(const Bytes& archive, std::string_view mark, size_t offset, std::string_view bytes)
{
    // As many bytes go as come, so the offsets stored in the archive stay right. The mark has to
    // occur in it.
    std::string data(archive.view());
    data.replace(data.find(mark) + offset, bytes.size(), bytes);
    return Bytes(data);
}

constexpr std::string_view localMark = "PK\3\4";
constexpr std::string_view directoryMark = "PK\1\2";

} // namespace

TEST(Zip, ReadsEntriesInTheirOrder)
{
    const std::string large(100'000, 'x');
    // Two entries share a name to show that both stay in the list while find() gives the later
    // one. A leading "./" is dropped, unless nothing else would remain of the name.
    const Bytes bytes = archive({{"b.txt", "one"}, {"a/中.txt", large}, {"b.txt", "two"}, {"./", ""}, {"./empty", ""}});
    EXPECT_LT(bytes.size(), 2000U);
    const Zip zip(bytes);
    std::vector<std::string> names;
    for (const auto& entry : zip) names.push_back(entry.name);
    EXPECT_EQ(names, (std::vector<std::string>{"b.txt", "a/中.txt", "b.txt", "./", "empty"}));
    EXPECT_EQ(zip.entries()[0].bytes().view(), "one");
    EXPECT_EQ(zip.find("b.txt")->bytes().view(), "two");
    EXPECT_EQ(zip.find("a/中.txt")->bytes().view(), large);
    EXPECT_TRUE(zip.find("empty")->bytes().empty());
    EXPECT_FALSE(zip.find("c"));
    EXPECT_TRUE(Zip(archive({})).entries().empty());
}

TEST(Zip, IsEditedAndWritten)
{
    const std::string large(10'000, 'x');
    Zip zip(archive({{"a", "one"}, {"b", large}}));
    zip.addFileFromString("first", "1", 0);
    // The content is handed over already deflated, and bytes() has to give back "packed".
    zip.addFileFromBytes("中", deflate(Bytes("packed")));
    EXPECT_THROW(zip.addFileFromString("b", "again"), Error);
    EXPECT_EQ(zip.removeFileByName("a")->bytes().view(), "one");
    EXPECT_FALSE(zip.removeFileByName("a"));
    // Three entries are left by now, "first", "b" and "中", so 3 is just past the end and 1 is "b".
    EXPECT_FALSE(zip.removeFileAt(3));
    auto last = *zip.removeFileAt(1);
    last.setDate(Date::local({.year = 2024, .month = 12, .day = 31, .hour = 23, .minute = 59, .second = 59}));
    last.extra = Bytes("extra");
    // A place beyond the end appends, so "b" comes last.
    zip.addFile(last, 99);

    const Bytes stored = zip.output(Zip::STORED);
    const Bytes deflated = zip.output();
    EXPECT_LT(deflated.size() + 9000, stored.size());
    for (const auto& written : {Zip(stored), Zip(deflated), Zip::lenient(deflated)}) {
        std::vector<std::pair<std::string, std::string>> files;
        for (const auto& file : written) files.emplace_back(file.name, file.bytes().view());
        EXPECT_EQ(files, (decltype(files){{"first", "1"}, {"中", "packed"}, {"b", large}}));
        // ZIP keeps times in steps of two seconds, so 59 becomes 58.
        EXPECT_EQ(written.find("b")->date().text(), "2024-12-31 23:59:58");
        EXPECT_EQ(written.find("b")->extra.view(), "extra");
    }
    EXPECT_TRUE(Zip().output().empty());
}

TEST(Zip, ReadsNamesInTheirCharacterSet)
{
    // D6 D0 is 中 in GBK. Offset 8 holds the entry's flags; clearing them removes the one for
    // UTF-8, so the given character set decides.
    const Bytes plain = changed(archive({{"\xD6\xD0.txt", "x"}}), directoryMark, 8, std::string_view("\0\0", 2));
    EXPECT_TRUE(Zip(plain, "GBK").find("中.txt"));
}

TEST(Zip, RefusesWhatIsDamaged)
{
    const Bytes good = archive({{"a", "some text"}});
    for (size_t length = 0; length < good.size(); ++length) EXPECT_THROW(Zip(good.slice(0, length)), BadData);

    const struct {
        const char* what;
        size_t offset;
        std::string_view bytes;
    } lies[] = {
        {"checksum", 16, "abcd"}, {"smaller size", 24, "\1"},    {"larger size", 24, "\xFF"},
        {"encrypted", 8, "\1"},   {"unknown packing", 10, "\7"}, {"stored as deflated", 10, "\10"},
    };
    for (const auto& lie : lies) {
        // Opening has to succeed here, as these lies come out only when the entry is unpacked.
        const Zip zip(changed(good, directoryMark, lie.offset, lie.bytes));
        EXPECT_THROW(zip.find("a")->bytes(), BadData) << lie.what;
    }
    // These fields tell where the packed bytes lie, so they are checked on opening, before any
    // entry is asked for.
    EXPECT_THROW(Zip(changed(good, directoryMark, 42, "\xFF\xFF\xFF\xFF")), BadData) << "place outside";
    EXPECT_THROW(Zip(changed(good, directoryMark, 20, "\xFF\xFF")), BadData) << "packed size";
    EXPECT_THROW(Zip(changed(good, localMark, 0, "XX")), BadData) << "no local header";
}

TEST(Zip, RefusesBombs)
{
    const Bytes good = archive({{"a", std::string(1000, 'x')}, {"b", "x"}});
    // The size is little-endian: 0x10000000, or 256 MiB, for an entry that really has 1000 bytes.
    EXPECT_THROW(Zip(changed(good, directoryMark, 24, std::string_view("\0\0\0\x10", 4))), BadData);

    // This archive claims that its entry is small.
    const Zip liar(changed(good, directoryMark, 24, std::string_view("\1\0", 2)));
    // One byte is claimed but 1000 come out, so unpacking has to stop at the claim.
    EXPECT_THROW(liar.find("a")->bytes(), BadData);
}
