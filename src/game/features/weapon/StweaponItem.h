#pragma once

#include "game/features/weapon/StweaponTables.h"

// One immortal weapon that somebody owns.
class StweaponItem : public Object {
public:
    StweaponTemplateInfo* getTemplate() const { return StweaponTemplateList::getTemplate(templateId); }

    int64_t ItemId = 0;
    int templateId = 0;
};
