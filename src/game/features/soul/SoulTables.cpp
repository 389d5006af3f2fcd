#include "game/features/soul/SoulTables.h"

#include "game/core/common/CategoryType.h"
#include "game/core/common/later.h"

uint32_t SoulTemplateInfo::color() const
{
    return CategoryType::getQualityColor(funcType == 3 || funcType == 4 ? int{CategoryType::QUALITY_orange} : quality);
}

SoulTemplateInfo* SoulTemplateList::getSoulProp(int)
{
    return later("SoulTemplateList::getSoulProp");
}
