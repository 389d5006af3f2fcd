#pragma once

#include "game/core/common/game.h"

// A received packet: its length without the length field itself (16 bits), a flag for compression, the code (32 bits),
// then the fields. Reading past the end throws EndOfData.
class PackageIn : public Object {
public:
    // Takes a whole packet as it came over the line. `autoDecode` takes the mask off. Throws when the bytes are no
    // packet or don't inflate.
    explicit PackageIn(std::vector<uint8_t> packet, bool autoDecode = true);

    int code() const { return code_; }
    // Returns the length of the inflated packet with its header.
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
    // Reads 64 bits, as used for ids, experience and amounts.
    int64_t readNumber() { return in_.i64(); }
    std::string readString() { return in_.text(); }
    std::string readUTF() { return in_.text(); }
    // Reads 32 bytes and drops the zeros at the end.
    std::string readId();
    // readDate() reads seconds (32 bits), readDate64() milliseconds (64 bits).
    Date readDate() { return Date(1000.0 * in_.i32()); }
    Date readDate64() { return Date(static_cast<double>(in_.i64())); }
    // These read `length` bytes, without a length field in front of them.
    std::string readUTFBytes(size_t length) { return in_.text(length); }
    std::string readMultiByte(size_t length, std::string_view charset);
    Bytes readBytes(size_t length) { return in_.bytes(length); }

private:
    ByteReader in_;
    int code_;
};
