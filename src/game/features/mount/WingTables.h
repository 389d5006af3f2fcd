#pragma once

#include "game/core/common/tables.h"

// Wings are identified by their item templates. In these tables the later of two rows for one wing counts.

struct WingLevelUpInfo {
    enum : int { CAN = 0, CANNOT = 1, MAX = 2 };

    int oldWing = 0;
    int newWing = 0;
    int needMateCount = 0;
    int costCopper = 0;
    int state = CAN;
    // What the player gets for splitting the wing, and what that costs.
    int splitNum = 0;
    int splitCopper = 0;
};

namespace WingLevelUpList {

void setup(ByteReader& in);
const Table<int, WingLevelUpInfo>& list();
const WingLevelUpInfo* getTemp(int oldWing);

} // namespace WingLevelUpList

struct WingTransformTemplateInfo {
    int wingId = 0;
    std::vector<int> newWingIds; // what it can become
    int materialId = 0;
    int materialCount = 0;
    int copper = 0;
    bool isOpen = false;
};

namespace WingTransformTemplateList {

void setup(ByteReader& in);
const Table<int, WingTransformTemplateInfo>& list();
const WingTransformTemplateInfo* getTemplate(int wingId);

} // namespace WingTransformTemplateList
