#pragma once

#include "game/core/common/tables.h"

// Searches in a Table, by ascending key, or in a list of rows, in its order.

template <class Row> const Row& rowOf(const Row& row)
{
    return row;
}
template <class Key, class Row> const Row& rowOf(const std::pair<const Key, Row>& entry)
{
    return entry.second;
}

// None when no row passes.
template <class Rows, class Test> auto firstWhere(const Rows& rows, Test test) -> decltype(&rowOf(*rows.begin()))
{
    for (const auto& each : rows)
        if (test(rowOf(each))) return &rowOf(each);
    return nullptr;
}

template <class Rows, class Test> auto rowsWhere(const Rows& rows, Test test)
{
    std::vector<decltype(&rowOf(*rows.begin()))> found;
    for (const auto& each : rows)
        if (test(rowOf(each))) found.push_back(&rowOf(each));
    return found;
}
