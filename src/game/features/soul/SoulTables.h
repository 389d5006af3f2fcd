#pragma once

#include "game/core/common/contracts.h"

class SoulTemplateInfo : public Object, public LayerInfo {
public:
    std::string name;
    int funcType = 0;
    int quality = 0;

    // That of its quality; orange for the kinds 3 and 4.
    uint32_t color() const;
};

namespace SoulTemplateList {

SoulTemplateInfo* getSoulProp(int templateId);

} // namespace SoulTemplateList
