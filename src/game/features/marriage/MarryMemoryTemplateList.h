#pragma once

#include "game/core/common/tables.h"

// The gift for an anniversary.
struct MarryMemoryTemplateInfo {
    int id = 0;
    int dropId = 0;
    std::string title;
};

// By id; a later row replaces.
namespace MarryMemoryTemplateList {

void setup(ByteReader& in);
const Table<int, MarryMemoryTemplateInfo>& list();
inline const MarryMemoryTemplateInfo* getTemplate(int id)
{
    return list().find(id);
}

} // namespace MarryMemoryTemplateList
