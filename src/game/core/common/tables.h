#pragma once

#include "game/core/common/game.h"

#include <map>
#include <vector>

// Whether the box that shows a table's own error text has the common title.
enum class AlertTitle { none, common };

using RowReader = std::function<void(ByteReader&)>;

// Reads a table: a flag, a text, the number of rows, and the rows. When the flag is false, shows the text in a message
// box and returns false. An error in a row ends only this table, and the rows before it stay. A count of 0 or less
// means an empty table.
bool readTable(ByteReader& in, AlertTitle title, const RowReader& row);

// Reads a table that has a flag, a text and then up to four blocks, for the client versions 0 to 3. A block holds a
// count, a byte length and rows. Only block 0 and the block of the client's own version are read, in this order. When
// the flag is false, shows the text in a message box and returns false.
bool readVersionedTable(ByteReader& in, const RowReader& row);

// Reads a 64-bit field of a table. Its first 16 bits are ignored, and the other 48 bits are a signed number.
int64_t tableNumber(ByteReader& in);
// Reads a date that is stored as 32-bit seconds.
Date tableDate(ByteReader& in);

// The rows of a table by key. The comment at each table says which of two rows with one key counts.
template <class Key, class Row> class Table {
public:
    // Replaces an earlier row with the same key.
    Row& add(const Key& key, Row row) { return rows_.insert_or_assign(key, std::move(row)).first->second; }
    // Keeps an earlier row with the same key, and then returns false.
    bool addNew(const Key& key, Row row) { return rows_.try_emplace(key, std::move(row)).second; }

    Row* find(const Key& key)
    {
        const auto it = rows_.find(key);
        return it == rows_.end() ? nullptr : &it->second;
    }
    const Row* find(const Key& key) const { return const_cast<Table*>(this)->find(key); }

    size_t size() const { return rows_.size(); }
    void clear() { rows_.clear(); }
    // Goes through pairs of key and row, by ascending key.
    auto begin() { return rows_.begin(); }
    auto end() { return rows_.end(); }
    auto begin() const { return rows_.begin(); }
    auto end() const { return rows_.end(); }

private:
    std::map<Key, Row> rows_;
};

// All rows of a table in file order. Several rows may have the same key.
template <class Row> class RowList {
public:
    void add(Row row) { rows_.push_back(std::move(row)); }

    template <class Field, class Wanted> Row* first(Field field, const Wanted& value)
    {
        for (auto& row : rows_)
            if (std::invoke(field, row) == value) return &row;
        return nullptr;
    }

    size_t size() const { return rows_.size(); }
    void clear() { rows_.clear(); }
    auto begin() { return rows_.begin(); }
    auto end() { return rows_.end(); }
    auto begin() const { return rows_.begin(); }
    auto end() const { return rows_.end(); }

private:
    std::vector<Row> rows_;
};
