/*
 * Writes small generated pictures as PNG and JPEG, reads them back and compares them channel by
 * channel, with a tolerance for rounding and lossy packing. The refusal tests start from valid
 * bytes, cut them or overwrite fields at fixed offsets, and expect BadData. Two tests also measure
 * processor time and peak memory, because a reader could come to the right result and still cost
 * far too much.
 */
#include "runtime/base/Error.h"
#include "runtime/package/pictures.h"
#include "runtime/storage/files.h"

#include <ctime>
#include <gtest/gtest.h>
#include <sys/resource.h>

using namespace rt;

namespace {

Pixels gradient(int width, int height, bool transparent)
{
    Pixels picture(width, height);
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            // Alpha grows from 0 at the left and stays below 255: with a width of 37, the last
            // column has 36 * 255 / 37 = 248.
            const uint32_t alpha = transparent ? static_cast<uint32_t>(x * 255 / width) : 255;
            picture.row(y)[x] = premultiplied(alpha << 24 | static_cast<uint32_t>(y * 255 / height) << 16 | 0x2040);
        }
    }
    return picture;
}

void expectNear(const Pixels& actual, const Pixels& expected, int tolerance)
{
    // A failed ASSERT leaves only this function, not the test, but it keeps the loops below from
    // reading rows that one of the pictures lacks.
    ASSERT_EQ(actual.width(), expected.width());
    ASSERT_EQ(actual.height(), expected.height());
    int worst = 0;
    for (int y = 0; y < actual.height(); ++y)
        for (int x = 0; x < actual.width(); ++x)
            for (int shift = 0; shift < 32; shift += 8)
                worst = std::max(worst, std::abs(static_cast<int>(actual.row(y)[x] >> shift & 0xFF)
                                                 - static_cast<int>(expected.row(y)[x] >> shift & 0xFF)));
    EXPECT_LE(worst, tolerance);
}

// Holds two pictures: the first has the columns red, red, blue and clear, the second is blue.
Bytes gif()
{
    return readFile("tests/data/pictures.gif");
}

} // namespace

TEST(Pictures, ReadWhatWasWritten)
{
    const Pixels clear = gradient(37, 21, true);
    const auto png = pictures::read(pictures::writePng(clear));
    // PNG stores colours that aren't multiplied by alpha, so the way there and back can round a
    // channel by one.
    expectNear(*png, clear, 1);
    EXPECT_FALSE(png->opaque);

    const Pixels solid = gradient(37, 21, false);
    const auto jpeg = pictures::read(pictures::writeJpeg(solid, 95));
    expectNear(*jpeg, solid, 6);
    EXPECT_TRUE(jpeg->opaque);

    const auto first = pictures::read(gif());
    ASSERT_EQ(first->height(), 3);
    EXPECT_EQ(std::vector(first->row(2), first->row(2) + 4), (std::vector{0xFFFF0000, 0xFFFF0000, 0xFF0000FF, 0U}));
}

TEST(Pictures, RefuseCutAndForeignFiles)
{
    const Pixels picture = gradient(64, 64, true);
    for (const Bytes& file : {pictures::writePng(picture), pictures::writeJpeg(picture)})
        for (const size_t length : {size_t{0}, size_t{2}, size_t{12}, file.size() / 2, file.size() * 9 / 10})
            EXPECT_THROW(pictures::read(file.slice(0, length)), BadData) << length << " of " << file.size();
    for (const Bytes& file : {gif().slice(0, 6), gif().slice(0, 33), Bytes(std::string_view("BM"))})
        EXPECT_THROW(pictures::read(file), BadData) << file.size();
}

TEST(Pictures, AreReadWithoutUnpackingTheirTexts)
{
    const Pixels picture = gradient(8, 8, true);
    const Bytes png = pictures::writePng(picture);
    // The signature has 8 bytes and the header chunk 25: length 4, type 4, data 13 and checksum 4.
    // The header has to stay the first chunk.
    const size_t afterHeader = 8 + 25;
    ByteWriter chunk; // a text of eight million blanks
    chunk.raw("zTXt");
    chunk.raw(std::string_view("Comment\0\0", 9));
    chunk.raw(deflate(Bytes(std::string(8'000'000 - 9, ' '))));
    ByteWriter file;
    file.raw(png.slice(0, afterHeader));
    for (int i = 0; i < 100; ++i) {
        // A chunk's length leaves out the four bytes of its type, while its checksum covers them.
        file.i32(static_cast<int64_t>(chunk.size()) - 4);
        file.raw(chunk.view());
        file.i32(checksum(chunk.view()));
    }
    file.raw(png.slice(afterHeader));

    const auto begin = std::clock();
    expectNear(*pictures::read(file.take()), picture, 1);
    // Unpacked, the hundred texts would come to 800 million bytes. clock() counts processor time,
    // so a busy machine hardly matters.
    EXPECT_LT(static_cast<double>(std::clock() - begin) / CLOCKS_PER_SEC, 0.2);
}

TEST(Pictures, TakeNoMemoryForWhatADamagedFileClaims)
{
    std::string png(pictures::writePng(gradient(8, 8, true)).view());
    // The length claims 0x3FFFFFFF bytes, about a gigabyte. The explicit 12 keeps the zero bytes
    // in the view.
    png.insert(8 + 25, std::string_view("\x3F\xFF\xFF\xFFsPLT\0\0\0\0", 12));
    // The peak never falls, so the difference tells how far reading pushed it beyond what the
    // process had reached before.
    const auto peak = [] {
        rusage usage;
        getrusage(RUSAGE_SELF, &usage);
        return usage.ru_maxrss; // in kilobytes
    };
    const auto before = peak();
    EXPECT_THROW(pictures::read(Bytes(png)), BadData);
    EXPECT_LT(peak() - before, 100'000);
}

TEST(Pictures, RefuseHugeOnesBeforeMakingThem)
{
    const Pixels picture = gradient(64, 64, true);
    std::string png(pictures::writePng(picture).view());
    // Width and height follow the chunk's type. Both become 0x3000 = 12288, which makes 151
    // million pixels.
    png.replace(png.find("IHDR") + 4, 8, std::string_view("\0\0\x30\0\0\0\x30\0", 8));
    std::string jpeg(pictures::writeJpeg(picture).view());
    // Marker, segment length and precision take five bytes, then come height and width, here
    // 0x4001 = 16385 each.
    jpeg.replace(jpeg.find("\xFF\xC0") + 5, 4, "\x40\1\x40\1");
    EXPECT_THROW(pictures::read(Bytes(png)), BadData);
    EXPECT_THROW(pictures::read(Bytes(jpeg)), BadData);
    // The limits lie just below the pixel counts: 64 * 64 = 4096 for this picture, 4 * 3 = 12 for
    // the GIF.
    EXPECT_THROW(pictures::read(pictures::writePng(picture), 4000), BadData);
    EXPECT_THROW(pictures::read(gif(), 11), BadData);
}
