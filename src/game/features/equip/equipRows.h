#pragma once

#include "game/core/common/PerGame.h"
#include "game/features/equip/StrengthenTables.h"

// What the loaders and lookups of this folder have in common.
namespace equipRows {

// The tables hold both in ten-thousandths. A percent loses its fraction.
inline int percent(ByteReader& row)
{
    return row.i32() / 100;
}
inline double factor(ByteReader& row)
{
    return row.i32() / 10000.0;
}

inline void readAura(SuitAura& aura, ByteReader& row)
{
    aura.effectSitId = row.i32();
    aura.effectStandId = row.i32();
    aura.effectMountId = row.i32();
    aura.mode = row.i8();
}

// By ascending key.
template <class Row, class Test> const Row* firstRow(const Table<int, Row>& table, Test wanted)
{
    for (const auto& [key, row] : table)
        if (wanted(row)) return &row;
    return nullptr;
}

template <class Row> std::vector<int> levelsOf(const Table<int, Row>& table)
{
    std::vector<int> levels;
    levels.reserve(table.size());
    for (const auto& [level, row] : table) levels.push_back(level);
    return levels;
}

// The level that begins the span in which `level` lies. The highest begins none.
template <class Row> int levelBelow(const Table<int, Row>& table, int level)
{
    int below = -1;
    for (const auto& [step, row] : table) {
        if (step > level) return below;
        below = step;
    }
    return -1;
}

} // namespace equipRows
