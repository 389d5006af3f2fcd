#pragma once

#include "game/core/net/PackageOut.h"

#include <concepts>

template <class T>
concept Whole = std::integral<T> || std::is_enum_v<T>;

// Each of these gives a field another width than its type has.
template <Whole T> constexpr int8_t i8(T value)
{
    return static_cast<int8_t>(value);
}
template <Whole T> constexpr int16_t i16(T value)
{
    return static_cast<int16_t>(value);
}
template <Whole T> constexpr int64_t i64(T value)
{
    return static_cast<int64_t>(value);
}

// Sends the packet over the player's own connection. Returns false when nothing was sent.
bool sendPacket(PackageOut& out);

template <class T> void writeField(PackageOut& out, const T& field)
{
    if constexpr (std::same_as<T, Date>) {
        out.writeDate(field);
    } else if constexpr (std::convertible_to<const T&, std::string_view>) {
        out.writeString(field);
    } else if constexpr (std::same_as<T, bool>) {
        out.writeBoolean(field);
    } else {
        static_assert(std::signed_integral<T>,
                      "the type makes the width: bool, int8_t, int16_t, int, int64_t, text, Date");
        if constexpr (sizeof(T) == 1)
            out.writeByte(field);
        else if constexpr (sizeof(T) == 2)
            out.writeShort(field);
        else if constexpr (sizeof(T) == 4)
            out.writeInt(field);
        else
            out.writeNumber(field);
    }
}

// Sends a packet with these fields. The type of a field makes its width: `bool` and `int8_t` 1 byte, `int16_t` 2, `int`
// 4, `int64_t` 8; texts and dates may be fields, too. Returns false when nothing was sent, so set "waiting for the
// reply" flags only on true.
template <class... Fields> bool sendPacket(int code, const Fields&... fields)
{
    PackageOut out(code);
    (writeField(out, fields), ...);
    return sendPacket(out);
}

// Sends a request about a player. `platform` names the player's operator; it is written only when it isn't empty.
bool sendPlayerQuery(int code, int64_t userId, std::string_view platform = {});
