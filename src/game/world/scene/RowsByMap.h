#pragma once

#include "game/core/common/rows.h"

// Shared rows of things that stand on maps: by id, and those of each map in file order.
template <class Row> struct RowsByMap {
    using Rows = std::vector<Ref<Row>>;

    Table<int, Ref<Row>> byId;
    std::map<int, Rows> byMap;

    Row* find(int id) const { return rowAt(byId, id); }
    const Rows& onMap(int mapId) const
    {
        static const Rows none;
        const auto found = byMap.find(mapId);
        return found == byMap.end() ? none : found->second;
    }
    // Adds a row. An earlier row with the same id is then no longer found by id, but stays in the list of its map.
    void add(int id, int mapId, const Ref<Row>& row)
    {
        byId.add(id, row);
        byMap[mapId].push_back(row);
    }
};
