#pragma once

#include "game/core/common/game.h"

// A received packet: length (16 bits, without itself), flag for compression, code (32 bits), then the fields. Reading
// past its end throws EndOfData.
class PackageIn : public Object {
public:
    // A whole packet as it came over the line; `autoDecode` takes the mask off. Throws when it is no packet, or doesn't
    // inflate.
    explicit PackageIn(std::vector<uint8_t> packet, bool autoDecode = true);

    int code() const { return code_; }
    // With the header, inflated.
    int packageLen() const { return static_cast<int>(in_.size()); }
    size_t position() const { return in_.position(); }
    void setPosition(size_t position) { in_.setPosition(position); }
    size_t bytesAvailable() const { return in_.available(); }

    int readByte() { return in_.i8(); }
    int readUnsignedByte() { return in_.u8(); }
    bool readBoolean() { return in_.flag(); }
    int readShort() { return in_.i16(); }
    int readUnsignedShort() { return in_.u16(); }
    int readInt() { return in_.i32(); }
    uint32_t readUnsignedInt() { return in_.u32(); }
    float readFloat() { return in_.f32(); }
    // Ids, experience, amounts.
    int64_t readNumber() { return in_.i64(); }
    std::string readString() { return in_.text(); }
    std::string readUTF() { return in_.text(); }
    // 32 bytes, without the zeros at its end.
    std::string readId();
    // Seconds, or milliseconds of 64 bits.
    Date readDate() { return Date(1000.0 * in_.i32()); }
    Date readDate64() { return Date(static_cast<double>(in_.i64())); }
    // Without a length in front.
    std::string readUTFBytes(size_t length) { return in_.text(length); }
    std::string readMultiByte(size_t length, std::string_view charset);
    Bytes readBytes(size_t length) { return in_.bytes(length); }

private:
    ByteReader in_;
    int code_;
};
