#pragma once

#include "game/features/skill/SkillItemInfo.h"

// What a book of mount skills holds. The mount module fills it.
class RideSkillInfo : public Object {
public:
    int64_t id = 0;
    int64_t refreshTime = 0;
    Ref<SkillItemInfo> awakeSkillInfo;
    Ref<List> refreshList = list();
};
