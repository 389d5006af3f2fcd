#pragma once

#include <string>

// A dungeon.
struct CopyTemplateItem {
    enum : int { TYPE_SINGLE = 1, TYPE_MULTI = 2, TYPE_TRIAL = 3 };
    enum : int { SINGLE_NORMAL = 0, SINGLE_ADVENTURE = 1, SINGLE_ADVENTURE_HEROIC = 2 };

    int copyId = 0;
    std::string name;
    int type = 0;
    int subType = 0;
};

namespace CopyTemplateList {

const CopyTemplateItem* getCopy(int copyId);

} // namespace CopyTemplateList

namespace DuplicateDoorTempList {

// The first door that leads there, else −1.
int getDoorByDupId(int dupId);

} // namespace DuplicateDoorTempList
