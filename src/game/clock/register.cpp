#include "game/clock/register.h"

#include "game/app/GlobalData.h"
#include "game/app/PromptTemplateList.h"
#include "game/app/SystemDateInfo.h"
#include "game/clock/TickManager.h"
#include "game/common/Registrar.h"
#include "game/service/KeyboardManager.h"
#include "game/service/LoggerManager.h"
#include "game/service/MyFocusManager.h"

void registerClock(Registrar& add)
{
    add.type<TickManager>("qorv.tick.TickManager");
    add.type<KeyboardManager>("qorv.keyboard.KeyboardManager");
    add.type<LoggerManager>("qorv.log.LoggerManager");
    add.type<MyFocusManager>("qorv.focus.MyFocusManager");
    add.table("PromptTemplateList.txt", 2, PromptTemplateList::setup);
    add.at(Moment::init, [] { game().systemDate = create<SystemDateInfo>(); });
}
