#pragma once

#include "game/core/net/sendPacket.h"

#include <span>

// Writes a 16-bit count, then each item by its type. This lets a list be a field of a request: sendPacket(code,
// std::span(ids)).
template <class T> void writeField(PackageOut& out, std::span<const T> fields)
{
    out.writeShort(static_cast<int>(fields.size()));
    for (const T& field : fields) writeField(out, field);
}
