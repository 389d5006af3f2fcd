/*
 * Registers the loading panel by its string name, and puts off creating the quick tips until the
 * common art moment.
 */
#include "game/widgets/view/register.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/common/Registrar.h"
#include "game/widgets/view/QuickTips.h"
#include "game/widgets/view/WaitingLoadingPanel.h"

void registerView(Registrar& add)
{
    add.type<WaitingLoadingPanel>("qorv.core.view.WaitingLoadingPanel");
    add.at(Moment::commonArt, [] { api().quickTips = create<QuickTips>(); }); // they need the frame clock
}
