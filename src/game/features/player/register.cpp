/*
 * Connects the player features to the rest of the game through a registrar. Each data file is
 * paired with the function that parses it, each message handler is added by its type, and the
 * cultivation module gets its first requests.
 */
#include "game/features/player/register.h"

#include "game/core/common/Registrar.h"
#include "game/core/module/ModuleType.h"
#include "game/features/player/PlayerTables.h"
#include "game/features/player/RoleMessages.h"
#include "game/features/player/cultivation/CultivationMessages.h"
#include "game/features/player/cultivation/CultivationTables.h"
#include "game/features/player/title/TitleMessages.h"
#include "game/features/player/title/TitleTemplateList.h"

void registerPlayer(Registrar& add)
{
    add.table("CharacterTemplateList.txt", 1, CharacterTemplateList::setData);
    add.table("ExpTemplateList.txt", 2, ExpList::parseData);
    add.table("BestrongTemplateList.txt", 7, BeStrongerTemplateList::setup);
    add.table("TransformStyleTemplateList.txt", 7, TransformStyleTemplate::setData);
    add.table("HonorLevelTemplateList.txt", 9, HonorLevelTemplateList::setup);
    add.handler<RoleInfoSocketHandler>();
    add.handler<PlayerRenameSocketHandler>();
    add.handler<HonorTodayHandler>();

    add.table("TitleTemplateList.txt", 4, TitleTemplateList::setup);
    add.handler<TitleInfoSocketHandler>();
    add.handler<TitleSelectSocketHandler>();
    add.handler<TitleAppendInfoHandler>();

    // File and parser are matched only by these lines. A realm row is read as five numbers and a
    // bonus row as six, so exchanging two parsers would put numbers into the wrong fields.
    add.table("XinfaTemplateList.txt", 1, XinFaTemplateList::setup);
    add.table("JingjieTemplateList.txt", 5, JingjieTemplateList::setup);
    add.table("LinggengTemplateList.txt", 6, LingGenTemplateList::setup);
    add.table("LinggengExtraTemplateList.txt", 7, LingGengExtraTemplateList::setup);
    add.handler<CultivationInfoHandler>();
    add.handler<SpeedUpCulHandler>();
    add.handler<SpiritrootInfoHandler>();
    add.handler<CultivationFightInfoHandler>();
    // One module has two first requests: the cultivation data and the spirit roots come through
    // separate handlers.
    add.firstRequest(ModuleType::CULTIVATION, CultivationInfoHandler::sendMessage);
    add.firstRequest(ModuleType::CULTIVATION, SpiritrootInfoHandler::send);
}
