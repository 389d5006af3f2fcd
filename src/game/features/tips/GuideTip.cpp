#include "game/features/tips/GuideTip.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/later.h"

GuideTip& GuideTip::getInstance()
{
    static PerGame<GuideTip> guide;
    return guide();
}

void GuideTip::show(std::string_view, int, const Rect&, const std::function<void(GuideTip&)>&, bool, const Callback<>&)
{
    later("GuideTip::show");
}

void GuideTip::hide()
{
    later("GuideTip::hide");
}
