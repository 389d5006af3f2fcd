#pragma once

#include "support/Fields.h"

// Rows of SystemOpenTemplateList.txt that keep the systems `ids` closed until they are opened. A system without a row
// is open.
inline std::vector<Fields> closedSystems(const std::vector<int>& ids)
{
    std::vector<Fields> rows;
    rows.reserve(ids.size());
    for (const int id : ids) rows.emplace_back(id, "System", 1, 0, 0, 0, i64(99), 0, "", "");
    return rows;
}
