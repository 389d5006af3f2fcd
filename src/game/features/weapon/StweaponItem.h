#pragma once

#include "game/features/weapon/StweaponTables.h"

// One immortal weapon that somebody owns.
class StweaponItem : public Object {
public:
    StweaponTemplateInfo* getTemplate() const { return StweaponTemplateList::getTemplate(templateId); }

    // Where the weapon is. Unset in a weapon that was looked up for its tip.
    int64_t ownerId = 0; // the player, or a partner
    int bagType = 0;
    int place = 0;
    bool isExist = false; // false: the place is empty

    int64_t ItemId = 0;
    int templateId = 0;
    int count = 0;
    int createTime = 0;
    int upgrade_value = 0;
    RandomProps randomProps;                   // won by polishing
    std::optional<RandomProps> randomPropsPre; // the equipment module fills it
};
