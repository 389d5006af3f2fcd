#pragma once

#include "game/core/common/Registrar.h"
#include "runtime/base/Bytes.h"

#include <variant>

// Tables that a page makes up for itself.

// The type makes the width.
using Field = std::variant<int8_t, int16_t, int, std::string>;
using Row = std::vector<Field>;
inline constexpr int8_t no = 0;

inline void loadTable(const std::string& file, const std::vector<Row>& rows)
{
    rt::ByteWriter out;
    out.flag(true);
    out.text("");
    out.i32(std::ssize(rows));
    for (const auto& row : rows)
        for (const auto& field : row) {
            if (const auto* byte = std::get_if<int8_t>(&field)) out.i8(*byte);
            if (const auto* small = std::get_if<int16_t>(&field)) out.i16(*small);
            if (const auto* number = std::get_if<int>(&field)) out.i32(*number);
            if (const auto* text = std::get_if<std::string>(&field)) out.text(*text);
        }
    rt::ByteReader in(out.take());
    features().tables().at(file).load(in);
}

// A row out of its parts.
inline Row joined(std::initializer_list<Row> parts)
{
    Row row;
    for (const Row& part : parts) row.insert(row.end(), part.begin(), part.end());
    return row;
}

// That many of one field.
inline Row times(size_t count, const Field& field)
{
    return Row(count, field); // NOLINT: braces would make a row of two
}
