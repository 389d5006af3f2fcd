/*
 * Compares an item's needs with the owner in the order career, sex, level, and turns the first
 * unmet one into a notice.
 */
#include "game/features/item/misfit.h"

#include "game/core/common/characters.h"
#include "game/core/common/notice.h"
#include "game/features/item/ItemTemplateInfo.h"
#include "game/features/player/SheetOwner.h"

Misfit misfit(const ItemTemplateInfo& item, const SheetOwner& owner)
{
    if (!CareerType::checkCareer(item.needCareer, owner.career)) return Misfit::career;
    if (item.needSex != 0 && item.needSex != owner.sex) return Misfit::sex;
    // The needed level itself suffices: an item for level 30 fits an owner of level 30.
    return item.needLevel > owner.level ? Misfit::level : Misfit::none;
}

void noticeMisfit(Misfit need)
{
    switch (need) {
    case Misfit::career:
        return notice("qorv.common.careerNotFit");
    case Misfit::sex:
        return notice("qorv.common.sexNotFit");
    case Misfit::level:
        return notice("qorv.common.levelNotEnough");
    case Misfit::none:
        // Without a misfit nothing is shown, so a result can be passed on unchecked.
        return;
    }
}
