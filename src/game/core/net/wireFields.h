#pragma once

#include "game/core/net/PackageIn.h"
#include "runtime/base/numbers.h"

// For families of messages that differ only in their fields: a layout is a list of these, in wire order. Each reads one
// field of a packet into a member.
namespace wire {

template <class Member, class Read> constexpr auto field(Member member, Read read)
{
    return [=](auto& into, PackageIn& in) { into.*member = std::invoke(read, in); };
}

constexpr auto int8(auto member)
{
    return field(member, &PackageIn::readByte);
}
constexpr auto int16(auto member)
{
    return field(member, &PackageIn::readShort);
}
constexpr auto int32(auto member)
{
    return field(member, &PackageIn::readInt);
}
constexpr auto int64(auto member)
{
    return field(member, &PackageIn::readNumber);
}
// 64 bits, of which the low 32 are kept.
constexpr auto int64Cut(auto member)
{
    return field(member, [](PackageIn& in) { return toInt32(in.readNumber()); });
}
constexpr auto int64AsReal(auto member)
{
    return field(member, [](PackageIn& in) { return static_cast<double>(in.readNumber()); });
}
constexpr auto text(auto member)
{
    return field(member, &PackageIn::readString);
}

// Several, one after the other, as one.
constexpr auto fields(auto... each)
{
    return [=](auto& into, PackageIn& in) { (each(into, in), ...); };
}

} // namespace wire
