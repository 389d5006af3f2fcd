/*
 * Builds a packet field by field behind a header whose length is filled in last. The write methods
 * append to one buffer and, where noting is allowed, record the value for the packet log.
 * Compression comes after the last field and before setPackageLen(), since it changes the size.
 */
#include "game/core/net/PackageOut.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/net/ProtocolType.h"
#include "runtime/base/numbers.h"

namespace {

// Accounts, their signatures, and identity numbers stay out of every log.
bool isSecret(int code)
{
    return code == ProtocolType::LOGIN || code == ProtocolType::ACCOUNT_GUEST_LOGIN
           || code == ProtocolType::ENTHRAL_SUBMIT;
}

} // namespace

PackageOut::PackageOut(int code) : code_(code), noted_(config().ISDEBUG && !isSecret(code))
{
    // Holds the place of the length, so that the flag and the code land where the receiver expects
    // them.
    out_.i16(0); // the length, written by setPackageLen()
    writeByte(0);
    writeInt(code);
}

void PackageOut::writeByte(int value)
{
    note(TypeData::_typeByte, value);
    out_.i8(value);
}

void PackageOut::writeBoolean(bool value)
{
    note(TypeData::_typeBooble, value);
    out_.flag(value);
}

void PackageOut::writeShort(int value)
{
    note(TypeData::_typeShort, value);
    out_.i16(value);
}

void PackageOut::writeInt(int value)
{
    note(TypeData::_typeInt, value);
    out_.i32(value);
}

void PackageOut::writeNumber(int64_t value)
{
    note(TypeData::_typeNumber, value);
    out_.i64(value);
}

void PackageOut::writeString(std::string_view text)
{
    note(TypeData::_typeString, text);
    out_.text(text);
}

void PackageOut::writeDate(Date date)
{
    note(TypeData::_typeDate, date);
    // 65,000 milliseconds are written as 65.
    writeInt(toInt32(date.milliseconds / 1000));
}

void PackageOut::make(int type, const Value& value)
{
    switch (type) {
    case TypeData::_typeByte:
        return writeByte(value.toInt());
    case TypeData::_typeBooble:
        // Compared as text: anything but "false" is written as true.
        return writeBoolean(value.text() != "false");
    case TypeData::_typeInt:
        return writeInt(value.toInt());
    case TypeData::_typeNumber:
        return writeNumber(value.toInt64());
    case TypeData::_typeString:
        return writeString(value.text());
    case TypeData::_typeDate:
        return writeDate(value.date());
    case TypeData::_typeShort:
        return writeShort(value.toInt());
    default:
        return;
    }
}

// Packs only what follows the header, because the receiver needs the flag and the code in plain
// form. The flag at offset 2 is then overwritten, and the position returns to the end.
void PackageOut::doCompress()
{
    constexpr size_t head = CommonConfig::PACKAGE_HEAD_SIZE;
    const Bytes payload = deflate(bytes().subspan(head));
    ByteWriter packed;
    packed.raw(bytes().first(head));
    packed.raw(payload);
    packed.setPosition(2);
    packed.flag(true);
    packed.setPosition(packed.size());
    out_ = std::move(packed);
}

bool PackageOut::setPackageLen()
{
    // The field doesn't count its own two bytes: a packet of 65,537 bytes gives 65,535, the most
    // that fits.
    const size_t following = length() - 2;
    if (following > UINT16_MAX) return false;
    const size_t end = position();
    setPosition(0);
    out_.i16(static_cast<int64_t>(following));
    // Puts the position back, so that later writes don't land on the header.
    setPosition(end);
    return true;
}
