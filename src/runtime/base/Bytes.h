#pragma once

#include "runtime/base/Error.h"

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace rt {

// Read-only bytes. All copies and slices share the same memory. They may be handed to another thread.
class Bytes {
public:
    Bytes() = default;
    explicit Bytes(std::vector<uint8_t> data);
    explicit Bytes(std::string_view text);

    const uint8_t* data() const { return data_; }
    size_t size() const { return size_; }
    bool empty() const { return size_ == 0; }
    uint8_t operator[](size_t i) const { return data_[i]; }
    const uint8_t* begin() const { return data_; }
    const uint8_t* end() const { return data_ + size_; }
    std::string_view view() const { return {reinterpret_cast<const char*>(data_), size_}; }
    operator std::span<const uint8_t>() const { return {data_, size_}; }

    // A range that reaches past the end is cut to what is there.
    Bytes slice(size_t from, size_t length = SIZE_MAX) const;
    bool operator==(const Bytes& other) const { return view() == other.view(); }

private:
    std::shared_ptr<const std::vector<uint8_t>> store_;
    const uint8_t* data_ = nullptr;
    size_t size_ = 0;
};

enum class Endian { big, little };

// Reads shared bytes at a position of its own. A read past the end throws EndOfData and leaves the position as it was.
class ByteReader {
public:
    ByteReader() = default;
    explicit ByteReader(Bytes bytes, Endian endian = Endian::big) : endian(endian), bytes_(std::move(bytes)) {}

    int8_t i8() { return static_cast<int8_t>(number(1)); }
    uint8_t u8() { return static_cast<uint8_t>(number(1)); }
    int16_t i16() { return static_cast<int16_t>(number(2)); }
    uint16_t u16() { return static_cast<uint16_t>(number(2)); }
    int32_t i32() { return static_cast<int32_t>(number(4)); }
    uint32_t u32() { return static_cast<uint32_t>(number(4)); }
    int64_t i64() { return static_cast<int64_t>(number(8)); }
    uint64_t u64() { return number(8); }
    float f32();
    double f64();
    // True for any byte but 0.
    bool flag() { return u8() != 0; }
    // Reads a byte length of 16 unsigned bits, then that much UTF-8.
    std::string text();
    std::string text(size_t length);
    Bytes bytes(size_t length);
    // Reads all that is left.
    Bytes rest() { return bytes(available()); }
    void skip(size_t length);

    // Call this before you reserve memory by a count from outside: it throws EndOfData unless that many items can still
    // follow.
    void need(int64_t count, size_t smallestSize = 1) const;

    size_t position() const { return position_; }
    // A position behind the end becomes the end.
    void setPosition(size_t position);
    size_t available() const { return bytes_.size() - position_; }
    size_t size() const { return bytes_.size(); }
    const Bytes& all() const { return bytes_; }

    Endian endian = Endian::big;

private:
    uint64_t number(size_t width)
    {
        if (available() < width) throw EndOfData();
        uint64_t value = 0;
        const uint8_t* p = bytes_.data() + position_;
        for (size_t i = 0; i < width; ++i) value = value << 8 | p[endian == Endian::big ? i : width - 1 - i];
        position_ += width;
        return value;
    }

    Bytes bytes_;
    size_t position_ = 0;
};

class ByteWriter {
public:
    explicit ByteWriter(Endian endian = Endian::big) : endian(endian) {}

    void i8(int64_t value) { number(static_cast<uint64_t>(value), 1); }
    void i16(int64_t value) { number(static_cast<uint64_t>(value), 2); }
    void i32(int64_t value) { number(static_cast<uint64_t>(value), 4); }
    void i64(int64_t value) { number(static_cast<uint64_t>(value), 8); }
    void u64(uint64_t value) { number(value, 8); }
    void f32(float value);
    void f64(double value);
    void flag(bool value) { i8(value ? 1 : 0); }
    // Writes a byte length of 16 unsigned bits, then the text. Throws Error above 65,535 bytes.
    void text(std::string_view value);
    // Writes the bytes without a length.
    void raw(std::span<const uint8_t> bytes);
    void raw(std::string_view text);

    // Writing goes on at this position and overwrites what is there.
    size_t position() const { return position_; }
    void setPosition(size_t position);
    size_t size() const { return data_.size(); }
    void clear();

    std::span<const uint8_t> view() const { return data_; }
    // Hands over all that was written, and starts anew.
    Bytes take();

    Endian endian = Endian::big;

private:
    void number(uint64_t value, size_t width);

    std::vector<uint8_t> data_;
    size_t position_ = 0;
};

enum class Packing { zlib, raw };

inline constexpr size_t defaultCeiling = size_t{64} << 20;

// These throw BadData for a damaged or cut stream, and for output that is longer than `ceiling`.
Bytes inflate(std::span<const uint8_t> packed, Packing packing = Packing::zlib, size_t ceiling = defaultCeiling);
Bytes deflate(std::span<const uint8_t> plain, Packing packing = Packing::zlib, int level = -1);
// The CRC-32 that archives use.
uint32_t checksum(std::span<const uint8_t> bytes);

} // namespace rt
