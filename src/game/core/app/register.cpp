/*
 * Registers a table with its setup function, and start steps for two moments: when the common art
 * is there and when the game is entered. Nothing is set up during registration itself; the
 * registrar receives functions to run later.
 */
#include "game/core/app/register.h"

#include "game/core/app/GlobalData.h"
#include "game/core/app/PromptTemplateList.h"
#include "game/core/art/headIcons.h"
#include "game/core/common/Registrar.h"
#include "game/features/deploy/DeployEventManager.h"
#include "game/features/deploy/PromptTipUtil.h"
#include "game/features/deploy/items/CellDoubleClickHandler.h"
#include "game/features/hud/contacts/FriendIconList.h"
#include "game/features/hud/contacts/MailIcon.h"
#include "game/widgets/view/AssetSource.h"
#include "game/widgets/view/Paopao.h"

void registerApp(Registrar& add)
{
    add.table("PromptTemplateList.txt", 2, PromptTemplateList::setup);

    add.at(Moment::commonArt, CellDoubleClickHandler::setup); // must listen before any module does
    add.at(Moment::commonArt, AssetSource::setup);
    add.at(Moment::commonArt, PlayerIconCaches::setup);

    // The lambda delays both game() and create() until the step runs, so the icon list goes to the
    // game that is being entered then, not to one that existed at registration. The next two steps
    // work the same way.
    add.at(Moment::enterGame, [] { game().friendIconList = create<FriendIconList>(); });
    add.at(Moment::enterGame, [] { game().mailIcon = create<MailIcon>(); });
    add.at(Moment::enterGame, [] { game().paopaoSource = create<PaopaoSoure>(); });
    add.at(Moment::enterGame, DeployEventManager::initDeploy);
    add.at(Moment::enterGame, PromptTipUtil::setUp);
}
