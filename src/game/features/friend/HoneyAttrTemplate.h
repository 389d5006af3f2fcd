#pragma once

#include "game/features/item/attributes.h"

// A level of intimacy, and the bonuses that it brings.
struct HoneyAttrTemplateInfo {
    int level = 0; // its place in the file, from 1
    int intimacyMin = 0;
    int intimacyMax = 0; // just below the next level
    std::string attributes;
    AttributeList attributesList;
};

namespace HoneyAttrTemplate {

void setup(ByteReader& in);
// Returns the first level whose span holds `intimacy`, or nullptr.
const HoneyAttrTemplateInfo* getInfoByIntimacy(int intimacy);
const HoneyAttrTemplateInfo* getInfoByLevel(int level);

} // namespace HoneyAttrTemplate
