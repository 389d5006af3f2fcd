/*
 * Turns picture files into premultiplied 32-bit pixels and such pixels back into PNG or JPEG
 * files. read() chooses the reader by the first bytes of the file. Each reader learns the size
 * from the header and lets makePixels() check it before the rows are decoded. Failures in reading
 * end as BadData, but the libraries report them differently: libpng's simplified interface returns
 * a result, while libjpeg calls a function that jumps back into JpegReader.
 */
#include "runtime/package/pictures.h"

#include "runtime/display/Bitmap.h"
#include "runtime/media/Decoder.h"

#include <algorithm>
#include <csetjmp>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <jerror.h>
#include <jpeglib.h>
#include <png.h>

namespace rt::pictures {

namespace {

std::shared_ptr<Pixels> makePixels(uint32_t width, uint32_t height, size_t mostPixels)
{
    // The product is counted as size_t, since 65,536 times 65,536 would wrap to 0 in 32 bits.
    if (!Bitmap::fits(width, height) || size_t{width} * height > mostPixels) throw BadData("a picture is too large");
    return std::make_shared<Pixels>(static_cast<int>(width), static_cast<int>(height));
}

// --- PNG ---

struct Png : png_image {
    // The library wants a zeroed structure with its version set before the first call. The
    // destructor then frees what the library holds on every way out, also when makePixels()
    // throws.
    Png() : png_image{} { version = PNG_IMAGE_VERSION; }
    ~Png() { png_image_free(this); }
    Png(const Png&) = delete;
    Png& operator=(const Png&) = delete;

    [[noreturn]] void fail() const { throw BadData("a PNG can't be read: " + std::string(message)); }
};

// Returns the file without its compressed texts. Nobody reads them, but the library would unpack them, and a few
// kilobytes may take seconds.
Bytes withoutTexts(const Bytes& file)
{
    constexpr size_t frame = 12; // length, type and checksum of a chunk
    ByteReader in(file);
    ByteWriter kept;
    // The signature of eight bytes is no chunk and is copied as it is.
    kept.raw(in.bytes(8));
    while (in.available() >= frame) {
        const size_t begin = in.position();
        const size_t length = in.u32();
        if (file.size() < begin + frame + length) break; // the library would make room for all that the length claims
        const Bytes type = in.bytes(4);
        // The next chunk begins behind the data and the checksum: for a length of 13 that is 25
        // bytes after the beginning of this one.
        in.setPosition(begin + frame + length);
        const bool isText = type.view() == "tEXt" || type.view() == "zTXt" || type.view() == "iTXt";
        // Chunks are kept or left out whole, and as each has its own checksum, the others stay
        // valid.
        if (!isText) kept.raw(file.slice(begin, in.position() - begin));
    }
    return kept.take();
}

PixelsRef readPng(const Bytes& whole, size_t mostPixels)
{
    const Bytes file = withoutTexts(whole);
    Png image;
    if (!png_image_begin_read_from_memory(&image, file.data(), file.size())) image.fail();
    const auto pixels = makePixels(image.width, image.height, mostPixels);
    // This has to be asked before the next line replaces the file's format by the wanted one.
    pixels->opaque = !(image.format & PNG_FORMAT_FLAG_ALPHA);
    // The bytes blue, green, red and alpha form 0xAARRGGBB when a little-endian machine reads them
    // as one number.
    image.format = PNG_FORMAT_BGRA;
    // Without this flag the library takes 16-bit pictures that don't state their gamma for linear
    // ones, and their colours would come out too light.
    image.flags |= PNG_IMAGE_FLAG_16BIT_sRGB;
    // The library counts the stride in components, of which each pixel has four.
    if (!png_image_finish_read(&image, nullptr, pixels->row(0), pixels->stride() * 4, nullptr)) image.fail();

    // PNG files hold colours that aren't multiplied by alpha. Without an alpha channel there is
    // nothing to multiply.
    if (pixels->opaque) return pixels;
    for (int y = 0; y < pixels->height(); ++y)
        for (uint32_t* pixel = pixels->row(y); pixel < pixels->row(y) + pixels->width(); ++pixel)
            *pixel = premultiplied(*pixel);
    return pixels;
}

// --- JPEG ---

// The library reports errors by a function that must not return. It may only jump over plain frames: whoever sets the
// jump has no objects with destructors.
struct JpegErrors : jpeg_error_mgr {
    explicit JpegErrors(jpeg_common_struct& codec) : jpeg_error_mgr{}
    {
        // This fills in the library's default functions, so the two replacements below have to
        // come after it.
        codec.err = jpeg_std_error(this);
        error_exit = [](j_common_ptr codec) {
            auto& errors = static_cast<JpegErrors&>(*codec->err);
            // The text is formed before the jump, while the error's details are at hand; fail()
            // puts it into the exception later.
            errors.format_message(codec, errors.text);
            std::longjmp(errors.out, 1);
        };
        emit_message = [](j_common_ptr codec, int level) {
            // For the library the early end of a file is only a warning, and it fills up what is missing. Here it is an
            // error.
            if (level < 0 && codec->err->msg_code == JWRN_JPEG_EOF) codec->err->error_exit(codec);
        };
    }
    [[noreturn]] void fail() const { throw BadData("a JPEG can't be read: " + std::string(text)); }

    std::jmp_buf out;
    char text[JMSG_LENGTH_MAX] = "";
};

// Keeps what has to outlive a jump in its members. A jump may lead only into a function that is
// still running, so begin() and readRows() each set their own and report failure by their result.
// read(), which owns the pixels, throws after they have returned.
class JpegReader {
public:
    JpegReader() : errors_(reinterpret_cast<jpeg_common_struct&>(codec_)) {}
    ~JpegReader() { jpeg_destroy_decompress(&codec_); }
    JpegReader(const JpegReader&) = delete;
    JpegReader& operator=(const JpegReader&) = delete;

    PixelsRef read(const Bytes& file, size_t mostPixels)
    {
        if (!begin(file.data(), file.size())) errors_.fail();
        const auto pixels = makePixels(codec_.image_width, codec_.image_height, mostPixels);
        pixels->opaque = true;
        if (!readRows(*pixels)) errors_.fail();
        return pixels;
    }

private:
    bool begin(const uint8_t* data, size_t size)
    {
        if (setjmp(errors_.out)) return false;
        jpeg_create_decompress(&codec_);
        jpeg_mem_src(&codec_, data, size);
        jpeg_read_header(&codec_, TRUE);
        return true;
    }

    bool readRows(Pixels& pixels)
    {
        if (setjmp(errors_.out)) return false;
        // The number of passes is limited, as a small file can ask for thousands of them over a large picture.
        progress_.progress_monitor = [](j_common_ptr codec) {
            constexpr int mostScans = 100;
            if (reinterpret_cast<j_decompress_ptr>(codec)->input_scan_number > mostScans)
                ERREXIT(codec, JERR_BAD_PROGRESSION);
        };
        // The monitor is set before the start, because for a file with several scans
        // jpeg_start_decompress() already takes them all in and calls it on the way.
        codec_.progress = &progress_;
        // Reading the header sets a default here, so the choice has to come after it and before
        // the start. In this format libjpeg-turbo fills alpha with 255.
        codec_.out_color_space = JCS_EXT_BGRA;
        jpeg_start_decompress(&codec_);
        while (codec_.output_scanline < codec_.output_height) {
            auto* row = reinterpret_cast<JSAMPROW>(pixels.row(static_cast<int>(codec_.output_scanline)));
            jpeg_read_scanlines(&codec_, &row, 1);
        }
        return true;
    }

    // This has to stand before errors_: zeroing it afterwards would wipe the pointer that the
    // constructor of JpegErrors puts into it. The zeros also let the destructor run when begin()
    // failed early, as jpeg_destroy_decompress() does nothing without a memory manager.
    jpeg_decompress_struct codec_{};
    JpegErrors errors_;
    jpeg_progress_mgr progress_{};
};

// --- GIF ---

PixelsRef readGif(const Bytes& file, size_t mostPixels)
{
    const BadData damaged("a GIF can't be read");
    // The signature takes six bytes, width and height two each.
    if (file.size() < 10) throw damaged;
    // The decoder may make a picture of this size as soon as it opens the file.
    ByteReader in(file.slice(6), Endian::little);
    // The width is read in a statement of its own, since C++ doesn't fix the order in which
    // arguments are evaluated.
    const uint32_t width = in.u16();
    const auto pixels = makePixels(width, in.u16(), mostPixels);
    Decoder decoder(std::make_shared<MediaFile>(file), "gif", AVMEDIA_TYPE_VIDEO, [] { return false; });
    const AVFrame* frame = decoder.next();
    // A second header in the file may name another size.
    if (!frame || frame->width != pixels->width() || frame->height != pixels->height()) throw damaged;
    for (int y = 0; y < pixels->height(); ++y) {
        // A frame's rows may be padded or run upwards, so the distance between them is the
        // decoder's, in bytes and with a sign.
        const auto* row = reinterpret_cast<const uint32_t*>(frame->data[0] + ptrdiff_t{y} * frame->linesize[0]);
        std::transform(row, row + pixels->width(), pixels->row(y), premultiplied);
    }
    return pixels;
}

} // namespace

bool isPng(const Bytes& file)
{
    return file.view().starts_with("\x89PNG\r\n\x1A\n");
}

bool isJpeg(const Bytes& file)
{
    return file.view().starts_with("\xFF\xD8\xFF");
}

bool isGif(const Bytes& file)
{
    return file.view().starts_with("GIF8");
}

PixelsRef read(const Bytes& file, size_t mostPixels)
{
    if (isPng(file)) return readPng(file, mostPixels);
    if (isJpeg(file)) return JpegReader().read(file, mostPixels);
    if (isGif(file)) return readGif(file, mostPixels);
    throw BadData("neither a PNG nor a JPEG nor a GIF");
}

Bytes writePng(const Pixels& picture)
{
    // PNG wants colours that aren't multiplied by alpha. The copy has no gaps between its rows,
    // which is why the stride can be given as 0 below.
    std::vector<uint32_t> plain;
    plain.reserve(static_cast<size_t>(picture.width()) * static_cast<size_t>(picture.height()));
    for (int y = 0; y < picture.height(); ++y)
        for (int x = 0; x < picture.width(); ++x) plain.push_back(straight(picture.row(y)[x]));

    Png image;
    image.width = static_cast<png_uint_32>(picture.width());
    image.height = static_cast<png_uint_32>(picture.height());
    // The format has to be set before PNG_IMAGE_PNG_SIZE_MAX, which reckons with it and with width
    // and height.
    image.format = PNG_FORMAT_BGRA;
    std::vector<uint8_t> file(PNG_IMAGE_PNG_SIZE_MAX(image));
    // Goes in as the room in the buffer and comes back as the number of bytes written, to which
    // the buffer is then cut.
    png_alloc_size_t size = file.size();
    if (!png_image_write_to_memory(&image, file.data(), &size, 0, plain.data(), 0, nullptr))
        throw Error("a PNG can't be written: " + std::string(image.message));
    file.resize(size);
    return Bytes(std::move(file));
}

Bytes writeJpeg(const Pixels& picture, int quality)
{
    if (!Bitmap::fits(picture.width(), picture.height())) throw Error("too large a picture for a JPEG");
    jpeg_compress_struct codec{};
    jpeg_error_mgr errors;
    codec.err = jpeg_std_error(&errors);
    jpeg_create_compress(&codec);
    unsigned char* file = nullptr;
    unsigned long size = 0;
    jpeg_mem_dest(&codec, &file, &size);
    codec.image_width = static_cast<JDIMENSION>(picture.width());
    codec.image_height = static_cast<JDIMENSION>(picture.height());
    codec.input_components = 4;
    // The fourth byte is ignored. As the colours are already multiplied by alpha, what was
    // transparent is 0 and so black.
    codec.in_color_space = JCS_EXT_BGRX;
    // The defaults depend on the colour space of the input, so that comes first. They also set a
    // quality, so the caller's comes after them.
    jpeg_set_defaults(&codec);
    jpeg_set_quality(&codec, quality, TRUE);
    jpeg_start_compress(&codec, TRUE);
    while (codec.next_scanline < codec.image_height) {
        // The library asks for rows that aren't const, but only reads them when it compresses.
        auto* row =
            reinterpret_cast<JSAMPROW>(const_cast<uint32_t*>(picture.row(static_cast<int>(codec.next_scanline))));
        jpeg_write_scanlines(&codec, &row, 1);
    }
    jpeg_finish_compress(&codec);
    jpeg_destroy_compress(&codec);
    // The library got this buffer from malloc(). It is freed after the result has been made, and
    // also when making it throws.
    const std::unique_ptr<unsigned char, void (*)(void*)> held(file, std::free);
    return Bytes(std::string_view(reinterpret_cast<char*>(file), size));
}

} // namespace rt::pictures
