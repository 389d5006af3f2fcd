#include "game/features/mount/FashionTemplateList.h"

#include "game/core/common/later.h"

const FashionTemplateInfo* FashionTemplateList::getInfoById(int)
{
    return later("FashionTemplateList::getInfoById");
}
