#pragma once

#include "game/core/common/game.h"

// One written field, as the packet log shows it.
struct TypeData {
    enum Type {
        _typeByte = 1,
        _typeBooble = 2,
        _typeInt = 3,
        _typeNumber = 4,
        _typeString = 5,
        _typeDate = 6,
        _typeShort = 98
    };
    Type type;
    Value value;
};

// A packet to send. Most packets are written by sendPacket().
class PackageOut : public Object {
public:
    explicit PackageOut(int code);

    int code() const { return code_; }
    size_t position() const { return out_.position(); }
    void setPosition(size_t position) { out_.setPosition(position); }
    size_t length() const { return out_.size(); }
    std::span<const uint8_t> bytes() const { return out_.view(); }

    // Numbers that don't fit are cut to their low bits.
    void writeByte(int value);
    void writeBoolean(bool value);
    void writeShort(int value);
    void writeInt(int value);
    void writeUnsignedInt(uint32_t value) { out_.i32(static_cast<int32_t>(value)); }
    void writeNumber(int64_t value);
    // Throws for a text above 65,535 bytes.
    void writeString(std::string_view text);
    void writeUTF(std::string_view text) { out_.text(text); }
    // Writes the date as seconds.
    void writeDate(Date date);
    // writeUTFBytes() and writeBytes() write no length in front.
    void writeUTFBytes(std::string_view text) { out_.raw(text); }
    void writeBytes(const Bytes& bytes) { out_.raw(bytes); }
    // Writes a value as the given type, a number of TypeData::Type. An unknown type writes nothing.
    void make(int type, const Value& value);

    void doCompress();
    // Writes the length field. Returns false when the packet is longer than the field can tell.
    bool setPackageLen();

    // The fields written so far, for the packet log. The list stays empty outside of debug mode, and for packets that
    // hold accounts or identity numbers.
    const std::vector<TypeData>& list() const { return list_; }

private:
    template <class T> void note(TypeData::Type type, const T& value)
    {
        if (noted_) list_.push_back({type, Value(value)});
    }

    ByteWriter out_;
    int code_;
    bool noted_;
    std::vector<TypeData> list_;
};
