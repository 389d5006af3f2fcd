#pragma once

#include "game/core/net/sendPacket.h"

// Fields as in a packet: the type makes the width. Lists of fields may hold lists.
struct Fields {
    template <class... Each> Fields(const Each&... each) { (add(each), ...); } // NOLINT: a row is written in braces

    std::vector<uint8_t> bytes;

private:
    void add(const Fields& more) { bytes.insert(bytes.end(), more.bytes.begin(), more.bytes.end()); }
    template <class T> void add(const T& field)
    {
        PackageOut out(0);
        const size_t head = out.length();
        writeField(out, field);
        bytes.insert(bytes.end(), out.bytes().begin() + static_cast<ptrdiff_t>(head), out.bytes().end());
    }
};

inline void writeField(PackageOut& out, const Fields& fields)
{
    out.writeBytes(Bytes(fields.bytes));
}
