#pragma once

#include "game/core/net/sendPacket.h"

// Some fields as a packet holds them, each as wide as its type. Fields may contain other Fields.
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

// Returns the numbers from `first` to `last`, 32 bits each. As all differ, a field that is read out of turn shows.
inline Fields counting(int first, int last)
{
    Fields all;
    for (int number = first; number <= last; ++number) all = Fields(all, number);
    return all;
}

// Returns the rows behind their 16-bit count.
inline Fields counted(const std::vector<Fields>& rows)
{
    Fields all{i16(rows.size())};
    for (const auto& row : rows) all = Fields(all, row);
    return all;
}

// Loads a table whose loader isn't registered, or whose content has no head or a faulty one.
inline void loadFields(void (*loader)(ByteReader&), const Fields& content)
{
    ByteReader in{Bytes(content.bytes)};
    loader(in);
}
