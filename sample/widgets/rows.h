#pragma once

#include "game/core/common/Registrar.h"
#include "game/core/common/types/CategoryType.h"
#include "runtime/base/Bytes.h"
#include "runtime/package/Zip.h"
#include "runtime/storage/AppFiles.h"

#include <variant>

// Fills the tables that a page needs, from the site or with made-up rows.

inline void loadSiteTables(std::initializer_list<std::string> files)
{
    const rt::Zip archive(rt::AppFiles::read("client/sm2.txt"));
    for (const auto& file : files) {
        rt::ByteReader in(archive.find(file)->bytes());
        features().tables().at(file).load(in);
    }
}

// The type of a field decides how many bytes it takes.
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

inline Row joined(std::initializer_list<Row> parts)
{
    Row row;
    for (const Row& part : parts) row.insert(row.end(), part.begin(), part.end());
    return row;
}

inline Row times(size_t count, const Field& field)
{
    return Row(count, field); // NOLINT: braces would make a row of two fields
}

struct ItemRow {
    int id = 0;
    std::string name;
    int icon = 0;
    int quality = 0;
    int category = CategoryType::OTHERS_TYPE;
    int subCategory = 0;
    int level = 0;
    int model = 0;
    std::string description = {};
    int price = 0; // 0: it can't be sold
};

inline void loadItemTable(const std::vector<ItemRow>& items)
{
    std::vector<Row> rows;
    rows.reserve(items.size());
    for (const auto& item : items)
        rows.push_back(joined({
            {item.id, item.name, item.model, item.icon, item.description},
            {item.category, item.subCategory, item.quality, item.level},
            {0, 0, 99, item.price, 0, 0, 0},                       // for everybody; stack, prices
            {no, no, no, static_cast<int8_t>(item.price > 0), no}, // what may be done with the item
            {"", "", "", "", 0, ""},                               // it never expires
        }));
    loadTable("ItemTemplateList.txt", rows);
}
