#include "game/features/mall/topUp.h"

#include "game/core/common/notice.h"
#include "game/features/deploy/JSUtils.h"

void askTopUp()
{
    confirm(LanguageManager::getWord("qorv.common.isGoingCharge"), JSUtils::gotoFill);
}
