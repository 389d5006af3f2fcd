#pragma once

#include "game/core/common/contracts.h"

// One kind of immortal weapon.
class StweaponTemplateInfo : public Object, public LayerInfo {
public:
    std::string name;
    int quality = 0;
};

namespace StweaponTemplateList {

StweaponTemplateInfo* getTemplate(int templateId);

} // namespace StweaponTemplateList
