#pragma once

#include "game/core/common/tables.h"

// The gift for an anniversary.
struct MarryMemoryTemplateInfo {
    int id = 0;
    int dropId = 0;
    std::string title;
};

// Keyed by id. Of two rows with one id the later one counts.
namespace MarryMemoryTemplateList {

void setup(ByteReader& in);
const Table<int, MarryMemoryTemplateInfo>& list();
inline const MarryMemoryTemplateInfo* getTemplate(int id)
{
    return list().find(id);
}

} // namespace MarryMemoryTemplateList
