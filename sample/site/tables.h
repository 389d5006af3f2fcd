#pragma once

#include "runtime/base/Bytes.h"

#include <type_traits>

// Every table begins so: it is good, no text, that many rows.
rt::ByteWriter table(int rows);
// A table whose rows depend on the client's version has its rows in blocks. This one has a single block, for all.
rt::ByteWriter versionedTable(int rows, const rt::ByteWriter& content);

// Texts, flags and numbers; the type of a number makes its width.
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
