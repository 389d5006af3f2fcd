#include "game/features/deploy/PromptTipUtil.h"

#include "game/core/common/later.h"

void PromptTipUtil::judgeMix(int64_t, int)
{
    later("PromptTipUtil::judgeMix");
}

void PromptTipUtil::judgeLv(int)
{
    later("PromptTipUtil::judgeLv");
}
