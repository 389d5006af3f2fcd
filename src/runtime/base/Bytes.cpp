/*
 * Turns raw memory into shared views, typed reads and typed writes, and packs or checks it with
 * zlib. Multi-byte numbers go through one loop for reading and one for writing, so the endian
 * field of the reader or writer decides the byte order of integers, floats and text lengths alike.
 * A writer collects bytes in its own vector until take() moves them into a Bytes, which a reader
 * can then walk through.
 */
#include "runtime/base/Bytes.h"

#include "runtime/base/text.h"

#include <algorithm>
#include <bit>
#include <cstring>
#include <zlib.h>

namespace rt {

// The vector is moved, not copied. data_ and size_ read store_, which works only while store_
// stays declared before them.
Bytes::Bytes(std::vector<uint8_t> data)
    : store_(std::make_shared<const std::vector<uint8_t>>(std::move(data))), data_(store_->data()),
      size_(store_->size())
{
}

Bytes::Bytes(std::string_view text) : Bytes(std::vector<uint8_t>(text.begin(), text.end())) {}

Bytes Bytes::slice(size_t from, size_t length) const
{
    // The copy holds the same store, so the slice keeps the memory alive on its own. Cutting
    // `from` first keeps size_ - from from wrapping below zero: of 10 bytes, slice(8, 5) gives 2
    // and slice(12) gives none.
    Bytes part(*this);
    from = std::min(from, size_);
    part.data_ += from;
    part.size_ = std::min(length, size_ - from);
    return part;
}

float ByteReader::f32()
{
    return std::bit_cast<float>(u32());
}

double ByteReader::f64()
{
    return std::bit_cast<double>(u64());
}

std::string ByteReader::text()
{
    const size_t begin = position_;
    const size_t length = u16();
    // The length has already been read here, so the position must go back by hand. With a length
    // of 10 and 4 bytes left, the reader stands before the length again.
    if (available() < length) {
        position_ = begin;
        throw EndOfData();
    }
    return text(length);
}

std::string ByteReader::text(size_t length)
{
    return cleanUtf8(bytes(length).view());
}

Bytes ByteReader::bytes(size_t length)
{
    const size_t from = position_;
    skip(length);
    return bytes_.slice(from, length);
}

void ByteReader::skip(size_t length)
{
    if (available() < length) throw EndOfData();
    position_ += length;
}

void ByteReader::need(int64_t count, size_t smallestSize) const
{
    // Dividing instead of multiplying keeps a huge count from overflowing. With 10 bytes left and
    // items of 4, a count of 2 passes and 3 throws; a size of 0 counts as 1.
    if (count < 0 || static_cast<uint64_t>(count) > available() / std::max<size_t>(smallestSize, 1)) throw EndOfData();
}

void ByteReader::setPosition(size_t position)
{
    position_ = std::min(position, bytes_.size());
}

void ByteWriter::number(uint64_t value, size_t width)
{
    // Grows only by what reaches past the end, so a number written further back replaces bytes in
    // place.
    if (data_.size() < position_ + width) data_.resize(position_ + width);
    for (size_t i = 0; i < width; ++i) {
        // The lowest byte comes first in this loop. For 0x1234 in big endian, 0x34 goes to offset
        // 1, then 0x12 to offset 0.
        const size_t at = endian == Endian::big ? width - 1 - i : i;
        data_[position_ + at] = static_cast<uint8_t>(value >> (8 * i));
    }
    position_ += width;
}

void ByteWriter::f32(float value)
{
    i32(std::bit_cast<int32_t>(value));
}

void ByteWriter::f64(double value)
{
    u64(std::bit_cast<uint64_t>(value));
}

void ByteWriter::text(std::string_view value)
{
    // Checked before anything is written, so a refused text leaves the writer unchanged.
    if (value.size() > 0xFFFF) throw Error("a text of more than 65535 bytes can't be written");
    i16(static_cast<int64_t>(value.size()));
    raw(value);
}

void ByteWriter::raw(std::span<const uint8_t> bytes)
{
    if (bytes.empty()) return;
    if (data_.size() < position_ + bytes.size()) data_.resize(position_ + bytes.size());
    std::memcpy(data_.data() + position_, bytes.data(), bytes.size());
    position_ += bytes.size();
}

void ByteWriter::raw(std::string_view text)
{
    raw(std::span(reinterpret_cast<const uint8_t*>(text.data()), text.size()));
}

void ByteWriter::setPosition(size_t position)
{
    // Stopping at the end means that writing can't leave a gap.
    position_ = std::min(position, data_.size());
}

void ByteWriter::clear()
{
    data_.clear();
    position_ = 0;
}

Bytes ByteWriter::take()
{
    position_ = 0;
    return Bytes(std::exchange(data_, {}));
}

namespace {

int windowBits(Packing packing)
{
    // A negative value makes zlib work without the header and the trailing checksum.
    return packing == Packing::raw ? -MAX_WBITS : MAX_WBITS;
}

} // namespace

Bytes inflate(std::span<const uint8_t> packed, Packing packing, size_t ceiling)
{
    z_stream stream{};
    if (inflateInit2(&stream, windowBits(packing)) != Z_OK) throw Error("zlib can't start");
    // Frees zlib's state on every way out, including the throws below.
    const std::unique_ptr<z_stream, int (*)(z_streamp)> end(&stream, inflateEnd);

    stream.next_in = const_cast<Bytef*>(packed.data());
    stream.avail_in = static_cast<uInt>(std::min<size_t>(packed.size(), UINT32_MAX));
    std::vector<uint8_t> plain;
    int result = Z_OK;
    while (result != Z_STREAM_END) {
        const size_t filled = plain.size();
        if (filled > ceiling) throw BadData("compressed data unpacks to more than is allowed");
        // Starts with three times the packed size, at least 256 bytes, and doubles when that is
        // full: 1000 packed bytes get 3000, then 6000.
        plain.resize(std::max<size_t>(filled * 2, std::max<size_t>(packed.size() * 3, 256)));
        stream.next_out = plain.data() + filled;
        stream.avail_out = static_cast<uInt>(plain.size() - filled);
        result = ::inflate(&stream, Z_NO_FLUSH);
        plain.resize(plain.size() - stream.avail_out);
        // Input that ends early lands here too: zlib can make no progress and reports an error
        // instead of Z_OK.
        if (result != Z_OK && result != Z_STREAM_END) throw BadData("damaged or cut compressed data");
    }
    // The last round may have overshot the ceiling after the check in the loop.
    if (plain.size() > ceiling) throw BadData("compressed data unpacks to more than is allowed");
    return Bytes(std::move(plain));
}

Bytes deflate(std::span<const uint8_t> plain, Packing packing, int level)
{
    z_stream stream{};
    if (deflateInit2(&stream, level, Z_DEFLATED, windowBits(packing), 8, Z_DEFAULT_STRATEGY) != Z_OK)
        throw Error("zlib can't start");
    const std::unique_ptr<z_stream, int (*)(z_streamp)> end(&stream, deflateEnd);

    // deflateBound gives the largest size the result can have, so a single call with Z_FINISH is
    // enough.
    std::vector<uint8_t> packed(deflateBound(&stream, static_cast<uLong>(plain.size())));
    stream.next_in = const_cast<Bytef*>(plain.data());
    stream.avail_in = static_cast<uInt>(plain.size());
    stream.next_out = packed.data();
    stream.avail_out = static_cast<uInt>(packed.size());
    if (::deflate(&stream, Z_FINISH) != Z_STREAM_END) throw Error("zlib can't compress");
    packed.resize(stream.total_out);
    return Bytes(std::move(packed));
}

uint32_t checksum(std::span<const uint8_t> bytes)
{
    return static_cast<uint32_t>(crc32_z(0, bytes.data(), bytes.size()));
}

} // namespace rt
