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

// A packet to send; sendPacket() writes most of them.
class PackageOut : public Object {
public:
    explicit PackageOut(int code);

    int code() const { return code_; }
    size_t position() const { return out_.position(); }
    void setPosition(size_t position) { out_.setPosition(position); }
    size_t length() const { return out_.size(); }
    std::span<const uint8_t> bytes() const { return out_.view(); }

    // What doesn't fit is cut to its low bits.
    void writeByte(int value);
    void writeBoolean(bool value);
    void writeShort(int value);
    void writeInt(int value);
    void writeUnsignedInt(uint32_t value) { out_.i32(static_cast<int32_t>(value)); }
    void writeNumber(int64_t value);
    // Throws above 65,535 bytes.
    void writeString(std::string_view text);
    void writeUTF(std::string_view text) { out_.text(text); }
    // In seconds.
    void writeDate(Date date);
    // Without a length in front.
    void writeUTFBytes(std::string_view text) { out_.raw(text); }
    void writeBytes(const Bytes& bytes) { out_.raw(bytes); }
    // A value by its type's number; an unknown one writes nothing.
    void make(int type, const Value& value);

    void doCompress();
    // False when the packet is longer than its length field can tell.
    bool setPackageLen();

    // The written fields, in debug mode only, and never those of a login.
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
