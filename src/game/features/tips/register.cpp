#include "game/features/tips/register.h"

#include "game/core/common/Registrar.h"
#include "game/features/tips/NewTipsUtil.h"
#include "game/features/tips/itemTips.h"
#include "game/features/tips/linkTips.h"
#include "game/features/tips/simpleTips.h"

void registerTips(Registrar& add)
{
    add.at(Moment::models, [] {
        for (const auto addKinds : {addSimpleTips, addItemTips}) addKinds(NewTipsUtil::getInstance());
        listenToTipLinks();
    });
}
