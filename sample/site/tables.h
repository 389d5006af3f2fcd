#pragma once

#include "runtime/base/Bytes.h"

#include <type_traits>

// Begins a table of that many rows: a flag that it is good, an empty text, and the number of rows.
rt::ByteWriter table(int rows);
// Makes a table whose rows may differ by the client's version and therefore stand in blocks. It has a single block, for
// all versions.
rt::ByteWriter versionedTable(int rows, const rt::ByteWriter& content);

// Writes texts, flags and numbers. The type of a number decides how many bytes it takes.
template <class... Fields> void writeRow(rt::ByteWriter& out, const Fields&... fields)
{
    const auto write = [&out]<class Field>(const Field& field) {
        if constexpr (std::is_convertible_v<Field, std::string_view>)
            out.text(field);
        else if constexpr (sizeof field == 1)
            out.i8(field);
        else if constexpr (sizeof field == 2)
            out.i16(field);
        else if constexpr (sizeof field == 4)
            out.i32(field);
        else
            out.i64(field);
    };
    (write(fields), ...);
}
