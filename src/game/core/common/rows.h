#pragma once

#include "game/core/common/tables.h"

#include <algorithm>

// What the loaders and lookups of tables and models have in common.

// --- Columns in ten-thousandths ---

// Returns whole percents; a fraction is cut off.
inline int tablePercent(ByteReader& row)
{
    return row.i32() / 100;
}
inline double tableFactor(ByteReader& row)
{
    return row.i32() / 10000.0;
}

// --- Searches ---
// A Table or a map is searched by ascending key, a list in its order. Rows may be held by value, by Ref or by pointer.
// Empty places are skipped. A search for one row returns nullptr when there is none.

template <class Row> const Row* rowIn(const Row& entry)
{
    return &entry;
}
template <class Row> Row* rowIn(Row* entry)
{
    return entry;
}
template <class Row> Row* rowIn(const Ref<Row>& entry)
{
    return entry.get();
}
template <class Key, class Held> auto rowIn(const std::pair<const Key, Held>& entry)
{
    return rowIn(entry.second);
}
template <class Rows> using RowPointer = decltype(rowIn(*std::declval<const Rows&>().begin()));

template <class Key, class Held> auto rowAt(const Table<Key, Held>& rows, const std::type_identity_t<Key>& key)
{
    const Held* held = rows.find(key);
    return held ? rowIn(*held) : nullptr;
}
template <class Map> auto rowAt(const Map& rows, const typename Map::key_type& key)
{
    const auto found = rows.find(key);
    return found == rows.end() ? nullptr : rowIn(found->second);
}

template <class Rows, class Test> RowPointer<Rows> firstWhere(const Rows& rows, Test test)
{
    for (const auto& entry : rows)
        if (auto* row = rowIn(entry); row && test(*row)) return row;
    return nullptr;
}

// Example: firstWith(partners, &PartnerInfo::partnerId, id)
template <class Rows, class Field, class Wanted> auto firstWith(const Rows& rows, Field field, const Wanted& value)
{
    return firstWhere(rows, [&](const auto& row) { return std::invoke(field, row) == value; });
}

template <class Rows, class Test> RowPointer<Rows> lastWhere(const Rows& rows, Test test)
{
    RowPointer<Rows> last = nullptr;
    for (const auto& entry : rows)
        if (auto* row = rowIn(entry); row && test(*row)) last = row;
    return last;
}

template <class Rows, class Test> auto rowsWhere(const Rows& rows, Test test)
{
    std::vector<RowPointer<Rows>> found;
    for (const auto& entry : rows)
        if (auto* row = rowIn(entry); row && test(*row)) found.push_back(row);
    return found;
}

// --- Keys ---

// Returns the keys in ascending order.
template <class Row> std::vector<int> keysOf(const Table<int, Row>& rows)
{
    std::vector<int> keys;
    keys.reserve(rows.size());
    for (const auto& entry : rows) keys.push_back(entry.first);
    return keys;
}

// Returns the highest key, such as a level or a floor, but never less than 0.
template <class Row> int highestKey(const Table<int, Row>& rows)
{
    return rows.size() == 0 ? 0 : std::max(0, std::prev(rows.end())->first);
}

// --- Lists to hand out ---

// Returns one page of the list. Pages count from 0; a page outside the list is empty.
template <class T> std::vector<T> pageOf(const std::vector<T>& rows, int pageSize, int64_t page)
{
    if (pageSize <= 0 || page < 0) return {};
    const int64_t from = std::min<int64_t>(pageSize * page, std::ssize(rows));
    const int64_t to = std::min<int64_t>(from + pageSize, std::ssize(rows));
    return {rows.begin() + from, rows.begin() + to};
}

// Returns the rows as an untyped list, for the data of an event.
template <class Rows> Ref<List> listOf(const Rows& rows)
{
    return create<List>(std::vector<Value>(rows.begin(), rows.end()));
}
