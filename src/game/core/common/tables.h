#pragma once

#include "game/core/common/game.h"

#include <map>
#include <vector>

// Whether the box that shows a table's own error text has the common title.
enum class AlertTitle { none, common };

using RowReader = std::function<void(ByteReader&)>;

// Flag, text, count, rows. Flag false: the text goes into a message box and nothing is read. A count of 0 or less is an
// empty table. An error in a row ends this table only; the rows before it stay. False when the flag was.
bool readTable(ByteReader& in, AlertTitle title, const RowReader& row);

// The same head, then up to four blocks (count, byte length, rows) for the client versions 0 to 3. Reads block 0 and
// the client's own, in this order. For the tables Preloader-, SystemOpen-, Task- and DoorTemplateList, ItemMapList and
// ShortTargetLeadList.
bool readVersionedTable(ByteReader& in, const RowReader& row);

// 64-bit number of a table: 16 bits skipped, 48 bits signed.
int64_t tableNumber(ByteReader& in);
// 32-bit seconds.
Date tableDate(ByteReader& in);

// Rows by key. Each table says in one comment which rule it has: later replaces, first stays, first match, or throw.
template <class Key, class Row> class Table {
public:
    // The later row replaces.
    Row& add(const Key& key, Row row) { return rows_.insert_or_assign(key, std::move(row)).first->second; }
    // The first stays: false when taken.
    bool addNew(const Key& key, Row row) { return rows_.try_emplace(key, std::move(row)).second; }

    Row* find(const Key& key)
    {
        const auto it = rows_.find(key);
        return it == rows_.end() ? nullptr : &it->second;
    }
    const Row* find(const Key& key) const { return const_cast<Table*>(this)->find(key); }

    size_t size() const { return rows_.size(); }
    void clear() { rows_.clear(); }
    // By ascending key, as pairs.
    auto begin() { return rows_.begin(); }
    auto end() { return rows_.end(); }
    auto begin() const { return rows_.begin(); }
    auto end() const { return rows_.end(); }

private:
    std::map<Key, Row> rows_;
};

// All rows in file order.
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
